import { startStandins } from './servers.ts'

const port = Number(process.env.PORT ?? 4100)
try {
  const { host } = await startStandins({ port })
  console.log(`\n  The module runs in a phone at ${host}\n`)
} catch (error) {
  if (!(error instanceof Error && 'code' in error && error.code === 'EADDRINUSE')) throw error
  console.error(`Ports ${port} to ${port + 2} are taken. Choose others: PORT=5000 npm start`)
  process.exit(1)
}
