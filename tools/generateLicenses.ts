// The notices of the packages that the app depends on, for its "Licenses" screen.
import { existsSync, mkdirSync, readdirSync, readFileSync, writeFileSync } from 'node:fs'

const TARGET = 'src/screen/account/generated'

const manifestOf = (folder: string) => JSON.parse(readFileSync(`${folder}/package.json`, 'utf8'))

/** Lines that were broken for a terminal run on, so that they wrap at a phone's edge. Ruled lines go. */
const reflow = (text: string) =>
  text
    .replace(/^[-=*]{4,}\s*$/gm, '')
    .trim()
    .split(/\n\s*\n/)
    .map((paragraph) => paragraph.trim().replace(/\s+/g, ' '))
    .join('\n\n')

function noticeOf(folder: string): string {
  const files = readdirSync(folder).filter((name) => /^(licen[cs]e|copying)/i.test(name))
  const texts = files.map((name) => reflow(readFileSync(`${folder}/${name}`, 'utf8')))
  return texts.join('\n\n') || `License: ${manifestOf(folder).license}`
}

const namesByNotice = Map.groupBy(Object.keys(manifestOf('.').dependencies), (name) => noticeOf(`node_modules/${name}`))
const table = JSON.stringify([...namesByNotice].map(([body, names]) => ({ name: names.join(', '), body })))

const file = `${TARGET}/licenses.json`
mkdirSync(TARGET, { recursive: true })
if (!existsSync(file) || readFileSync(file, 'utf8') !== table) writeFileSync(file, table)
