import type { Call } from '../Backend.ts'
import { isFavorite } from '../favorites.ts'
import { timeText } from '../orders.ts'
import { materialEntry } from './materials.ts'

interface Album {
  id: string
  name: string
  introduction: string | null
  cover: string
  onlineTime: string | null
  materials: string[]
}

const short = ['listen-kite', 'listen-boat', 'listen-flowers']
const long = ['listen-lighthouse', 'listen-weekend', 'listen-letter', 'listen-library', 'listen-film']
const day = 24 * 60 * 60_000

const covers = ['cover-kite.jpg', 'cover-boat.jpg', 'cover-library.jpg']
const topics =
  '校园生活 动物朋友 四季与天气 去旅行 小小科学家 美食故事 节日里的英语 睡前十分钟 我的家 海边的一天 运动会 图书馆奇遇 太空漫游 音乐课 农场清晨 城市地图 雨天故事 森林侦探 生日派对 新年快乐'.split(
    ' ',
  )

/** Two that were written for this player, and as many as need three pages. */
const albums: Album[] = [
  {
    id: 'album-afternoon',
    name: '课后小故事 Stories for the Afternoon',
    introduction: '三个短短的英语句子，放学路上听一听。',
    cover: 'cover-kite.jpg',
    onlineTime: timeText(Date.now() - 20 * day),
    materials: short,
  },
  {
    id: 'album-stories',
    name: '灯塔、风筝和胡萝卜：适合初中生的英语小故事合集',
    introduction:
      '这里有一座暴风雨中的灯塔，一只做了整整一个上午的风筝，一封来自海边小镇的信，还有一只丢了胡萝卜的兔子。\n每个故事都有英文原文和中文译文，听到哪一句，哪一句就会亮起来。第一遍只听不看，第二遍看着文字听，第三遍跟着一起读。\n听不清楚的时候，可以把速度放慢一点；全都听懂了，就试试 1.5 倍速吧！\n适合七年级和八年级的同学，每个故事大约一分钟。',
    cover: 'cover-boat.jpg',
    onlineTime: timeText(Date.now() - 3 * day),
    materials: long,
  },
  ...topics.map((topic, index) => ({
    id: `album-${index + 1}`,
    name: `${topic} 听力磨耳朵`,
    introduction: index % 3 === 0 ? null : `每天十分钟，听懂关于“${topic}”的英语。`,
    cover: covers[index % covers.length] ?? '',
    onlineTime: index % 5 === 4 ? null : timeText(Date.now() - (30 + index) * day),
    materials: [...short, ...long].slice(index % 4, (index % 4) + 2 + (index % 5)),
  })),
  {
    id: 'album-long',
    name: '一千零一夜 One Thousand and One Nights',
    introduction: '每天一个，可以听将近三年。',
    cover: 'cover-library.jpg',
    onlineTime: timeText(Date.now() - 400 * day),
    materials: Array.from({ length: 1001 }, (_, index) => `${long[index % 3]}~${index}`),
  },
]

const modules = [
  { id: 'listening-stories', name: '英语小故事', remark: '听懂一个故事，记住一段英语', seq: 16, albums },
  {
    id: 'listening-textbook',
    name: '课本同步听力：七年级上册',
    remark: '',
    seq: 3,
    albums: albums.slice(2, 6),
  },
  { id: 'listening-news', name: '校园新闻', remark: '还没有内容', seq: 9, albums: [] },
]

/** The modules of the listening player, which is one itself; null for another one. */
export const listeningModulesBelow = (id: unknown) =>
  id === 'module-player'
    ? modules.map(({ albums: _, ...module }) => ({ ...module, moduleClassify: 1, moduleContentType: 24 }))
    : null

export const albumsOf = (moduleId: unknown): Album[] =>
  modules.find(({ id }) => id === moduleId)?.albums ?? []

export const albumOf = (id: unknown): Album | undefined => albums.find(album => album.id === id)

const countOf = ({ name }: Album) => [...name].reduce((sum, letter) => sum + (letter.codePointAt(0) ?? 0), 0)

/** Under this name the subscriptions lie among the favourites. */
export const subscribed = 'ALBUM_SUBSCRIPTION'

/** Besides those that an album comes with: the pupil, or nobody. */
export const subscribersOf = ({ headers, pupil }: Call, id: string) =>
  isFavorite(headers.udid, pupil?.id, subscribed, id) ? 1 : 0

/** As lists show it. */
export const albumSummary = (album: Album, origin: string, subscribers = 0) => ({
  id: album.id,
  name: album.name,
  introduction: album.introduction,
  coverPicture: `${origin}/media/${album.cover}`,
  onlineTime: album.onlineTime,
  subscribeNum: (countOf(album) % 900) + subscribers,
  playNum: countOf(album) % 30_000,
  materialNum: album.materials.length,
})

/** With its materials. */
export const albumDetails = (album: Album, origin: string, subscribers = 0) => ({
  ...albumSummary(album, origin, subscribers),
  subscribeFlag: subscribers > 0,
  listenReadMaterialList: album.materials.map(materialEntry),
})
