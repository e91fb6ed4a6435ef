import type { ReactNode } from 'react'
import { AppWidget } from '@/common/base/AppWidget.ts'
import { AppWidgetState } from '@/common/base/AppWidgetState.ts'
import { ZoomablePicture } from '@/common/widgets/picture/ZoomablePicture.tsx'
import { BasePageView } from '@/plugins/base_ui/widgets/BasePageView.tsx'
import { PageController } from '@/plugins/base_ui/widgets/PageController.ts'
import { useStatusBarIcons } from '@/toolkit/useStatusBarIcons.ts'
import styles from './FeedbackImageGalleryPage.module.css'

/** A group of pictures on the whole screen, swiped sideways and zoomed. */
export class FeedbackImageGalleryPage extends AppWidget {
  constructor(
    /** Web addresses, or paths of local files. */
    readonly images: readonly string[],
    readonly initialIndex: number,
  ) {
    super()
  }

  override createState() {
    return new _FeedbackImageGalleryPageState()
  }
}

class _FeedbackImageGalleryPageState extends AppWidgetState<FeedbackImageGalleryPage> {
  private _currentIndex = 0
  private _pageController = new PageController()

  override initState(): void {
    super.initState()
    const { images, initialIndex } = this.widget
    this._currentIndex = Math.max(0, Math.min(initialIndex, images.length - 1))
    this._pageController = new PageController({ initialPage: this._currentIndex })
  }

  private readonly _close = () => this.vlPop()

  override build(): ReactNode {
    const { images } = this.widget
    return (
      <div className={styles.page}>
        <LightIcons />
        {BasePageView.builder(
          this._pageController,
          (_, index) => (
            <ZoomablePicture source={images[index] ?? ''} onTap={this._close} />
          ),
          images.length,
          null,
          {
            onPageChanged: page =>
              this.setState(() => {
                this._currentIndex = page
              }),
          },
        )}
        <header className={styles.bar}>
          <button type="button" aria-label="关闭" title="关闭" className={styles.close} onClick={this._close}>
            <svg viewBox="0 0 24 24" aria-hidden="true">
              <path d="M5 5l14 14M19 5L5 19" />
            </svg>
          </button>
          {images.length > 1 && (
            <span>
              {this._currentIndex + 1}/{images.length}
            </span>
          )}
        </header>
      </div>
    )
  }
}

function LightIcons() {
  useStatusBarIcons('light')
  return null
}
