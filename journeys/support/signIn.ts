import { SAMPLE_PASSWORD } from '../../backend/control/controlClient.ts'
import type { App } from './app.ts'
import { button } from './find.ts'
import { bottomTab } from './navigation.ts'

export const field = ({ page }: App, name: string) => page.getByRole('textbox', { name, exact: true })

/** Fills the form of "Login" and sends it. */
export async function submitLogin(app: App, email: string, password = SAMPLE_PASSWORD) {
  await app.page.getByTestId('loginScreen.emailField').fill(email)
  await app.page.getByTestId('loginScreen.passwordField').fill(password)
  await app.page.getByTestId('loginScreen.loginButton').click()
}

export const signInGone = ({ page }: App) =>
  page.getByTestId('signInTopScreen.scrollView').waitFor({ state: 'detached' })

/** From the first screen of the sign-in, which the app has opened or is opening, until it has gone. */
export async function signIn(app: App, email = 'ana@example.com', password = SAMPLE_PASSWORD) {
  await app.page.getByTestId('signInTopScreen.loginButton').click()
  await submitLogin(app, email, password)
  await signInGone(app)
}

/** From any screen with the tab bar to the new Home tab. */
export async function signOut(app: App) {
  await bottomTab(app, 'Profile').click()
  await button(app, 'Settings').click()
  await button(app, 'Sign out').click()
  await app.page.getByRole('alertdialog').getByRole('button', { name: 'Sign out' }).click()
  await bottomTab(app, 'Home')
    .and(app.page.getByRole('tab', { selected: true }))
    .waitFor()
}

/** Starts the app signed out and opens the sign-in from the Profile tab. */
export async function openSignIn(app: App) {
  await app.open()
  await bottomTab(app, 'Profile').click()
  await button(app, 'Sign in').click()
  await button(app, 'Continue with email').waitFor()
}
