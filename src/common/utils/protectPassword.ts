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

/**
 * The JSON form of a pupil as it may rest in the host's store: the host encrypts the password with a key that it
 * keeps to itself. Where it cannot, no password is stored, and the pupil logs in by hand.
 */
export async function protectPassword(user: JsonMap): Promise<JsonMap> {
  const { passWord } = user
  if (typeof passWord !== 'string' || !VLString.isNotEmpty(passWord) || passWord.startsWith(mark)) return user
  const text = await askHost('protect', passWord)
  return { ...user, passWord: text && mark + text }
}

/** For a log-in. Records carry the stored form about: what the host once fails to tell is not lost. Null when it fails. */
export async function revealPassword(passWord: string): Promise<string | null> {
  return passWord.startsWith(mark) ? askHost('reveal', passWord.slice(mark.length)) : passWord
}
