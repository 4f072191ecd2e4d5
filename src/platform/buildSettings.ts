import { localBackendOrigin } from './localBackend'

const origin = localBackendOrigin()

// The bundler fills in only variables that are spelled out in full, so each has its own line.
export const buildSettings = {
  ENVIRONMENT: process.env.EXPO_PUBLIC_ENVIRONMENT ?? (__DEV__ ? 'dev' : 'production'),
  LORVEX_ENDPOINT: process.env.EXPO_PUBLIC_LORVEX_ENDPOINT ?? origin,
  LORVEX_STAGING_ENDPOINT: process.env.EXPO_PUBLIC_LORVEX_STAGING_ENDPOINT ?? origin,
  WEB_ENDPOINT: process.env.EXPO_PUBLIC_WEB_ENDPOINT ?? `${origin}/`,
  HELP_CENTER_ENDPOINT: process.env.EXPO_PUBLIC_HELP_CENTER_ENDPOINT ?? `${origin}/help/`,
  ITEM_SHARE_URL: process.env.EXPO_PUBLIC_ITEM_SHARE_URL ?? `${origin}/item/`,
  WEB_DOMAINS:
    process.env.EXPO_PUBLIC_WEB_DOMAINS ??
    'vendaro.example,vendaroapp.example,vendaro-dev.example,vendaro-services.example,vendaro-preview.example,vndr.example',
  WEB_PREVIEW_HOST: process.env.EXPO_PUBLIC_WEB_PREVIEW_HOST ?? 'web.vendaro-preview.example',
  HELP_CENTER_PREVIEW_HOST: process.env.EXPO_PUBLIC_HELP_CENTER_PREVIEW_HOST ?? 'help.vendaro-preview.example',
  ADJUST_APP_TOKEN_ANDROID: process.env.EXPO_PUBLIC_ADJUST_APP_TOKEN_ANDROID ?? '',
  ADJUST_APP_TOKEN_IOS: process.env.EXPO_PUBLIC_ADJUST_APP_TOKEN_IOS ?? '',
  RECAPTCHA_SITE_KEY_ANDROID: process.env.EXPO_PUBLIC_RECAPTCHA_SITE_KEY_ANDROID ?? '',
  RECAPTCHA_SITE_KEY_IOS: process.env.EXPO_PUBLIC_RECAPTCHA_SITE_KEY_IOS ?? '',
  ADYEN_CSE_PUBLIC_KEY: process.env.EXPO_PUBLIC_ADYEN_CSE_PUBLIC_KEY ?? '',
  PAYPAL_PAYER_ID: process.env.EXPO_PUBLIC_PAYPAL_PAYER_ID ?? '',
  SPRIG_TOKEN: process.env.EXPO_PUBLIC_SPRIG_TOKEN ?? '',
}

/** Whether the developer's features are on. Unlike `__DEV__`, this can hold for a minified bundle too. */
export const isDevEnvironment = buildSettings.ENVIRONMENT === 'dev'
