/*
 * Provides two screens for the checks that come before reading aloud. The first asks for
 * permission to record, lists the answers it gets and checks for a login. Its Read button pushes
 * the second, which starts the check of the oral evaluation and changes its heading once the
 * callback reports true.
 */
import { AppWidget } from '@/common/base/AppWidget.ts'
import { AppWidgetState } from '@/common/base/AppWidgetState.ts'
import { AppWidgetStateRouteAware } from '@/common/base/AppWidgetStateRouteAware.ts'
import { ModuleKey } from '@/common/report/ModuleKey.ts'
import { OralType } from '@/plugins/evaluate/OralType.ts'
import type { RouteBuilder } from '@/toolkit/Route.ts'

/** Opens reading screens, and asks for the permission to record. */
class DoorPage extends AppWidget {
  createState() {
    return new DoorPageState()
  }
}

class DoorPageState extends AppWidgetState<DoorPage> {
  private answers: boolean[] = []

  private async ask() {
    const answer = await this.checkRecordAuthority()
    // Added inside setState so that the output is drawn again. Answers pile up in the order they
    // arrive, so a yes followed by a no reads "true,false".
    this.setState(() => {
      this.answers.push(answer)
    })
  }

  override build() {
    return (
      <div style={{ padding: 60, display: 'grid', gap: 20 }}>
        <button type="button" onClick={() => void new ReadingPage().beingPush(this.context)}>
          Read
        </button>
        <button type="button" onClick={() => void this.ask()}>
          Record
        </button>
        <button type="button" onClick={() => void this.isNotLoggedInAndShowMessage(this.context)}>
          Members only
        </button>
        <output>{this.answers.join()}</output>
      </div>
    )
  }
}

class ReadingPage extends AppWidget {
  createState() {
    return new ReadingPageState()
  }
}

class ReadingPageState extends AppWidgetStateRouteAware<ReadingPage> {
  private ready = false

  override initState() {
    super.initState()
    // The outcome arrives through the callback, so the returned promise is not used. Starting from
    // initState gives one check for each pushed page, and the heading stays at "Waiting" until the
    // callback passes true.
    void this.checkOralEvaluateInitStatusV2(OralType.word, ModuleKey.textPractice, ready => {
      this.setState(() => {
        this.ready = ready
      })
    })
  }

  override build() {
    return <h1 style={{ padding: 60 }}>{this.ready ? 'Ready to read' : 'Waiting'}</h1>
  }
}

export const readiness: RouteBuilder = () => new DoorPage().toElement()
