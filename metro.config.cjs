const { readFileSync } = require('node:fs')
const { getDefaultConfig } = require('expo/metro-config')

// What a build isn't given comes from the local backend, which no customer's phone can reach.
const { NODE_ENV, EXPO_PUBLIC_ENVIRONMENT = 'production' } = process.env
if (NODE_ENV === 'production' && EXPO_PUBLIC_ENVIRONMENT === 'production') {
  const names = readFileSync(`${__dirname}/src/platform/buildSettings.ts`, 'utf8').match(/EXPO_PUBLIC_(?!ENV)\w+/g)
  const missing = names.filter((name) => process.env[name] === undefined)
  if (missing.length) throw new Error(`A build for the stores needs these settings: ${missing.join(', ')}`)
}

const config = getDefaultConfig(__dirname)

// Build settings are written into the transformed modules, so each set of them needs a cache of its own.
const settings = Object.entries(process.env).filter(([name]) => name.startsWith('EXPO_PUBLIC_'))
config.cacheVersion = JSON.stringify(settings.sort())

// A module runs when it is first used, not when it is imported: the start pays only for what the first screen needs.
config.transformer.getTransformOptions = async () => ({
  transform: { experimentalImportSupport: true, inlineRequires: true },
})

config.resolver.resolveRequest = (context, name, platform) => {
  // The message classes convert 64-bit values themselves.
  if (name === 'long' && context.originModulePath.includes('protobufjs')) return { type: 'empty' }
  // Some imports become requires, for which immer has a second build: the store's settings would miss its own.
  return context.resolveRequest(name === 'immer' ? { ...context, isESMImport: true } : context, name, platform)
}

module.exports = config
