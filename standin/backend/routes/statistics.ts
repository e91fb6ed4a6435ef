import type { Backend } from '../Backend.ts'

/** Figures of all kinds, which nobody here evaluates. */
export function addStatistics(backend: Backend): void {
  backend.route('/apiv2/common/statistics/dataCollect', () => null)
  backend.route('/apiv2/common/statistics/fallibleWord/dataCollect', () => null)
}
