/*
 * Tests how people get into the app and back into it: with a password, a second step, a PIN, a
 * face, a mailed link or an account elsewhere. The tests act on two sides. In the browser they
 * type and click, and through app.control they make the platform lock or end a token, fail a
 * coming request or hand over its mails. The page learns of such a change when it next asks the
 * platform something, hence the reloads and focus events after it. What the app remembers of a
 * sign-in is read from localStorage, where a token state of "Active" marks the end of a login.
 */
import type { Page } from 'playwright-core'
import { expect, test } from 'vitest'
import { setUpApp, signIn } from './app'

const app = setUpApp({ scale: 0.2 })

const password = 'demo1234'
/**
 * Runs inside the page through evaluate, so it can use its argument and what the browser offers,
 * but nothing else from here. A key that is absent gives null.
 */
const readSignIn = (name: string) => localStorage.getItem(`T1.v1:${name}`)

/** Waits until the token may be used, whatever the app then shows. */
const waitForSignIn = (page: Page) =>
  page.waitForFunction(() => localStorage.getItem('T1.v1:tokenState') === '"Active"')

async function readLastMail() {
  // The newest mail is the last one, so this has to be called after the page has confirmed the
  // sending. Without mails the result is undefined.
  const { mails } = (await app.control('mails')) as { mails: { to: string; link?: string }[] }
  return mails.at(-1)
}

/** Has the platform lock the token of who is signed in. */
async function lock(page: Page, name: string) {
  // The lock is set on the platform, and the page finds out through the reload. The name has to be
  // that of the account signed in on this page, or the heading never appears.
  await app.control('token', { email: `${name}@vlot.example`, change: 'lock' })
  await page.reload()
  await page.getByRole('heading', { name: 'De app is vergrendeld' }).waitFor()
}

async function openLocked(name: string, path: string, phone: boolean) {
  const page = await app.openPage(path, { phone })
  await signIn(page, name)
  // The sign-in has to be complete before the lock, or there is no token yet to lock.
  await waitForSignIn(page)
  await lock(page, name)
  // one types without a click
  await page.locator('input:focus').waitFor()
  return page
}

test.each([false, true])('a wrong password, then the right one (phone: %s)', async (phone) => {
  // Someone who opens this address has to sign in first and must then land on the same path.
  const page = await app.openPage('/mijn-profiel?van=mail', { phone })
  await signIn(page, 'werker', 'fout')
  await page.getByRole('alert').getByText('Het e-mailadres of wachtwoord is onjuist.').waitFor()
  expect(await page.getByLabel('E-mailadres').inputValue()).toBe('werker@vlot.example')

  // the password has the focus and is selected
  await page.keyboard.type(password)
  await page.keyboard.press('Enter')
  await waitForSignIn(page)
  expect(new URL(page.url()).pathname).toBe('/mijn-profiel')
})

test('the path of the login screen leads to the start', async () => {
  const page = await app.openPage('/inloggen')
  await signIn(page, 'klant')
  await waitForSignIn(page)
  expect(page.url()).not.toContain('inloggen')
  // The same path once more, now by someone who is already signed in: the app has to move away
  // from it by itself.
  await page.goto(app.address('/inloggen'))
  await page.waitForURL(({ pathname }) => pathname !== '/inloggen')
})

test('a login with a second step', async () => {
  const page = await app.openPage()
  await signIn(page, 'tweestaps')
  const textMessage = page.getByRole('radio', { name: 'Sms' })
  await textMessage.waitFor()
  // Set before the reload, so that the request for the ways to verify fails as the page loads. The
  // retry then gets a normal answer.
  await app.control('fail_next', { status: 500, path: 'verification_methods' })
  await page.reload()
  await page.getByRole('button', { name: 'Probeer opnieuw' }).click()
  await textMessage.check()
  await page.getByRole('button', { name: 'Verder' }).click()
  await page.getByText('Kijk bij je sms-berichten').waitFor()

  // No field is clicked first: the one for the code has to have the focus already.
  await page.keyboard.type('999999')
  await page.keyboard.press('Enter')
  const dialog = page.getByRole('dialog')
  await dialog.getByText('Deze code klopt niet.').waitFor()
  await dialog.getByRole('button', { name: 'Oké' }).click()

  // The dialog has to be gone before the next keys, or they would not reach the field for the
  // code.
  await dialog.waitFor({ state: 'detached' })
  await page.keyboard.type('123456')
  await page.keyboard.press('Enter')
  await waitForSignIn(page)
})

test('a locked app opens with a PIN on the same page; hours that were filled in also wait while others sign in', async () => {
  const page = await openLocked('werker', '/mijn-profiel', true)
  // The fifth digit sends the PIN, without Enter. After a wrong one the field takes five new
  // digits at once.
  await page.keyboard.type('54321')
  await page.getByText('Deze pincode klopt niet.').waitFor()
  await page.keyboard.type('12345')
  await waitForSignIn(page)
  expect(new URL(page.url()).pathname).toBe('/mijn-profiel')

  await page.goto(app.address('/uren/declareren'))
  // A locator is not tied to one element, so this one also finds the field after the reloads and
  // other users below.
  const breaktime = page.getByRole('textbox', { name: 'Pauze' }).first()
  await breaktime.fill('45')
  // Leaves the field before the page reloads, as someone does who goes on filling in the form.
  await page.keyboard.press('Tab')
  await lock(page, 'werker')
  await page.getByRole('button', { name: 'Ben je iemand anders? Log uit' }).click()
  await signIn(page, 'klant')
  await waitForSignIn(page)
  // Ends the session of the other user, so that the reload leads to the login form and the worker
  // can come back.
  await app.control('token', { email: 'klant@vlot.example', change: 'expire' })
  await page.reload()
  await signIn(page, 'werker')
  await waitForSignIn(page)
  await page.goto(app.address('/uren/declareren'))
  // The 45 was never sent. It has to come back for the worker after a lock, a logout and a session
  // of somebody else in the same browser.
  await expect.poll(() => breaktime.inputValue()).toBe('45')
})

test('a locked app opens with the password, or for someone else', async () => {
  // Not on a phone, where the lock asks for a PIN: here it asks for the password of the account.
  const page = await openLocked('klant', '/', false)
  await page.keyboard.type('verkeerd')
  await page.keyboard.press('Enter')
  await page.getByText('Dit wachtwoord is onjuist.').waitFor()
  await page.keyboard.type(password)
  await page.keyboard.press('Enter')
  await waitForSignIn(page)

  await app.control('token', { email: 'klant@vlot.example', change: 'lock' })
  await page.reload()
  await page.getByRole('button', { name: 'Ben je iemand anders? Log uit' }).click()
  await page.getByRole('heading', { name: 'Inloggen' }).waitFor()
  // Leaving the lock screen for someone else has to remove the token from the browser, not just
  // hide it.
  expect(await page.evaluate(readSignIn, 'bearerToken')).toBeNull()
})

test('what the server has ended, its user goes on with; someone else starts afresh', async () => {
  const page = await app.openPage('/vacatures/aanmaken')
  await signIn(page, 'staff')
  const title = page.getByLabel('Titel').first()
  await title.fill('Kok voor het weekend')
  // Ends the session on the platform and waits until the page has noticed. There is no reload,
  // which would throw away the form under test.
  const end = async () => {
    await app.control('token', { email: 'staff@vlot.example', change: 'expire' })
    // coming back to a window brings its records up to date
    await page.evaluate(() => window.dispatchEvent(new Event('focus')))
    await page.getByText('Je bent uitgelogd').waitFor()
  }
  await end()
  // A detour through the form for a forgotten password, which must not cost the user the work
  // behind it.
  await page.getByRole('button', { name: 'Wachtwoord vergeten?' }).click()
  await page.getByRole('button', { name: 'Terug naar inloggen' }).click()
  // Just the password is typed, so the address still has to be filled in after the detour.
  await page.getByLabel('Wachtwoord').click()
  await page.keyboard.type(password)
  await page.keyboard.press('Enter')
  await waitForSignIn(page)
  expect(await title.inputValue()).toBe('Kok voor het weekend')

  await end()
  // The same ending, but now another account signs in: the form with the title has to disappear,
  // and its path with it.
  await signIn(page, 'klant')
  await waitForSignIn(page)
  await title.waitFor({ state: 'detached' })
  expect(page.url()).not.toContain('vacatures')
})

// The first name forgot the password; the second is signed in, in the same browser, when the link
// is opened. On a phone the app is locked as well, and there both names have to be equal, since
// the lock is set for the first.
test.each([
  { name: 'klant', present: 'werker', phone: false },
  { name: 'klant', present: 'klant', phone: true },
  { name: 'tweestaps', present: 'tweestaps', phone: false },
])('$name forgot the password, beside $present', async ({ name, present, phone }) => {
  const page = await app.openPage('/', { phone })
  await page.getByLabel('E-mailadres').fill(`${name}@vlot.example`)
  await page.getByRole('button', { name: 'Wachtwoord vergeten?' }).click()
  await page.getByRole('button', { name: 'Stuur de link' }).click()
  // read aloud at once, as there is no button left
  await page.locator(':focus', { hasText: 'Kijk in je mailbox.' }).waitFor()

  const mail = await readLastMail()
  expect(mail?.to).toBe(`${name}@vlot.example`)
  // somebody else works in this browser, or the app waits there for a PIN or a code
  await page.goto(app.address('/'))
  await signIn(page, present)
  // This account stops at its second step and has no active token there, so waiting for the
  // sign-in would run out of time.
  if (present === 'tweestaps') await page.getByText('Extra controle').waitFor()
  else await waitForSignIn(page)
  if (phone) await lock(page, name)
  await page.goto(app.address(mail?.link))
  // Exact, because the label of the second field, "Herhaal je wachtwoord", contains the same word.
  await page.getByLabel('Wachtwoord', { exact: true }).fill(password)
  const repeated = page.getByLabel('Herhaal je wachtwoord')
  // Two different passwords have to be stopped with a message. After that just the repeated one is
  // corrected.
  await repeated.fill('iets anders')
  await page.getByRole('button', { name: 'Wachtwoord opslaan' }).click()
  await page.getByText('De wachtwoorden zijn niet gelijk.').waitFor()
  await page.keyboard.press('Escape')
  await repeated.fill(password)
  // the link works once: nobody may think that their password is still the old one
  await app.control('fail_next', { status: 504, path: '/actions/reset_password' })
  await page.getByRole('button', { name: 'Wachtwoord opslaan' }).click()
  await page.getByText('Misschien is het toch gelukt.').first().waitFor()
  await page.keyboard.press('Escape')
  await page.getByRole('button', { name: 'Wachtwoord opslaan' }).click()
  // The message has to hold the focus as well as be visible.
  await page.locator(':focus', { hasText: 'Je nieuwe wachtwoord is opgeslagen.' }).waitFor()
  await page.getByRole('button', { name: 'Inloggen' }).click()
  await page.getByRole('heading', { name: 'Inloggen' }).waitFor()

  // The link is checked as the page opens, so the failure is set up first. A failing check has to
  // offer a retry; the retry then finds that the link has been used.
  await app.control('fail_next', { status: 500, path: '/actions/validate_password_reset' })
  await page.goto(app.address(mail?.link))
  await page.getByRole('button', { name: 'Probeer opnieuw' }).click()
  await page.getByText('Deze link is verlopen of al gebruikt.').waitFor()
  await page.getByRole('button', { name: 'Vraag een nieuwe link aan' }).click()
  await page.getByRole('button', { name: 'Stuur de link' }).waitFor()
})

test('who is signed in comes back to work from an old link', async () => {
  const page = await app.openPage('/vacatures')
  await signIn(page, 'staff')
  await page.getByRole('tab', { name: 'Vacatures' }).waitFor()
  await page.goto(app.address('/wachtwoord-vergeten/c3RhZmZAdmxvdC5leGFtcGxl/verlopen'))
  await page.getByRole('button', { name: 'Vraag een nieuwe link aan' }).click()
  // For someone who is signed in, the way back to the login leads to their work and not to a login
  // form.
  await page.getByRole('button', { name: 'Terug naar inloggen' }).click()
  await page.getByRole('tab', { name: 'Vacatures' }).waitFor()

  // staff look there at their own form
  await page.goto(app.address('/inschrijven/aan-de-slag'))
  await page.getByText('Log uit om het inschrijfformulier te openen.').waitFor()
})

test('a signup by e-mail, as far as the wizard', async () => {
  const page = await app.openPage('/inschrijven/bestaat-niet')
  await page.getByText('Terug naar inloggen').waitFor()

  await page.goto(app.address('/inschrijven/aan-de-slag'))
  await page.getByText('Schrijf je in en kies zelf wanneer je werkt.').waitFor()
  await page.getByLabel('Voornaam').fill('Sam')
  await page.getByLabel('Achternaam').fill('Bakker')
  // This address already has an account, which the platform can tell only after the form itself is
  // accepted. So the missing consent is reported first, and the existing signup after it.
  await page.getByLabel('E-mailadres').fill('werker@vlot.example')
  await page.getByLabel('Wachtwoord').fill('zonnebloem')
  const submit = page.getByRole('button', { name: 'Inschrijven', exact: true })
  await submit.click()
  await page.getByText('Vink dit aan om verder te gaan.').waitFor()
  await page.getByText('Ik ga akkoord').click()
  await submit.click()
  await page.getByText('Je bent al ingeschreven').waitFor()
  // Only the address is replaced; the names, the password and the consent have to be still in
  // place for the next attempt.
  await page.getByLabel('E-mailadres').fill('sam@vlot.example')
  await submit.click()
  await page.getByText('Kijk in je mailbox').waitFor()

  const mail = await readLastMail()
  await page.goto(app.address(mail?.link))
  // The link from the mail signs its user in, without asking for the password again.
  await waitForSignIn(page)
  // The stored user is a piece of JSON text, so the status is looked up in it as a part.
  expect(await page.evaluate(readSignIn, 'authenticatedUser')).toContain('PendingBasicInformation')

  // The link has been used by now, so opening it again has to be refused.
  const other = await app.openPage(mail?.link)
  await other.getByRole('heading', { name: 'Deze link is verlopen of al gebruikt.' }).waitFor()
  await other.getByRole('button', { name: 'Terug naar inloggen' }).click()
  await other.getByRole('heading', { name: 'Inloggen' }).waitFor()
  // The message about the link belongs to that screen and must not come along to the login form.
  expect(await other.getByRole('alert').count()).toBe(0)
})

test('an account elsewhere signs in, and only through the window that was opened for it', async () => {
  const database = app.platform.databases[0]
  const setting = database?.all('tenantSettings').find(({ type }) => type === 'SocialMedia')
  if (!setting) throw new Error('The platform has no setting to turn on')
  const settings = { social_sign_on_enabled: true, social_sign_on_providers: ['LinkedIn', 'Google'] }
  // Switched on before the page is opened, so that the login form finds the setting. The buttons
  // then follow the order of this list.
  database?.update('tenantSettings', setting.id, { settings })
  const page = await app.openPage()
  const buttons = page.getByRole('button', { name: /Inloggen met/ })
  await buttons.first().waitFor()
  expect(await buttons.allInnerTexts()).toEqual(['Inloggen met LinkedIn', 'Inloggen met Google'])

  // Listening starts before the click, because the window may open before the click has returned.
  const opening = page.waitForEvent('popup')
  await buttons.last().click()
  const popup = await opening
  // A message with the right shape, but sent by the page to itself while the popup is open. The
  // app has to go by where a message comes from, so it must ignore this one and wait for the login
  // in the popup.
  await page.evaluate(() => {
    const forged = { result: 'Login:Success', user: { id: 1, type: 'Staff' }, token: 'forged' }
    window.postMessage(JSON.stringify(forged), '*')
  })
  await popup.getByLabel('E-mailadres').fill('klant@vlot.example')
  await popup.getByLabel('Wachtwoord').fill(password)
  await popup.getByRole('button').click()
  await waitForSignIn(page)
  expect(await page.evaluate(readSignIn, 'bearerToken')).not.toContain('forged')
})

/** The page in the mobile app for every agency, on a phone that knows a face. */
async function openMobileApp(platform: 'ios' | 'android' = 'ios') {
  const device = await app.openDevice({ phone: true })
  // The script runs ahead of the page's own code at each load, so the app finds the shell as it
  // starts. After a reload isActive is true again, while what is in localStorage stays. The
  // platform is passed as an argument, since a function sent to the browser loses the variables
  // around it.
  await device.addInitScript((platform) => {
    let isActive = true
    window.__mobileShell = {
      platform,
      onAppStateChange: (listener) => {
        // A test plays the phone through two made-up window events: "leave" puts the app in the
        // background and "return" brings it back.
        const tell = ({ type }: Event) => {
          isActive = type === 'return'
          listener({ isActive })
        }
        for (const type of ['leave', 'return']) addEventListener(type, tell)
        return () => {}
      },
      getDeviceInfo: async () => ({
        platform,
        model: 'iPhone',
        operatingSystem: 'ios',
        osVersion: '18',
        manufacturer: 'Apple',
        isVirtual: false,
        webViewVersion: '18',
      }),
      getAppInfo: async () => ({ id: 'nl.dovrania.app', name: 'Dovrania', version: '1', build: '1' }),
      // The secure storage of the phone is played by localStorage with a prefix, so it outlasts a
      // reload and a test can change what is in it.
      getSecureValue: async (key) => localStorage.getItem(`secure ${key}`),
      setSecureValue: async (key, value) => localStorage.setItem(`secure ${key}`, value),
      removeSecureValue: async (key) => localStorage.removeItem(`secure ${key}`),
      checkBiometry: async () => ({ isAvailable: true, type: 'faceId' }),
      // Returning means that the person is recognised. It throws while the app is in the
      // background, or as long as a test has not stored a "face".
      verifyPerson: async () => {
        if (!isActive || !localStorage.getItem('face')) throw new Error('Cancelled')
      },
    }
  }, platform)
  const page = await device.newPage()
  await page.goto(app.address())
  return page
}

async function loginInMobileApp(page: Page, name: string) {
  await page.getByLabel('E-mailadres').fill(`${name}@vlot.example`)
  // The app asks for the address first; the field for the password comes after this step.
  await page.getByRole('button', { name: 'Ga verder' }).click()
  // the login form knows the address already
  await page.getByLabel('Wachtwoord').fill(password)
  await page.getByRole('button', { name: 'Inloggen' }).click()
  await waitForSignIn(page)
}

test('on Android, which draws the page under its own bars, these cover no button', async () => {
  const page = await openMobileApp('android')
  await loginInMobileApp(page, 'werker')
  const bars = { top: 32, topMax: 32, bottom: 48, bottomMax: 48 }
  // The size of the bars can be set only through the browser's own debugging protocol, which ties
  // this test to Chromium.
  const phone = await page.context().newCDPSession(page)
  await phone.send('Emulation.setSafeAreaInsetsOverride', { insets: bars })
  const readBox = (name: string) => page.getByRole('link', { name, exact: true }).last().boundingBox()
  await expect.poll(async () => (await readBox('Profiel'))?.y).toBeGreaterThanOrEqual(bars.top)
  // the menu slides up from below
  const readEnd = async () => {
    // Without a box the defaults give 0 + 844 = 844, which is more than the 796 allowed below, so
    // the poll goes on until the link is there.
    const { y = 0, height = 844 } = (await readBox('Agenda')) ?? {}
    return y + height
  }
  // The window is 844 high and the bar takes 48, so the link has to end at 796 or higher up.
  await expect.poll(readEnd).toBeLessThanOrEqual(844 - bars.bottom)

  // a phone on its side that is turned half round has the bar at its other end
  const readRoom = async () => {
    const { x = 0, width = 0 } = (await readBox('Profiel')) ?? {}
    // The room between the link and the right edge of a window 390 wide.
    return 390 - x - width
  }
  await phone.send('Emulation.setSafeAreaInsetsOverride', { insets: { right: 48, rightMax: 48 } })
  await expect.poll(readRoom).toBeGreaterThanOrEqual(48)
  await phone.send('Emulation.setSafeAreaInsetsOverride', { insets: { left: 48, leftMax: 48 } })
  // With the bar on the left, the space on the right has to be given up again; keeping it on both
  // sides would fail here.
  await expect.poll(readRoom).toBeLessThan(48)
})

test('the mobile app of a worker unlocks by itself, until the password is another one', async () => {
  const page = await openMobileApp()
  await loginInMobileApp(page, 'werker')
  // Unlike the shared lock above it neither reloads nor waits for the lock screen, because here
  // the app is expected to open by itself.
  const lock = () => app.control('token', { email: 'werker@vlot.example', change: 'lock' })
  await lock()
  const expectUnlocking = async () => {
    // The wait is set up before the reload, as the page asks to unlock while it loads.
    const unlocking = page.waitForResponse(/unlock_token/)
    await page.reload()
    expect((await unlocking).ok()).toBe(true)
  }
  await expectUnlocking()

  // as soon as there is a connection; the page that is open would unlock itself before
  await page.goto('about:blank')
  await lock()
  await app.control('fail_next', { status: 503, path: 'unlock_token' })
  await page.goto(app.address())
  await page.getByText('Het lukt niet om de app te openen.').waitFor()
  // The browser's own signal that the connection is back; the app has to try again on it, without
  // a click.
  await page.evaluate(() => dispatchEvent(new Event('online')))
  await waitForSignIn(page)

  // a password that is changed in the app is renewed on the phone
  await page.goto(app.address('/mijn-profiel/wachtwoord-wijzigen'))
  await page.getByLabel('Nieuw wachtwoord').fill('zonnebloem')
  await page.getByLabel('Nog een keer').fill('zonnebloem')
  await page.getByRole('button', { name: 'Wachtwoord wijzigen' }).click()
  await page.getByText('Het wachtwoord is gewijzigd').waitFor()
  await lock()
  // This succeeds only if the phone now holds the new password, as the platform no longer takes
  // the former one.
  await expectUnlocking()

  // Puts a wrong password in the phone's storage, as if it had been changed elsewhere. The app
  // then has to stop unlocking by itself and ask for the password.
  await page.evaluate(() => localStorage.setItem('secure T1.v1:.storedPassword', 'oud wachtwoord'))
  await lock()
  await page.reload()
  await page.getByText('Vul je wachtwoord in').waitFor()
})

test('staff unlock the mobile app with their face', async () => {
  const page = await openMobileApp()
  await loginInMobileApp(page, 'staff')
  await page.evaluate(() => {
    const { id } = JSON.parse(localStorage.getItem('T1.v1:authenticatedUser') ?? '{}')
    // Turns on unlocking with a face for this user. The key holds the user's id, which is taken
    // from the stored sign-in.
    localStorage.setItem(`1/U${id}/biometricsEnabled`, 'true')
  })
  await app.control('token', { email: 'staff@vlot.example', change: 'lock' })
  await page.reload()
  // No face has been stored yet, so the check of the phone throws and the app stays locked.
  await page.getByText('Je gezicht is niet herkend.').waitFor()
  await page.evaluate(() => localStorage.setItem('face', 'known'))
  // Now the face is recognised but the platform fails, which has to give another message than an
  // unknown face. The second retry gets through.
  await app.control('fail_next', { status: 500, path: 'unlock_token' })
  await page.getByRole('button', { name: 'Probeer opnieuw' }).click()
  await page.getByText('Het ontgrendelen is niet gelukt.').waitFor()
  await page.getByRole('button', { name: 'Probeer opnieuw' }).click()
  await waitForSignIn(page)

  // one that locks in the background waits for its user to come back
  await page.getByRole('heading', { name: 'Dashboard' }).waitFor()
  await app.control('token', { email: 'staff@vlot.example', change: 'lock' })
  // The order matters: first the app goes to the background, then the focus event makes it ask the
  // platform for news and find the lock. A face check at this moment would throw.
  await page.evaluate(() => ['leave', 'focus'].map((type) => dispatchEvent(new Event(type))))
  await page.getByRole('heading', { name: 'De app is vergrendeld' }).waitFor()
  // Coming back is enough to start the face check; no button is pressed.
  await page.evaluate(() => dispatchEvent(new Event('return')))
  await waitForSignIn(page)
})
