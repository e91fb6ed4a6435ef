import { defineConfig, mergeConfig } from 'vitest/config'
import { BaseSequencer, type TestSpecification } from 'vitest/node'
import base from './vite.config.ts'

/** The longest journeys begin first, or the others would wait for them at the end. */
class LongestFirst extends BaseSequencer {
  override async sort(files: TestSpecification[]): Promise<TestSpecification[]> {
    const isLong = ({ moduleId }: TestSpecification) =>
      /\/(week|weekOnTablet|dubbing|writing)\.test/.test(moduleId)
    const sorted = await super.sort(files)
    return [...sorted.filter(isLong), ...sorted.filter(file => !isLong(file))]
  }
}

export default mergeConfig(
  base,
  defineConfig({
    test: {
      sequence: { sequencer: LongestFirst },
      projects: [
        {
          extends: true,
          test: {
            name: 'unit',
            environment: 'happy-dom',
            // Each file has modules and a page of its own; processes, which cost far more, are shared.
            pool: 'vmForks',
            setupFiles: 'test/unitPage.ts',
            include: ['src/**/*.test.{ts,tsx}', 'standin/**/*.test.ts'],
            // The journeys run beside them: code that a test opens late can take seconds to come.
            testTimeout: 60_000,
            retry: process.env.CI ? 1 : 0,
            expect: { poll: { timeout: 20_000 } },
          },
        },
        {
          extends: true,
          test: {
            name: 'journeys',
            include: ['test/**/*.test.ts'],
            globalSetup: 'test/journeys/setup.ts',
            setupFiles: 'test/journeys/afterEachFile.ts',
            // Files share a browser.
            isolate: false,
            testTimeout: 180_000,
            hookTimeout: 30_000,
            // A busy machine can be too slow for a finger's timing once; a fault fails twice.
            retry: 1,
            expect: { poll: { timeout: 10_000 } },
          },
        },
      ],
    },
  }),
)
