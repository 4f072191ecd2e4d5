import { type SpawnSyncOptions, spawnSync } from 'node:child_process'

/** Runs a command line in the foreground and ends this process if it fails. */
export function run(command: string, options: SpawnSyncOptions = {}) {
  const { status } = spawnSync(command, { stdio: 'inherit', shell: true, ...options })
  if (status === 0) return
  console.error(`Failed: ${command}`)
  process.exit(status ?? 1)
}
