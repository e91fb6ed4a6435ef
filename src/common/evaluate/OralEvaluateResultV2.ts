export type OralEvaluateResultV2 = 'success' | 'fail' | 'cancel'
