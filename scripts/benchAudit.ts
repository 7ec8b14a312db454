/*
 * Times the approval page with thousands of waiting declarations: opening it, opening a group and
 * scrolling. The database is prepared before anyone signs in, and each reading starts from the
 * page that the one before it left.
 */
import type { Browser } from 'playwright-core'
import { fillInSignIn, pressSignIn, type Reading, repeat, serveAgency } from './benchBrowser'
import { findSlowestFrame, measureOpening, noteAnswers } from './benchLists'
import { measureAnswer } from './benchWaiting'

const count = 5000

/** More than the usual number of shifts by this factor gives enough declarations. */
const scale = 8

const firstCard = '[role="list"] [data-index]'

/** Opens and scrolls a long list of declarations that wait for approval. */
export async function* measureAudit(browser: Browser, folder: string): AsyncGenerator<Reading> {
  const agency = await serveAgency(browser, folder, scale)
  const { database } = agency
  // A later declaration of the same shift replaces an earlier one, so one for each shift is left.
  const newest = new Map(
    database.all('declarations').map((declaration) => [declaration.shift_id, declaration]),
  )
  for (const [index, { id }] of [...newest.values()].entries()) {
    // The rest get null, so that they don't add to the 5,000.
    const approval_required_from_user_type = index < count ? 'Staff' : null
    database.update('declarations', id, { approval_required_from_user_type })
  }
  const page = await agency.openDevice(1)
  // Has to come before goto, as an init script only runs in pages loaded after it is added.
  await page.addInitScript(noteAnswers)
  await page.goto(new URL('/administratie/declaraties-goedkeuren', agency.address).href)
  await fillInSignIn(page)
  await pressSignIn(page)
  await page.locator(firstCard).first().waitFor()
  yield await repeat('5,000 declarations to approve open', 500, async () => {
    await page.reload()
    return measureOpening(page)
  })
  yield await repeat('5,000 declarations: a group opens', 500, async () => {
    const all = page.getByText('Alle diensten')
    const duration = await measureAnswer(page, 'click', `form ${firstCard}`, () => all.click())
    // Goes back outside the measured time, so that the next run finds the group closed.
    await page.goBack()
    await all.waitFor()
    return duration
  })
  // The last run went back, so the group is opened once more to scroll in.
  await page.getByText('Alle diensten').click()
  await page.locator(`form ${firstCard}`).first().waitFor()
  yield await repeat('5,000 declarations: slowest frame, wheel', 50, () =>
    findSlowestFrame(page, `form ${firstCard}`, 120),
  )
  await page.context().close()
  await agency.close()
}
