import { expect, test } from 'vitest'
import { api } from '../../src/schema/api.ts'
import { withBackend } from '../testing.ts'

const backend = withBackend()

async function sellPage(email: string) {
  const { token } = await backend.control.signIn(email)
  const { contents } = await backend.call(`GET /v1/home?tab=${api.HomeTab.SELL}`, api.HomeResponse, { token })
  return contents ?? new api.HomeContents()
}

const currentStep = ({ multiStepContents: [guide] }: api.HomeContents) =>
  guide?.steps.find(({ status }) => status === api.HomeMultiStepContent.HomeStep.Status.IN_PROGRESS)?.name?.string

test('a newcomer’s guide follows their first listing and gives way to figures after the first sale', async () => {
  const email = 'new@example.com'
  expect(currentStep(await sellPage(email))).toBe('2')

  const { id } = await backend.control.listItem({ seller: email, name: 'Old radio', price: 4000 })
  const listed = await sellPage(email)
  expect(currentStep(listed)).toBe('3')
  expect(listed.ProgressContent?.currentValue).toBe(4000)
  expect(listed.yourListingsContent?.homeYourListings).toMatchObject([{ itemId: id }])

  await backend.control.changeItem({ id, status: 'SOLD_OUT' })
  const sold = await sellPage(email)
  expect(sold.multiStepContents).toEqual([])
  expect(sold.userBalanceContent?.lists[0]?.subItem?.value).toBe(4000 - 400 - 50)
})
