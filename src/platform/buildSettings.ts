import { localBackendOrigin } from './localBackend'

const origin = localBackendOrigin()

// Nobody holds this key's other half: the local backend never reads what the app encrypts with it.
const LOCAL_PUBLIC_KEY = `-----BEGIN PUBLIC KEY-----
MIIBIjANBgkqhkiG9w0BAQEFAAOCAQ8AMIIBCgKCAQEA1j4UNv/6Ody2ETZVQDJs
+Fq/8pVQ2lBkdBLrk63iB/4PLIfIbBDXDK6/wlx5csJgtsiw75N/sVnQCnJa6C44
6JNJnZQuJEAwWR2YYf6QHGXqWcI8rqwO6MAKg4RnM3RPFFRG5Bkr8yNOAoSLmkky
MuQQOY3KdOBnNSlzVnjRhpenNOOJK+4saPnx+TFjEps/SKMHlXeopg4XzD/4Jk4B
iUkugiq+Bul5ufAmWamNtJWfYhk+iu3ApCMh40AT40SSvtB+hXKz/2D2UuqoH7K8
SHfu0csjugOaUo5m18o7Z6lhK9WUf+om1L2iCSsrJqpVIxb6YwQyYNR9vi9eWIA1
zQIDAQAB
-----END PUBLIC KEY-----`

// The bundler fills in only variables that are spelled out in full, so each has its own line.
export const buildSettings = {
  ENVIRONMENT: process.env.EXPO_PUBLIC_ENVIRONMENT ?? (__DEV__ ? 'dev' : 'production'),
  LORVEX_ENDPOINT: process.env.EXPO_PUBLIC_LORVEX_ENDPOINT ?? origin,
  // The same backend, written differently: the developer menu tells the two apart by their texts.
  LORVEX_STAGING_ENDPOINT: process.env.EXPO_PUBLIC_LORVEX_STAGING_ENDPOINT ?? `${origin}/`,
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
  PIRNAT_INFO_GOOGLE_CLIENT_ID: process.env.EXPO_PUBLIC_PIRNAT_INFO_GOOGLE_CLIENT_ID ?? '',
  PIRNAT_INFO_GOOGLE_WEB_CLIENT_ID: process.env.EXPO_PUBLIC_PIRNAT_INFO_GOOGLE_WEB_CLIENT_ID ?? '',
  VENDARO_PUBLIC_KEY: process.env.EXPO_PUBLIC_VENDARO_PUBLIC_KEY ?? LOCAL_PUBLIC_KEY,
  SPRIG_TOKEN: process.env.EXPO_PUBLIC_SPRIG_TOKEN ?? '',
}

/** Whether the developer's features are on. Unlike `__DEV__`, this can hold for a minified bundle too. */
export const isDevEnvironment = buildSettings.ENVIRONMENT === 'dev'
