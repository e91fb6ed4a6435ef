import type { ReactNode } from 'react'
import { AppWidget } from '@/common/base/AppWidget.ts'
import { AppWidgetState } from '@/common/base/AppWidgetState.ts'
import { StringUtils } from '@/common/utils/StringUtils.ts'
import { MarkedText } from './MarkedText.tsx'
import styles from './WriteDescriptionWidget.module.css'

/** What a question asks for in general; a tap opens it. */
export class WriteDescriptionWidget extends AppWidget {
  constructor(readonly description: string) {
    super()
  }

  /** Null without a description. */
  static widgetBy(description: string | null): ReactNode {
    return StringUtils.isNotEmpty(description) ? new WriteDescriptionWidget(description).toElement() : null
  }

  createState() {
    return new WriteDescriptionWidgetState()
  }
}

class WriteDescriptionWidgetState extends AppWidgetState<WriteDescriptionWidget> {
  private isExpanded = false

  override build(): ReactNode {
    const toggle = () =>
      this.setState(() => {
        this.isExpanded = !this.isExpanded
      })
    return (
      <div className={styles.description}>
        <button type="button" className={styles.toggle} aria-expanded={this.isExpanded} onClick={toggle}>
          <img src="assets/images/public/icon_warn_gray_42.png" alt="" />
          题目说明
        </button>
        {this.isExpanded && <MarkedText text={this.widget.description} className={styles.text} />}
      </div>
    )
  }
}
