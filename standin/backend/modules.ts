/** A part of what there is to learn, as the back end's editors build it. */
interface Module {
  id: string
  name: string
  moduleClassify: number
  moduleContentType: number
  mainPhoto: string
}

/** The modules of each channel. Pictures are files of the sample content. */
const channels: Record<string, Module[]> = {
  'channel-YBKW_V3': [
    { id: 'module-words', name: '单词训练', moduleClassify: 3, moduleContentType: 13, mainPhoto: 'words' },
    { id: 'module-texts', name: '课文听读', moduleClassify: 3, moduleContentType: 14, mainPhoto: 'texts' },
    { id: 'module-symbols', name: '音标学习', moduleClassify: 1, moduleContentType: 1, mainPhoto: 'symbols' },
    { id: 'module-player', name: '随身听', moduleClassify: 1, moduleContentType: 24, mainPhoto: 'listening' },
    { id: 'module-aid', name: '同步教辅', moduleClassify: 2, moduleContentType: 5, mainPhoto: 'words' },
  ],
}

export const modulesOfChannels = (keys: unknown, origin: string) =>
  (Array.isArray(keys) ? keys : []).map(channelKey => ({
    channelKey,
    moduleList: (channels[channelKey] ?? []).map((module, seq) => ({
      ...module,
      channelKey,
      seq,
      lockStatus: 0,
      mainPhoto: `${origin}/media/module-${module.mainPhoto}.webp`,
    })),
  }))
