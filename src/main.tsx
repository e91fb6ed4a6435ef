import { startApp } from './common/app/startApp.tsx'
import { CentredSpinner } from './toolkit/CentredSpinner.tsx'

startApp(() => <CentredSpinner />, { observers: [], onError: () => {} })
