import { Repository } from '@/common/tools/Repository.ts'
import { asMap } from '@/platform/json.ts'
import {
  bool,
  forgiving,
  integer,
  jsonRecord,
  optional,
  readables,
  text,
} from '@/plugins/base_kit/base/utils/jsonRecord.ts'
import { lenientText } from '@/plugins/base_kit/base/utils/serverRecord.ts'
import { ExpandDubVideoMaterialModel } from './ExpandDubVideoMaterialModel.ts'

const materials = readables(json => ExpandDubVideoMaterialModel.fromJson(json))

const AlbumRecord = jsonRecord(
  forgiving({
    id: { ...lenientText, readFrom: ['id', 'albumId'] },
    name: { ...text, readFrom: ['name', 'albumName'] },
    coverPicture: optional(text),
    introduction: optional(text),
    albumType: optional(lenientText),
    authorId: optional(lenientText),
    authorName: optional(text),
    headPhotoUrl: optional(text),
    collectFlag: optional(bool),
    materialNum: optional(integer),
    /** Null without any that can be dubbed. */
    materials: {
      ...materials,
      readFrom: ['videoMaterialList'],
      read: (value, key) => {
        const found = materials.read(value, key)
        return found && found.length > 0 ? found : null
      },
    } satisfies typeof materials,
  }),
  { materials: 'videoMaterialList' },
)
type AlbumFields = InstanceType<typeof AlbumRecord>
const Base: new () => AlbumFields = AlbumRecord

/** Videos to dub that belong together. */
export class ExpandDubAlbumModel extends Base {
  declare id: string
  declare name: string

  constructor(id: string, name: string, more: Partial<AlbumFields> = {}) {
    super()
    Object.assign(this, more, { id, name })
  }

  /** Null without an id or a name. */
  static fromJson(json: unknown): ExpandDubAlbumModel | null {
    const { id, name, ...more } = AlbumRecord.fromJson(asMap(json) ?? {})
    return id === null || name === null ? null : new ExpandDubAlbumModel(id, name, more)
  }

  /** Puts it among the pupil's favourites, or takes it away. Answers whether that is done. */
  async collect(userId: string, wanted: boolean): Promise<boolean> {
    const isDone = await Repository.collect(userId, this.id, 'ALBUM', wanted)
    if (isDone) this.collectFlag = wanted
    return isDone
  }
}
