import { expect } from 'vitest'
import { listedItem, openDescribedForm, pressList } from '../support/describedListing.ts'
import { button } from '../support/find.ts'
import { journey } from '../support/journey.ts'
import { addPhotos, priceField } from '../support/listingPhotos.ts'
import { goBack } from '../support/navigation.ts'

journey('a price is slid and typed, gets a floor and offer rules, and is listed as shown', async (app) => {
  const { page, control } = app
  const slider = page.getByTestId('listingPriceEditScreen.slider')
  const lowestPrice = page.getByRole('textbox', { name: 'Your lowest price' })
  const rangeArrives = page.waitForResponse(/smart_fee/)
  const sold = await control.listItem({ seller: 'cora@example.com', name: 'Film camera', price: 85_000 })
  await control.changeItem({ id: sold.id, status: 'SOLD_OUT', buyer: 'ana@example.com' })
  await openDescribedForm(app, 'Film camera', 'Photo cameras')
  await rangeArrives
  await addPhotos(app, 'red')

  await button(app, /^Price: /).click()
  await page.getByText('Good price').waitFor()
  await page.getByText(/^You earn/).waitFor()
  const suggested = Number(await priceField(app).inputValue())
  await slider.hover()
  await page.mouse.wheel(-400, 0)
  await page.getByText('Quick sale').waitFor()
  expect(Number(await priceField(app).inputValue())).toBeLessThan(suggested)

  await priceField(app).fill('2')
  await page.getByText('Set a price of at least $3.00.').waitFor()
  expect(await button(app, 'Next').isDisabled()).toBe(true)

  await control.addFault({ kind: 'drop', path: '/v1/sell/smart_fee' })
  await priceField(app).fill('900.50')
  await page.getByText("We couldn't work out your earnings.").waitFor()
  await control.clearFaults()
  await button(app, 'Try again').click()
  await page.getByText('You earn $809.95').waitFor()
  await page.getByText('Slower sale').waitFor()
  await page.getByText('Asking prices of similar items that sold').waitFor()
  await app.screenshot('listing/price')
  await control.addFault({ kind: 'hold', path: '/v1/suggest/smartPricing' })
  await button(app, 'Next').click()
  await page.getByText('Choose a price from $5.00 to $810.00.').waitFor()
  expect(await page.getByRole('alert').count()).toBe(0)
  await control.clearFaults()

  await page.getByText('We suggest $765.00').waitFor()
  await app.screenshot('listing/smart-pricing')
  await page.getByRole('switch').click()
  await button(app, 'Keep it on').click()
  await goBack(app)
  await goBack(app)
  await button(app, 'Price: $900.50').click()
  await button(app, 'Next').click()
  await lowestPrice.fill('')
  await page.getByText('Choose a price from $5.00 to $810.00.').waitFor()
  expect(await button(app, 'Save').isDisabled()).toBe(true)
  await lowestPrice.fill('700')
  await button(app, 'Save').click()

  await button(app, /^Smart offers/).click()
  await page.getByRole('switch').click()
  await lowestPrice.fill('800')
  await app.screenshot('listing/smart-offers')
  await button(app, 'Save').click()

  await page.getByRole('radio', { name: /^You / }).click()
  await page.getByText('$800.96').waitFor()
  await button(app, 'Save draft').hover()
  await app.screenshot('listing/form-end')
  await pressList(app)
  await page.getByText('Your listing is live.').waitFor()
  expect(await listedItem(app, 'Film camera')).toMatchObject({
    price: 90050,
    smartPricingFloor: 70000,
    offerRules: { minPrice: 80000, autoAccept: true, autoCounter: true },
    shippingPayerId: 2,
  })
})
