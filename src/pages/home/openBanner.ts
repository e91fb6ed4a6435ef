import { VLMethodChannel } from '@/common/config/VLMethodChannel.ts'
import { ShareWechatDialog } from '@/common/events/ShareWechatDialog.ts'
import { ReportManager } from '@/common/report/ReportManager.ts'
import { Base64Util } from '@/common/utils/Base64Util.ts'
import { EnentBusUtils } from '@/common/utils/eventbus/EnentBusUtils.ts'
import { asMap, type JsonMap } from '@/platform/json.ts'
import { VLString } from '@/plugins/base_kit/base/extension/VLString.ts'
import type { BannerImageList } from '@/publicModel/BannerImageList.ts'

/** What a promotion link asks for; null for one that is damaged. */
function readPromotion(link: string): JsonMap | null {
  try {
    return asMap(JSON.parse(Base64Util.decodeBase64(link)))
  } catch {
    return null
  }
}

function promote(link: string) {
  const promotion = readPromotion(link)
  if (!promotion) return
  ReportManager.getInstance().reportEvent('home', 'click-banner', '点击Banner图')
  const { longClickAction, mainImage } = promotion
  if (longClickAction === 'shareToWx' && typeof mainImage === 'string')
    EnentBusUtils.eventBus.fire(new ShareWechatDialog(mainImage))
}

/** A web page of the host, or a picture to share. */
export function openBanner({ actionType, url, name }: BannerImageList): void {
  if (actionType === 2) promote(url ?? '')
  if (actionType === 1 && VLString.isNotEmpty(url))
    void VLMethodChannel.shared.nativePage('web', { url, title: name })
}
