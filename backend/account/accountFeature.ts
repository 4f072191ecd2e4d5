/*
 * Gathers the tables and routes of all account functions into one `Feature`, so that whoever sets
 * up the backend needs this single value. It has no logic of its own: a new table or route of this
 * folder takes effect by being listed here.
 */
import type { Feature } from '../frame/routing.ts'
import { codeOptInRoutes } from './codeOptIn.ts'
import { DELETION_TABLE, deletionRoutes } from './deletion.ts'
import { EMAIL_CONFIRMATION_TABLE, emailConfirmationRoutes } from './emailConfirmations.ts'
import { CODE_PROOF_TABLE, keyActionRoutes } from './keyActions.ts'
import { LIMITED_ACTION_TABLE } from './limits.ts'
import { ONE_TIME_CODE_TABLE } from './oneTimeCodes.ts'
import { ownProfileRoutes } from './ownProfile.ts'
import { PASSWORD_RESET_TABLE, passwordRoutes } from './passwordResets.ts'
import { ownPhoneRoutes, PHONE_VERIFICATION_TABLE } from './phoneVerifications.ts'
import { signInRoute } from './signIn.ts'
import { signUpRoutes } from './signUp.ts'
import { PROVIDER_ACCOUNT_TABLE, socialSignInRoutes } from './socialSignIn.ts'

/**
 * The table texts are joined with nothing in between, so each must end with a semicolon.
 */
export const accountFeature: Feature = {
  tables: [
    LIMITED_ACTION_TABLE,
    ONE_TIME_CODE_TABLE,
    PASSWORD_RESET_TABLE,
    PHONE_VERIFICATION_TABLE,
    PROVIDER_ACCOUNT_TABLE,
    EMAIL_CONFIRMATION_TABLE,
    CODE_PROOF_TABLE,
    DELETION_TABLE,
  ].join(''),
  routes: [
    signInRoute,
    ...signUpRoutes,
    ...socialSignInRoutes,
    ...passwordRoutes,
    ...ownPhoneRoutes,
    ...emailConfirmationRoutes,
    ...codeOptInRoutes,
    ...keyActionRoutes,
    ...ownProfileRoutes,
    ...deletionRoutes,
  ],
}
