const { resolve } = require('node:path')

process.env.EXPO_PUBLIC_USE_RN_FETCH = '1'
process.env.RNTL_SKIP_AUTO_CLEANUP = '1'

const UNCOMPILED = [
  '@gorhom',
  '@shopify',
  '@reduxjs',
  'react-redux',
  'immer',
  'reselect',
  'fuse.js',
  'nanoid',
  'query-string',
]

function project(platform) {
  const { watchPlugins, passWithNoTests, maxWorkers, ...preset } = require(`jest-expo/${platform}/jest-preset`)
  const [compiled, ...ignored] = preset.transformIgnorePatterns
  return {
    ...preset,
    rootDir: resolve(__dirname, '..'),
    roots: ['<rootDir>/phone', '<rootDir>/src'],
    testMatch: ['<rootDir>/phone/*.phone.{ts,tsx}'],
    resolver: 'react-native-reanimated/jest/resolver',
    transformIgnorePatterns: [compiled.replace('.pnpm', UNCOMPILED.join('|')), ...ignored],
    moduleNameMapper: {
      ...preset.moduleNameMapper,
      '^@/(.*)': '<rootDir>/src/$1',
      '^@gorhom/bottom-sheet$': '<rootDir>/node_modules/@gorhom/bottom-sheet/src',
      '^lucide-react-native/icons/(.*)': '<rootDir>/node_modules/lucide-react-native/dist/cjs/icons/$1',
      '^lucide-react-native$': '<rootDir>/node_modules/lucide-react-native/dist/cjs/lucide-react-native',
    },
    setupFiles: [
      ...preset.setupFiles,
      'react-native-gesture-handler/jestSetup',
      '@shopify/flash-list/jestSetup',
      '<rootDir>/phone/support/nativeModules.tsx',
      '<rootDir>/phone/support/hermes.ts',
    ],
  }
}

module.exports = {
  projects: ['ios', 'android'].map(project),
  testSequencer: './support/longestFirst.cjs',
  testTimeout: 120_000,
  maxWorkers: 4,
  forceExit: true,
}
