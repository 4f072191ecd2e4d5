/*
 * Answers GET requests for web addresses with one HTML shell, filled with a title and either a
 * ready-made body or a placeholder. Both are looked up by the exact path, and an unlisted address
 * gets a title built from its last segments. Title and placeholder can repeat text from the
 * address, so they pass through `escapeHtml`; the bodies are markup of the program itself and go
 * in as they are.
 */
import { type Exchange, send, sendHtml } from '../frame/http.ts'
import { CONFIRM_EMAIL_PAGE, CONFIRM_EMAIL_PATH } from './confirmEmailPage.ts'
import { RESET_PAGE_PATH, RESET_PASSWORD_FORM } from './resetPasswordForm.ts'
import { RETURN_FORM, RETURN_PAGE_PATH } from './returnForm.ts'

const TITLES: Record<string, string> = {
  '/': 'Buy and sell almost anything',
  '/help': 'How can we help?',
  '/tos': 'Terms of service',
  '/privacy': 'Privacy policy',
  [RESET_PAGE_PATH]: 'Choose a new password',
  [CONFIRM_EMAIL_PATH]: 'Verify your email address',
  [RETURN_PAGE_PATH]: 'Return your item',
  '/mypage/taxcenter': 'Tax center',
  '/mypage/vacation': 'Vacation mode',
  '/sell/local-furniture': 'Sell furniture locally',
}

const BODIES: Record<string, string> = {
  [RESET_PAGE_PATH]: RESET_PASSWORD_FORM,
  [CONFIRM_EMAIL_PATH]: CONFIRM_EMAIL_PAGE,
  [RETURN_PAGE_PATH]: RETURN_FORM,
}

const LINKS = { '/help/': 'Help center', '/tos': 'Terms of service', '/privacy': 'Privacy policy' }

/**
 * A less-than sign becomes the numeric reference 60. It is a single pass, so the ampersands it
 * adds aren't escaped again.
 */
const escapeHtml = (text: string) => text.replace(/[&<>"']/g, (character) => `&#${character.charCodeAt(0)};`)

/** "/help/article/68" is "Article 68". */
function titleOf({ path, segments }: Exchange) {
  // A last segment with a digit says little alone, so the one before it is taken too. Without
  // segments the words are empty, which is why "/" needs its entry in `TITLES`.
  const named = segments.slice(/\d/.test(segments.at(-1) ?? '') ? -2 : -1)
  const words = named.join(' ').replaceAll('-', ' ')
  return TITLES[path] ?? words.charAt(0).toUpperCase() + words.slice(1)
}

/** A page for every address of the web site and the help center, so that no link of the app ends in nothing. */
export function serveWebPage(exchange: Exchange) {
  // Browsers ask for the icon by themselves, and an HTML page would be no use as one.
  if (exchange.method !== 'GET' || exchange.path === '/favicon.ico') return send(exchange, 404)
  const site = exchange.segments[0] === 'help' ? 'Help center' : 'Website'
  const title = escapeHtml(titleOf(exchange))
  const placeholder = `<p>The local backend shows this page in place of ${escapeHtml(exchange.path)}.</p>`
  const links = Object.entries(LINKS).map(([path, label]) => `<a href="${path}">${label}</a>`)
  sendHtml(
    exchange,
    `<!doctype html>
<html lang="en">
<meta charset="utf-8">
<meta name="viewport" content="width=device-width, initial-scale=1">
<title>${title} · Vendaro</title>
<style>
  body { max-width: 560px; margin: 0 auto; padding: 24px 16px; font: 16px/1.5 system-ui, sans-serif; color: #222 }
  header, p { color: #6b6b6b }
  b { margin-right: 8px; color: #5356ee; font-size: 22px }
  h1 { margin: 32px 0 8px; font-size: 26px; line-height: 1.2 }
  a { display: block; padding: 14px 0; border-top: 1px solid #ececf1; color: #5356ee; text-decoration: none }
</style>
<header><b>Vendaro</b>${site}</header>
<h1>${title}</h1>
${BODIES[exchange.path] ?? placeholder}
<nav>${links.join('')}</nav>
</html>`,
  )
}
