// Expo's transformer, after each import from '@/design' has been pointed at the file that holds the name.
// Through the index every file would depend on all of the design system, and no script could be loaded without it.
const { readFileSync } = require('node:fs')
const expo = require(require('expo/metro-config').unstable_transformerPath)

const INDEX = readFileSync(`${__dirname}/../src/design/index.ts`, 'utf8')

const namesIn = (list) => list.match(/\w[\w ]*\w|\w/g).filter((name) => !name.startsWith('type '))

const fileOf = new Map(
  [...INDEX.matchAll(/^export \{([^}]+)\} from '\.(.+)'/gm)].flatMap(([, list, file]) =>
    namesIn(list).map((name) => [name, file]),
  ),
)

// A name that was added while the bundler runs still goes through the index. The lines keep their numbers.
const withDirectImports = (code) =>
  code.replace(/^import \{([^}]+)\} from '@\/design'/gm, (_, list) => {
    const imports = namesIn(list).map((name) => `import { ${name} } from '@/design${fileOf.get(name) ?? ''}';`)
    return imports.join('') + list.replace(/[^\n]/g, '')
  })

module.exports = {
  transform(config, root, filename, data, options) {
    const isOurs = /^src\b.*\.tsx?$/.test(filename)
    return expo.transform(config, root, filename, isOurs ? Buffer.from(withDirectImports(`${data}`)) : data, options)
  },
  getCacheKey: expo.getCacheKey,
}
