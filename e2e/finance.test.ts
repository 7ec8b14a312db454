/*
 * Takes approved hours through the whole of the administration: from the inspector to the client's
 * invoice, the worker's payout, the agency's costs and the bank transfer. The amounts that the
 * inspector shows at the start are the yardstick for each later page, so they are read before
 * anything is invoiced. The second test has two planners at work on the same proposal and lets the
 * connection drop. Both prepare or disturb the state by writing to the platform's database while
 * pages are open.
 */
import type { Page } from 'playwright-core'
import { expect, test } from 'vitest'
import { formatPersonName } from '@/core/titles/personName'
import { roundToCents } from '@/domain/rates/money'
import { formatCurrency } from '@/ui/money'
import { setUpApp } from './app'

const app = setUpApp()

const platformInvoices = 'Facturen van het platform'

async function choose(page: Page, field: string, option: string) {
  // the last one, since a window lies over the page
  await page.getByRole('combobox', { name: field }).last().fill(option)
  // Names match on a part of the text, so several options may fit what was typed; the first is
  // taken.
  await page.getByRole('option', { name: option }).first().click()
}

/**
 * Adds up in whole cents and divides once at the end, which keeps rounding errors out of the sum.
 * Dropping all but the digits removes both the dots and the comma: "€ 1.234,50" becomes 123450 and
 * "€ 10,00" becomes 1000, together 1244.5. Text without an amount gives 0.
 */
const readAmounts = (text: string) =>
  (text.match(/€\s[\d.]+,\d\d/g) ?? []).reduce((sum, amount) => sum + Number(amount.replace(/\D/g, '')), 0) /
  100

/** What a shift's declaration comes to in the inspector: the worker's pay, and all that the client pays. */
async function inspectShift(page: Page, shiftId: number) {
  await page.goto(app.address(`/diensten/inspecteren/${shiftId}`))
  const declaration = page.getByRole('row', { name: /^Declaratie/ })
  const pay = readAmounts(await declaration.innerText())
  await page.getByRole('combobox', { name: 'Bedragen' }).click()
  await page.getByRole('option', { name: 'Loon en bemiddeling apart' }).click()
  // The choice above redraws the row some time later. Until its sum exceeds the pay that was read
  // before, the old figures may still be standing there, and would be returned as what the client
  // pays.
  await expect
    .poll(async () => readAmounts(await declaration.innerText()), { timeout: 30_000 })
    .toBeGreaterThan(pay)
  return { pay, charged: readAmounts(await declaration.innerText()) }
}

/** Opens the form for a batch of invoices, with its proposal as a table. */
async function startInvoices(page: Page) {
  await page.goto(app.address('/administratie/factuur-batches/start'))
  await page.getByRole('radio', { name: platformInvoices }).click()
  await page.getByRole('button', { name: 'Diensten zelf kiezen' }).click()
  return {
    shifts: page.getByRole('table').first(),
    submit: page.getByRole('button', { name: /factureren$/ }),
  }
}

test('approved hours are invoiced and paid as the inspector shows them, and settled by one transfer', async () => {
  const database = app.platform.databases[0]!
  const payoutMethod = database.all('payoutMethods').find(({ adapter }) => adapter === 'SelfBilling')!
  // Approved, not yet on a worker's invoice, and self-billed both by the shift's payout method and
  // by the worker: what the payout form further on can take up.
  const open = database
    .all('declarations')
    .filter(
      (one) =>
        one.approved_at &&
        !one.worker_invoice_id &&
        database.find('shifts', one.shift_id)?.payout_method_id === payoutMethod.id &&
        database.find('workers', one.worker_id)?.self_billing_is_enabled,
    )
  // A worker with exactly one open declaration, as the payout is expected to offer "1 dienst
  // uitbetalen" for them. With two, that button would have another label.
  const { shift_id, worker_id } = open.find(
    (one) => open.filter((other) => other.worker_id === one.worker_id).length === 1,
  )!
  const { client_id, location_id } = database.find('shifts', shift_id)!
  const client = database.find('clients', client_id)!.name
  // Gives the location a name that the test knows, to find it by in the costs form.
  database.update('locations', location_id, { name: 'Achterom' })
  const worker = formatPersonName(database.find('users', database.find('workers', worker_id)?.user_id))
  // nothing else is left to pay
  for (const { id } of database.all('workerInvoices')) {
    database.update('workerInvoices', id, { paid_at: database.now() })
  }

  const page = await app.openDesk('/')
  // Lets the desk finish loading before the next step leaves for another address.
  await page.getByRole('link', { name: 'Administratie' }).waitFor()
  const { pay, charged } = await inspectShift(page, shift_id)

  const { shifts, submit } = await startInvoices(page)
  await page.getByRole('button', { name: 'Kosten toevoegen' }).click()
  await choose(page, 'Te betalen door', client)
  await choose(page, 'Categorie', 'Administratiekosten')
  await choose(page, 'Facturatiemethode', platformInvoices)
  await page.getByLabel('Titel').fill('Sleutelkosten')
  await page.getByLabel('Bedrag per eenheid').fill('12,35')
  await choose(page, 'Locatie', 'Achterom')
  await page.getByRole('button', { name: 'Opslaan' }).click()
  await page.getByText('Sleutelkosten').waitFor()
  await choose(page, 'Klanten', client)
  await page.keyboard.press('Escape')
  await shifts.getByRole('checkbox', { name: 'Alles selecteren' }).click()
  // The proposal starts with its shifts ticked, so the box for all has just cleared them, and this
  // click ticks the worker's shift alone. The label below confirms it: one shift and the one cost
  // that was added.
  await shifts.getByRole('row', { name: worker }).getByRole('checkbox').click()
  expect(await submit.innerText()).toBe('Diensten (1) en kosten (1) factureren')
  await submit.click()
  await page.getByRole('link', { name: /^Factuur F-/ }).click()
  // The cost was typed with a comma, as 12,35, and counts here as 12.35 on top of what the
  // inspector said that the client pays.
  await page.getByText(`${formatCurrency(charged + 12.35)} excl. btw`).waitFor()

  await page.goto(app.address('/administratie/uitbetalingen/start'))
  await choose(page, 'Uitbetalingsmethode', payoutMethod.title)
  await choose(page, 'Kandidaten', worker)
  await page.keyboard.press('Escape')
  await page.getByRole('button', { name: '1 dienst uitbetalen' }).click()
  await page.getByRole('link', { name: /Factuur W/ }).click()
  await page.getByText('Vervaldatum').filter({ visible: true }).waitFor()
  await page.getByText(formatCurrency(pay), { exact: true }).filter({ visible: true }).first().waitFor()

  // what the agency asks for drawing up the worker's invoice
  await page.goto(app.address('/administratie/factuur-batches/start'))
  await page.getByRole('radio', { name: platformInvoices }).click()
  await page.getByRole('radio', { name: 'Kandidaat' }).click()
  await choose(page, 'Kandidaten', worker)
  await page.keyboard.press('Escape')
  await page.getByRole('button', { name: '1 kostenpost factureren' }).click()
  await page.getByRole('link', { name: /^Factuur F-/ }).waitFor()

  await page.goto(app.address('/administratie/banktransacties/maak-betaal-batch'))
  await page.getByRole('row', { name: worker }).getByRole('checkbox').click()
  const withVat = (amount: number) => amount + roundToCents(amount * 0.21)
  // The fee that the agency invoiced is set off against the pay, and VAT is worked out for each of
  // the two invoices apart. With a pay of 100 and a fee of 10 that is 121 - 12.10, so 108.90.
  const transfer = formatCurrency(withVat(pay) - withVat(payoutMethod.payout_fees[0]!.value))
  await page.getByRole('button', { name: `Betaalbatch van ${transfer} maken` }).click()
  await page.getByText('De betaalbatch is klaar').waitFor()
  await page.getByText(transfer, { exact: true }).waitFor()
  // the worker is told to ask whether this still has to be paid
  await page.getByRole('row', { name: /^F-/ }).click()
  await page.getByText('Betaald op').filter({ visible: true }).waitFor()

  // the bank's file still pays it, also once another batch has
  const { id: paidId, bank_transaction_batch_id: batchId } = database.all('workerInvoices').at(-1)!
  // Takes away the date alone; the invoice keeps the id of its batch, so the batch still lists
  // something that no longer counts as paid.
  database.update('workerInvoices', paidId, { paid_at: null })
  await page.goto(app.address('/administratie/banktransacties/batches'))
  await page.getByRole('row', { name: transfer }).click()
  // the tab in which it was made shows it too
  await page.getByText('Niet alles hieronder staat nog op betaald').filter({ visible: true }).waitFor()
  // a number that a worker gave it
  const invoice_number = 'W *1* [2]'
  const repaid = { paid_at: database.now(), bank_transaction_batch_id: batchId! + 1, invoice_number }
  // Paid again, but under the next batch's id. The page is not reloaded in between, so the warning
  // has to come from this change or from the click on the download.
  database.update('workerInvoices', paidId, repaid)
  // a page that stayed open tells it too, before the file goes to the bank
  await page.getByRole('button', { name: 'Betaalbestand downloaden' }).click()
  await page.getByText('Dit betaalbestand klopt niet meer').waitFor()
  // The stars and brackets in the number have to come out as they were typed; read as Markdown,
  // the stars would vanish from the message.
  await page.getByText(`Al met een andere batch betaald: ${invoice_number}`).waitFor()

  database.update('workerInvoices', paidId, { file_id: 1 })
  await page.goto(app.address(`/administratie/kandidaatfacturen/${paidId}`))
  await page.getByText('Wijzigingen', { exact: true }).filter({ visible: true }).click()
  const columns = page.getByRole('table').filter({ hasText: 'Betaald op' }).getByRole('columnheader')
  await columns.filter({ hasText: 'Betaalbatch' }).waitFor()
  expect((await columns.allInnerTexts()).join()).not.toContain('[')
})

test('a batch follows what colleagues do, and survives a lost connection', async () => {
  const database = app.platform.databases[0]!
  const page = await app.openDesk('/')
  await page.getByRole('link', { name: 'Administratie' }).waitFor()
  const { shifts, submit } = await startInvoices(page)
  // The first number in the button's label is how many shifts are proposed. Later counts are
  // matched as whole words: from 40, one fewer looks for 39 and passes over 139 and 390.
  const proposed = Number((await submit.innerText()).match(/\d+/)?.[0])
  /** So many shifts less than at first. */
  const waitForFewer = (fewer: number) =>
    submit.filter({ hasText: new RegExp(`\\b${proposed - fewer}\\b`) }).waitFor()
  // The box at index 0 is the one for all, so index 1 is the first shift. Unticking it takes one
  // off the count.
  await shifts.getByRole('checkbox').nth(1).click()
  await waitForFewer(1)

  const colleague = await app.openDesk('/', 'beheer')
  await colleague.getByRole('link', { name: 'Administratie' }).waitFor()
  const others = await startInvoices(colleague)
  await others.shifts.getByRole('checkbox', { name: 'Alles selecteren' }).click()
  // After clearing all, the colleague ticks the third shift, not the one that was unticked on the
  // other page. Invoicing that first one would leave the count here as it was, and the wait for
  // two fewer would never end.
  await others.shifts.getByRole('checkbox').nth(3).click()
  await others.submit.click()
  await waitForFewer(2)
  // A declaration that only lacks approval, and of which the client pays some part. Once approved
  // it joins the open proposal by itself, which brings the count from two fewer back to one.
  const waiting = database
    .all('declarations')
    .find(
      ({ approved_at, is_correction, components }) =>
        !approved_at && !is_correction && components.some(({ payable_by }) => payable_by === 'Client'),
    )!
  database.update('declarations', waiting.id, {
    approved_at: database.now(),
    approval_required_from_user_type: null,
  })
  await waitForFewer(1)

  await page.context().setOffline(true)
  await submit.click()
  const close = page.getByRole('button', { name: 'Oké' })
  await close.waitFor()
  // with it goes the notice that there is none, which may lie on top by now
  await page.context().setOffline(false)
  await close.click()
  // the colleague's batch took the costs
  await submit.filter({ hasText: `${proposed - 1} diensten factureren` }).waitFor()
  // Two clicks in quick succession must still end at one batch with the full number of shifts.
  await submit.dblclick()
  await page.waitForURL(/factuur-batches\/\d+$/)
  // After a reload, what the page shows has to come from the platform and not from what the tab
  // remembered.
  await page.reload()
  await page.getByText('Klaar', { exact: true }).waitFor()
  await page.getByText(`${proposed - 1} diensten`).waitFor()
})
