import type { Phone } from './Phone.ts'

/** Keeps every player that the module makes from now on in `window.players`, also one that is on no screen. */
export async function watchPlayers(phone: Phone) {
  await phone.page.context().addInitScript(() => {
    const players: HTMLMediaElement[] = []
    const create = document.createElement.bind(document)
    document.createElement = ((name: string, options?: ElementCreationOptions) => {
      const element = create(name, options)
      if (element instanceof HTMLVideoElement) players.push(element)
      return element
    }) as typeof document.createElement
    window.Audio = class extends Audio {
      constructor(address?: string) {
        super(address)
        players.push(this)
      }
    }
    Object.assign(window, { players })
  })
  await phone.page.getByRole('button', { name: 'Restart module' }).click()
}
