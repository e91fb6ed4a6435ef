import type { JsonMap } from '@/platform/json.ts'
import { MethodChannel } from '@/platform/MethodChannel.ts'
import { VLString } from '@/plugins/base_kit/base/extension/VLString.ts'

/** Marks a password that only the host can turn back. Records without the mark are from before there was one. */
const mark = 'protected:'

/** Null where the host cannot do it. One that fails is asked once more, or its pupil would have to log in anew. */
async function askHost(method: 'protect' | 'reveal', text: string): Promise<string | null> {
  const ask = () => new MethodChannel('velmoStudent.System').invokeMethod(method, text)
  const answer = await ask()
    .catch(ask)
    .catch(() => null)
  return typeof answer === 'string' ? answer : null
}

export const isProtected = (passWord: unknown): passWord is string =>
  typeof passWord === 'string' && passWord.startsWith(mark)

/**
 * The JSON form of a pupil as it may rest in the host's store: the host encrypts the password with a key that it
 * keeps to itself. Where it cannot, no password is stored, and the pupil logs in by hand.
 */
export async function protectPassword(user: JsonMap): Promise<JsonMap> {
  const { passWord } = user
  if (typeof passWord !== 'string' || !VLString.isNotEmpty(passWord) || isProtected(passWord)) return user
  const text = await askHost('protect', passWord)
  return { ...user, passWord: text && mark + text }
}

/** The stored form turned back. A password that the host does not tell stays protected, and may be asked for again. */
export async function revealPassword(user: JsonMap): Promise<JsonMap> {
  const { passWord } = user
  if (!isProtected(passWord)) return user
  return { ...user, passWord: (await askHost('reveal', passWord.slice(mark.length))) ?? passWord }
}
