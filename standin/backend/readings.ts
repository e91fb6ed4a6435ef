/** Texts to read beyond the lessons. The host practises them. */
const items = [
  {
    id: 'reading-kite',
    name: '风筝的故事',
    shortName: '风筝的故事',
    englishName: 'The Story of the Kite',
    photoUrl: 'cover-kite.jpg',
    updateAt: '2025-11-03T08:30:00',
    score: 86,
    totalScore: 100,
    version: '3',
  },
  {
    id: 'reading-library',
    name: '图书馆里的秘密角落，和一位爱讲故事的管理员奶奶',
    englishName: 'The Secret Corner of the Library and a Librarian Who Loves to Tell Stories',
    photoUrl: 'cover-library.jpg',
    updateAt: '2025-10-20T08:30:00',
    score: 11.5,
    totalScore: 20,
  },
  {
    id: 'reading-boat',
    name: '小船出发了',
    englishName: 'A Little Boat Sets Sail',
    photoUrl: 'cover-boat.jpg',
    updateAt: '2025-10-06T08:30:00',
  },
]

export const extendedReading = (origin: string) => ({
  id: 'reading-extend',
  name: '拓展阅读',
  type: 'READ_EXTEND',
  category: 4,
  isLock: 0,
  free: 1,
  afterList: items.map(item => ({ ...item, photoUrl: `${origin}/media/${item.photoUrl}` })),
})
