import { api } from '../../src/schema/api.ts'
import { Refusal } from '../frame/refusal.ts'
import type { Viewer } from '../frame/routing.ts'
import { plain } from '../frame/texts.ts'
import { methodsOf } from '../payment/methods.ts'

function adviceFor({ url }: Viewer, body: string) {
  const { Button, Action } = api.CallToAction
  const button = (title: string, action: api.CallToAction.Action) =>
    new Button({ button: new api.DesignSystem.Button({ title }), action })
  return new api.CallToAction({
    title: 'Check our rules first',
    body,
    primaryButton: button(
      'Read the rules',
      new Action({ openURL: new Action.OpenURL({ url: url('/help/article/318') }) }),
    ),
    secondaryButton: button('Not now', new Action({ defaultAction: new api.Empty() })),
    footer: plain('Our rules keep buying safe for everyone.'),
  })
}

/** Stands in for the real checks: a word in brackets in the title brings its refusal, "[advice]" adds buttons to it. */
export function moderate(viewer: Viewer, title: string, ignoreWarning: boolean) {
  const has = (word: string) => title.toLowerCase().includes(`[${word}]`)
  const verdict = (code: 'ITEM_BANNED' | 'ITEM_WARNED', message: string) =>
    new Refusal(400, code, message, { callToAction: has('advice') ? adviceFor(viewer, message) : undefined })
  const hasCard = () => methodsOf(viewer.db, viewer.userId).some(({ lastFour }) => lastFour)

  if (has('banned')) throw verdict('ITEM_BANNED', 'Its title names something that may not be sold here.')
  if (has('warned') && !ignoreWarning) throw verdict('ITEM_WARNED', 'It may not be authentic. Replicas aren’t allowed.')
  if (has('noncompliant')) throw new Refusal(403, 'INFORM_NONCOMPLIANT', 'We need your contact information first.')
  if (has('conflict'))
    throw new Refusal(409, 'CONFLICT', 'This listing was changed somewhere else. Please open it again.')
  if (has('payment') && !hasCard())
    throw new Refusal(400, 'PAYMENT_METHOD_REQUIRED_NO_PAYPAL', 'Add a card to list this item.')
}
