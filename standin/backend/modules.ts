import { examModules, type Module } from './exam/modules.ts'

/** The modules of each channel. Pictures are files of the sample content. */
const channels: Record<string, Module[]> = {
  'channel-YBKW_V3': [
    {
      id: 'module-words',
      name: '单词训练',
      moduleClassify: 3,
      moduleContentType: 13,
      mainPhoto: 'module-words',
    },
    {
      id: 'module-texts',
      name: '课文听读',
      moduleClassify: 3,
      moduleContentType: 14,
      mainPhoto: 'module-texts',
    },
    {
      id: 'module-symbols',
      name: '音标学习',
      moduleClassify: 1,
      moduleContentType: 1,
      mainPhoto: 'module-symbols',
    },
    {
      id: 'module-player',
      name: '随身听',
      moduleClassify: 1,
      moduleContentType: 24,
      mainPhoto: 'module-listening',
    },
  ],
  'channel-BEIK': examModules,
}

const sent = (modules: Module[], channelKey: string, origin: string): object[] =>
  modules.map(({ children, ...module }, seq) => ({
    ...module,
    channelKey,
    seq,
    lockStatus: 0,
    mainPhoto: `${origin}/media/${module.mainPhoto}.webp`,
    ...(children && { children: sent(children, channelKey, origin) }),
  }))

export const modulesOfChannels = (keys: unknown, origin: string) =>
  (Array.isArray(keys) ? keys : []).map(channelKey => ({
    channelKey,
    moduleList: sent(channels[channelKey] ?? [], channelKey, origin),
  }))
