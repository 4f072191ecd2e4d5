// The condition is spelled out so that the bundler can drop the gallery from production builds.
export const devGallery: typeof import('./gallery') | undefined =
  __DEV__ || process.env.EXPO_PUBLIC_ENVIRONMENT === 'dev' ? require('./gallery') : undefined
