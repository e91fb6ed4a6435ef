import { MethodChannel } from './MethodChannel.ts'

export type DeviceOrientation = 'portraitUp' | 'portraitDown' | 'landscapeLeft' | 'landscapeRight'

const channel = new MethodChannel('velmoStudent.System')

/** What the module may ask of the system around its web view. */
export const SystemSettings = {
  /** The module can be called from now on. */
  async tellReady(): Promise<void> {
    await channel.invokeMethod('ready')
  },

  /** How the device may be held from now on. */
  async setPreferredOrientations(orientations: readonly DeviceOrientation[]): Promise<void> {
    await channel.invokeMethod('setPreferredOrientations', orientations)
  },

  /** Whether the system's bars at the top and the bottom are there. */
  async showSystemBars(shown: boolean): Promise<void> {
    await channel.invokeMethod('showSystemBars', shown)
  },

  /** The colour of the clock and the signs in the status bar. */
  async setStatusBarIcons(icons: 'dark' | 'light'): Promise<void> {
    await channel.invokeMethod('setStatusBarIcons', icons)
  },
}
