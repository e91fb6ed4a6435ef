/*
 * Shows a short text as a row of buttons, one per piece between spaces, and opens the lookup
 * dialog for the piece that is tapped. The dialog method is inherited by the state class, which
 * itself only draws the text. The route builder sets up the method channel and the button defaults
 * before it creates the widget.
 */
import { hostEvents } from '@/app/hostEvents.ts'
import { AppWidget } from '@/common/base/AppWidget.ts'
import { AppWidgetStateRouteAware } from '@/common/base/AppWidgetStateRouteAware.ts'
import { VLMethodChannel } from '@/common/config/VLMethodChannel.ts'
import { SearchWordExtension } from '@/pages/word/SearchWord/SearchWordExtension.ts'
import { ScaleEdgeInset } from '@/plugins/base_kit/base/utils/ScaleEdgeInset.ts'
import { CommonButtonConfig } from '@/plugins/base_ui/widgets/CommonButtonConfig.ts'
import { UserData } from '@/publicModel/UserData.ts'
import type { RouteBuilder } from '@/toolkit/Route.ts'

/**
 * Splitting at spaces leaves punctuation attached, so the lookup receives pieces such as '“The',
 * 'library,' and '在河边。'. The pieces also serve as React keys and must therefore differ from each
 * other; '“The' and 'the' do.
 */
const text = '“The bridge!” said my sister. It is by the library, 在河边。'

/** A text whose words are looked up by a tap. */
class Passage extends AppWidget {
  createState() {
    return new PassageState()
  }
}

class PassageState extends SearchWordExtension(AppWidgetStateRouteAware)<Passage> {
  override build() {
    return (
      <p style={{ margin: 0, padding: '80px 20px', fontSize: 20, lineHeight: 2 }}>
        {text.split(' ').map(word => (
          <button key={word} type="button" onClick={() => void this.showDialogOnTapWord(word)}>
            {word}&nbsp;
          </button>
        ))}
      </p>
    )
  }
}

export const wordSearch: RouteBuilder = ({ navigator }) => {
  VLMethodChannel.shared.initVLMethodChannel(hostEvents(() => navigator.canPop))
  CommonButtonConfig.init(ScaleEdgeInset.vlSetWidth(44), 16)
  void UserData.refreshFromNative()
  return new Passage().toElement()
}
