import { TransformStream } from 'node:stream/web'

// happy-dom has Node's old kind of stream under this name.
Object.assign(globalThis, { TransformStream })
