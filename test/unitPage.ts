import { TransformStream } from 'node:stream/web'
import { afterAll } from 'vitest'

// happy-dom has Node's old kind of stream under this name.
Object.assign(globalThis, { TransformStream })

// However busy the machine, the pupil of a test has not been at another device meanwhile.
const touches = setInterval(() => globalThis.document?.dispatchEvent(new Event('input')), 1000)
afterAll(() => clearInterval(touches))

// A cancelled animation that nobody waits for is an unhandled error in happy-dom, and none in browsers.
if (globalThis.Element) {
  const { animate } = Element.prototype
  Element.prototype.animate = function (...settings) {
    const animation = animate.apply(this, settings)
    animation.finished.catch(() => {})
    return animation
  }
}
