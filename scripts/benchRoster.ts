/*
 * Times how long the roster of a pool takes to show its first shift after a click. The pool is put
 * straight into the database of the served agency before the page opens, and each run ends by
 * going back to the pool's page, where the next one starts.
 */
import type { Database } from '@platform/database'
import type { Browser } from 'playwright-core'
import { fillInSignIn, pressSignIn, type Reading, repeat, serveAgency } from './benchBrowser'
import { measureAnswer } from './benchWaiting'

/** More than the usual number of workers by this factor gives enough of them. */
const scale = 2

function addPool(database: Database, size: number): number {
  const { id } = database.insert('pools', { pool_type: 'Workers', title: 'Iedereen' })
  // With fewer workers than asked for, slice gives them all and the pool is just smaller.
  for (const worker of database.all('workers').slice(0, size)) {
    database.insert('poolMembers', { pool_id: id, worker_id: worker.id })
  }
  return id
}

/** Opens the roster of a large pool from its page. */
export async function* measureRoster(browser: Browser, folder: string): AsyncGenerator<Reading> {
  const agency = await serveAgency(browser, folder, scale)
  const poolId = addPool(agency.database, 300)
  const page = await agency.openDevice(1)
  await page.goto(new URL(`/pools/${poolId}`, agency.address).href)
  await fillInSignIn(page)
  await pressSignIn(page)
  // Storage belongs to an origin, so this must follow the goto. The inner quotes make the value a
  // JSON string.
  await page.evaluate(() => localStorage.setItem('roster-context:default-view-period:pool', '"Month"'))
  const openRoster = page.getByRole('button', { name: 'Rooster', exact: true })
  yield await repeat('roster of 300 workers and a month opens', 500, async () => {
    await openRoster.waitFor()
    await page.waitForTimeout(1000)
    const duration = await measureAnswer(page, 'click', '.shift', () => openRoster.click())
    await page.goBack()
    return duration
  })
  await page.context().close()
  await agency.close()
}
