/*
 * Builds the gallery of components once, serves it, and tries the components in a real browser. A
 * test opens the whole gallery or a single exhibit by the hash of the address; tests on a desktop
 * share one browser context, while a phone gets its own. The first tests go over the whole gallery
 * for accessibility and focus, the later ones over single exhibits such as dialogs, tabs, forms
 * and the template editor. For the editor, `readField` and `findOnPage` translate between pixels
 * of the window and points of a page, so that the same numbers hold at different zooms.
 */
import { median } from 'es-toolkit'
import type { BrowserContext, Locator, Page } from 'playwright-core'
import { build } from 'vite'
import { beforeAll, expect, test, vi } from 'vitest'
import { pressByKey, setUpApp, swipe } from './app'
import { findFaults } from './axe'

const folder = '.cache/gallery'

const app = setUpApp({ folder, scale: 0.2 })

beforeAll(async () => {
  // Vitest sets NODE_ENV to "test" and Vite keeps a value that is already set, so without the stub
  // this wouldn't be a production build. The stub is taken back as soon as the build is done.
  vi.stubEnv('NODE_ENV', 'production')
  await build({
    logLevel: 'error',
    build: { outDir: folder, sourcemap: false, rolldownOptions: { input: 'gallery.html' } },
  })
  vi.unstubAllEnvs()
})

let desk: BrowserContext | undefined

/** The component gallery, or one exhibit of it. */
async function openGallery(exhibit = '', phone = false): Promise<Page> {
  // Made on the first call for a desktop and used again after that, so later tests open a page in
  // a context that is already there. Phones don't share one.
  if (!phone) desk ??= await app.keepDevice(await app.openDevice())
  const device = (!phone && desk) || (await app.openDevice({ phone }))
  const page = await device.newPage()
  // Names can hold spaces: "Long form" becomes "Long%20form".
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
  // A colour measured halfway through a transition would be neither the old nor the new one, so
  // the change to dark has to happen at once.
  await page.addStyleTag({ content: '* { transition: none !important }' })
  await page.waitForLoadState('networkidle')
}

test.each([false, true])('no component keeps people out, in light and in dark (phone: %s)', async (phone) => {
  const page = await openGallery('', phone)
  await showAll(page, phone)
  expect(await findFaults(page, { phone })).toEqual([])
  // The event goes to the button itself and needs no place on the screen, which was stretched
  // above. The button then offers the other theme, and its new name tells that the change is done.
  await page.getByRole('button', { name: 'Donker' }).dispatchEvent('click')
  await page.getByRole('button', { name: 'Licht' }).waitFor()
  expect(await findFaults(page, { phone, onlyColors: true })).toEqual([])
})

test('whatever the Tab key reaches shows that it has the focus', async () => {
  const page = await openGallery()
  await showAll(page)
  // After a key press browsers also show `:focus-visible` for a focus that a script gives, as the
  // loop below does; without it, rings meant for the keyboard would be missed.
  await page.keyboard.press('Tab')
  const unseen = await page.evaluate(() => {
    const selector = 'a[href], button, input, textarea, [tabindex], [contenteditable="true"]'
    const stops = [...document.querySelectorAll<HTMLElement>(selector)].filter(
      (element) =>
        element.tabIndex >= 0 &&
        !element.matches(':disabled, [type="hidden"], [inert] *') &&
        element.checkVisibility({ checkVisibilityCSS: true }),
    )
    // A computed style is live, so its values are taken out as strings; comparing the object
    // itself before and after would show no change.
    const readStyle = (element: Element, part?: string) => {
      const { outline, background, border, boxShadow, textDecoration, color } = getComputedStyle(
        element,
        part,
      )
      return [outline, background, border, boxShadow, textDecoration, color]
    }
    /** How an element looks, with what stands right around it. */
    const readLook = (element: Element) => {
      // The sign of focus may be drawn on a wrapper, a child or a neighbour. An element with three
      // children starts with five entries, the place of its sibling included, and gets up to
      // fifteen ancestors on top, to a total of twenty.
      const near = [element, ...element.children, element.nextElementSibling]
      for (let parent = element.parentElement; near.length < 20 && parent; parent = parent.parentElement)
        near.push(parent)
      return near.map((each) => each && [readStyle(each), readStyle(each, '::after')]).join()
    }
    return stops.flatMap((stop) => {
      // What had the focus loses it first, or a stop that is focused already would look the same
      // before and after.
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
  // Changing the hash keeps the page and its scripts alive, so the map goes while its zoom is
  // still running; a reload would end the animation and hide an error.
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

/**
 * `contains` also holds for the element itself, so this works for a button as for a dialog. It
 * looks once, whereas `waitForFocus` waits and wants the focus on the element itself.
 */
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

test('a press that was on its way to the page answers no window that comes under it', async () => {
  const page = await openGallery('Dialog')
  // Runs inside the page as a whole, because a round trip to the test could outlast the moment in
  // question. It looks for the answer button frame by frame, and asks what lies at its middle as
  // soon as it is there.
  const isPressedAtOnce = await page
    .getByRole('button', { name: 'Fout' })
    .evaluate(async (button: HTMLElement) => {
      button.click()
      const findAnswer = () => document.querySelector('[role=dialog] footer button')
      while (!findAnswer()) await new Promise(requestAnimationFrame)
      const { x, y, width, height } = findAnswer()!.getBoundingClientRect()
      return findAnswer()!.contains(document.elementFromPoint(x + width / 2, y + height / 2))
    })
  expect(isPressedAtOnce).toBe(false)
  await page.getByRole('dialog').getByRole('button', { name: 'Oké' }).click()
  await page.getByText('Antwoord: true').waitFor()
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

/**
 * Exact, because "Dienst 5" would otherwise match "Dienst 50" too.
 */
const field = (page: Page, label: string) => page.getByLabel(label, { exact: true })

/** What stands below a field. */
const messageAt = (input: Locator, text: string | RegExp) =>
  input.locator('xpath=ancestor::*[.//label][1]').getByText(text).first()

test('typing in a long form costs a fraction of a frame', async () => {
  const page = await openLongForm()
  const session = await page.context().newCDPSession(page)
  // Counts the time the thread itself has worked and not the time on the clock, so that other
  // programs on the machine weigh less.
  await session.send('Performance.enable', { timeDomain: 'threadTicks' })
  async function readWork() {
    const { metrics } = await session.send('Performance.getMetrics')
    // The metric is in seconds and adds up as the page works, so a key costs the difference of two
    // readings, in milliseconds.
    return 1000 * metrics.find(({ name }) => name === 'TaskDuration')!.value
  }
  await field(page, 'Dienst 50').click()
  await page.waitForTimeout(500)
  const costs: number[] = []
  for (const key of 'een nieuwe omschrijving') {
    const before = await readWork()
    await page.keyboard.press(key)
    // Gives what the key sets off, such as drawing, time to be done before the second reading. The
    // median then leaves out a single slow key.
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

test('an arrow on the country of a phone number opens the list, and leaves the number as it is', async () => {
  const page = await openGallery('Texts')
  const country = page.locator('.PhoneInput select')
  await country.press('ArrowDown')
  await page.keyboard.press('Escape')
  expect([await country.inputValue(), await field(page, 'Telefoon').inputValue()]).toEqual([
    'NL',
    '+31 6 12345678',
  ])
})

/**
 * `kept` is what the field holds afterwards, the typed text if it is left out; letters don't get
 * into a number. With `leaves` the message is expected once the focus has gone. The IBAN has the
 * right length, but its check digits don't fit.
 */
const badTexts = [
  { label: 'Reisafstand', typed: 'ver', kept: '', message: 'Vul hier alleen cijfers in' },
  { label: 'Reisafstand', typed: '999', kept: '999', message: 'Vul hoogstens 200 in' },
  // these can't be right before their end
  { label: 'Geboortedatum', typed: '31-02-1990', message: /Deze datum klopt niet/, leaves: true },
  { label: 'IBAN', typed: 'NL 91 ABNA 0417 1643 01', message: 'Dit IBAN klopt niet', leaves: true },
]

test('a field says what is wrong with a text or a file, and keeps the text', async () => {
  const page = await openLongForm()
  for (const { label, typed, kept = typed, message, leaves } of badTexts) {
    const input = field(page, label)
    await input.click()
    await page.keyboard.type(typed)
    if (leaves) await input.blur()
    // `messageAt` climbs to the nearest element that also holds a label, so a message of another
    // field isn't taken for this one.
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
  // Replies in the order of the requests: the first refuses the hours at index 57, the second
  // accepts.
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
    // Keeps the request open for a while, so that the second click of the double click comes while
    // the form is being sent.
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
  // Counts from zero, as the key of the error does.
  const hours = page.getByLabel('Uren', { exact: true }).nth(57)
  await waitForFocus(hours)
  await messageAt(hours, 'Dat is te lang').waitFor()
  expect(sent).toHaveLength(1)

  await submit.click()
  await page.getByText('Opgeslagen').waitFor()
  expect(sent[1]?.shifts[99]?.remarks).toBe('De laatste')
})

/** A field of the template editor: its own box, and its place and size in points of its page. */
async function readField(page: Page, name: string) {
  const box = page.getByRole('button', { name, exact: true }).last()
  return box.evaluate((element) => {
    const layer = element.closest<HTMLElement>('[data-page-index]')!
    // Pixels per point at the present zoom. Dividing by it makes the result independent of the
    // zoom: at a scale of 2, a box of 320 pixels is 160 points wide.
    const scale = Number(layer.dataset.scale)
    const [own, paper] = [element.getBoundingClientRect(), layer.getBoundingClientRect()]
    return {
      page: Number(layer.dataset.pageIndex) + 1,
      x: Math.round((own.left - paper.left) / scale),
      y: Math.round((own.top - paper.top) / scale),
      width: Math.round(own.width / scale),
      height: Math.round(own.height / scale),
    }
  })
}

/** The point of the window where a point of a page lies. */
const findOnPage = (page: Page, number: number, x: number, y: number) =>
  page.locator(`[data-page-index="${number - 1}"]`).evaluate(
    (layer, place) => {
      // The way back from `readField`: multiplied by the scale and added to the corner of the
      // page. That corner moves with scrolling, so a place is good until the next scroll.
      const { left, top } = layer.getBoundingClientRect()
      const scale = Number(layer.dataset.scale)
      return { x: left + place.x * scale, y: top + place.y * scale }
    },
    { x, y },
  )

type Place = { x: number; y: number }

async function drag(page: Page, from: Place, to: Place) {
  await page.mouse.move(from.x, from.y)
  await page.mouse.down()
  // A stop halfway gives more than one move with the button down, so the editor can start the drag
  // before the place to drop is reached.
  await page.mouse.move((from.x + to.x) / 2, (from.y + to.y) / 2)
  await page.mouse.move(to.x, to.y)
  await page.mouse.up()
}

const workerSignature = 'Handtekening Kandidaat'

const workerSignatureSource = (page: Page) =>
  page.getByRole('button', { name: 'Handtekening', exact: true }).last()

async function openTemplateEditor(phone = false): Promise<Page> {
  const page = await openGallery('ContractTemplateEditor', phone)
  await page.locator('[data-page-index="0"]').waitFor()
  return page
}

test.each([50, 100, 200])('fields are placed, moved and resized on a template at zoom %d', async (zoom) => {
  const page = await openTemplateEditor()
  const pages = page.getByRole('region', { name: 'Document' })
  await pages.focus()
  const percentage = page.getByText(`${zoom}%`, { exact: true })
  // Goes up for 200 and down for 50 and 100, so the editor has to open at a zoom from 100 to 200.
  // It stops at the exact percentage; steps that skipped it would run the test out of time.
  while (!(await percentage.isVisible())) await page.keyboard.press(zoom > 150 ? '+' : '-')
  await page.getByLabel('Pagina', { exact: true }).fill('2')
  await page.keyboard.press('Enter')
  await page.locator('[data-page-index="1"]').waitFor()

  const source = (await workerSignatureSource(page).locator('..').boundingBox())!
  // The ten pixels into the source are added to the target as well, so the corner of the field and
  // not the pointer lands on (100, 120).
  const grip = { x: source.x + 10, y: source.y + 10 }
  const target = await findOnPage(page, 2, 100, 120)
  await drag(page, grip, { x: target.x + 10, y: target.y + 10 })
  await expect
    .poll(() => readField(page, workerSignature))
    .toEqual({ page: 2, x: 100, y: 120, width: 160, height: 60 })

  // From a point inside the field, 40 to the right and 20 up: (100, 120) becomes (140, 100).
  await drag(page, await findOnPage(page, 2, 150, 150), await findOnPage(page, 2, 190, 130))
  await expect
    .poll(() => readField(page, workerSignature))
    .toMatchObject({ x: 140, y: 100, width: 160, height: 60 })

  await page.getByRole('button', { name: workerSignature }).click()
  // The lower right corner is at 140 + 160 = 300 and 100 + 60 = 160; pulling it by 20 and 10 makes
  // 180 by 70.
  await drag(page, await findOnPage(page, 2, 300, 160), await findOnPage(page, 2, 320, 170))
  await expect
    .poll(() => readField(page, workerSignature))
    .toMatchObject({ x: 140, y: 100, width: 180, height: 70 })
  // The upper left corner is pulled to within 10 points of the lower right one at (320, 170). That
  // corner stays put and the field stops at its smallest size, 114 by 38, so it starts at 320 -
  // 114 = 206 and 170 - 38 = 132.
  await drag(page, await findOnPage(page, 2, 140, 100), await findOnPage(page, 2, 310, 160))
  await expect
    .poll(() => readField(page, workerSignature))
    .toMatchObject({ x: 206, y: 132, width: 114, height: 38 })
})

test('a question on a template asks for its settings, and is gone when they are cancelled', async () => {
  const page = await openTemplateEditor()
  const source = page.getByRole('button', { name: 'Tekstveld', exact: true }).last()
  await source.press('Enter')
  const dialog = page.getByRole('dialog')
  await dialog.getByLabel('Vraag', { exact: true }).fill('Maat')
  await dialog.getByRole('button', { name: 'Opslaan' }).click()
  // "Maat" has four characters, one short of the five that the message asks for.
  await messageAt(dialog.getByLabel('Vraag', { exact: true }), /5/).waitFor()
  await dialog.getByRole('button', { name: 'Annuleren' }).click()
  await dialog.waitFor({ state: 'detached' })
  expect(await page.getByRole('button', { name: 'Tekstveld Kandidaat' }).count()).toBe(0)

  await source.press('Enter')
  await dialog.getByLabel('Vraag', { exact: true }).fill('Schoenmaat')
  await dialog.getByRole('button', { name: 'Opslaan' }).click()
  await page.getByRole('button', { name: 'Schoenmaat Kandidaat' }).waitFor()
})

test('signatures that are placed by a tap lie apart, and can be deleted on a phone', async () => {
  const page = await openTemplateEditor(true)
  const sources = await page.getByRole('button', { name: 'Handtekening', exact: true }).all()
  const placed = page.getByRole('button', { name: /^Handtekening ./ })
  await pressByKey(sources[0]!)
  // with the foot of a page in the middle of the sight, there is room above only
  await placed.last().evaluate((field) => {
    const { top, height } = field.getBoundingClientRect()
    const { bottom } = field.closest('[data-page-index]')!.getBoundingClientRect()
    // Scrolls until the foot of the page lies 5 pixels below where the middle of the field was.
    field.closest('[role="region"]')!.scrollBy(0, bottom - top - height / 2 - 5)
  })
  for (const source of sources) await pressByKey(source)
  const boxes = await placed.evaluateAll((fields) => {
    // The values of a DOMRect are getters, which don't come along out of the page; `toJSON` makes
    // them plain.
    const shown = fields.map((field) => field.getBoundingClientRect().toJSON() as DOMRect)
    return shown.sort((one, other) => one.top - other.top)
  })
  expect(boxes.length).toBeGreaterThan(1)
  for (const [index, { bottom }] of boxes.entries()) {
    expect(boxes[index + 1]?.top ?? bottom).toBeGreaterThanOrEqual(bottom)
  }

  await pressByKey(placed.last())
  const { right } = await page
    .getByRole('region', { name: 'Document' })
    .evaluate((element) => element.getBoundingClientRect().toJSON())
  const bin = (await page.getByRole('button', { name: 'Verwijderen', exact: true }).boundingBox())!
  expect(bin.x + bin.width).toBeLessThan(right)
  await page.touchscreen.tap(bin.x + bin.width / 2, bin.y + bin.height / 2)
  await expect.poll(() => placed.count()).toBe(boxes.length - 1)
})

test('a template is filled in by keys alone', async () => {
  const page = await openTemplateEditor()
  await workerSignatureSource(page).press('Enter')
  const placed = page.getByRole('button', { name: workerSignature })
  await waitForFocus(placed)
  const before = await readField(page, workerSignature)
  await page.keyboard.press('ArrowRight')
  await page.keyboard.press('ArrowUp')
  await page.keyboard.press('Enter')
  await page.keyboard.press('Shift+ArrowDown')
  const { x, y, height } = before
  await expect
    .poll(() => readField(page, workerSignature))
    .toEqual({
      ...before,
      x: x + 1,
      y: y - 1,
      height: height + 1,
    })
  await page.keyboard.press('Delete')
  await placed.waitFor({ state: 'detached' })
  // The field that had the focus is gone, and the next key must still have somewhere to go.
  await waitForFocus(page.getByRole('region', { name: 'Document' }))
})

test('a field that is deleted while it is dragged stays away', async () => {
  const page = await openTemplateEditor()
  await pressByKey(workerSignatureSource(page))
  const placed = page.getByRole('button', { name: workerSignature })
  await pressByKey(placed)
  const { x, y, width, height } = (await placed.boundingBox())!
  await page.mouse.move(x + width / 2, y + height / 2)
  await page.mouse.down()
  await page.mouse.move(x + width, y + height)
  await page.keyboard.press('Delete')
  await placed.waitFor({ state: 'detached' })
  await page.mouse.up()
  // The release of the mouse could still put the field back, and there is no event to wait for
  // when it doesn't, so it gets some time.
  await page.waitForTimeout(200)
  expect(await placed.count()).toBe(0)
})

test('merge fields are marked where they stand, also on pages that are turned', async () => {
  const page = await openTemplateEditor()
  await page.getByLabel('Pagina', { exact: true }).focus()
  /** The middle of the first mark on a page, in parts of the page's size. */
  async function findMark(number: number) {
    // takes the place of the number that was there
    await page.keyboard.type(String(number))
    await page.keyboard.press('Enter')
    const layer = page.locator(`[data-page-index="${number - 1}"]`)
    const mark = layer.locator('..').getByTitle('Dit is een mergeveld').first()
    await mark.waitFor({ state: 'attached' })
    return mark.evaluate((element, index) => {
      const own = element.getBoundingClientRect()
      const paper = document.querySelector(`[data-page-index="${index}"]`)!.getBoundingClientRect()
      return {
        x: (own.left + own.width / 2 - paper.left) / paper.width,
        y: (own.top + own.height / 2 - paper.top) / paper.height,
      }
    }, number - 1)
  }
  const { x, y } = await findMark(2)
  // The place on page 2 after a quarter, a half and three quarters of a turn clockwise. A mark at
  // (0.2, 0.1) would come at (0.9, 0.2), (0.8, 0.9) and (0.1, 0.8).
  const turned = [
    { x: 1 - y, y: x },
    { x: 1 - x, y: 1 - y },
    { x: y, y: 1 - x },
  ]
  for (const [index, place] of turned.entries()) {
    const mark = await findMark(3 + index)
    expect(mark.x).toBeCloseTo(place.x, 2)
    expect(mark.y).toBeCloseTo(place.y, 2)
  }
})

test('a finger drags a field to a template, and moves and resizes it there', async () => {
  const page = await openTemplateEditor(true)
  const source = workerSignatureSource(page)
  await source.scrollIntoViewIfNeeded()
  const { x, y } = (await source.boundingBox())!
  const { bottom } = await page
    .getByRole('region', { name: 'Document' })
    .evaluate((element) => element.getBoundingClientRect().toJSON())
  await swipe(page, { x: x + 14, y: y + 20 }, { x: 120, y: bottom - 80 })
  const before = await readField(page, workerSignature)
  const box = (await page.getByRole('button', { name: workerSignature }).boundingBox())!
  // Fifty pixels to the right; how many points that is depends on the scale on the phone, so more
  // than 40 is asked for and no exact number.
  await swipe(page, { x: box.x + 20, y: box.y + 10 }, { x: box.x + 70, y: box.y + 10 })
  await expect.poll(async () => (await readField(page, workerSignature)).x).toBeGreaterThan(before.x + 40)

  const placed = page.getByRole('button', { name: workerSignature })
  // the browser takes a tap right after a slide for the end of it
  await placed.press('Enter')
  const { x: left, y: top, width, height } = (await placed.boundingBox())!
  // beside its corner, as fingers do
  const corner = { x: left + width + 12, y: top + height + 12 }
  await swipe(page, corner, { x: corner.x + 30, y: corner.y })
  await expect
    .poll(async () => (await readField(page, workerSignature)).width)
    .toBeGreaterThan(before.width + 20)
})

test('on a phone on its side a finger moves on past the days of a calendar', async () => {
  const page = await openGallery('MultiDatePicker', true)
  await page.setViewportSize({ width: 844, height: 390 })
  const day = page.getByRole('gridcell').nth(10)
  await day.scrollIntoViewIfNeeded()
  const { x, y } = (await day.boundingBox())!
  // Starts on a day and goes up to near the top of the window: the calendar must let the page
  // scroll and not keep the movement for itself.
  await swipe(page, { x: x + 20, y: y + 20 }, { x: x + 20, y: 20 })
  await expect.poll(async () => (await day.boundingBox())!.y).toBeLessThan(y - 40)
})
