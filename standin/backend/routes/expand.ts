/*
 * Answers for the tab of extra practice and for the catalogue of dubbing videos: albums, single
 * videos, filters and the albums a pupil has collected. Albums and dubs come from fixed lists and
 * are turned into summaries or details with the origin of the back end, which each handler takes
 * from one constant. Lists that can grow long go through pageOf, which gets the request data as
 * well. Only the collected state differs between pupils; it is looked up by udid and student.
 */
import { type Backend, Refusal } from '../Backend.ts'
import { albumDetails, albumSummary, dubAlbums } from '../dubAlbums.ts'
import { dubSummary, dubs, dubTags } from '../dubs.ts'
import { favoritesOf, isFavorite } from '../favorites.ts'
import { pageOf } from '../pageOf.ts'
import { extendedReading } from '../readings.ts'

/** The kinds of films, as an editor has entered them. */
const themes = [
  { id: 'theme-1', name: '童话动画', value: '1', param: 'video_theme_type' },
  { id: 'theme-2', name: '校园生活', value: '2', param: 'video_theme_type' },
  { id: 'theme-3', name: '太空科幻', value: 'space', param: 'video_theme_type' },
  { id: 'theme-4', name: '纪录片', value: '4', param: 'video_theme_type' },
]

/** Nothing chosen lets everything pass. */
const allows = (wanted: unknown, values: readonly unknown[]) =>
  !Array.isArray(wanted) || wanted.some(each => values.includes(String(each)))

/** The tab with more to practise than the lessons ask for, and the catalogue of videos to dub. */
export function addExpand(backend: Backend): void {
  const { origin } = backend

  // The tab previews at most five albums and five dubs; the paged routes below draw on the full
  // lists.
  backend.route('/apiv2/student/module/getExtendMainByChannel', () => [
    {
      id: 'module-dub',
      name: '趣味配音',
      moduleContentType: 5,
      lockStatus: 0,
      free: true,
      dubModuleData: {
        dubAlbumList: dubAlbums.slice(0, 5).map(album => albumSummary(album, origin)),
        dubMaterialList: dubs.slice(0, 5).map(dub => dubSummary(dub, origin)),
      },
    },
    { id: 'module-reading', name: '拓展阅读', moduleContentType: 4, lockStatus: 0, free: true },
  ])
  backend.route('/entrance/getExpandMain', () => ({ readExtend: extendedReading(origin) }))

  backend.route('/apiv2/student/album/findVideoAlbumPageByModule', ({ data }) =>
    pageOf(
      dubAlbums.map(album => albumSummary(album, origin)),
      data,
    ),
  )
  // The flag is worked out for each request and put beside the album's details, because the album
  // itself is shared by all pupils.
  backend.route('/apiv2/student/album/getVideoAlbumDetail', ({ headers, data }) => {
    const album = dubAlbums.find(({ id }) => id === data.albumId)
    if (!album) return new Refusal(30, '专辑不存在')
    const collectFlag = isFavorite(headers.udid, data.studentId, 'ALBUM', album.id)
    return { ...albumDetails(album, origin), collectFlag }
  })

  backend.route('/apiv2/student/userCollection/findCollectAlbumPage', ({ headers, data }) => {
    const ids = favoritesOf(headers.udid, data.studentId, 'ALBUM')
    // Walking through the ids keeps the order of the favourites. An id without an album becomes an
    // empty array, which flatMap drops, so no gaps reach the page.
    const found = ids.flatMap(id => dubAlbums.find(album => album.id === id) ?? [])
    // The null has to come after the spread, or the videos from albumDetails would overwrite it.
    const withoutVideos = (album: (typeof dubAlbums)[number]) => ({
      ...albumDetails(album, origin),
      videoMaterialList: null,
    })
    return pageOf(found.map(withoutVideos), data)
  })

  backend.route('/apiv2/student/dub/findSimpleVideoByModule', ({ data }) => {
    const { difficultyList, tagIds, themeTypes } = data
    // A dub must pass all three filters, but within one filter a single match is enough. With
    // difficulties 1 and 2 and one tag chosen, a dub of difficulty 2 passes only if it also has
    // that tag. A filter that is not an array is skipped.
    const found = dubs.filter(dub => {
      // Dubs carry the names of their tags while the request sends ids, so the names are
      // translated before the comparison.
      const tags = dubTags.filter(({ name }) => dub.tags.includes(name)).map(({ id }) => id)
      return (
        allows(difficultyList, [String(dub.difficulty)]) &&
        allows(tagIds, tags) &&
        allows(themeTypes, [dub.theme])
      )
    })
    return pageOf(
      found.map(dub => dubSummary(dub, origin)),
      data,
    )
  })
  // Both slices cut at the same index, so a tag belongs to exactly one category. A new topic has
  // to be placed among the first five, and the cut moved along with it.
  backend.route('/apiv2/student/tagCategory/listAllWithTag', () => [
    { tagCategoryId: 'topics', tagCategoryName: '话题', tags: dubTags.slice(0, 5) },
    { tagCategoryId: 'language', tagCategoryName: '语言', tags: dubTags.slice(5) },
  ])
  // Any other param gets an empty list, not a refusal.
  backend.route('/apiv2/student/common/dict/findListByParam', ({ data }) =>
    data.param === 'video_theme_type' ? themes : [],
  )
}
