import { MethodChannel } from './MethodChannel.ts'

/** The host app's documents folder, in which iOS hosts keep recordings; null when the host does not tell. */
export async function documentsDirectory(): Promise<string | null> {
  const path = await new MethodChannel('velmoStudent.System').invokeMethod('documentsDirectory')
  return typeof path === 'string' ? path : null
}
