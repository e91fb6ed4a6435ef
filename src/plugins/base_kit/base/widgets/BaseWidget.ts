import { VLObject } from '@/plugins/base_kit/base/extension/VLObject.ts'
import type { BuildContext } from '@/toolkit/BuildContext.ts'
import { PageRoute, type RouteSettings } from '@/toolkit/Route.ts'
import { StatefulWidget } from '@/toolkit/Widget.tsx'

/** A view that can push itself as a screen. Its route is named after its class. */
export abstract class BaseWidget extends StatefulWidget {
  get vlBaseSettings(): RouteSettings {
    return { name: VLObject.objectClassName(this) }
  }

  /** A new route at each reading. */
  get vlPushedRoute(): PageRoute {
    return new PageRoute(() => this.toElement(), { settings: this.vlBaseSettings })
  }

  /** Gives the result with which the screen is popped, null when it has none. */
  beingPush(context: BuildContext): Promise<unknown> {
    return context.navigator.push(this.vlPushedRoute)
  }
}
