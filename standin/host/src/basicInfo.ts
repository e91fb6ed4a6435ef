import { basicInfo } from '../../backend/basicInfo.ts'
import { store } from './store.ts'

/** The settings of the whole product, which a host fetches before it shows the module. */
export function storeBasicInfo(): void {
  if (!store.get('basicInfo')) store.set('basicInfo', basicInfo(window.standinOrigins.backend))
}
