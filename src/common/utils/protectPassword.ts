import type { JsonMap } from '@/platform/json.ts'
import { MethodChannel } from '@/platform/MethodChannel.ts'
import { VLString } from '@/plugins/base_kit/base/extension/VLString.ts'

/** Marks a password that only the host can turn back. Records without the mark are from before there was one. */
const mark = 'protected:'

async function askHost(method: 'protect' | 'reveal', text: string): Promise<string | null> {
  const answer = await new MethodChannel('velmoStudent.System').invokeMethod(method, text).catch(() => null)
  return typeof answer === 'string' ? answer : null
}

/**
 * The JSON form of a pupil as it may rest in the host's store: the host encrypts the password with a key that it
 * keeps to itself. Where it cannot, no password is stored, and the pupil logs in by hand.
 */
export async function protectPassword(user: JsonMap): Promise<JsonMap> {
  const { passWord } = user
  if (typeof passWord !== 'string' || !VLString.isNotEmpty(passWord)) return user
  const text = await askHost('protect', passWord)
  return { ...user, passWord: text && mark + text }
}

/** The stored form turned back. A password that the host no longer knows is gone. */
export async function revealPassword(user: JsonMap): Promise<JsonMap> {
  const { passWord } = user
  if (typeof passWord !== 'string' || !passWord.startsWith(mark)) return user
  return { ...user, passWord: await askHost('reveal', passWord.slice(mark.length)) }
}
