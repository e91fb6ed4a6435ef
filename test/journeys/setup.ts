import { execFileSync } from 'node:child_process'
import { mkdtempSync, rmSync } from 'node:fs'
import { tmpdir } from 'node:os'
import { join } from 'node:path'
import type { TestProject } from 'vitest/node'
import { startStandins } from '../../standin/servers.ts'

declare module 'vitest' {
  interface ProvidedContext {
    standins: {
      host: string
      module: string
      backend: string
      /** The folder of the built pages. */
      built: string
    }
  }
}

/** Journeys run against the production build, as pupils do; each run has its own. */
export default async function setup(project: TestProject) {
  const built = mkdtempSync(join(tmpdir(), 'velmo-'))
  execFileSync(process.execPath, ['--import', 'tsx', 'scripts/build.ts', '--with-standins', built], {
    stdio: 'inherit',
    env: { ...process.env, NODE_ENV: 'production' },
  })
  const standins = await startStandins({ built })
  project.provide('standins', {
    host: standins.host,
    module: standins.module,
    backend: standins.backend.origin,
    built,
  })
  return async () => {
    await standins.close()
    rmSync(built, { recursive: true, force: true })
  }
}
