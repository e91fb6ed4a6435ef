export type SystemName = 'android' | 'ios'

const byUserAgent = (agent: string): SystemName =>
  /iPhone|iPad|iPod|Macintosh/.test(agent) ? 'ios' : 'android'

/** Which system the host is: the host names it in the module's address (?system=ios), else the browser tells. */
export const DeviceSystem = {
  get name(): SystemName {
    const named = new URLSearchParams(location.search).get('system')
    return named === 'ios' || named === 'android' ? named : byUserAgent(navigator.userAgent)
  },
  get isIOS(): boolean {
    return DeviceSystem.name === 'ios'
  },
}
