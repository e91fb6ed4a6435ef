import type { Backend } from '../Backend.ts'

/** Every feature's routes. */
const features: ((backend: Backend) => void)[] = []

export function addRoutes(backend: Backend): void {
  for (const add of features) add(backend)
}
