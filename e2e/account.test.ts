/*
 * Follows one worker on a phone through the changes to an account, comparing what the page shows
 * with the user in the platform's database. The steps build on each other: the password chosen
 * halfway is needed to set the new PIN.
 */
import { expect, test } from 'vitest'
import { setUpApp, signIn } from './app'

const app = setUpApp({ scale: 0.2 })

test('a worker changes photo, password and PIN on a phone', async () => {
  const database = app.platform.databases[0]!
  // Searches again at each call, so each check sees what is stored by then.
  const readUser = () => database.all('users').find(({ email }) => email === 'werker@vlot.example')!
  const page = await app.openPage('/mijn-profiel', { phone: true })
  await signIn(page, 'werker')

  // Draws the picture in the browser: the left half is painted, the right half stays transparent.
  // That half shows what becomes of transparency in a JPEG, which has none.
  const photo = await page.evaluate(() => {
    const canvas = Object.assign(document.createElement('canvas'), { width: 3000, height: 2000 })
    canvas.getContext('2d')!.fillRect(0, 0, 1500, 2000)
    return canvas.toDataURL('image/png').split(',')[1]!
  })
  await page
    .locator('input[type=file]')
    .setInputFiles({ name: 'ik.png', mimeType: 'image/png', buffer: Buffer.from(photo, 'base64') })
  await page.getByRole('slider').fill('2')
  await page.getByRole('button', { name: 'Foto opslaan' }).click()
  await page.getByText('De foto is opgeslagen').waitFor()
  const file = database.find('files', readUser().avatar_file_id)
  expect(file?.mime_type).toBe('image/jpeg')
  // the half without paint is white, as it was in the window
  const color = await page.locator(`main img[src*="/${file?.id}/"]`).evaluate(async (image) => {
    // Fetches the file itself, since a canvas that holds an image of another origin refuses to
    // give its pixels.
    const drawing = await createImageBitmap(await (await fetch((image as HTMLImageElement).src)).blob())
    const context = new OffscreenCanvas(drawing.width, drawing.height).getContext('2d')!
    context.drawImage(drawing, 0, 0)
    // Three pixels from the right and the top, well inside the unpainted half.
    return [...context.getImageData(drawing.width - 3, 3, 1, 1).data]
  })
  expect(color).toEqual([255, 255, 255, 255])

  await page.getByRole('link', { name: 'Wachtwoord' }).click()
  await page.getByLabel('Nieuw wachtwoord').fill('fiets-pomp-7')
  await page.getByLabel('Nog een keer').fill('fiets-pomp')
  await page.getByRole('button', { name: 'Wachtwoord wijzigen' }).click()
  await page.getByText('De wachtwoorden zijn niet gelijk.').first().waitFor()
  await page.getByLabel('Nog een keer').fill('fiets-pomp-7')
  await page.getByRole('button', { name: 'Wachtwoord wijzigen' }).click()
  await page.waitForURL(/mijn-profiel$/)

  // the demo's worker has one
  await page.goto(app.address('/mijn-profiel/pincode-instellen'))
  await page.getByRole('button', { name: 'Pincode verwijderen' }).click()
  await page.getByLabel('Wachtwoord').waitFor()
  expect(readUser().pin_code_set_at).toBeNull()
  // Takes the groups present at this moment without waiting, so the form must already be there.
  for (const group of await page.getByRole('group').all()) {
    await group.getByRole('textbox').first().click()
    // Typed and not filled, so that each digit goes to wherever the focus is by then.
    await page.keyboard.type('13579')
  }
  await page.getByLabel('Wachtwoord').fill('fiets-pomp-7')
  await page.getByRole('button', { name: 'Opslaan' }).click()
  await page.getByRole('button', { name: 'Pincode verwijderen' }).waitFor()
  expect(readUser().pin_code_set_at).toBeTruthy()

  // taken away on another device
  app.platform.databases[0]!.update('users', readUser().id, { pin_code_set_at: null })
  // There is no reload before this: the open page has to notice the change by itself.
  await page.getByLabel('Wachtwoord').waitFor()
})
