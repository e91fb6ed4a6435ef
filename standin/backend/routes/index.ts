import type { Backend } from '../Backend.ts'
import { addAccount } from './account.ts'
import { addStatistics } from './statistics.ts'

/** Every feature's routes. */
const features: ((backend: Backend) => void)[] = [addAccount, addStatistics]

export function addRoutes(backend: Backend): void {
  for (const add of features) add(backend)
}
