// The condition is spelled out so that the bundler can drop the menu and its tools from production builds.
export const devTools: typeof import('./tools') | undefined =
  __DEV__ || process.env.EXPO_PUBLIC_ENVIRONMENT === 'dev' ? require('./tools') : undefined
