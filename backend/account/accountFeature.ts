import type { Feature } from '../frame/routing.ts'
import { codeOptInRoutes } from './codeOptIn.ts'
import { ONE_TIME_CODE_TABLE } from './oneTimeCodes.ts'
import { PASSWORD_RESET_TABLE, passwordRoutes } from './passwordResets.ts'
import { ownPhoneRoutes, PHONE_VERIFICATION_TABLE } from './phoneVerifications.ts'
import { signInRoute } from './signIn.ts'
import { signUpRoutes } from './signUp.ts'

export const accountFeature: Feature = {
  tables: ONE_TIME_CODE_TABLE + PASSWORD_RESET_TABLE + PHONE_VERIFICATION_TABLE,
  routes: [signInRoute, ...signUpRoutes, ...passwordRoutes, ...ownPhoneRoutes, ...codeOptInRoutes],
}
