import type { Backend } from '../Backend.ts'
import { addAccount } from './account.ts'

/** Every feature's routes. */
const features: ((backend: Backend) => void)[] = [addAccount]

export function addRoutes(backend: Backend): void {
  for (const add of features) add(backend)
}
