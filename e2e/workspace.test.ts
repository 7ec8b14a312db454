/*
 * Drives the app in a real browser while the test holds the platform behind it, whose records it
 * can read and whose state it can change with `app.control`. Desk tests start in `openDesk`, which
 * signs in and hands over a page with its tabs shown; from there they act through roles and labels
 * as a user would. What the app does in its own time is awaited by locators or polled, and a plain
 * `expect` reads only what must already be true. Tabs, history, storage and windows are followed
 * together, so the order of the steps within a test is part of what it checks.
 */
import type { Locator, Page } from 'playwright-core'
import { expect, test } from 'vitest'
import { setUpApp, signIn, swipe, waitForServiceWorker } from './app'

const app = setUpApp()

/**
 * Each test that opens an edit page by this path takes a job of its own (3, 4 or 5), so that what
 * one of them saves doesn't meet the titles another looks for.
 */
const job = (id: number) => `/vacatures/${id}/wijzigen`

/** A desk at which someone of the staff has signed in, on the page that was asked for. */
async function openDesk(path: string, name = 'staff') {
  // The page is asked for before anyone has signed in, so this also needs the app to keep the
  // address through the sign-in. The tabs are awaited because signing in alone doesn't mean that
  // the desk is there yet.
  const page = await app.openPage(path)
  await signIn(page, name)
  await tabs(page).first().waitFor()
  return page
}

/**
 * Locators are looked up again at each use, so one made before a reload or a change of tab still
 * finds what is there afterwards.
 */
const tabs = (page: Page) => page.getByRole('tab')
/**
 * Without `exact` a name also matches as part of a longer one, and a click on a locator that finds
 * two buttons fails.
 */
const press = (page: Page, name: string) => page.getByRole('button', { name, exact: true }).click()
const firstJob = (page: Page) => page.getByRole('main').getByRole('listitem').first()
const internalTitle = (page: Page) => page.getByLabel('Interne titel')

/** The open tabs, the one that shows between brackets, and the address. */
const readTabs = (page: Page) =>
  tabs(page).evaluateAll((all) => [
    ...all.map((tab) =>
      tab.ariaSelected === 'true' ? `[${tab.getAttribute('title')}]` : tab.getAttribute('title'),
    ),
    location.pathname,
  ])

/**
 * The address is the last of `expected`, and the order of the tabs counts: 'Vacatures', '[Nieuwe
 * vacature]', '/vacatures/aanmaken' means two tabs of which the second shows. Titles and address
 * are read in one go in the browser, so they belong to the same moment; polling bridges the time
 * in which they change.
 */
const expectTabs = (page: Page, ...expected: string[]) =>
  expect.poll(() => readTabs(page), { timeout: 30_000 }).toEqual(expected)

/**
 * Adds up the scroll of the element and of all that contain it, so the tests needn't know which of
 * them is the one that scrolls.
 */
const readScroll = (list: Locator) =>
  list.evaluate((element) => {
    let scrolled = 0
    for (let each: Element | null = element; each; each = each.parentElement) scrolled += each.scrollTop
    return scrolled
  })

test('every tab keeps its page, its scroll and what was typed, and the way back leads through all of them', async () => {
  const page = await openDesk('/vacatures')
  await firstJob(page).waitFor()
  // The wheel turns where the mouse is, so the mouse has to be over the list first.
  await firstJob(page).hover()
  await page.mouse.wheel(0, 700)
  // Tied to the first tab panel and found by its text, which works for hidden elements too. A
  // search by role would pass over them.
  const list = page
    .getByRole('tabpanel')
    .first()
    .getByText(/openstaande dienst/)
    .first()
  // The wheel call returns before the scrolling is done. Once it is well under way the exact
  // position is read, and that number must come back later, to the pixel.
  await expect.poll(() => readScroll(list)).toBeGreaterThan(500)
  const scrolled = await readScroll(list)

  await page.getByRole('link', { name: 'Nieuw tabblad' }).click()
  await page.getByRole('navigation').getByRole('link', { name: 'Vacatures' }).click()
  await press(page, 'Nieuwe vacature')
  await page.getByLabel('Titel').first().fill('Kok voor het weekend')
  await expectTabs(page, 'Vacatures', '[Nieuwe vacature]', '/vacatures/aanmaken')

  // hot keys are for who isn't typing
  await page.getByRole('heading', { name: 'Nieuwe vacature' }).click()
  // From the last tab the key goes round to the first.
  await page.keyboard.press('Control+Alt+Tab')
  await expectTabs(page, '[Vacatures]', 'Nieuwe vacature', '/vacatures')
  expect(await readScroll(list)).toBe(scrolled)
  // Changing tabs is a step in the history too, so the way back first returns to the other tab,
  // with its text still typed in.
  await page.goBack()
  await expectTabs(page, 'Vacatures', '[Nieuwe vacature]', '/vacatures/aanmaken')
  expect(await page.getByLabel('Titel').first().inputValue()).toBe('Kok voor het weekend')
  // This step lies within the second tab: it returns from the new job to the list it was opened
  // from, which is why both tabs now have the same title.
  await page.goBack()
  await expectTabs(page, 'Vacatures', '[Vacatures]', '/vacatures')
  await page.goForward()
  await expectTabs(page, 'Vacatures', '[Nieuwe vacature]', '/vacatures/aanmaken')
  await page.goForward()
  await expectTabs(page, '[Vacatures]', 'Nieuwe vacature', '/vacatures')

  // Dragging changes the order only: the tab that shows is still the same one, now in second
  // place. The reload after it must bring back both the order and the choice.
  await tabs(page).first().dragTo(tabs(page).last())
  await expectTabs(page, 'Nieuwe vacature', '[Vacatures]', '/vacatures')
  await page.reload()
  await expectTabs(page, 'Nieuwe vacature', '[Vacatures]', '/vacatures')
  await firstJob(page).waitFor()
  // Closing the tab that shows brings up its neighbour, at the neighbour's own address.
  await page.keyboard.press('Control+Alt+w')
  await expectTabs(page, '[Nieuwe vacature]', '/vacatures/aanmaken')
})

/** What the browser keeps of the agency's records and of who is signed in. */
const readKept = (page: Page) =>
  page.evaluate(async () => {
    // IndexedDB answers through events, so the promise is there to wait for the keys. Only the
    // keys are read: after a sign-out there should be none, whatever they held.
    const keys = await new Promise<IDBValidKey[]>((resolve) => {
      const opening = indexedDB.open('keyval-store')
      opening.onsuccess = () => {
        const reading = opening.result.transaction('keyval').objectStore('keyval').getAllKeys()
        reading.onsuccess = () => resolve(reading.result)
      }
    })
    const openTabs = Object.keys(localStorage).filter((key) => key.startsWith('open-tabs.'))
    // A missing item reads as null, so `[null]` as the whole result means no stored records, no
    // open tabs and no user.
    return [...keys, ...openTabs, localStorage.getItem('T1.v1:authenticatedUser')]
  })

test('under the lock all windows wait as they were left; a sign-out leaves nothing of them', async () => {
  const page = await openDesk(job(3))
  await internalTitle(page).fill('Half getypt')
  await page.getByRole('link', { name: 'Nieuw tabblad' }).click()
  await page.getByTitle('Diensten').hover()
  await page.getByRole('link', { name: 'Alle diensten' }).click()
  await press(page, 'Exporteren')
  const dialog = page.getByRole('dialog')
  await dialog.waitFor()
  // A page of the same context shares cookies and storage with the first, as a second window of
  // one browser does.
  const other = await page.context().newPage()
  await other.goto(app.address())
  await tabs(other).first().waitFor()

  await app.control('token', { email: 'staff@vlot.example', change: 'lock' })
  // Only the second window hears of the focus, yet the first is expected to lock as well.
  await other.evaluate(() => window.dispatchEvent(new Event('focus')))
  await page.getByRole('heading', { name: 'De app is vergrendeld' }).waitFor()
  // Hidden is not gone: the dialog has to return after unlocking without being opened again.
  expect(await dialog.isVisible()).toBe(false)
  // The field is still in the document, text and all, but within something inert, which takes
  // neither focus nor clicks.
  expect(await internalTitle(page).evaluate((field) => field.closest('[inert]') !== null)).toBe(true)
  await other.getByRole('heading', { name: 'De app is vergrendeld' }).waitFor()
  // Typed without choosing a field, so the lock screen must have put the focus in its password
  // field by itself. Unlocking this window has to free the other one too.
  await other.keyboard.type('demo1234')
  await other.keyboard.press('Enter')
  await dialog.waitFor()
  expect(await internalTitle(page).inputValue()).toBe('Half getypt')

  await other.getByRole('button', { name: /Sanne/ }).click()
  await other.getByText('Uitloggen').click()
  await page.getByRole('heading', { name: 'Inloggen' }).waitFor()
  // Polled, as the clearing may still be going on when the sign-in page is already there.
  await expect.poll(() => readKept(page)).toEqual([null])
  // Another user then starts with a single tab of their own, not with those that were open before.
  await signIn(page, 'beheer')
  await expectTabs(page, '[Dashboard]', '/dashboard')
})

test('a question stays with its tab, and goes unanswered with its page', async () => {
  const page = await openDesk('/vacatures')
  await page.getByRole('link', { name: 'Nieuw tabblad' }).click()
  await page.getByRole('navigation').getByRole('link', { name: 'Vacatures' }).click()
  await firstJob(page).click()
  await page.getByRole('button', { name: 'Notities' }).click()
  await page.getByPlaceholder('Schrijf een notitie').fill('Graag blijven staan')
  // The key rather than a click, because the focus must move on from the button to the text field.
  await page.getByRole('button', { name: 'Notitie toevoegen' }).press('Enter')
  await page.getByRole('button', { name: 'Verwijderen' }).waitFor()
  // for the next note
  await page.locator('textarea:focus').waitFor()
  // Away and back adds two steps to the history: the first tab, and then this tab again. The
  // question is asked on the last of these.
  await tabs(page).first().click()
  await tabs(page).last().click()
  await press(page, 'Verwijderen')
  const question = page.getByRole('dialog')
  await question.getByRole('button', { name: 'Ja, verwijder' }).waitFor()

  await page.goBack()
  // The second title is that of whichever job comes first in the list, so any text will do.
  await expectTabs(page, '[Vacatures]', expect.any(String), '/vacatures')
  // A search by role skips what is hidden, so zero says that the question doesn't show, not that
  // it has been dropped.
  expect(await question.count()).toBe(0)
  await page.goForward()
  await question.waitFor()
  // Two steps back pass the first tab and end at the earlier visit to the same job in the second
  // tab, where the same question is still open.
  await page.goBack()
  await page.goBack()
  await question.waitFor()
  // the way back leads out of the question first
  const address = page.url()
  await page.goBack()
  // Hidden ones are included here, since otherwise a dialog that was merely out of sight would
  // pass for one that has been closed.
  await page.getByRole('dialog', { includeHidden: true }).waitFor({ state: 'detached' })
  expect(page.url()).toBe(address)
  await page.goBack()
  await expectTabs(page, 'Vacatures', '[Vacatures]', '/vacatures')
  await page.goForward()
  // The note still exists, so leaving the question was not taken for a yes. It needs only to be in
  // the document, as the notes may be folded away.
  await page.getByText('Graag blijven staan').waitFor({ state: 'attached' })
})

test('who came by a link from elsewhere stays in the app after saving', async () => {
  const shift = app.platform.databases[0]!.all('shifts').findLast(({ status }) => status === 'Booked')
  // Puts a page without the app in the history first. A save that simply went back would end up
  // there instead of at the list of shifts.
  const page = await app.openPage('/favicon.svg')
  await page.goto(app.address(`/diensten/wijzigen/${shift?.id}`))
  await signIn(page, 'staff')
  await page.getByLabel('Tijden, Van').first().fill('10:00')
  await press(page, 'Opslaan')
  await page.waitForURL(app.address('/diensten'))
})

test("what one changes shows on another's screen", async () => {
  // The reader does nothing after opening the page, not even a reload, so the new title has to
  // arrive by itself.
  const [editor, reader] = await Promise.all([openDesk(job(4)), openDesk('/vacatures/4', 'beheer')])
  await reader.getByRole('heading', { name: /^Vacature/ }).waitFor()
  await internalTitle(editor).fill('Avondploeg De Linde')
  await press(editor, 'Opslaan')
  await reader.getByRole('heading', { name: 'Avondploeg De Linde' }).waitFor()
})

test('trouble with the platform is told, passes by itself, and no failed save counts as done', async () => {
  const page = await openDesk(job(5))
  const dialog = page.getByRole('dialog')
  await internalTitle(page).fill('Nachtploeg')
  const saved = page.getByText('Opgeslagen')
  const readSavedTitle = () => app.platform.databases[0]?.find('jobs', 5)?.internal_title

  // The request is broken off before it reaches the platform. The app can't tell that from an
  // answer lost on the way back, hence a message that leaves both open.
  await page.route('**/actions/edit_job', (route) => route.abort())
  await internalTitle(page).press('Enter')
  await dialog.getByText('Misschien is het toch gelukt').waitFor()
  await page.unroute('**/actions/edit_job')
  await dialog.getByRole('button', { name: 'Oké' }).click()
  await dialog.waitFor({ state: 'detached' })

  await app.control('maintenance', { isInMaintenance: true })
  await internalTitle(page).press('Enter')
  await dialog.getByText('Werk in uitvoering').waitFor()
  await app.control('maintenance', { isInMaintenance: false })
  // Nobody presses a button this time: the dialog must go once the maintenance is over.
  await dialog.waitFor({ state: 'detached' })

  // The browser hides an answer from another origin unless these headers allow it, and that would
  // only repeat the broken connection above. An origin has no slash at the end, so the last
  // character of the address is cut off, and with credentials a `*` isn't accepted.
  const headers = {
    'access-control-allow-origin': app.address().slice(0, -1),
    'access-control-allow-credentials': 'true',
  }
  // A faked answer has status 200 unless told otherwise, like the sign-in page of a public
  // network. So a good status alone mustn't count as saved.
  await page.route('**/actions/edit_job', (route) =>
    route.fulfill({ headers, contentType: 'text/html', body: '<html>Log in to this network</html>' }),
  )
  await press(page, 'Opslaan')
  await dialog.getByText('Misschien is het toch gelukt').waitFor()
  await dialog.getByRole('button', { name: 'Oké' }).click()
  await dialog.waitFor({ state: 'detached' })
  await page.unroute('**/actions/edit_job')

  // After three failed saves there is no word of success, nothing in the database, and the typed
  // title is still in its field.
  expect(await saved.count()).toBe(0)
  expect(readSavedTitle()).not.toBe('Nachtploeg')
  expect(await internalTitle(page).inputValue()).toBe('Nachtploeg')
  // while a slow one works on it, a second press is none
  let saves = 0
  // Counts only POST requests, so a preflight that the browser sends ahead of one isn't taken for
  // a second save.
  page.on('request', (request) => {
    if (request.method() === 'POST' && request.url().endsWith('/edit_job')) saves++
  })
  // A delay of 1500 ms keeps the first save busy while the second click of the double click lands.
  await app.control('delay', { delay: 1500 })
  await page.getByRole('button', { name: 'Opslaan', exact: true }).dblclick()
  await page.getByRole('heading', { name: 'Nachtploeg' }).waitFor()
  await app.control('delay', { delay: 0 })
  expect(saves).toBe(1)
  expect(readSavedTitle()).toBe('Nachtploeg')
})

test('a narrow window shows the same half-filled page without tabs, which come back with the room for them', async () => {
  const page = await openDesk('/vacatures')
  await page.getByRole('link', { name: 'Nieuw tabblad' }).click()
  await page.getByRole('navigation').getByRole('link', { name: 'Vacatures' }).click()
  await press(page, 'Nieuwe vacature')
  const title = page.getByLabel('Titel').first()
  await title.fill('Kok')
  await expectTabs(page, 'Vacatures', '[Nieuwe vacature]', '/vacatures/aanmaken')
  // How far the field is from the left edge shows whether something has pushed the page aside;
  // without a visible field there is no box and this is undefined.
  const readLeft = async () => (await title.boundingBox())?.x
  const left = await readLeft()
  await page.setViewportSize({ width: 900, height: 900 })
  await press(page, 'Meer')
  expect(await title.inputValue()).toBe('Kok')
  // the open menu has moved the page aside
  await expect.poll(readLeft).toBeGreaterThan(300)
  await page.setViewportSize({ width: 1440, height: 900 })
  expect(await title.inputValue()).toBe('Kok')
  await expect.poll(readLeft).toBe(left)
  await expectTabs(page, 'Vacatures', '[Nieuwe vacature]', '/vacatures/aanmaken')
})

test('on a phone the menus, the way back, a pull for news and a turned screen do what a hand expects', async () => {
  const page = await app.openPage('/vacatures', { phone: true })
  await signIn(page, 'staff')
  await firstJob(page).waitFor()
  const isMenuOpen = () => page.getByRole('button', { name: 'Meer' }).getAttribute('aria-expanded')
  await page.getByRole('button', { name: 'Meer' }).tap()
  // the first page of a visit has none below it
  await page.goBack()
  // Back has closed the menu and the app is still there, though the history had no earlier page of
  // the app to go to.
  await expect.poll(isMenuOpen).toBe('false')
  await page.getByRole('button', { name: 'Meer' }).tap()
  await page.getByRole('dialog').getByRole('link', { name: 'Nieuwe vacature' }).tap()
  const title = page.getByLabel('Titel').first()
  await title.fill('Kok')
  expect(await isMenuOpen()).toBe('false')
  // The same screen on its side: width and height trade places, and the typed text has to survive
  // the other layout.
  await page.setViewportSize({ width: 844, height: 390 })
  expect(await title.inputValue()).toBe('Kok')
  await page.setViewportSize({ width: 390, height: 844 })

  await page.getByRole('button', { name: 'Terug' }).tap()
  await firstJob(page).waitFor()
  // Set up before the swipe, since an answer that came sooner than the waiting began would be
  // missed. The finger then goes 300 pixels down from y 200 to 500.
  const news = page.waitForResponse(/sync\?since/)
  await swipe(page, { x: 200, y: 200 }, { x: 200, y: 500 })
  expect((await news).ok()).toBe(true)
  await firstJob(page).tap()
  await page.getByRole('heading', { name: 'Informatie' }).waitFor()
  await page.getByRole('button', { name: 'Notities' }).tap()
  const note = page.getByPlaceholder('Schrijf een notitie')
  await note.waitFor()
  // The first step back closes only the notes, so the address is still that of the job; the next
  // one leaves for the list.
  await page.goBack()
  await note.waitFor({ state: 'hidden' })
  expect(new URL(page.url()).pathname).toMatch(/^\/vacatures\/\d+$/)
  await page.goBack()
  await firstJob(page).waitFor()
  // One more step leads out of the app, which shows that neither the menus nor the notes have left
  // steps behind in the history.
  await page.goBack()
  await page.waitForURL('about:blank')
})

test('who has been here before soon has data on the screen', async () => {
  const page = await app.openPage('/vacatures', { serviceWorker: true })
  await signIn(page, 'staff')
  await firstJob(page).waitFor()
  await waitForServiceWorker(page)
  // Runs in each document loaded from now on, before the page's own scripts, and not in the one
  // already open. So it measures the reloads only.
  await page.addInitScript(() => {
    // Marks the moment at which the first list item appears, and then stops, so a visit has one
    // mark. It watches the document itself because there is no body yet this early.
    new MutationObserver((_, observer) => {
      if (!document.querySelector('main [role=listitem]')) return
      observer.disconnect()
      performance.mark('data')
    }).observe(document, { childList: true, subtree: true })
  })
  const times: number[] = []
  for (let visit = 0; visit < 5; visit++) {
    await page.reload()
    await firstJob(page).waitFor()
    // The start time counts from the beginning of that page load. Without a mark it is NaN, which
    // makes the minimum NaN and fails the test rather than passing unseen.
    times.push(await page.evaluate(() => performance.getEntriesByName('data')[0]?.startTime ?? Number.NaN))
  }
  // a calm machine takes less than a second; the quickest of some visits tells most about the app
  expect(Math.min(...times)).toBeLessThan(4000)
})
