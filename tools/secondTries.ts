import type { Reporter } from 'vitest/node'

/** Names below the summary what passed only on its second try: a fault that the green total would hide. */
export const secondTries: Reporter = {
  onTestRunEnd(modules) {
    const tests = modules.flatMap((module) => [...module.children.allTests()])
    const flaky = tests.filter((test) => test.diagnostic()?.flaky)
    if (flaky.length) console.log('\nPassed only on the second try, which is a fault like any other:')
    for (const test of flaky) console.log(`- ${test.module.relativeModuleId}: ${test.fullName}`)
  },
}
