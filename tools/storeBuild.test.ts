import { spawnSync } from 'node:child_process'
import { expect, test } from 'vitest'

test.each([
  ['production', 1],
  ['local', 0],
])('without settings, the bundler of a %s build ends with %i', (environment, status) => {
  const env = { PATH: process.env.PATH, NODE_ENV: 'production' as const, EXPO_PUBLIC_ENVIRONMENT: environment }
  const bundler = spawnSync(process.execPath, ['metro.config.cjs'], { env, encoding: 'utf8' })
  expect(bundler.status).toBe(status)
  if (status) expect(bundler.stderr).toContain('EXPO_PUBLIC_LORVEX_ENDPOINT')
})
