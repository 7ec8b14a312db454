/*
 * Makes a salary house through the settings form, on a desktop and on a phone, and then prices a
 * shift by it. The form gets two scales with rates for some of their steps, and takes its
 * supplements from an existing house. The stored house is then linked to a worker by a rate
 * agreement, and the pricing is called directly on the same database, with no booking in between.
 */
import { createPricing } from '@platform/pricing'
import { expect, test } from 'vitest'
import { getShiftAmounts } from '@/domain/rates/amounts'
import { setUpApp, signIn } from './app'

const app = setUpApp()

test.each([{ phone: false }, { phone: true }])(
  'a shift is priced by a new salary house: %j',
  async (device) => {
    const database = app.platform.databases[0]!
    // Both runs share one app, and the stored house is found by its title, so each device needs
    // its own.
    const title = `Cao Test ${device.phone}`
    const page = await app.openPage('/instellingen/tariefhuizen/nieuw', device)
    await signIn(page, 'staff')
    const press = (name: string) => page.getByRole('button', { name }).click()

    await page.getByLabel('Titel').fill(title)
    await page.getByText('Loonschalen', { exact: true }).click()
    await press('Schaal toevoegen')
    await press('Schaal toevoegen')
    // Each entry is a row number with the name, lowest and highest step of a scale. The labels
    // repeat on every row, so the number picks the right field.
    for (const [row, values] of [
      ['Schaal A', '0', '30'],
      ['Schaal B', '1', '40'],
    ].entries()) {
      for (const [index, label] of ['Schaal', 'Laagste trede', 'Hoogste trede'].entries()) {
        await page.getByLabel(label, { exact: true }).nth(row).fill(values[index]!)
      }
    }

    // the wages are still to come: nothing is saved by it, here nor between them
    await page.keyboard.press('Enter')

    await page.getByText('Uurtarieven').scrollIntoViewIfNeeded()
    const rate = (name: string) => page.getByLabel(name, { exact: true })
    await rate('Schaal A, Trede 1').fill('14,5')
    // each scale has its own rates, until one step is one rate
    expect(await rate('Schaal B, Trede 1').inputValue()).toBe('0,00')
    const oneRate = page.getByRole('switch', { name: 'Elke trede heeft in alle schalen hetzelfde tarief' })
    await oneRate.click()
    expect(await rate('Schaal B, Trede 1').inputValue()).toBe('14,50')
    await oneRate.click()
    await rate('Schaal B, Trede 1').fill('15,25')
    // row by row, also to cells that weren't drawn yet
    for (let cell = 0; cell < 2 * 29; cell++) await page.keyboard.press('Tab')
    await page.keyboard.type('17,05')
    await page.keyboard.press('Enter')

    await press('Toeslagen van een ander tariefhuis overnemen')
    const dialog = page.getByRole('dialog')
    await dialog.getByRole('combobox').click()
    await page
      .getByRole('option', { name: /Cao Zorg/ })
      .first()
      .click()
    // a finger would be too quick here: the option that it chose lay over the button
    await dialog.getByRole('button', { name: 'Overnemen' }).press('Enter')
    await press('Opslaan')
    await page.getByText(title).waitFor()

    const house = database.all('salaryHouses').find((each) => each.title === title)!
    const rates = house.versions[0]?.rates ?? []
    // Both ends count: steps 0 to 30 are 31 rates, and 1 to 40 are 40.
    expect(rates).toHaveLength(31 + 40)
    const worker = database.all('workers')[0]!
    // Other agreements of this worker could decide the price instead, so they go first.
    for (const { id, worker_id } of database.all('workerRateAgreements')) {
      if (worker_id === worker.id) database.remove('workerRateAgreements', id)
    }
    const { id: payout_method_id } = database
      .all('payoutMethods')
      .find(({ labor_relation }) => labor_relation === 'Salaried')!
    // Gives the worker's amount for one step of Schaal B. The agreement is removed again
    // afterwards, so the next call isn't priced by it. Hourly rates are rounded before they are
    // multiplied: for step 1, 122% of 15.25 is 18.61 and 144% is 21.96, so 22.88, 74.44 and 43.92
    // make 141.24.
    const priceOfStep = (scale_step: number) => {
      const agreement = database.insert('workerRateAgreements', {
        ...{ worker_id: worker.id, payout_method_id, sort_order: 1 },
        rate: {
          type: 'SalaryHouse',
          salary_house_id: house.id,
          scale_key: house.scales?.[1]?.key,
          scale_step,
        },
      })
      // Eight hours less half an hour of break leaves the seven and a half that are priced,
      // running past midnight.
      const monday = {
        starts_at: '2027-03-08 18:00:00',
        ends_at: '2027-03-09 02:00:00',
        hours_breaktime: 0.5,
      }
      const shift = { ...database.all('shifts')[0]!, ...monday, worker_id: null, placement_id: null }
      const rates = createPricing(database).price(shift, worker)
      database.remove('workerRateAgreements', agreement.id)
      return getShiftAmounts(rates).workerShiftAmount
    }
    // an hour and a half, four hours of 122% and two of 144%
    expect([priceOfStep(1), priceOfStep(30)]).toEqual([141.24, 157.88])
  },
)
