/*
 * Plays out releases against a real build: a temporary copy of it is served, and the tests
 * rewrite, rename and remove its files while pages are open. They follow how service workers
 * install, wait and give way, and what a page does when a file is absent or isn't what it should
 * be. The copy is shared and changes carry over from test to test, so a script that is taken away
 * has to be put back before the test ends.
 */
import { cpSync, mkdtempSync, readdirSync, readFileSync, renameSync, rmSync, writeFileSync } from 'node:fs'
import { tmpdir } from 'node:os'
import { join } from 'node:path'
import { afterAll, expect, test } from 'vitest'
import { builtApp, setUpApp, signIn, waitForServiceWorker } from './app'

/**
 * A copy of its own, since the tests change files that others may read from `builtApp`.
 */
const folder = mkdtempSync(join(tmpdir(), 'build-'))
cpSync(builtApp, folder, { recursive: true })
afterAll(() => rmSync(folder, { recursive: true }))

const app = setUpApp({ folder, scale: 0.2, answersMissingFilesWithPage: true })

const change = (name: string, apply: (text: string) => string) =>
  writeFileSync(join(folder, name), apply(readFileSync(join(folder, name), 'utf8')))

/** Puts another build in place of the one that people are using. */
function deployBuild(name: string) {
  // The optional group also matches the name that an earlier call left, so a second deploy
  // replaces it instead of adding another attribute.
  change('index.html', (page) => page.replace(/<body( data-build="\w+")?/, `<body data-build="${name}"`))
  // Changing the revision changes the bytes of the worker's script, by which the browser tells
  // that there is a new worker. It also makes the page's entry differ from the one already kept.
  change('sw.js', (worker) => worker.replace(/("index\.html","revision":")\w+/, `$1${name}`))
}

test('a newer build waits until the user is ready for it', async () => {
  const page = await app.openPage('/vacatures/aanmaken', { serviceWorker: true })
  await signIn(page, 'staff')
  const title = page.getByLabel('Titel').first()
  await title.waitFor()
  await waitForServiceWorker(page)
  // the first worker of all serves from the next load on
  await page.reload()
  // Typed after the reload, which would have lost it. The text has to survive the arrival of the
  // new build, up to the moment the user agrees to refresh.
  await title.fill('Kok voor het weekend')
  const other = await page.context().newPage()
  await other.goto(app.address())

  deployBuild('next')
  await page.evaluate(async () => (await navigator.serviceWorker.ready).update())
  const offer = page.getByRole('dialog')
  await offer.getByText('Er is een nieuwe versie van de applicatie beschikbaar').waitFor()
  expect(await title.inputValue()).toBe('Kok voor het weekend')
  await offer.getByRole('button', { name: 'Ververs de pagina' }).click()
  await page.locator('body[data-build=next]').waitFor()
  await title.waitFor()

  // the other window holds on to the older worker, which no later load may come from
  const hasWorker = () => page.evaluate(async () => Boolean(await navigator.serviceWorker.getRegistration()))
  // The poll stops at the first `false`, so the pause keeps it from passing on a moment that
  // doesn't last.
  await page.waitForTimeout(1000)
  await expect.poll(hasWorker).toBe(false)
  await page.reload()
  await page.locator('body[data-build=next]').waitFor()

  // with no older window the newest worker takes over, and starts the app without a network
  await other.close()
  await page.reload()
  await waitForServiceWorker(page)
  deployBuild('last')
  await page.evaluate(async () => void (await (await navigator.serviceWorker.ready).update()))
  const isBusy = () =>
    page.evaluate(async () => {
      const registration = await navigator.serviceWorker.getRegistration()
      // A new worker is first `installing` and then `waiting`; with neither left, it has taken
      // over or failed. The offline load below tells which.
      return Boolean(registration?.installing ?? registration?.waiting)
    })
  await expect.poll(isBusy).toBe(false)
  // Without a network the page can come only from what the worker has kept, so the name "last"
  // proves that the newest one serves it.
  await page.context().setOffline(true)
  await page.reload()
  await page.locator('body[data-build=last]').waitFor()
})

test('a release is found by a page that no service worker started, and stays beside an older window', async () => {
  const page = await app.openPage('/', { serviceWorker: true })
  await waitForServiceWorker(page)
  const other = await page.context().newPage()
  await other.goto(app.address())

  // announced before the browser looks for its worker, as it does soon after a page has loaded
  await page.waitForTimeout(3000)
  deployBuild('announced')
  // This removes the registration, but the other window stays open under the older worker.
  await page.evaluate(async () => (await navigator.serviceWorker.ready).unregister())
  const hasWorker = () => page.evaluate(async () => Boolean(await navigator.serviceWorker.getRegistration()))
  // The polls check an order: a registration has to appear and then go again. The second round
  // shows that the first load didn't leave the page with an older build.
  for (let load = 0; load < 2; load++) {
    await page.reload()
    await page.locator('body[data-build=announced]').waitFor()
    await expect.poll(hasWorker).toBe(true)
    await expect.poll(hasWorker).toBe(false)
  }

  // found while nothing announced it
  await other.close()
  await page.reload()
  await waitForServiceWorker(page)
  const script = readdirSync(join(folder, 'assets')).find((file) => /^index-.*\.js$/.test(file)) ?? ''
  // A new build names its main script differently. The page and the worker's list both have to
  // follow, or they would ask for a file that is gone.
  renameSync(join(folder, 'assets', script), join(folder, 'assets/index-missed.js'))
  for (const name of ['index.html', 'sw.js']) change(name, (text) => text.replace(script, 'index-missed.js'))
  deployBuild('missed')
  await page.evaluate(async () => void (await (await navigator.serviceWorker.ready).update()))
  await page.getByRole('dialog').getByRole('button', { name: 'Ververs de pagina' }).click()
  await page.locator('body[data-build=missed]').waitFor()
})

test('the page of a network that asks for a login, or of an older build, never takes the place of the app’s', async () => {
  const page = await app.openPage('/', { serviceWorker: true })
  await page.getByLabel('E-mailadres').waitFor()
  await waitForServiceWorker(page)
  /** How the installation of the newest service worker ends. */
  const update = () =>
    page.evaluate(async () => {
      const registration = await navigator.serviceWorker.ready
      // The listener is added before `update()` is called, so the event can't slip by. A promise
      // settles once, so the first state after `installing` counts: `installed` or `redundant`.
      return new Promise((resolve) => {
        const handleFound = () => {
          const { installing } = registration
          installing?.addEventListener('statechange', () => resolve(installing.state))
        }
        registration.addEventListener('updatefound', handleFound, { once: true })
        // the browser may have been first
        registration.update().then(() => registration.waiting && resolve('installed'), resolve)
      })
    })
  deployBuild('late')
  // Read after the deploy, so that the page put back at the end carries the name that goes with
  // the worker's revision.
  const ownPage = readFileSync(join(folder, 'index.html'), 'utf8')
  // Turns `assets/index-abc.js` into `assets/index-of-before-abc.js`, so the page looks like the
  // app's but asks for a script that this build doesn't have.
  const olderPage = ownPage.replace(/assets\/index-/, 'assets/index-of-before-')
  for (const otherPage of ['<html><body>Log in op dit netwerk</body></html>', olderPage]) {
    writeFileSync(join(folder, 'index.html'), otherPage)
    // `redundant` means that the installation failed, so the worker in use stays. The same worker
    // script is tried again in the next round, and succeeds once the right page is back.
    expect(await update()).toBe('redundant')
  }
  writeFileSync(join(folder, 'index.html'), ownPage)
  expect(await update()).toBe('installed')
})

/** Takes a script of the build away, as while a release is being copied; gives what brings it. */
function removeScript(name: RegExp) {
  const file = readdirSync(join(folder, 'assets')).find((each) => name.test(each)) ?? ''
  const script = join(folder, 'assets', file)
  // With the suffix the file no longer answers to its own name or matches a pattern ending in
  // `.js$`, and renaming it back restores it unchanged.
  renameSync(script, `${script}.coming`)
  return () => renameSync(`${script}.coming`, script)
}

test('a first visit while a release is being copied waits for it', async () => {
  const bringScript = removeScript(/^index-.*\.js$/)
  const page = await app.openPage()
  await page.getByText('De app wordt geladen…').waitFor()
  // Nothing reloads the page here: it has to notice by itself that the script has come.
  bringScript()
  await page.getByLabel('E-mailadres').waitFor()
})

test('a browser that can’t run the app is told so, and doesn’t load it over and over', async () => {
  const device = await app.openDevice()
  // The body isn't valid JavaScript, so the script fails to parse, as newer syntax does in an
  // older browser. The route holds for the whole device, so loading again doesn't help.
  await device.route(/assets\/index-.*\.js/, (route) =>
    route.fulfill({ contentType: 'text/javascript', body: 'a syntax of tomorrow' }),
  )
  const page = await device.newPage()
  await page.goto(app.address())
  await page.getByText('De app werkt niet in deze browser').waitFor()
})

test('the lock opens on what was typed, also when a release has taken the files of its screen away', async () => {
  const page = await app.openPage('/vacatures/aanmaken')
  // Waiting starts before signing in, so that a quick response isn't missed.
  const lockScreen = page.waitForResponse(/TokenLockedScreen/)
  await signIn(page, 'staff')
  const title = page.getByLabel('Titel').first()
  await title.fill('Kok voor het weekend')
  // The screen's script has to be fully in before its file is taken away; otherwise this would
  // test a download that was cut off.
  await (await lockScreen).finished()
  const bringScript = removeScript(/^TokenLockedScreen.*\.js$/)
  await app.control('token', { email: 'staff@vlot.example', change: 'lock' })
  // coming back to a window brings its records up to date
  await page.evaluate(() => window.dispatchEvent(new Event('focus')))
  await page.getByRole('heading', { name: 'De app is vergrendeld' }).waitFor()
  bringScript()
  await page.getByLabel('Wachtwoord').fill('demo1234')
  await page.keyboard.press('Enter')
  await title.click()
  expect(await title.inputValue()).toBe('Kok voor het weekend')
})

test('a page that came in the place of a script is kept nowhere: the next try works', async () => {
  // Looked up while the file still has its own name; it is needed below to find the entry in the
  // caches.
  const name = readdirSync(join(folder, 'assets')).find((file) => /^StaffApp.*\.js$/.test(file)) ?? ''
  let bringScript = removeScript(/^StaffApp.*\.js$/)
  const page = await app.openPage('/', { serviceWorker: true })
  await page.getByLabel('E-mailadres').waitFor()
  const installation = await page.evaluate(async () => {
    // Registered by hand, so that the listener is there to see how this first installation ends.
    const { installing } = await navigator.serviceWorker.register('/sw.js')
    return new Promise((resolve) =>
      installing?.addEventListener('statechange', () => resolve(installing.state)),
    )
  })
  expect(installation).toBe('redundant')
  bringScript()
  await page.reload()
  await waitForServiceWorker(page)
  // The worker that was just installed serves from this load on.
  await page.reload()
  await signIn(page, 'staff')
  const userMenu = page.getByRole('button', { name: /^menu/i })
  await userMenu.waitFor()

  // browsers may throw away what they keep
  await (await page.context().newCDPSession(page)).send('Network.clearBrowserCache')
  await page.evaluate(async (name) => {
    // The script can come from the HTTP cache, the worker's caches or the server. The first is
    // cleared above, this empties the second, and the third follows, so the load has nowhere to
    // get it.
    for (const key of await caches.keys()) await (await caches.open(key)).delete(`/assets/${name}`)
  }, name)
  bringScript = removeScript(/^StaffApp.*\.js$/)
  await page.reload()
  await page.getByText('De pagina kan niet verder').waitFor()
  bringScript()
  await page.reload()
  await userMenu.waitFor()

  // on a full or damaged disk they can't even open it
  await page
    .context()
    .serviceWorkers()
    .at(-1)!
    .evaluate(() => {
      // Replaced inside the running worker, so its own calls to open a cache fail. The app has to
      // start all the same, with the files back on the server.
      CacheStorage.prototype.open = () => Promise.reject(new DOMException('Unexpected internal error.'))
    })
  await page.reload()
  await userMenu.waitFor()

  // a platform at the same address has pages of its own, with which people sign in elsewhere
  const platformPage = await page.goto(app.address('/v1/auth/elders/redirect'))
  // A worker that answered this address with the app's page would break signing in through the
  // platform.
  expect(platformPage?.fromServiceWorker()).toBe(false)
})
