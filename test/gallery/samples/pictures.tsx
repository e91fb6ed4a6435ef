/*
 * Shows network images under different conditions: with and without a size, missing, rounded with
 * and without a border, and with an empty or null address. One button unmounts and mounts the
 * whole group, and another overwrites the cached cover with bytes that are no image. Used in turn,
 * they show how the cover loads from a damaged file.
 */
import { useState } from 'react'
import { FileStore } from '@/platform/FileStore.ts'
import { ScaleEdgeInset } from '@/plugins/base_kit/base/utils/ScaleEdgeInset.ts'
import { CacheFileImage } from '@/plugins/base_ui/widgets/image/CacheFileImage.ts'
import { ImageUtils } from '@/plugins/base_ui/widgets/image/ImageUtils.tsx'
import type { RouteBuilder } from '@/toolkit/Route.ts'

const media = 'https://cdn.velmo.example/media'
const cover = `${media}/cover-kite.jpg`

function Pictures() {
  const [shown, setShown] = useState(true)
  // The path is derived from the same address that the cover is shown with, so the write meets the
  // file cached for that picture.
  const damage = () => FileStore.write(CacheFileImage.getCacheFilePath(cover), new Blob(['no picture']))
  // Both functions are taken off ImageUtils and called bare, so they must not rely on this.
  const { setNetWorkImage, createRoundedImageWithBorder } = ImageUtils
  // One scaled number serves as width and height, which keeps the avatars square whatever the
  // scale.
  const width = ScaleEdgeInset.vlSetWidth(60)
  const size = { width, height: width }
  const avatar = (name: string) => setNetWorkImage(`${media}/${name}.jpg`, size)
  return (
    <div style={{ height: '100%', overflow: 'auto', padding: '60px 16px' }}>
      <button type="button" onClick={() => setShown(!shown)}>
        {shown ? 'Hide' : 'Show'}
      </button>{' '}
      <button type="button" onClick={() => void damage()}>
        Damage the file
      </button>
      {shown && (
        <div style={{ display: 'grid', gap: 16, paddingTop: 16 }}>
          <div data-picture="cover">{setNetWorkImage(cover, { width: '100%', height: 150 })}</div>
          <div data-picture="missing">
            {setNetWorkImage(`${media}/none.jpg`, { width: '100%', height: 90 })}
          </div>
          <div style={{ display: 'flex', gap: 12, alignItems: 'center' }}>
            {createRoundedImageWithBorder(avatar('avatar-girl'), {
              ...size,
              radius: 28,
              borderWidth: 2,
              borderColor: 0xfff87858,
            })}
            {createRoundedImageWithBorder(avatar('avatar-boy'), { ...size, radius: 30 })}
            {setNetWorkImage('', {
              ...size,
              defaultImage: 'assets/images/ic_default_avatar.png',
            })}
            {setNetWorkImage(null)}
            <span>A long line of text beside pictures, which keep their width</span>
          </div>
          {setNetWorkImage(`${media}/banner-reading.jpg`)}
        </div>
      )}
    </div>
  )
}

export const pictures: RouteBuilder = () => <Pictures />
