import { createRef, type ReactNode } from 'react'
import { AppWidget } from '@/common/base/AppWidget.ts'
import { AppWidgetState } from '@/common/base/AppWidgetState.ts'
import { AppBarUtils } from '@/common/utils/AppBarUtils.tsx'
import { DateUtil } from '@/plugins/base_kit/base/utils/DateUtil.ts'
import { SheetFrame } from '@/plugins/base_ui/widgets/SheetFrame.tsx'
import { showModal } from '@/plugins/base_ui/widgets/showModal.ts'
import { Scaffold } from '@/toolkit/Scaffold.tsx'
import styles from './CheckCalendarPage.module.css'
import { MonthPage } from './calendar/MonthPage.tsx'
import { MonthPager } from './calendar/MonthPager.tsx'
import { monthsBetween } from './calendar/months.ts'

/** The tasks of a course, month by month. */
export class CheckCalendarPage extends AppWidget {
  constructor(
    readonly courseId: string,
    /** Between them lie all tasks. Either may be the later one. */
    readonly startDate: Date,
    readonly endDate: Date,
  ) {
    super()
  }

  createState() {
    return new _CheckCalendarPageState()
  }
}

const weekdays = ['日', '一', '二', '三', '四', '五', '六']

const nameOf = (month: Date) => DateUtil.formatDate(month, 'yyyy年M月')

class _CheckCalendarPageState extends AppWidgetState<CheckCalendarPage> {
  private readonly _calendar = createRef<HTMLDivElement>()
  private _months: readonly Date[] = []
  private _selectedMonth: Date | undefined

  override initState(): void {
    super.initState()
    const { startDate, endDate } = this.widget
    this._months = monthsBetween(startDate, endDate)
    this._selectedMonth = this._months[0]
  }

  override build(): ReactNode {
    return (
      <Scaffold appBar={AppBarUtils.buildCommonAppBar(this.context, { titleText: '打卡日历' })}>
        <div className={styles.page}>
          <button type="button" className={styles.selector} onClick={this._showMonthPicker}>
            {this._selectedMonth && nameOf(this._selectedMonth)}
            <img src="assets/images/public/icon_down_gray.png" alt="" />
          </button>
          <div className={styles.weekdays}>
            {weekdays.map(day => (
              <span key={day}>{day}</span>
            ))}
          </div>
          <MonthPager
            box={this._calendar}
            months={this._months}
            buildMonth={month => new MonthPage(this.widget.courseId, month).toElement()}
            onMonthChanged={month => {
              this.setState(() => {
                this._selectedMonth = month
              })
            }}
          />
        </div>
      </Scaffold>
    )
  }

  private readonly _showMonthPicker = async () => {
    const month = await showModal<Date>(this.context, close => (
      <SheetFrame title="选择月份" onClose={close}>
        <div className={styles.months}>
          {this._months.map(each => (
            <button
              key={each.getTime()}
              type="button"
              aria-pressed={each === this._selectedMonth}
              onClick={() => close(each)}
            >
              {nameOf(each)}
            </button>
          ))}
        </div>
      </SheetFrame>
    ))
    const place = month && this._calendar.current?.children[this._months.indexOf(month)]
    if (place instanceof HTMLElement) {
      this._calendar.current?.scrollTo({ top: place.offsetTop, behavior: 'smooth' })
    }
  }
}
