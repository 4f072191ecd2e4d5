// Runs on whatever Node the machine has, before the project's own is installed: keep it plain JavaScript.
import { execSync } from 'node:child_process'
import { createHash } from 'node:crypto'
import { existsSync, readFileSync, writeFileSync } from 'node:fs'

const STAMP = 'node_modules/.installed'
const run = (command) => execSync(command, { stdio: 'inherit' })
const lock = createHash('sha256').update(readFileSync('package-lock.json')).digest('hex')

if (!existsSync(STAMP) || readFileSync(STAMP, 'utf8') !== lock) {
  console.log('Installing packages…')
  run('npm ci --include=dev --loglevel=error')
  writeFileSync(STAMP, lock)
}
run('npm run -s generate')
