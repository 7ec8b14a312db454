/*
 * Checks the look by computed styles instead of screenshots. The first test changes colours and a
 * font as an administrator and compares three pages: the one being edited, a colleague's that was
 * already open, and a visitor's opened after saving. The other two turn on reduced motion and
 * check that style changes apply at once, while messages stay up long enough to read.
 */
import type { Locator, Page } from 'playwright-core'
import { expect, test } from 'vitest'
import { setUpApp, signIn } from './app'

const app = setUpApp({ scale: 0.2 })

/**
 * The callback runs in the browser and can't see `name`, so it is handed over as an argument.
 */
const readStyle = (element: Locator, name: 'color' | 'backgroundColor' | 'fontFamily') =>
  element.evaluate((node, key) => getComputedStyle(node)[key], name)

/** Types a colour of the theme into its picker. */
async function chooseColor(page: Page, name: string, color: string) {
  await page.getByLabel(name, { exact: true }).first().click()
  await page.getByLabel('Kleur', { exact: true }).fill(color)
  await page.keyboard.press('Escape')
}

test('a new look shows while it is chosen, and then to colleagues and visitors', async () => {
  const page = await app.openPage('/instellingen/applicatie-instellingen/Theme')
  await signIn(page, 'beheer')
  const colleague = await app.openPage()
  await signIn(colleague, 'staff')
  await colleague.getByRole('navigation').first().waitFor()
  // Computed colours come back as rgb: #ddeedd is 221, 238, 221 and #003399 is 0, 51, 153.
  const [green, blue] = ['rgb(221, 238, 221)', 'rgb(0, 51, 153)']

  await chooseColor(page, 'background', '#ddeedd')
  await expect.poll(() => readStyle(page.locator('body'), 'backgroundColor')).toBe(green)
  // Read after the editor's own page has changed but before saving, so the choice is still a
  // preview there.
  expect(await readStyle(colleague.locator('body'), 'backgroundColor')).not.toBe(green)
  await page.getByRole('button', { name: 'Opslaan' }).click()
  await expect.poll(() => readStyle(colleague.locator('body'), 'backgroundColor')).toBe(green)

  const publicTheme = page.getByRole('link', { name: 'PublicTheme' })
  await publicTheme.click()
  await chooseColor(page, 'primary', '#003399')
  const preview = page.getByRole('heading', { name: 'Primary' })
  await expect.poll(() => readStyle(preview, 'color')).toBe(blue)
  // back to the usual size
  for (const rem of ['12', '16']) await page.getByLabel('Space 8').fill(rem)
  await page.getByLabel('Lettertype van teksten', { exact: true }).fill('Lora')
  await page.getByRole('button', { name: 'Opslaan' }).click()
  await publicTheme.waitFor()
  const visitor = await app.openPage()
  expect(await readStyle(visitor.getByRole('heading', { name: 'Inloggen' }), 'color')).toBe(blue)
  for (const part of [visitor.getByText(/^Log in bij/), visitor.getByLabel('E-mailadres')])
    expect(await readStyle(part, 'fontFamily')).toMatch(/^Lora/)
})

test('who asks for less motion sees a change at once: a table’s headers don’t follow its columns late', async () => {
  const page = await app.openPage()
  await page.emulateMedia({ reducedMotion: 'reduce' })
  const heading = page.getByRole('heading', { name: 'Inloggen' })
  const readWidths = (transition: string) =>
    heading.evaluate((element, value) => {
      // Reading the computed style makes the browser apply the width set just before, which gives
      // a transition a value to start from.
      const readWidth = () => getComputedStyle(element).maxWidth
      element.style.transition = value
      element.style.maxWidth = '300px'
      const first = readWidth()
      element.style.maxWidth = '200px'
      return [first, readWidth()]
    }, transition)
  // The two calls depend on their order. The first leaves the heading at 200px; in the second a
  // delay of 600000 seconds holds that width when 300px is set, so both reads give 200px.
  expect(await readWidths('')).toEqual(['300px', '200px'])
  // as fields keep their own colours when the browser fills them in
  expect(await readWidths('max-width 0s 600000s')).toEqual(['200px', '200px'])
})

test('who asks for less motion has as long to read a message', async () => {
  const page = await app.openPage('/kandidaten/6/wijzigen')
  await page.emulateMedia({ reducedMotion: 'reduce' })
  await signIn(page, 'staff')
  await page.getByLabel('Geboortedatum').fill('5 maart 1990')
  await page.getByRole('button', { name: 'Opslaan' }).click()
  const message = page.getByText('Opgeslagen!')
  await message.waitFor()
  // A fixed wait, because the point is that the message is still there two seconds after it
  // appeared.
  await page.waitForTimeout(2000)
  expect(await message.isVisible()).toBe(true)
})
