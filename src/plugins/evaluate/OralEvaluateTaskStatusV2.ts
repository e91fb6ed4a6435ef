/** "LastScore" stands for a result restored from storage. */
export type OralEvaluateTaskStatusV2 =
  'Ready' | 'Recording' | 'Evaluating' | 'EvaluateSuccess' | 'EvaluateFailure' | 'Cancelled' | 'LastScore'

export const isUnderWay = (status: OralEvaluateTaskStatusV2): boolean =>
  status === 'Recording' || status === 'Evaluating'

export const isFinalStatus = (status: OralEvaluateTaskStatusV2): boolean =>
  status === 'EvaluateSuccess' || status === 'EvaluateFailure' || status === 'Cancelled'
