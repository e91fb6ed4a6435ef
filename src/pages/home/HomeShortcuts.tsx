import type { ReactNode } from 'react'
import { AppWidget } from '@/common/base/AppWidget.ts'
import { AppWidgetState } from '@/common/base/AppWidgetState.ts'
import { openHostPage } from '@/common/utils/openHostPage.ts'
import { openScreen } from '@/common/utils/openScreen.ts'
import { InlinePicture } from '@/toolkit/InlinePicture.tsx'
import { destinations } from './destinations.ts'
import styles from './HomeShortcuts.module.css'

/** The pupil's own collections, and the dictionary. */
export class HomeShortcuts extends AppWidget {
  createState() {
    return new HomeShortcutsState()
  }
}

class HomeShortcutsState extends AppWidgetState<HomeShortcuts> {
  private readonly _shortcuts: readonly [label: string, icon: string, open: () => unknown][] = [
    ['查单词', 'assets/images/查单词.png', () => openHostPage(this.context, 'home.wordQuery')],
    ['错题本', 'assets/images/错题本.png', () => openHostPage(this.context, 'home.errorBook')],
    ['生词本', 'assets/images/生词本.png', () => openScreen(this.context, destinations.strangeWords())],
    ['收藏夹', 'assets/images/收藏夹.png', () => this._openFavorites()],
  ]

  override build(): ReactNode {
    return (
      <nav className={styles.row}>
        {this._shortcuts.map(([label, icon, open]) => (
          <button key={label} type="button" className={styles.shortcut} onClick={open}>
            <InlinePicture src={icon} className={styles.icon} />
            {label}
          </button>
        ))}
      </nav>
    )
  }

  private _openFavorites() {
    if (this.isNotLoggedInAndShowMessage(this.context)) return
    void openScreen(this.context, destinations.favorites())
  }
}
