import type { StatusBarIcons } from './StatusBar.tsx'

export type SystemName = 'android' | 'ios'

export interface PhoneModel {
  name: string
  width: number
  height: number
  /** left, top, right, bottom */
  safeArea: [number, number, number, number]
}

export const models: PhoneModel[] = [
  { name: 'Phone 375', width: 375, height: 812, safeArea: [0, 44, 0, 34] },
  { name: 'Small phone 320', width: 320, height: 568, safeArea: [0, 20, 0, 0] },
  { name: 'Large phone 414', width: 414, height: 896, safeArea: [0, 44, 0, 34] },
  { name: 'Tablet 768', width: 768, height: 1024, safeArea: [0, 24, 0, 20] },
]

/** A button of a native page. It does its work, then the page closes. */
export interface PageAction {
  label: string
  run(): void
}

export interface PhoneState {
  system: SystemName
  model: PhoneModel
  landscape: boolean
  systemBars: boolean
  /** The colour of the clock and the signs at the top. */
  statusBarIcons: StatusBarIcons
  toasts: { id: number; text: string }[]
  /** What the host shows over the module: one of its own pages. */
  nativePage: { name: string; args: unknown; actions: PageAction[]; close(): void } | null
  /** What the module reported, the latest first. */
  reports: { id: number; name: string; args: unknown }[]
  /** Changes when the module is to start anew. */
  run: number
}

/** The phone around the module: what its screen shows, and what the person in front of it can set. */
export class Phone {
  state: PhoneState = {
    system: localStorage.getItem('system') === 'ios' ? 'ios' : 'android',
    model: models.find(model => model.name === localStorage.getItem('model')) ?? (models[0] as PhoneModel),
    landscape: false,
    systemBars: true,
    statusBarIcons: 'dark',
    toasts: [],
    nativePage: null,
    reports: [],
    run: 0,
  }
  private readonly listeners = new Set<() => void>()
  private lastToast = 0

  subscribe = (listener: () => void) => {
    this.listeners.add(listener)
    return () => this.listeners.delete(listener)
  }

  change(part: Partial<PhoneState>): void {
    this.state = { ...this.state, ...part }
    for (const listener of this.listeners) listener()
  }

  choose(system: SystemName, model: PhoneModel): void {
    localStorage.setItem('system', system)
    localStorage.setItem('model', model.name)
    this.change({ system, model, landscape: false, systemBars: true, run: this.state.run + 1 })
  }

  restart(): void {
    this.change({ nativePage: null, toasts: [], systemBars: true, run: this.state.run + 1 })
  }

  toast(text: string): void {
    const id = ++this.lastToast
    this.change({ toasts: [...this.state.toasts, { id, text }] })
    setTimeout(() => this.change({ toasts: this.state.toasts.filter(toast => toast.id !== id) }), 2000)
  }

  report(name: string, args: unknown): void {
    const id = (this.state.reports[0]?.id ?? 0) + 1
    this.change({ reports: [{ id, name, args }, ...this.state.reports].slice(0, 50) })
  }

  allowOrientations(names: string[]): void {
    this.change({ landscape: names.length > 0 && names.every(name => name.includes('landscape')) })
  }

  /** Shows a plain page in place of a native one and answers once it is closed. */
  showNativePage(name: string, args: unknown, actions: PageAction[] = []): Promise<void> {
    this.state.nativePage?.close()
    return new Promise(resolve => {
      const close = () => {
        this.change({ nativePage: null })
        resolve()
      }
      this.change({ nativePage: { name, args, actions, close } })
    })
  }
}
