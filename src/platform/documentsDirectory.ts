import { MethodChannel } from './MethodChannel.ts'

let known: string | null = null

/** The host app's documents folder, in which iOS hosts keep recordings; null when the host does not tell. */
export async function documentsDirectory(): Promise<string | null> {
  if (known === null) {
    const path = await new MethodChannel('velmoStudent.System').invokeMethod('documentsDirectory')
    if (typeof path === 'string') known = path
  }
  return known
}
