import { chooseFiles } from '@/platform/chooseFiles.ts'
import { uniqueId } from '../../uniqueId.ts'
import { backendAddress } from '../backendAddress.ts'
import type { HostBridge } from './HostBridge.ts'
import type { Phone } from './Phone.ts'
import { androidFolder, keepFile } from './phoneFiles.ts'

const samples: Record<string, Record<string, string[]>> = {
  image: { 'A picture': ['cover-kite.jpg'], 'Two pictures': ['cover-kite.jpg', 'cover-boat.jpg'] },
  video: { 'A video': ['clip-park.mp4'] },
}

async function sample(name: string): Promise<File> {
  const address = `https://cdn.velmo.example/media/${name}`
  const reply = await fetch(backendAddress(address, window.standinOrigins.backend))
  return new File([await reply.blob()], name)
}

async function keep(file: File): Promise<string> {
  const path = `${androidFolder}/picked/${uniqueId()}.${file.name.split('.').at(-1)}`
  await keepFile(path, file)
  return path
}

/** The phone's album: a few samples, and whatever lies on this computer. */
export function servePickMedia(bridge: HostBridge, phone: Phone): void {
  bridge.serve('velmoStudent.Method', {
    pickMedia: async args => {
      const { type, multiple } = Object(args)
      let picked: Promise<File[]> = Promise.resolve([])
      const actions = Object.entries(samples[type] ?? {}).map(([label, names]) => ({
        label,
        run: () => {
          picked = Promise.all(names.map(sample))
        },
      }))
      const choose = () => {
        picked = chooseFiles(`${type}/*`, { multiple })
      }
      await phone.showNativePage('pickMedia', args, [...actions, { label: 'Choose files', run: choose }])
      return { data: await Promise.all((await picked).map(keep)), error: null }
    },
  })
}
