/*
 * Drives a browser through a worker's documents: staff upload a Word file and read it in a dialog,
 * and a client opens the same worker's page on a phone. The first test keeps every url that its
 * page asks for and judges them at the end; the second writes its document straight into the
 * platform's database before the page opens.
 */
import { expect, test } from 'vitest'
import { setUpApp, signIn } from './app'

const app = setUpApp({ scale: 0.2 })

test('a letter that was uploaded is read in the app, and reaches nothing outside of it', async () => {
  const page = await app.openPage('/kandidaten/1/documenten')
  // a script is fetched first, and then imported
  const asked = new Set<string>()
  page.on('request', (request) => asked.add(request.url()))
  await signIn(page, 'staff')

  await page.getByRole('button', { name: 'Document toevoegen' }).click()
  await page.getByRole('option', { name: 'Diploma' }).click()
  await page.getByLabel('Opleiding').fill('Koken')
  await page.locator('input[type=file]').first().setInputFiles('e2e/files/getuigschrift.docx')
  await page.getByRole('button', { name: 'Toevoegen', exact: true }).click()
  await page.getByText('Diploma: Koken').click()

  const letter = page.getByRole('dialog', { name: 'Diploma: Koken' })
  await letter.getByRole('heading', { name: 'Getuigschrift' }).waitFor()
  await letter.getByRole('cell', { name: 'Koken' }).waitFor()
  const picture = letter.getByRole('img', { name: 'Een foto' })
  // The img element is there before its data, with a naturalWidth of 0, hence the poll; a broken
  // picture would stay at 0.
  await expect.poll(() => picture.evaluate((image: HTMLImageElement) => image.naturalWidth)).toBe(40)
  expect(await letter.getByText('Lees verder').getAttribute('href')).toBeNull()
  // Checked only now that the picture has loaded, since an empty list would mean little before the
  // letter was drawn.
  expect([...asked].filter((url) => url.includes('elders.example'))).toEqual([])
  expect([...asked].filter((url) => url.includes('convertWordFile'))).toHaveLength(1)
})

test('a client sees every file of a document on a phone', async () => {
  const [database] = app.platform.databases
  database!.insert('documents', {
    ...{ document_type_id: 3, model_type: 'App\\Models\\Worker', model_id: 1, is_verified: true },
    files: Array.from({ length: 10 }, (_, index) => ({
      ...{ id: index + 1, name: `pagina ${index + 1}.png`, mime_type: 'image/png' },
    })),
  })
  const page = await app.openPage('/kandidaten/1', { phone: true })
  await signIn(page, 'klant')
  // The tenth button is the furthest on, so its right edge, x plus width, shows whether a row ran
  // off sideways.
  const place = await page.getByRole('button', { name: 'pagina 10.png' }).boundingBox()
  expect(place!.x + place!.width).toBeLessThan(390)
})
