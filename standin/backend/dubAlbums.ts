import { dubOf, dubSummary } from './dubs.ts'

interface DubAlbum {
  id: string
  name: string
  cover: string
  author: string
  introduction: string
  dubs: string[]
}

const introduction =
  '从一句话开始，到一整段对话。每个片段都先看一遍原片，再跟着画面开口说。' +
  '别着急，听清楚每个人物的语气：惊讶的时候声音会高一些，难过的时候会慢一些。' +
  '配完音记得听一听自己的作品，也去看看同学们是怎么说的。'

/** One with all kinds of videos, one with a long name, one with a single video and one that is still empty. */
const named: DubAlbum[] = [
  {
    id: 'album-friends',
    name: '好朋友的一天',
    cover: 'dub-kite',
    author: 'Velmo 配音社',
    introduction,
    dubs: ['dub-kite', 'dub-rain', 'dub-carrots', 'dub-kite-2', 'dub-rain-2'],
  },
  {
    id: 'album-animals',
    name: '动物邻居们的趣味故事：A Funny Year with Our Animal Neighbours',
    cover: 'dub-carrots-3',
    author: '阿卜杜热合曼·买买提艾力老师和七年级的同学们',
    introduction: '小兔子、小熊和小老鼠住在同一片菜园。',
    dubs: ['dub-carrots', 'dub-carrots-2', 'dub-carrots-3', 'dub-carrots-4'],
  },
  {
    id: 'album-space',
    name: '月球来信',
    cover: 'dub-moon-4',
    author: '陈老师',
    introduction: '',
    dubs: ['dub-moon'],
  },
  { id: 'album-new', name: '即将上新', cover: 'dub-rain-3', author: '陈老师', introduction, dubs: [] },
]

const themes = ['dub-kite-4', 'dub-carrots-4', 'dub-rain-2', 'dub-moon-2']

/** A series with enough numbers for a second page of albums. */
const weekly: DubAlbum[] = Array.from({ length: 9 }, (_, index) => ({
  id: `album-week-${index + 1}`,
  name: `每周一配 第${index + 1}期`,
  cover: themes[index % themes.length] ?? '',
  author: 'Velmo 配音社',
  introduction,
  dubs: [themes[index % themes.length] ?? '', 'dub-kite', 'dub-rain'],
}))

export const dubAlbums = [...named, ...weekly]

/** As lists show it. */
export const albumSummary = ({ id, name, cover, dubs }: DubAlbum, origin: string) => ({
  albumId: id,
  albumName: name,
  coverPicture: `${origin}/media/${cover}.webp`,
  materialNum: dubs.length,
})

/** With its videos. */
export const albumDetails = (album: DubAlbum, origin: string) => ({
  ...albumSummary(album, origin),
  introduction: album.introduction,
  authorName: album.author,
  headPhotoUrl: album.id === 'album-space' ? null : `${origin}/media/avatar-girl.jpg`,
  videoMaterialList: album.dubs.flatMap(id => {
    const dub = dubOf(id)
    return dub ? [dubSummary(dub, origin)] : []
  }),
})
