/*
 * Drives the built app in a real browser and measures whether people can still read and reach
 * things with large letters, little room, a keyboard or forced colours. A test opens a page, on a
 * desk that stays signed in or on a new device, waits for the content, changes letters or window,
 * and then compares boxes, focus or screenshots. Letters are doubled in three ways: by a style tag
 * on the loaded page, by a script for pages still to load, or in the browser's own settings.
 * Several tests write straight into the platform's database, which the whole file shares, so their
 * changes stay for the tests after them.
 */
import type { Locator, Page } from 'playwright-core'
import { expect, test } from 'vitest'
import { pressByKey, setUpApp, signIn } from './app'
import { findFaults } from './axe'

/**
 * Empty until the hook before the first test has filled it, so its members can be read inside
 * tests and helpers but not while this module loads.
 */
const app = setUpApp()

const mainPages = {
  staff: [
    ...['/dashboard', '/diensten', '/diensten/tabel', '/diensten/agenda', '/diensten/aanmaken'],
    ...['/vacatures', '/kandidaten', '/kandidaten/1', '/kandidaten/1/agenda'],
  ],
  beheer: [
    ...['/pools', '/pools/planning/1?periode=', '/pools/rooster/1', '/klanten', '/klanten/locaties/1'],
    ...['/administratie', '/administratie/facturen', '/rapporten', '/instellingen'],
  ],
  klant: ['/dashboard', '/agenda', '/aanvragen', '/uren', '/kandidaten', '/administratie/facturen'],
  werker: ['/dashboard', '/zoek-werk', '/agenda', '/beschikbaarheid', '/uren', '/mijn-profiel'],
}

/**
 * Goes through the paths one by one, because openDesk remembers a desk after its first sign-in:
 * two openings at once under a new name would both find no desk and both sign in.
 */
async function findFaultsOfPages(name: string, paths: readonly string[]) {
  const faults = []
  for (const path of paths) {
    const page = await app.openDesk(path, name)
    await page.getByRole('main').waitFor()
    // The main part can be there before its data. What comes in later would escape the search.
    await page.waitForLoadState('networkidle')
    // Without this the search could meet an element halfway through a fade, with colours that it
    // has for a moment only.
    await page.addStyleTag({ content: '* { transition: none !important; animation: none !important }' })
    // The path goes along with the fault, so that a failing comparison tells on which page it was
    // found.
    for (const fault of await findFaults(page)) faults.push({ path, ...fault })
    // Otherwise up to nine pages of one person would stay open and go on working beside the one
    // that is searched.
    await page.close()
  }
  return faults
}

test('no main page keeps people out', async () => {
  // they look at their pages side by side
  const visits = Object.entries(mainPages).map(([name, paths]) => findFaultsOfPages(name, paths))
  // Comparing the joined list with an empty one makes a failure print the faults of all pages,
  // instead of stopping at the first page that has one.
  expect((await Promise.all(visits)).flat()).toEqual([])
})

test('the first stop of the Tab key leads past the menus into the page', async () => {
  const page = await app.openDesk('/kandidaten')
  await page.getByRole('main').waitFor()
  // Signing in leaves the focus where the last click was, and Tab would go on from there. A fresh
  // document starts at its top.
  await page.reload()
  // Either kind of search field will do as a sign that the list is drawn. With both present the
  // locator would match two elements, which waitFor refuses, hence the first.
  await page.getByRole('searchbox').or(page.getByPlaceholder('Zoeken in deze lijst')).first().waitFor()
  await page.keyboard.press('Tab')
  expect(await page.locator(':focus').innerText()).toBe('Naar de inhoud')
  await page.keyboard.press('Enter')
  await page.keyboard.press('Tab')
  // Enter has followed the link, so this second Tab must land inside the tab panel. With the focus
  // still in the menus the count would be 0.
  expect(await page.locator('[role=tabpanel] :focus').count()).toBe(1)
})

test.each(['klant', 'werker'] as const)(
  'with letters twice as large, %s reads and reaches all on a phone',
  async (name) => {
    const page = await app.openPage('/dashboard', { phone: true })
    await signIn(page, name)
    await page.getByRole('main').waitFor()
    for (const path of mainPages[name]) {
      // A full load drops the style tag of the page before, which is why the letters are enlarged
      // anew in each round.
      await page.goto(app.address(path))
      await page.getByRole('main').waitFor()
      // Browsers start from 16 pixels, so 32 doubles whatever is sized in rem. Limits in media
      // queries don't follow this; openSmallPhone is for those.
      await page.addStyleTag({ content: 'html { font-size: 32px !important }' })
      await page.waitForLoadState('networkidle')
      // The path is the message of the assertion, since one test goes through several pages.
      expect(await findLost(page), path).toEqual([])
    }
  },
)

/** From the start of the pages that it opens from now on: boards measure the letters when they are first drawn. */
const doubleLetters = (page: Page) =>
  page.addInitScript(() => {
    // The script runs before the document is parsed, when there may be no root element yet to set
    // a style on.
    addEventListener('DOMContentLoaded', () => {
      document.documentElement.style.fontSize = '32px'
    })
  })

test.each([
  ['werker', '/uren/gedeclareerde-shifts'],
  ['klant', '/agenda/week'],
])('with letters twice as large, %s reads all times at a desk at %s', async (name, path) => {
  const page = await app.openPage('/dashboard')
  await signIn(page, name)
  await page.getByRole('main').waitFor()
  // This has no effect on the page that is open, so it must come before the goto, and signing in
  // still happens with normal letters.
  await doubleLetters(page)
  await page.goto(app.address(path))
  // Anchored at both ends: "07:00 - 15:30" counts, a longer text with times in it doesn't.
  const times = page.getByRole('cell').getByText(/^\d\d:\d\d - \d\d:\d\d$/)
  await times.first().waitFor()
  const cut = await times.evaluateAll((texts) =>
    texts.filter((text) => {
      // A range measures the letters themselves. The box of the element could end neatly at the
      // edge of the cell while its text runs on and is cut off.
      const range = document.createRange()
      range.selectNodeContents(text)
      const cell = text.closest('[role=cell]')!
      return range.getBoundingClientRect().right > cell.getBoundingClientRect().right
    }),
  )
  // Elements don't survive the way out of the browser, so their number is compared and not the
  // list.
  expect(cut.length).toBe(0)
})

test('with letters twice as large a phone has room for both buttons of a window', async () => {
  const page = await app.openPage('/dashboard', { phone: true })
  await signIn(page, 'werker')
  await page.getByRole('main').waitFor()
  await doubleLetters(page)
  await page.goto(app.address('/uren/declareren'))
  await page.getByLabel('Werktijden, Van').first().fill('06:00')
  await page.getByRole('button', { name: 'Declareren', exact: true }).click()
  const save = page.getByRole('dialog').getByRole('button', { name: 'Opslaan' })
  // A row of buttons that is too wide can push one out at the left, where x is below 0. Without a
  // box x is undefined, which fails as well.
  expect((await save.boundingBox())?.x).toBeGreaterThan(0)
})

test('with letters twice as large a keyboard leaves the correction of hours open', async () => {
  const page = await app.openPage('/dashboard', { phone: true })
  await signIn(page, 'klant')
  await page.getByRole('main').waitFor()
  await doubleLetters(page)
  // The height before the keyboard comes up. Later 300 is left of these 640 pixels, as if a
  // keyboard took 340, while the width stays the same.
  await page.setViewportSize({ width: 320, height: 640 })
  await page.goto(app.address('/uren/goedkeuren?groep=alle'))
  await page.getByRole('button', { name: 'Corrigeren' }).first().click()
  const correction = page.getByRole('dialog', { name: 'Corrigeren' })
  const pause = correction.getByRole('textbox', { name: 'Pauze' })
  // The field has the focus before the window shrinks, in the order of a real phone, where
  // touching a field brings up the keyboard.
  await pause.focus()
  await page.setViewportSize({ width: 320, height: 300 })
  // nobody types before the window has made room
  await pause.click({ trial: true })
  await pause.fill('45')
  await correction.getByRole('button', { name: 'Correctie toepassen' }).click()
  // The button that counts one correction shows that the window was still open to take the 45
  // minutes and apply them.
  await page.getByRole('button', { name: /^1 corrigeren/ }).waitFor()
})

/** With letters twice as large, as set in the browser, which the layout's own limits follow. */
async function openSmallPhone(path: string, name: string) {
  const page = await app.openPage(path, { phone: true })
  await page.setViewportSize({ width: 320, height: 568 })
  // Media queries reckon em and rem from the browser's setting, not from a style on the root. With
  // 32 instead of 16 a limit of 40rem lies at 1280 pixels rather than 640. The setting belongs to
  // the page and outlasts a goto.
  const settings = await page.context().newCDPSession(page)
  await settings.send('Page.setFontSizes', { fontSizes: { standard: 32 } })
  // Returns right after the click on the sign-in button, so callers have to wait for something on
  // the page behind it.
  await signIn(page, name)
  return page
}

test('with letters twice as large a small phone shows several pages of the menu, and whom a client books', async () => {
  const page = await openSmallPhone('/dashboard', 'klant')
  await page.getByRole('button', { name: 'Meer' }).click()
  const menu = page.getByRole('dialog', { name: 'Menu' })
  const logout = await menu.getByRole('button', { name: 'Uitloggen' }).boundingBox()
  const second = await menu.getByRole('link', { name: 'Agenda' }).boundingBox()
  // The lower edge of the entry must lie above the button for signing out. Otherwise the button,
  // or the end of the window, would take the place of the entries.
  expect(second!.y + second!.height).toBeLessThan(logout!.y)

  await page.goto(app.address('/aanvragen'))
  // Skips requests that nobody answered, where there is no one to book: "0 reacties" doesn't
  // match, "1 reactie" and "12 reacties" do.
  const answered = page.locator('[data-card]').filter({ hasText: /[1-9]\d* reacties?/ })
  await answered.first().getByRole('link').click()
  await page
    .getByRole('combobox', { name: /\d\d:\d\d/ })
    .first()
    .click()
  await page.getByRole('option').first().click()
  await page.getByRole('button', { name: '1 dienst boeken' }).click()
  const card = page.getByRole('article').first()
  const label = await card.getByText('Notitie voor de kandidaat').boundingBox()
  // On a screen of 320 pixels a label squeezed into a narrow column would break after nearly each
  // word, or within words.
  expect(label!.width).toBeGreaterThan(100)
  // The content of a card may be as wide as the card and no wider. A difference of 12 would mean
  // that 12 pixels stick out at the side.
  expect(await card.evaluate(({ scrollWidth, clientWidth }) => scrollWidth - clientWidth)).toBe(0)
})

test('with letters twice as large a small phone shows corrections to answer, and what an error says', async () => {
  const database = app.platform.databases[0]!
  const user = database.all('users').find(({ email }) => email === 'werker@vlot.example')!
  const own = database.all('workers').find(({ user_id }) => user_id === user.id)!
  const declared = database.all('declarations').filter(({ worker_id }) => worker_id === own.id)
  const awaited = { approved_at: null, approval_required_from_user_type: 'Worker' } as const
  // The worker's last declaration is turned into one that waits for the worker's answer. This
  // comes before the page opens, so that the list is loaded with it.
  database.update('declarations', declared.at(-1)!.id, awaited)
  const worker = await openSmallPhone('/uren/correcties-door-klant', 'werker')
  await worker.locator('main [data-card]').first().click()
  await worker.getByRole('button', { name: 'Goedkeuren' }).first().waitFor()
  expect(await findLost(worker)).toEqual([])

  const client = await openSmallPhone('/uren/goedkeuren?groep=alle', 'klant')
  await client.getByRole('button', { name: 'Corrigeren' }).first().click()
  // Above the limit of 360 that the message names, so that applying the correction brings up the
  // error.
  await client.getByRole('dialog').getByRole('textbox', { name: 'Pauze' }).fill('400')
  await client.getByRole('button', { name: 'Correctie toepassen' }).click()
  const message = client.getByText('Vul hoogstens 360 in')
  await message.waitFor()
  const isInSight = () =>
    message.evaluate((element) => {
      const { left, top } = element.getBoundingClientRect()
      return element.contains(document.elementFromPoint(left + 5, top + 5))
    })
  // a window takes no presses in its first moment
  await expect.poll(isInSight).toBe(true)

  // the phone app draws the page under the phone's own bar
  const barHeight = 48
  const phone = await worker.context().newCDPSession(worker)
  // Gives the styles a safe area of 48 pixels at the top, which a browser without a phone around
  // it would report as 0.
  await phone.send('Emulation.setSafeAreaInsetsOverride', { insets: { top: barHeight } })
  // Must be in place before the app's own scripts run, hence an init script and the goto after it.
  await worker.addInitScript(() => {
    window.__mobileShell = { platform: 'android' }
  })
  await worker.goto(app.address('/uren/declareren'))
  const submit = worker.getByRole('button', { name: 'Declareren', exact: true })
  await submit.waitFor()
  // A booked shift of this worker that is already over, so one that can stand in the list of hours
  // to declare.
  const listed = database
    .all('shifts')
    .find((one) => one.worker_id === own.id && one.status === 'Booked' && one.ends_at < database.now())!
  // Cancelled after the list was drawn and before it is sent. The page still offers the shift
  // while the platform no longer has it as booked, which is what brings up the notice.
  database.update('shifts', listed.id, { status: 'Cancelled' })
  await submit.click()
  // it is longer than the place for it above the buttons
  const notice = worker.getByRole('alert').filter({ hasText: 'van de lijst gehaald' })
  const close = notice.getByRole('button', { name: 'Sluiten' })
  // At 48 or less the button would start under the phone's bar, where it can't be pressed.
  expect((await close.boundingBox())?.y).toBeGreaterThan(barHeight)
  await close.click()
  await notice.waitFor({ state: 'detached' })
})

test('with letters twice as large a small phone shows for which day the next answer is', async () => {
  const database = app.platform.databases[0]!
  // With the stored answers gone from all calendars, the questions begin at the first day whatever
  // the demo data holds.
  for (const { id } of database.all('availabilityCalendars')) {
    database.update('availabilityCalendars', id, { availability: {} })
  }
  const page = await openSmallPhone('/beschikbaarheid/opgeven', 'werker')
  await page.getByRole('button', { name: 'Beginnen' }).click()
  await page.getByText('Nee', { exact: true }).click()
  await page.getByRole('button', { name: 'Verder', exact: true }).click()
  // The counter of the second question, written as "2 / …" or "02 / …". It appears after the first
  // answer, when the page may have scrolled.
  const place = await page.getByText(/^0?2 \/ /).boundingBox()
  const bar = await page.getByRole('banner').first().boundingBox()
  // Compares the top of the counter with the lower edge of the header: anything less and the
  // header would hide it.
  expect(place!.y).toBeGreaterThan(bar!.y + bar!.height)
})

test('on an iPhone that is turned, the camera covers no text of pages and windows', async () => {
  const cameraWidth = 47
  // Opened as a device and not as a page, because the script has to be there before the first page
  // loads.
  const device = await app.openDevice({ phone: true })
  // The function is sent to the browser as text and can't see the variables of this test, so the
  // width goes along as an argument.
  await device.addInitScript((side) => {
    const getSafeAreaInsets = async () => ({ top: 0, right: side, bottom: 21, left: side })
    window.__mobileShell = { platform: 'ios', getSafeAreaInsets }
  }, cameraWidth)
  const page = await device.newPage()
  await page.setViewportSize({ width: 844, height: 390 })
  // Gives undefined as long as the text has no box. The comparison then fails, and the poll around
  // it tries again.
  const findStart = async (text: string) => (await page.getByText(text, { exact: true }).boundingBox())?.x

  await page.goto(app.address('/mijn-profiel/basisgegevens'))
  await page.getByLabel('Wachtwoord').waitFor()
  // The insets come from an asynchronous call, so the page can be drawn without them at first.
  // Measuring once could catch it before it has moved aside.
  await expect.poll(() => findStart('Wachtwoord')).toBeGreaterThan(cameraWidth)
  await signIn(page, 'werker')
  await page.goto(app.address('/mijn-profiel/basisgegevens'))
  await page.getByText('Voornaam', { exact: true }).waitFor()
  await expect.poll(() => findStart('Voornaam')).toBeGreaterThan(cameraWidth)
  await page.getByRole('button', { name: 'Hulp en feedback' }).click()
  await expect.poll(() => findStart('Kennisbank')).toBeGreaterThan(cameraWidth)
})

test('with letters twice as large no column of the planning board runs into the next', async () => {
  const page = await app.openDesk('/dashboard')
  await page.getByRole('main').waitFor()
  await doubleLetters(page)
  await page.goto(app.address('/diensten/planning?locatie=2&rol=1'))
  const menu = page.getByRole('toolbar', { name: 'Diensten' }).getByRole('button').first()
  const cut = await menu.evaluate((button) => {
    // The nearest ancestor with a width of its own in its style attribute is taken for the column,
    // and its direct children for the lines of text.
    const column = button.closest('[style*=width]')!
    const { left, right } = column.getBoundingClientRect()
    const range = document.createRange()
    // One range serves all lines, since selecting new contents moves it. In a column from 100 to
    // 300, a text that ends at 304 counts as cut, and so does one that starts at 98.
    const isCut = (line: Element) => {
      range.selectNodeContents(line)
      const text = range.getBoundingClientRect()
      return text.left < left || text.right > right
    }
    return [...column.children].filter(isCut).length
  })
  expect(cut).toBe(0)
})

test('where the system leaves no colours, one sees what is chosen', async () => {
  const page = await app.openDesk('/diensten/aanmaken')
  // Forced colours replace those of the app, so a choice that shows by its background alone would
  // look the same before and after. Reduced motion keeps a screenshot from catching a transition.
  await page.emulateMedia({ forcedColors: 'active', reducedMotion: 'reduce' })
  // Takes away focus and pointer first. The click leaves both on the choice, and their outline or
  // hover style would make the pictures differ even if the choice itself didn't show.
  const look = async (choice: Locator) => {
    await page.evaluate(() => document.activeElement instanceof HTMLElement && document.activeElement.blur())
    await page.mouse.move(0, 0)
    return (await choice.screenshot()).toString('base64')
  }
  for (const name of ['Een pool', 'Geen bericht']) {
    const choice = page.locator('label').filter({ hasText: name })
    const before = await look(choice)
    await choice.click()
    expect(await look(choice), name).not.toBe(before)
  }
  await page.goto(app.address('/diensten/planning?locatie=2&rol=1'))
  const others = page.getByRole('switch', { name: 'Anderen met de rol' })
  const before = await look(others)
  await others.click()
  expect(await look(others)).not.toBe(before)
})

test("with letters twice as large the phone's menu writes its entries out", async () => {
  const page = await app.openPage('/dashboard', { phone: true })
  await signIn(page, 'staff')
  await page.getByRole('main').waitFor()
  await page.addStyleTag({ content: 'html { font-size: 32px !important }' })
  await page.getByRole('button', { name: 'Meer' }).tap()
  const menu = page.getByRole('navigation', { name: 'Alle pagina’s' })
  await menu.getByText('Diensten', { exact: true }).first().tap()
  // The same words can also stand in a part that is hidden at the moment, which has no width to
  // measure.
  const entry = page.getByText('Openstaande diensten', { exact: true }).filter({ visible: true })
  // A title that is cut short is wider inside than the room it gets. The difference is 0 when all
  // of it fits.
  expect(await entry.evaluate((title) => title.scrollWidth - title.clientWidth)).toBe(0)
})

test('on a phone one can tell next year’s version of a salary house from this year’s', async () => {
  const page = await app.openPage('/instellingen/tariefhuizen/1', { phone: true })
  await signIn(page, 'staff')
  await page.getByRole('button', { name: 'Versie toevoegen' }).first().tap()
  const versions = page.getByRole('tab', { name: /^Vanaf/ })
  // Adding a version takes a moment, and with a single tab there would be nothing to tell apart.
  await versions.nth(1).waitFor()
  const cut = await versions
    .locator('span')
    .evaluateAll((titles) => titles.filter((title) => title.scrollWidth > title.clientWidth))
  expect(cut.length).toBe(0)
})

test('on a phone the cards of pools fit, however long the name of a client is', async () => {
  const database = app.platform.databases[0]!
  const [pool] = database.all('pools')
  const name = 'Stichting Katholiek Voortgezet Onderwijs Noordoost-Brabant'
  // Written before the page opens, so that the first load already has the long name. The client
  // keeps it for the rest of the file.
  database.update('clients', pool!.client_ids![0]!, { name })
  const page = await app.openPage('/pools', { phone: true })
  await signIn(page, 'staff')
  const card = page.getByRole('article').filter({ hasText: name })
  // A phone here is 390 pixels wide: a card that starts at 16 may be at most 374 wide.
  const { x, width } = (await card.boundingBox())!
  expect(x + width).toBeLessThanOrEqual(page.viewportSize()!.width)
})

test('on a laptop at twice the size there is room for the rows of a table and of the planning board', async () => {
  const page = await app.openDesk('/diensten/tabel')
  // Zooming leaves a page fewer CSS pixels, so a smaller window stands in for it: at twice the
  // size 720 remain of the desk's 1440.
  await page.setViewportSize({ width: 720, height: 380 })
  const rows = page.getByRole('table').getByRole('rowgroup').last()
  await rows.getByRole('row').first().waitFor()
  expect((await rows.boundingBox())?.height).toBeGreaterThan(100)

  // what stands below a list is a turn of the wheel away
  await page.goto(app.address('/administratie/banktransacties/maak-betaal-batch'))
  const submit = page.getByRole('button', { name: 'Kies minstens één betaling' })
  await submit.waitFor()
  // The wheel works on what is under the pointer, so the pointer has to be above the list first.
  await page.getByRole('switch').hover()
  await page.mouse.wheel(0, 500)
  await expect.poll(() => submit.evaluate(isOnTop)).toBe(true)

  await page.goto(app.address('/diensten/planning?locatie=2&rol=1'))
  const showAnyway = page.getByRole('button', { name: 'Toch bekijken' })
  await expect.poll(() => showAnyway.evaluate(isOnTop)).toBe(true)
  await showAnyway.press('Enter')
  // the button is gone: the keyboard goes on at what is there by then
  await page.locator(':focus').waitFor()
  await page.getByRole('grid').press('ArrowDown')
  const cell = page.locator('.cursor')
  await expect.poll(() => cell.evaluate(isOnTop)).toBe(true)
})

test('on a laptop at twice the size one sees what the columns of an import become, and the day that the arrows reach', async () => {
  const page = await app.openDesk('/diensten/importeren', 'beheer')
  await page.setViewportSize({ width: 640, height: 400 })
  // A semicolon separates the two columns. The second heading, "Van", is also the name of the box
  // looked for below.
  const buffer = Buffer.from('Datum;Van\n04-01-2027;07:00')
  await page.locator('input[type=file]').setInputFiles({ name: 'diensten.csv', mimeType: 'text/csv', buffer })
  const column = page.getByRole('combobox', { name: 'Van' })
  await column.focus()
  await expect.poll(() => column.evaluate(isOnTop)).toBe(true)

  await page.setViewportSize({ width: 1280, height: 480 })
  await page.goto(app.address('/instellingen/tariefhuizen/1'))
  const week = page.getByRole('application').first()
  await week.press('ArrowDown')
  // Looks after each press and not just at the end, so a day that stays out of sight halfway is
  // noticed too.
  for (const day of ['woensdag', 'donderdag', 'vrijdag', 'zaterdag', 'zondag']) {
    await page.keyboard.press('ArrowDown')
    const label = page.getByText(day, { exact: true }).first()
    await expect.poll(() => label.evaluate(isOnTop)).toBe(true)
  }
})

test('on a small laptop at 125 % there is room for the rows of a table, and payments keep their button', async () => {
  const page = await app.openDesk('/diensten/tabel')
  const rows = page.getByRole('table').getByRole('rowgroup').last()
  await rows.getByRole('row').first().waitFor()
  // without that the last column is in view too
  await page.setViewportSize({ width: 1366, height: 768 })
  const inspect = rows.getByRole('button', { name: 'Dienst bekijken' }).first()
  await expect.poll(() => inspect.evaluate(isOnTop)).toBe(true)

  // At 125 % a width of 1366 leaves 1366 / 1.25 = 1092.8, rounded to 1093.
  await page.setViewportSize({ width: 1093, height: 496 })
  await expect.poll(async () => (await rows.boundingBox())?.height).toBeGreaterThan(100)
  // the last week of a month is within reach
  await page.getByRole('combobox', { name: 'Datum: Van' }).click()
  const lastDay = page.getByRole('gridcell').last()
  await lastDay.scrollIntoViewIfNeeded()
  await expect.poll(() => lastDay.evaluate(isOnTop)).toBe(true)
  await page.keyboard.press('Escape')
  // the wheel over the rows also brings up what stands below them
  const nextPage = page.getByRole('button', { name: 'Volgende' })
  // Establishes that the button is out of sight to begin with. Without this, finding it after the
  // wheel would prove nothing about the wheel.
  expect(await nextPage.evaluate(isOnTop)).toBe(false)
  await rows.getByRole('row').first().hover()
  // but not a swipe to the side, which goes down a little too
  await page.mouse.wheel(60, 1)
  // That nothing happens can't be polled for, as a poll would succeed at once. The page gets 200
  // milliseconds in which it could have moved.
  await page.waitForTimeout(200)
  expect(await nextPage.evaluate(isOnTop)).toBe(false)
  await page.mouse.wheel(0, 100)
  await expect.poll(() => nextPage.evaluate(isOnTop)).toBe(true)
  // whoever selects by key sees what, above the bar that comes with it
  const boxes = page.getByRole('table').getByRole('checkbox')
  await boxes.nth(1).click()
  // A trial waits until the button can be pressed but doesn't press it, which would clear the
  // selection and take the bar away again.
  await page.getByRole('button', { name: 'Niets selecteren' }).click({ trial: true })
  await boxes.nth(2).focus()
  await expect.poll(() => boxes.nth(2).evaluate(isOnTop)).toBe(true)

  await page.goto(app.address('/diensten/openstaand?calendar=List'))
  await page.getByRole('table').getByText('Datums').waitFor()
  await boxes.nth(1).click()
  const action = page.getByRole('button', { name: 'Planning openen' })
  await action.click({ trial: true })
  const [list, bar] = [await page.getByRole('table').boundingBox(), await action.boundingBox()]
  // The table has to end above the button of the bar, otherwise its last rows would lie behind it.
  expect(list!.y + list!.height).toBeLessThan(bar!.y)

  await page.goto(app.address('/administratie/banktransacties/maak-betaal-batch'))
  const submit = page.getByRole('button', { name: 'Kies minstens één betaling' })
  await submit.waitFor()
  await expect.poll(() => submit.evaluate(isOnTop)).toBe(true)
  await boxes.nth(3).focus()
  await expect.poll(() => boxes.nth(3).evaluate(isOnTop)).toBe(true)
})

test('who deletes a condition of a filter by key goes on at what comes after it', async () => {
  const page = await app.openDesk('/instellingen/diensttype-sets/1', 'beheer')
  await page.getByRole('button', { name: 'Verwijder deze voorwaarde' }).first().press('Enter')
  // A deleted button takes the focus with it. While nothing has the focus the locator finds no
  // element and waits, so this passes once the app has put the focus on the button for adding.
  await expect.poll(() => page.locator(':focus').getAttribute('aria-label')).toBe('Voeg een voorwaarde toe')
})

test('who hears the app on a phone is told which page opens, and comes back to the same place in a list', async () => {
  const page = await app.openPage('/zoek-werk', { phone: true })
  await signIn(page, 'werker')
  // Both locators must hold for the same element, so this waits until the focus has arrived
  // exactly there. Moving it takes the app a moment after a page opens.
  const isAt = (place: Locator) => place.and(page.locator(':focus')).waitFor()
  const work = page.getByRole('group', { name: 'Zoek werk' }).getByRole('listitem').getByRole('link')
  // Remembered by its address, because the list is drawn again on the way back and its third place
  // needn't tell which link was left.
  const third = (await work.nth(2).getAttribute('href')) ?? ''
  await pressByKey(work.nth(2))
  await isAt(page.getByRole('group', { name: /^Diensten/ }))
  await pressByKey(page.getByRole('button', { name: 'Terug' }))
  await isAt(page.locator(`a[href="${third}"]`))

  // who left through the menu begins at the top, also where the page has the same link
  await pressByKey(page.getByRole('link', { name: 'Dashboard', exact: true }))
  const dashboard = page.getByRole('group', { name: 'Dashboard' })
  await isAt(dashboard)
  await pressByKey(page.getByRole('navigation').getByRole('link', { name: 'Zoek werk', exact: true }))
  await isAt(page.getByRole('group', { name: 'Zoek werk' }))
  // Going back counts as a return, but the dashboard was left through the menu, so the focus
  // belongs on the page and not on the link "Zoek werk".
  await page.goBack()
  await isAt(dashboard)

  // the menu leads on from an entry to its page
  await pressByKey(page.getByRole('button', { name: 'Meer', exact: true }))
  const menu = page.getByRole('dialog', { name: 'Menu' })
  await pressByKey(menu.getByRole('link', { name: 'Contracten', exact: true }))
  // The same name stands for two places: first the group inside the menu, then the one in the main
  // part of the page behind it.
  await isAt(menu.getByRole('group', { name: 'Contracten' }))
  await pressByKey(menu.getByRole('link', { name: 'Naar Contracten' }))
  await isAt(page.getByRole('main').getByRole('group', { name: 'Contracten' }))
})

/**
 * Tells whether a press at the middle of the element would reach it. It is sent to the browser as
 * text, so it may use its argument and the browser's globals but nothing else from this module.
 * Outside the window elementFromPoint gives null, and the answer is false.
 */
const isOnTop = (element: Element) => {
  const { left, top, width, height } = element.getBoundingClientRect()
  const onTop = document.elementFromPoint(left + width / 2, top + height / 2)
  // The middle of a button is often an icon or a text within it. Both then have the same nearest
  // button, which counts as reached.
  const part = element.matches('button') ? 'button' : '[role=grid]'
  return onTop === element || (onTop !== null && onTop.closest(part) === element.closest(part))
}

/** Texts beside the screen, and controls of the bars that lie under another. */
const findLost = (page: Page) =>
  page.evaluate(() => {
    const name = (element: Element) => element.getAttribute('aria-label') ?? element.textContent
    const isBeside = (element: Element) => {
      const { left, right, width } = element.getBoundingClientRect()
      // One pixel of play allows for rounding: on a screen of 390 a right edge at 391 passes and
      // 392 is lost. Texts of at most one pixel wide, as kept for screen readers, are left out.
      return width > 1 && (left < -1 || right > innerWidth + 1)
    }
    const isCovered = (element: Element) => {
      const { left, top, width, height } = element.getBoundingClientRect()
      const onTop = document.elementFromPoint(left + width / 2, top + height / 2)
      // A child such as an icon counts as the control itself. A control whose middle is outside
      // the window counts as covered, since nothing is found there.
      return width > 1 && !element.contains(onTop)
    }
    const texts = [...document.querySelectorAll('main :is(h1, h2, h3, span, button, a)')]
    // Bars inside an inert part are skipped: behind an open window they can't be pressed anyway,
    // and would all be reported.
    const controls = [...document.querySelectorAll(':is(header, nav):not([inert] *) :is(button, a)')]
    return [...texts.filter(isBeside), ...controls.filter(isCovered)].map(name)
  })

test('on a laptop at four times the size a client reads and corrects hours between the bars', async () => {
  const page = await app.openDesk('/uren/goedkeuren?groep=alle', 'klant')
  // At four times the size a window of 1280 by 680 leaves 320 by 170.
  await page.setViewportSize({ width: 320, height: 170 })
  // a click waits until nothing covers the button
  await page.getByRole('button', { name: 'Corrigeren' }).first().click()
  const correction = page.getByRole('dialog')
  // Filling alone would also work on a field under a bar. The click insists that the pointer can
  // reach it.
  await correction.getByLabel('Werktijden, Van').click()
  await correction.getByLabel('Werktijden, Van').fill('06:00')
  await correction.getByRole('button', { name: 'Correctie toepassen' }).click()
  await correction.waitFor({ state: 'detached' })
  await page.getByRole('link', { name: 'Aanvragen', exact: true }).click()
  // A hover waits until nothing lies over the heading, so it fails if the bars leave no room for
  // it.
  await page.getByRole('heading', { level: 1, name: 'Aanvragen' }).hover()
})

test('the keyboard goes on at the heading of a sub-page, and at the button of a tool that was closed', async () => {
  const page = await app.openDesk('/kandidaten/1')
  const isAt = (place: Locator) => place.and(page.locator(':focus')).waitFor()
  await pressByKey(page.getByRole('button', { name: 'Bekijk alle documenten' }))
  await isAt(page.getByRole('heading', { level: 1, name: /Documenten$/ }))

  const tool = page.getByRole('button', { name: 'Zoek een dienst op datum' })
  await pressByKey(tool)
  await isAt(page.getByRole('combobox', { name: 'Datum', exact: true }))
  await page.keyboard.press('Escape')
  await page.keyboard.press('Escape')
  // The button has to be the same element that opened the tool, so that the user goes on from
  // there and not from the top of the page.
  await isAt(tool)
})
