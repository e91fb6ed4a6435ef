export type OralEvaluateInitStatusV2 = 'Initializing' | 'Initialized' | 'InitializeFailure'
