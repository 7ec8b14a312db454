import { readFileSync } from 'node:fs'
import { median } from 'es-toolkit'
import type { Locator, Page } from 'playwright-core'
import { build } from 'vite'
import { beforeAll, expect, test, vi } from 'vitest'
import { useApp } from './app'

const folder = '.cache/gallery'

// biome-ignore lint/correctness/useHookAtTopLevel: no hook of a component
const app = useApp({ folder })

beforeAll(async () => {
  vi.stubEnv('NODE_ENV', 'production')
  await build({
    logLevel: 'error',
    build: { outDir: folder, sourcemap: false, rolldownOptions: { input: 'gallery.html' } },
  })
  vi.unstubAllEnvs()
})

/** The component gallery, or one exhibit of it. */
async function openGallery(exhibit = '', phone = false): Promise<Page> {
  const device = await app.openDevice({ phone })
  await device.route(/openstreetmap/, (route) => route.abort())
  const page = await device.newPage()
  await page.goto(app.address(`/gallery.html#${encodeURIComponent(exhibit)}`))
  await page.locator('main > section').first().waitFor()
  return page
}

/** Lays out all of the gallery as if the screen were as high: what lies outside it isn't looked at. */
async function showAll(page: Page, phone = false): Promise<void> {
  const { width } = page.viewportSize()!
  const height = await page.evaluate(() => document.querySelector('main')!.scrollHeight)
  const session = await page.context().newCDPSession(page)
  await session.send('Emulation.setDeviceMetricsOverride', {
    width,
    height: height + 2000,
    deviceScaleFactor: 1,
    mobile: phone,
    // painting it all takes longer than the checks
    dontSetVisibleSize: true,
  })
  await page.addStyleTag({ content: '* { transition: none !important }' })
  await page.waitForLoadState('networkidle')
}

/** What keeps people out: all of it, or only what depends on the colours. */
const findFaults = (page: Page, options: { phone: boolean; onlyColors?: boolean }) =>
  page.evaluate(async ({ phone, onlyColors }) => {
    const axe = (window as unknown as { axe: typeof import('axe-core') }).axe
    const { violations } = await axe.run(document, {
      resultTypes: ['violations'],
      ...(onlyColors && { runOnly: ['color-contrast', 'link-in-text-block'] }),
      // fingers scroll what no key reaches
      rules: { 'scrollable-region-focusable': { enabled: !phone && !onlyColors } },
    })
    return violations
      .filter(({ impact }) => impact === 'serious' || impact === 'critical')
      .flatMap(({ id, nodes }) => nodes.map(({ html, failureSummary }) => ({ id, html, failureSummary })))
  }, options)

test.each([false, true])('no component keeps people out, in light and in dark (phone: %s)', async (phone) => {
  const page = await openGallery('', phone)
  await showAll(page, phone)
  await page.evaluate(readFileSync('node_modules/axe-core/axe.min.js', 'utf8'))
  expect(await findFaults(page, { phone })).toEqual([])
  await page.getByRole('button', { name: 'Donker' }).dispatchEvent('click')
  await page.getByRole('button', { name: 'Licht' }).waitFor()
  expect(await findFaults(page, { phone, onlyColors: true })).toEqual([])
})

test('whatever the Tab key reaches shows that it has the focus', async () => {
  const page = await openGallery()
  await showAll(page)
  await page.keyboard.press('Tab')
  const unseen = await page.evaluate(() => {
    const selector = 'a[href], button, input, textarea, [tabindex], [contenteditable="true"]'
    const stops = [...document.querySelectorAll<HTMLElement>(selector)].filter(
      (element) =>
        element.tabIndex >= 0 &&
        !element.matches(':disabled, [type="hidden"], [inert] *') &&
        element.checkVisibility({ visibilityProperty: true }),
    )
    const readStyle = (element: Element, part?: string) => {
      const { outline, background, border, boxShadow, textDecoration, color } = getComputedStyle(
        element,
        part,
      )
      return [outline, background, border, boxShadow, textDecoration, color]
    }
    /** How an element looks, with what stands right around it. */
    const readLook = (element: Element) => {
      const near = [element, ...element.children, element.nextElementSibling]
      for (let parent = element.parentElement; near.length < 20 && parent; parent = parent.parentElement)
        near.push(parent)
      return near.map((each) => each && [readStyle(each), readStyle(each, '::after')]).join()
    }
    return stops.flatMap((stop) => {
      if (document.activeElement instanceof HTMLElement) document.activeElement.blur()
      const before = readLook(stop)
      stop.focus({ preventScroll: true })
      const isSeen = document.activeElement !== stop || readLook(stop) !== before
      return isSeen ? [] : stop.outerHTML.slice(0, 300)
    })
  })
  expect(unseen).toEqual([])
})

test('a map can be left while it zooms, and a text fits its area at every width', async () => {
  const page = await openGallery('MapView')
  const errors: Error[] = []
  page.on('pageerror', (error) => errors.push(error))
  await page.locator('.leaflet-control-zoom-in').click()
  await page.evaluate(() => {
    location.hash = '#Texts'
  })
  const area = page.locator('textarea').first()
  await area.fill('Een lange tekst over het werk. '.repeat(20))
  const { height } = page.viewportSize()!
  await page.setViewportSize({ width: 400, height })
  const hiddenHeight = () => area.evaluate((box) => box.scrollHeight - box.clientHeight)
  await expect.poll(hiddenHeight, { timeout: 30_000 }).toBeLessThan(2)
  // as long as a zoom takes
  await page.waitForTimeout(500)
  expect(errors).toEqual([])
})

const hasFocus = (locator: Locator) => locator.evaluate((element) => element.contains(document.activeElement))

const waitForFocus = (locator: Locator) => locator.and(locator.page().locator(':focus')).waitFor()

test('a dialog holds the focus and gives it back', async () => {
  const page = await openGallery('Dialog')
  const opener = page.getByRole('button', { name: 'Vraag' })
  await opener.press('Enter')
  const dialog = page.getByRole('dialog')
  for (let step = 0; step < 5; step++) {
    await page.keyboard.press('Tab')
    expect(await hasFocus(dialog)).toBe(true)
  }
  await page.keyboard.press('Escape')
  await dialog.waitFor({ state: 'detached' })
  expect(await hasFocus(opener)).toBe(true)
})

test('tabs and their menus are worked by keys', async () => {
  const page = await openGallery('Tabs')
  await page.getByRole('tab', { name: 'Algemeen' }).focus()
  await page.keyboard.press('ArrowRight')
  await page.keyboard.press('Enter')
  await page.getByText('De tarieven.').waitFor()
  await page.keyboard.press('Tab')
  await page.keyboard.press('Enter')
  await page.getByText('Alle tarieven').waitFor()
  await page.keyboard.press('ArrowDown')
  await page.keyboard.press('ArrowDown')
  await page.keyboard.press('Enter')
  await page.getByText('De toeslagen.').waitFor()
  await page.keyboard.press('Shift+Tab')
  expect(await hasFocus(page.getByRole('tab', { name: 'Toeslagen' }))).toBe(true)
})

const openLongForm = () => openGallery('Long form')

const field = (page: Page, label: string) => page.getByLabel(label, { exact: true })

/** What stands below a field. */
const messageAt = (input: Locator, text: string | RegExp) =>
  input.locator('xpath=ancestor::*[.//label][1]').getByText(text).first()

test('typing in a long form costs a fraction of a frame', async () => {
  const page = await openLongForm()
  const session = await page.context().newCDPSession(page)
  await session.send('Performance.enable', { timeDomain: 'threadTicks' })
  async function readWork() {
    const { metrics } = await session.send('Performance.getMetrics')
    return 1000 * metrics.find(({ name }) => name === 'TaskDuration')!.value
  }
  await field(page, 'Dienst 50').click()
  await page.waitForTimeout(500)
  const costs: number[] = []
  for (const key of 'een nieuwe omschrijving') {
    const before = await readWork()
    await page.keyboard.press(key)
    await page.waitForTimeout(50)
    costs.push((await readWork()) - before)
  }
  // milliseconds; some 10 on a machine at rest
  expect(median(costs)).toBeLessThan(40)
})

test('in a form the keyboard goes on after a row that it took away, and in a folded section with a problem', async () => {
  const page = await openGallery('Form')
  const names = field(page, 'Voornaam')
  await page.getByRole('button', { name: 'Weg' }).first().press('Enter')
  await waitForFocus(names.last())
  expect(await names.count()).toBe(2)
  await names.first().fill('Noor')
  await field(page, 'E-mailadres').fill('noor@vlot.example')
  await page.getByRole('button', { name: 'Opslaan' }).click()
  await waitForFocus(field(page, 'Plaats'))
})

const badTexts = [
  { label: 'Reisafstand', typed: 'ver', kept: '', message: 'Vul hier alleen cijfers in' },
  { label: 'Reisafstand', typed: '999', kept: '999', message: 'Vul hoogstens 200 in' },
  // these can't be right before their end
  { label: 'Geboortedatum', typed: '31-02-1990', message: /Deze datum bestaat niet/, leaves: true },
  { label: 'IBAN', typed: 'NL 91 ABNA 0417 1643 01', message: 'Dit IBAN klopt niet', leaves: true },
]

test('a field says what is wrong with a text or a file, and keeps the text', async () => {
  const page = await openLongForm()
  for (const { label, typed, kept = typed, message, leaves } of badTexts) {
    const input = field(page, label)
    await input.click()
    await page.keyboard.type(typed)
    if (leaves) await input.blur()
    await messageAt(input, message).waitFor()
    expect(await input.inputValue()).toBe(kept)
  }
  const fileInput = page.locator('input[type=file]')
  await fileInput.setInputFiles({ name: 'cv.txt', mimeType: 'text/plain', buffer: Buffer.from('Noor') })
  await page.getByText(/cv\.txt.*pdf/i).waitFor()
  const buffer = Buffer.alloc(2_000_000)
  await fileInput.setInputFiles({ name: 'cv.pdf', mimeType: 'application/pdf', buffer })
  await page.getByText(/cv\.pdf.*1 MB/).waitFor()
})

test('a long form leads to its problems, sends once, and loses nothing', async () => {
  const page = await openLongForm()
  const answers = [
    {
      status: 422,
      json: { message: 'Controleer je diensten', errors: { 'shifts.57.hours': ['Dat is te lang'] } },
    },
    { status: 200, json: {} },
  ]
  const sent: { shifts: { remarks: string }[] }[] = []
  await page.route('**/actions/try_form', async (route) => {
    sent.push(route.request().postDataJSON())
    await new Promise((resolve) => setTimeout(resolve, 300))
    const { origin = '' } = route.request().headers()
    const headers = { 'Access-Control-Allow-Origin': origin, 'Access-Control-Allow-Credentials': 'true' }
    await route.fulfill({ headers, ...answers[sent.length - 1] })
  })
  const submit = page.getByRole('button', { name: 'Opslaan' })
  await field(page, 'Dienst 100').fill('De laatste')
  await submit.click()
  const email = field(page, 'E-mailadres')
  await waitForFocus(email)
  expect(sent).toEqual([])

  await email.fill('noor@vlot.example')
  await submit.dblclick()
  await page.getByRole('dialog').getByRole('button', { name: 'Oké' }).click()
  const hours = page.getByLabel('Uren', { exact: true }).nth(57)
  await waitForFocus(hours)
  await messageAt(hours, 'Dat is te lang').waitFor()
  expect(sent).toHaveLength(1)

  await submit.click()
  await page.getByText('Opgeslagen').waitFor()
  expect(sent[1]?.shifts[99]?.remarks).toBe('De laatste')
})
