/*
 * Tests how the app starts: how much script it needs, which agency it opens for, and what it does
 * when a file, the network or the platform lets it down. Some tests read the built files from
 * disk, the others open the app in a browser. A failure is mostly made by holding requests back
 * with a route or by sending a command to the platform; it is then lifted, and the app has to go
 * on without losing what was there. Listeners for requests are set up before the step that causes
 * them, since an event that has passed isn't seen again.
 */
import { readdirSync, readFileSync } from 'node:fs'
import { join } from 'node:path'
import { gzipSync } from 'node:zlib'
import { findDemoSigningPath } from '@platform/data/demoSigningPath'
import { uniq } from 'es-toolkit'
import type { Page, Route } from 'playwright-core'
import { expect, test } from 'vitest'
import { builtApp, setUpApp, signIn, waitForServiceWorker } from './app'

const app = setUpApp({ scale: 0.2 })

const emailField = (page: Page) => page.getByLabel('E-mailadres')

/** Its label holds the user's name, which comes from the synchronised records. */
const userMenu = (page: Page, name = '') =>
  page.getByRole('button', { name: new RegExp(`^menu.*${name}`, 'i') })

test('the sign-in page needs little script', async () => {
  const page = await (await app.openDevice()).newPage()
  // Runs before the scripts of the page and notes the moment at which the first input appears. The
  // observer stops there, so there is one mark, however many fields follow.
  await page.addInitScript(() => {
    new MutationObserver((_, observer) => {
      if (!document.querySelector('input')) return
      observer.disconnect()
      performance.mark('usable')
    }).observe(document, { childList: true, subtree: true })
  })
  // what is asked for together with the first field then can't be there before it
  const network = await page.context().newCDPSession(page)
  // Each request takes at least half a second and -1 leaves the speed unlimited, so what counts is
  // how many rounds of requests come before the field, not how large the files are.
  const conditions = { offline: false, latency: 500, downloadThroughput: -1, uploadThroughput: -1 }
  await network.send('Network.emulateNetworkConditions', conditions)
  await page.goto(app.address())
  await emailField(page).waitFor()
  // what comes in after there is a field to type in keeps nobody waiting
  const scripts = await page.evaluate(() => {
    // Without the mark this is 0 and no script ended before it; the check on the number of scripts
    // then fails, so an unmeasured page doesn't pass as a light one.
    const usable = performance.getEntriesByName('usable')[0]?.startTime ?? 0
    return performance
      .getEntriesByType('resource')
      .filter((entry) => 'responseEnd' in entry && Number(entry.responseEnd) < usable)
      .map(({ name }) => new URL(name).pathname)
      .filter((path) => path.endsWith('.js'))
  })
  // the browser fetches a script first, and imports it from what it kept
  const sizes = uniq(scripts).map((path) => gzipSync(readFileSync(builtApp + path)).length)
  expect(sizes.length).toBeGreaterThan(1)
  expect(sizes.reduce((sum, size) => sum + size)).toBeLessThan(250_000)
})

const assets = join(builtApp, 'assets')

test.each(['WorkingApp', 'SignupAccountStep', 'SignupApp', 'PublicSigningPage'])(
  'clients and workers wait for no script of the staff: %s',
  (screen) => {
    // The name of a built file begins with the screen and a dash. If a screen is no longer built
    // into a file of its own, the read below fails.
    const script = readdirSync(assets).find((file) => file.startsWith(`${screen}-`) && file.endsWith('.js'))
    // Finds static imports in the minified text: from"./shared-Ab12.js" gives 'shared', because
    // the match ends at the dash. What is loaded later with import() isn't counted, as the screen
    // doesn't wait for that.
    const imports = [...readFileSync(join(assets, script ?? ''), 'utf8').matchAll(/from"\.\/(\w+)/g)]
    const names = imports.map(([, name]) => name)
    // Shows that the pattern still finds imports; without this, a changed notation would make the
    // check on 'staff' pass with an empty list.
    expect(names).toContain('shared')
    expect(names).not.toContain('staff')
  },
)

test('older iPhones can read every script, also those of others', () => {
  const scripts = readdirSync(assets).filter((file) => file.endsWith('.js'))
  expect(scripts.length).toBeGreaterThan(1)
  // Looks for lookbehind in regular expressions and for static blocks in classes. A browser that
  // doesn't know them rejects the whole script, not just that line. Named groups are let through:
  // (?<=a) is found, (?<year>) isn't.
  const isTooNew = (file: string) =>
    /\(\?<[=!]|[;{}]static\s*\{/.test(readFileSync(join(assets, file), 'utf8'))
  expect(scripts.filter(isTooNew)).toEqual([])
})

test('what a bad connection held back comes with another try, on the page as it is', async () => {
  const device = await app.openDevice()
  const page = await device.newPage()
  const retry = page.getByRole('button', { name: 'Probeer opnieuw' })
  const [signingPath = ''] = findDemoSigningPath(app.platform.agencies[0]!)
  const signupForm = /assets\/useSignupFlow-/
  const pdfReader = /assets\/pdf\.worker/
  // Both files are held back from the start and released one at a time, so each screen fails first
  // and then recovers through its own button.
  for (const script of [signupForm, pdfReader]) {
    await device.route(script, (route) => route.abort('connectionreset'))
  }

  await page.goto(app.address('/inschrijven/aan-de-slag'))
  await retry.waitFor()
  await device.unroute(signupForm)
  await retry.click()
  await page.getByLabel('Voornaam').waitFor()

  await page.goto(app.address(signingPath))
  await page.getByRole('button', { name: 'Aan de slag' }).click()
  await retry.waitFor()
  await device.unroute(pdfReader)
  await retry.click()
  await page.getByRole('button', { name: 'Handtekening' }).waitFor()
})

test('icons and texts that a bad connection held back come with the next screen', async () => {
  const page = await (await app.openDevice()).newPage()
  const held = /assets\/(allDrawings|ownTexts)-/
  await page.route(held, (route) => route.abort('connectionreset'))
  // the app has to add what a platform with older texts lacks
  await page.route(/locales\/nl/, async (route) => {
    const { nl } = await (await route.fetch()).json()
    await route.fulfill({ json: { nl: nl.client ? { client: {} } : { ...nl, worker: {} } } })
  })
  const failure = page.waitForEvent('requestfailed', (request) => request.url().includes('allDrawings'))
  await page.goto(app.address())
  // The route may go only after the request has failed; lifted earlier, the file could still
  // arrive at the first try.
  await failure
  await page.unroute(held)
  const icons = page.waitForResponse(/allDrawings/)
  await signIn(page, 'klant')
  await icons
  await page.getByText('Er zijn uren gedeclareerd').waitFor()
})

test('icons, live notices and tools that a bad connection held back come without a reload', async () => {
  const page = await (await app.openDevice()).newPage()
  // Signs in while everything still works, so that the reload starts in the app itself and its
  // files are the ones that fail.
  await page.goto(app.address())
  await signIn(page, 'staff')
  await userMenu(page, 'Sanne').waitFor()
  const held = /assets\/(allDrawings|connection|FeedbackModal)-/
  await page.route(held, (route) => route.abort('connectionreset'))
  // The feedback window isn't waited for here, because it is asked for only when the button is
  // clicked.
  const failures = [/allDrawings/, /connection/].map((file) =>
    page.waitForEvent('requestfailed', (request) => file.test(request.url())),
  )
  await page.reload()
  await Promise.all(failures)
  const help = page.getByRole('button', { name: 'Hulp en feedback' })
  await help.click()
  await page.getByText('kon niet worden geladen').waitFor()
  await page.getByRole('button', { name: 'Oké' }).click()

  // Set up before the route is lifted, since the app may try again at any moment after that. The
  // websocket can open only once its script has come in.
  const late = [page.waitForResponse(/allDrawings/), page.waitForEvent('websocket')]
  await page.unroute(held)
  await help.click()
  await page.getByText('Kennisbank').waitFor()
  await Promise.all(late)
})

test('where scripts may fetch no files, as with some extensions, the app opens all the same', async () => {
  const device = await app.openDevice()
  // Takes the place of `fetch` before the app starts. Requests for built files fail with the kind
  // of error that a browser gives, the others go to the real one, so the platform stays within
  // reach.
  await device.addInitScript(() => {
    const { fetch } = window
    window.fetch = (input, options) =>
      String(input).includes('/assets/')
        ? Promise.reject(new TypeError('Failed to fetch'))
        : fetch(input, options)
  })
  const page = await device.newPage()
  await page.goto(app.address())
  await page.getByLabel('Wachtwoord').waitFor()
})

test('the app for every agency finds the one of an e-mail address', async () => {
  const page = await (await app.openDevice({ phone: true })).newPage()
  // Without the name of an agency in front, the address leads to the app that asks for the e-mail
  // address first.
  await page.goto(app.address().replace('vlot.localhost', 'localhost'))
  await emailField(page).fill('iemand@nergens.example')
  await page.keyboard.press('Enter')
  await page.getByText('Er zijn geen registraties bekend').waitFor()

  // whose own agency isn't set up yet may work through another one
  const email = 'noor@elders.example'
  app.platform.databases[2]?.insert('users', {
    type: 'Staff',
    email,
    first_name: 'Noor',
    last_name: 'Jansen',
  })
  await emailField(page).fill(email)
  await page.keyboard.press('Enter')
  await page.getByText('nog niet geinstalleerd').waitFor()
  await page.getByRole('button', { name: 'Ander bureau kiezen' }).click()

  await emailField(page).fill('werker@vlot.example')
  await page.keyboard.press('Enter')
  await page.getByLabel('Wachtwoord').fill('verkeerd')
  await page.keyboard.press('Enter')
  await page.getByText('wachtwoord is onjuist').waitFor()
  expect(await emailField(page).inputValue()).toBe('werker@vlot.example')
  // The title carries the name of the agency, which shows that the right one was found. The wrong
  // password before it may not send the user back to the start.
  expect(await page.title()).toBe('Vlot Uitzendbureau')
})

test('a domain without an agency, and an answer that makes no sense, are told in plain words', async () => {
  const page = await (await app.openDevice()).newPage()
  await page.goto(app.address().replace('vlot.', 'onbekend.'))
  await page.getByText('Dit domein is niet goed geconfigureerd').waitFor()

  // Answers with a normal status but with a page instead of data, as a network does that wants its
  // visitors to sign in first. A check on the status alone would take this for a good answer.
  await page.route('**/tenants/*', (route) => route.fulfill({ body: '<html>Log in to this network</html>' }))
  await page.goto(app.address())
  await page.getByText('Dit domein is niet goed geconfigureerd').waitFor()
  await page.unroute('**/tenants/*')
  await page.getByRole('button', { name: 'Probeer opnieuw' }).click()
  await emailField(page).waitFor()
})

test('the app waits for a platform in maintenance, and goes on by itself', async () => {
  await app.control('maintenance', { isInMaintenance: true })
  const page = await app.openPage()
  await page.getByText('Werk in uitvoering').waitFor()
  // Nothing is clicked or reloaded after this, so the page has to find out by itself that the
  // platform is back.
  await app.control('maintenance', { isInMaintenance: false })
  await emailField(page).waitFor()
})

test('a platform that speaks a newer language asks for a newer app', async () => {
  await app.control('version', { version: 5 })
  const page = await app.openPage()
  await page.getByText('Server v5 > App v4').waitFor()
  // Goes back to the version that the app speaks before the button is clicked; otherwise the
  // refreshed page would ask for a newer app again. It also leaves the platform right for the next
  // tests.
  await app.control('version', { version: 4 })
  await page.getByRole('button', { name: 'Verversen' }).click()
  await emailField(page).waitFor()
})

test('a version that can not be read keeps nobody out', async () => {
  // Fails once, for the version only. The user gets a message to close, and the sign-in form
  // behind it has to work.
  await app.control('fail_next', { status: 500, path: '/version' })
  const page = await app.openPage()
  await page.getByRole('button', { name: 'Oké' }).click()
  await emailField(page).waitFor()
})

test('a lost connection is told over a page that stays as it was', async () => {
  const page = await app.openPage()
  await emailField(page).fill('werker@vlot.example')
  await page.getByLabel('Wachtwoord').fill('demo1234')
  // a late answer would say that there is a connection
  await page.waitForLoadState('networkidle')
  // Only requests to the platform are aborted, so the page itself stays loaded while signing in
  // fails.
  await page.route(`${app.platform.url}/**`, (route) => route.abort())
  await page.keyboard.press('Enter')
  await page.getByRole('dialog').getByText('Geen verbinding').waitFor()
  await page.getByRole('dialog').getByRole('button', { name: 'Sluiten' }).last().click()

  await page.unroute(`${app.platform.url}/**`)
  // Nothing is typed again: that this signs the user in shows that both fields kept their
  // contents.
  await page.getByRole('button', { name: 'Inloggen' }).click()
  await userMenu(page).waitFor()
})

test('a new version is offered, and takes nothing that was typed', async () => {
  const page = await app.openPage()
  await emailField(page).fill('werker@vlot.example')
  const offer = page.getByRole('dialog').getByText('Er is een nieuwe versie van de applicatie beschikbaar')
  // nobody hears it before the page listens
  const isOffered = async () => {
    // Sends the news again at each try, every half second for up to 20 seconds, because news from
    // before the page listened is lost. The hash has the usual 40 characters but differs from that
    // of a real build.
    await app.control('deployment', { commitHash: 'f'.repeat(40) })
    return offer.isVisible()
  }
  await expect.poll(isOffered, { timeout: 20_000, interval: 500 }).toBe(true)
  await page.getByRole('dialog').getByRole('button', { name: 'Sluiten' }).last().click()
  expect(await emailField(page).inputValue()).toBe('werker@vlot.example')
})

test('without a network any page opens, and is brought up to date when the network is back', async () => {
  const page = await app.openPage('/', { serviceWorker: true })
  await signIn(page, 'staff')
  await userMenu(page).waitFor()
  // Without a service worker that is ready, there would be nothing to answer the next address once
  // the network is off.
  await waitForServiceWorker(page)
  await page.context().setOffline(true)
  await page.goto(app.address('/vacatures/6?van=mail'))
  // not every browser knows at once on a new page that there is no network
  await page.getByText('Geen verbinding').first().waitFor()

  // Changed while the browser is offline, so the page can't have heard of it. The new title can
  // appear only if the app catches up after the network returns.
  app.platform.databases[0]?.update('jobs', 6, { internal_title: 'Vroege dienst' })
  await page.context().setOffline(false)
  await page.getByRole('heading', { name: 'Vroege dienst' }).waitFor()
  expect(page.url()).toBe(app.address('/vacatures/6?van=mail'))
})

test('a picture that is drawn while its page is being left is there if the page stays', async () => {
  const page = await app.openPage('/start-again.js')
  // An answer with status 204 has no page in it, so the browser begins to leave, fires
  // `beforeunload`, and then stays where it is.
  await page.route('**/nothing', (route) => route.fulfill({ status: 204 }))
  const outcome = await page.evaluate(
    () =>
      new Promise((resolve) => {
        addEventListener('beforeunload', () => {
          const picture = new Image()
          // Resolves with the name of whichever event comes, so that a picture that is broken off
          // gives 'error' at once instead of a test that runs out of time.
          for (const type of ['load', 'error']) picture.addEventListener(type, () => resolve(type))
          picture.src = 'data:image/svg+xml,<svg xmlns="http://www.w3.org/2000/svg"/>'
        })
        location.href = '/nothing'
      }),
  )
  expect(outcome).toBe('load')
})

test('the owner of a new agency installs it and starts to work', async () => {
  const page = await (await app.openDevice()).newPage()
  await page.goto(app.address('/?installeren=demo-installatie').replace('vlot.', 'nieuw.'))
  // its answer is lost: the step has been done all the same, and can't be done again
  const loseAnswer = async (route: Route) => {
    // Lets the request reach the platform and then throws its answer away. With `times: 1` that
    // happens to the first request only, so a later one would get through.
    await route.fetch()
    await route.abort()
  }
  await page.route('**/setup/start', loseAnswer, { times: 1 })
  await page.getByRole('button', { name: 'Start installatie' }).click()
  await page.getByRole('button', { name: 'Oké' }).click()
  await page.getByLabel('Voornaam').fill('Noor')
  await page.getByLabel('Achternaam').fill('Jansen')
  // One character short of the minimum: '7tekens' has 7, and the form has to stay where it is. The
  // names aren't filled in again after this, so they have to be kept.
  await page.getByLabel('Wachtwoord').fill('7tekens')
  await page.getByRole('button', { name: 'Ga verder' }).click()
  await page.getByLabel('Wachtwoord').fill('acht tekens')
  await page.getByRole('button', { name: 'Ga verder' }).click()
  await page.getByText('Basis instellingen').waitFor()
  await page.getByRole('button', { name: 'Ga verder' }).last().click()
  await userMenu(page, 'Noor Jansen').waitFor()
})
