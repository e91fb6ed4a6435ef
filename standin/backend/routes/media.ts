import { readdirSync } from 'node:fs'
import { fileURLToPath } from 'node:url'
import { sendFile } from '../../sendFile.ts'
import type { Backend } from '../Backend.ts'
import { sendSnapshot } from '../snapshot.ts'

const folder = fileURLToPath(new URL('../media/', import.meta.url))

/**
 * The sounds and pictures of the sample content, at /media/<name>. Content names them under the origin of the
 * back end itself: media elements load them without the help of the host, which knows the product's names.
 */
export function addMedia(backend: Backend): void {
  backend.page('/sys_head/student_default.png', (request, response) =>
    sendFile(request, response, `${folder}avatar-default.jpg`),
  )
  for (const name of readdirSync(folder)) {
    backend.page(`/media/${name}`, (request, response) => {
      if (!sendSnapshot(request, response)) sendFile(request, response, folder + name)
    })
  }
}
