/** Reports to the host how evaluations ended. */
export interface IOralEvaluateReport {
  oralEvaluateResultReport(): void
}
