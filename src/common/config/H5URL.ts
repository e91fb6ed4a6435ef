import { VLLog } from '@/plugins/base_kit/VLLog.ts'
import { UserData } from '@/publicModel/UserData.ts'
import { VLAppContext } from '@/publicModel/VLAppContext.ts'
import { settings } from './settings.ts'

const page = (path: string) => H5URL.currentBaseURL + path

/** As a form writes it: a blank as "+", and all but letters, digits and "-._~" as percent codes. */
export const encodeComponent = (value: string) =>
  new URLSearchParams({ '': value }).toString().slice(1).replaceAll('*', '%2A').replaceAll('%7E', '~')

/** The addresses of the product's web pages: reports, and pages that pupils share. */
export class H5URL {
  static get currentBaseURL(): string {
    const { release, development } = settings.webOrigins
    return VLAppContext.shared.host?.includes('stg') ? development : release
  }

  static get textReportURL(): string {
    return page('/text-exercises')
  }

  static get textHomeworkReportURL(): string {
    return page('/text-content-review')
  }

  static get walkManTextHomeworkReportURL(): string {
    return page('/walkman-report')
  }

  static get wordHomeworkReportURL(): string {
    return page('/home')
  }

  static get wordGroupHomeworkReportURL(): string {
    return page('/word-content-review')
  }

  static get phoneticPlanURL(): string {
    return page('/phonetic-alphabet')
  }

  static get examRoomReportURL(): string {
    return page('/student/exam-system')
  }

  static get examRoomQuestionURL(): string {
    return page('/details-page/computer-listen-detail')
  }

  static get examRoomReportURLV2(): string {
    return page('/check-question-group-report')
  }

  static get examRoomQuestionURLV2(): string {
    return page('/check-big-question-report')
  }

  static get shareWriteV2URL(): string {
    return page('/write-report-v2')
  }

  static get shareAlbumURL(): string {
    return page('/share-page/share-album')
  }

  static get shareListenReadMaterialURL(): string {
    return page('/share-page/share-listen-read-material')
  }

  /**
   * The address with what every page wants to know: the host's public headers and the pupil. The pupil's session
   * is among them only for pages that the module itself opens.
   */
  static getURL(address: string, parameters: Record<string, string>, { encode = true } = {}): string {
    const values = new Map(Object.entries(parameters))
    for (const [key, value] of Object.entries(VLAppContext.shared.requestPublicHeaders ?? {})) {
      values.set(key, String(value))
    }
    values.set('userId', UserData.loggedUserData?.id ?? '')
    if (H5URL.sharedPages.includes(address)) values.delete('authToken')

    const pairs = [...values].flatMap(([key, value], index) => {
      if (index === 0) return [`${key}=${value}`]
      return value === '' ? [] : [`${key}=${encode ? encodeComponent(value) : value}`]
    })
    const url = `${address}?${pairs.join('&')}`
    VLLog.i('H5URL', url)
    return url
  }

  private static get sharedPages(): string[] {
    return [H5URL.shareWriteV2URL, H5URL.shareAlbumURL, H5URL.shareListenReadMaterialURL]
  }
}
