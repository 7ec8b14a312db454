/*
 * Checks the outline of headings on a range of pages, for several kinds of user, on a desktop and
 * on a phone. Each user gets a page of their own, on which the sign-in form is checked first and
 * then the listed paths one after another, while the users run side by side.
 */
import type { Page } from 'playwright-core'
import { expect, test } from 'vitest'
import { setUpApp, signIn } from './app'

const app = setUpApp({ scale: 0.2 })

/** The levels of the headings that are read aloud, in the order of the page; those of menus aside. */
const readLevels = (page: Page) =>
  page
    .locator(':is(h1, h2, h3, h4, h5, h6):visible')
    .evaluateAll((headings) =>
      headings
        .filter((heading) => !heading.closest('nav, [inert]'))
        .map((heading) => Number(heading.ariaLevel ?? heading.tagName[1])),
    )

/** The title is the only heading of level 1, and none stands more than a level below the one before it. */
async function expectOutline(page: Page, title: string) {
  await page.getByRole('heading', { level: 1, name: title }).waitFor()
  // Parts of a page that load later bring headings of their own, which have to be there before the
  // levels are read.
  await page.waitForLoadState('networkidle')
  const levels = await readLevels(page)
  const path = new URL(page.url()).pathname
  // The levels 1, 2, 3, 2 pass, since going back up is free; 1, 2, 4 fails, as 4 is more than 2 +
  // 1. A heading that comes first is compared with 1. The path names the page in a failure.
  expect(levels.filter((level) => level === 1).length, path).toBe(1)
  expect(
    levels.filter((level, index) => level > (levels[index - 1] ?? 1) + 1),
    path,
  ).toEqual([])
}

const titles = {
  staff: {
    '/dashboard': 'Dashboard',
    '/kandidaten': 'Alle kandidaten',
    '/kandidaten/5/tarieven': 'Demi Aydin',
    '/pools/planning/2': 'Keuken West',
    '/diensten/aanmaken': 'Diensten aanmaken',
  },
  klant: { '/agenda': 'Weekoverzicht', '/aanvragen': 'Aanvragen', '/kandidaten/1': 'Daan Vermeulen' },
  werker: { '/agenda': 'Agenda', '/mijn-profiel/voorkeuren': 'Voorkeuren' },
  inschrijving: { '/': 'Documenten' },
}

test.each([{ phone: false }, { phone: true }])(
  'each page has its title as its one main heading, and the others below it: %o',
  async (device) => {
    const visits = Object.entries(titles).map(async ([name, pages]) => {
      const page = await app.openPage('/', device)
      await expectOutline(page, 'Inloggen')
      await signIn(page, name)
      // The sign-in has gone through once the password field is gone; leaving for another address
      // earlier could cut it short.
      await page.getByLabel('Wachtwoord').waitFor({ state: 'detached' })
      for (const [path, title] of Object.entries(pages)) {
        await page.goto(app.address(path))
        await expectOutline(page, title)
      }
    })
    await Promise.all(visits)
  },
)
