// One benchmark after the other, so that none disturbs the next. Arguments choose by name.
import { spawnSync } from 'node:child_process'
import { globSync } from 'node:fs'
import { bundle } from '../bundle.ts'

const names = process.argv.slice(2)
const files = globSync('tools/bench/*.bench.ts').filter((file) => !names.length || names.some((n) => file.includes(n)))

bundle('journeys')
bundle('web')
for (const file of files.sort()) {
  if (spawnSync(process.execPath, [file], { stdio: 'inherit' }).status !== 0) process.exitCode = 1
}
