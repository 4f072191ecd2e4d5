// Writes the message classes and their types from src/schema/*.proto, unless nothing has changed.
import { createHash } from 'node:crypto'
import { existsSync, globSync, mkdirSync, readFileSync, writeFileSync } from 'node:fs'
import { classesOf } from './classes.ts'
import { declarationsOf } from './declarations.ts'
import { PROTO_FILES, readSchema } from './model.ts'

const FOLDER = 'src/schema/generated'

const hash = createHash('sha256')
for (const file of [...PROTO_FILES, ...globSync('tools/schema/*.ts').sort()]) hash.update(readFileSync(file))
const header = `// Written by "npm run generate" from sources with the hash ${hash.digest('hex')}. Do not edit.\n`

const outputs = Object.entries({ [`${FOLDER}/api.js`]: classesOf, [`${FOLDER}/api.d.ts`]: declarationsOf })
const isCurrent = outputs.every(([file]) => existsSync(file) && readFileSync(file, 'utf8').startsWith(header))

if (!isCurrent) {
  const types = readSchema()
  mkdirSync(FOLDER, { recursive: true })
  for (const [file, textOf] of outputs) writeFileSync(file, header + textOf(types))
}
