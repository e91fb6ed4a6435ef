/*
 * Opens pictures in two ways: as a list in a gallery page with a given index, or one by one
 * through showPicture.
 */
import { showPicture } from '@/common/utils/dialog/showPicture.tsx'
import { FeedbackImageGalleryPage } from '@/pages/profile/feedback/widgets/FeedbackImageGalleryPage.tsx'
import { useBuildContext } from '@/toolkit/BuildContext.ts'
import type { RouteBuilder } from '@/toolkit/Route.ts'

const media = 'https://cdn.velmo.example/media'
const images = ['card-term.jpg', 'cover-kite.jpg', 'none.jpg', 'book-7a.webp'].map(name => `${media}/${name}`)

function Pictures() {
  const context = useBuildContext()
  // The outer call fixes list and index while the actions are built; the inner function creates a
  // new page at each click. One passes a list of a single picture with index -1, which matches no
  // element.
  const open = (list: string[], index: number) => () =>
    void new FeedbackImageGalleryPage(list, index).beingPush(context)
  const actions = {
    Gallery: open(images, 1),
    One: open(images.slice(0, 1), -1),
    Wide: () => showPicture(context, `${media}/banner-reading.jpg`),
    Tall: () => showPicture(context, `${media}/book-7a.webp`),
    Missing: () => showPicture(context, `${media}/none.jpg`),
  }
  return (
    <div style={{ display: 'grid', gap: 20, padding: '80px 40px' }}>
      {Object.entries(actions).map(([name, action]) => (
        <button key={name} type="button" onClick={action}>
          {name}
        </button>
      ))}
    </div>
  )
}

export const zoom: RouteBuilder = () => <Pictures />
