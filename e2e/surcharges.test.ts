/*
 * Draws surcharges on a week grid, first by dragging and then by keys, adds a year's holidays, and
 * saves it all at once. The form is checked through the page, the result by reading the house from
 * the platform's database. Both ways of drawing end in the same dialog, which has to close before
 * the next step.
 */
import { expect, test } from 'vitest'
import { toApiDate } from '@/core/dates/parse'
import { setUpApp, signIn } from './app'

const app = setUpApp()

test('surcharges are drawn on the week with the mouse and with the keyboard, and saved with holidays', async () => {
  // Looks the house up anew at every call, so that the poll after saving sees the stored change.
  const readHouse = () =>
    app.platform.databases[0]?.all('salaryHouses').find(({ title }) => title === 'Cao Zorg')
  const page = await app.openPage(`/instellingen/tariefhuizen/${readHouse()?.id}`)
  await signIn(page, 'staff')
  const week = page.getByRole('application', { name: 'Toeslagen per week' })
  const dialog = page.getByRole('dialog')

  async function fillIn(title: string, percentage: string) {
    await dialog.getByLabel('Titel').fill(title)
    await dialog.getByLabel('Percentage', { exact: true }).fill(percentage)
    await dialog.getByRole('button', { name: 'Toevoegen' }).click()
    await dialog.waitFor({ state: 'detached' })
  }

  await week.scrollIntoViewIfNeeded()
  const { x, y, width, height } = (await week.boundingBox())!
  // Hours run across and days down. Day 3 gives 2.5/7 of the height, the middle of the third row.
  // The four steps send moves in between, as a real drag does.
  const pointAt = async (hours: number, day: number) =>
    page.mouse.move(x + (width * hours) / 24, y + (height * (day - 0.5)) / 7, { steps: 4 })
  // up and to the left, from a little past two on Wednesday
  await pointAt(14.1, 3)
  await page.mouse.down()
  // The drag runs backwards, from 14.1 to 9.9 hours, yet has to give 10:00 until 14:00 on days 1
  // to 3.
  await pointAt(9.9, 1)
  await page.getByText('maandag - woensdag').waitFor()
  await page.mouse.up()
  await fillIn('Middag', '110')
  await page.getByRole('button', { name: /Middag 10:00 - 14:00 110%/ }).waitFor()

  // Sunday from eight to the end of the day
  await week.focus()
  for (let day = 1; day < 7; day++) await page.keyboard.press('ArrowDown')
  await page.keyboard.press('Enter')
  // Sixteen hours in 32 presses is half an hour a press: from 08:00 to 24:00.
  for (let step = 0; step < 32; step++) await page.keyboard.press('ArrowRight')
  await page.keyboard.press('Enter')
  await fillIn('Rustdag', '175')

  const year = Number(toApiDate('Today').slice(0, 4)) + 2
  await page.getByRole('tab', { name: `${year}` }).click()
  await page.getByRole('button', { name: `Feestdagen van ${year} toevoegen` }).click()
  await dialog.getByLabel('Percentage', { exact: true }).fill('200')
  await dialog.getByRole('button', { name: `Feestdagen van ${year} vervangen` }).click()
  await dialog.waitFor({ state: 'detached' })

  await page.getByRole('button', { name: 'Opslaan' }).click()
  // The click doesn't wait for the save, so the last two surcharges of the newest version are
  // polled.
  await expect
    .poll(() => readHouse()?.versions.at(-1)?.surcharges?.slice(-2))
    .toMatchObject([
      {
        title: 'Middag',
        days_of_week: [1, 2, 3],
        from_time: '10:00:00',
        until_time: '14:00:00',
        percentage: 110,
      },
      { title: 'Rustdag', days_of_week: [7], from_time: '08:00:00', until_time: '24:00:00', percentage: 175 },
    ])
  expect(readHouse()?.holiday_surcharges.filter(({ date }) => date.startsWith(`${year}`))).toHaveLength(9)
})
