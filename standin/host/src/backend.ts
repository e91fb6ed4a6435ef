import { publicData } from './device.ts'

/** Tells the stand-in back end how to treat this phone, or with "calls" asks for the phone's requests. */
export async function steerBackend(order: string, details: object = {}): Promise<unknown> {
  const { udid: device } = publicData().requestPublicHeaders
  const reply = await fetch('/relay', {
    method: 'POST',
    body: JSON.stringify({
      url: `${window.standinOrigins.backend}/standin/${order}`,
      method: 'POST',
      headers: {},
      body: JSON.stringify({ device, ...details }),
    }),
  })
  return reply.json()
}
