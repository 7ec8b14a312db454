/*
 * Drives the signing of a contract through a real browser and then compares what the page shows
 * with what the platform's database holds. The three tests share one app, so the later two send
 * 'reset' before they read a record or open a page. The small helpers do the gestures (press,
 * draw, turn the phone), while findContract supplies the link and a way to count the contract's
 * versions. From there the tests go from one worker on a failing connection, to two parties with
 * staff watching, to files that can't be read.
 */
import { findDemoSigningPath } from '@platform/data/demoSigningPath'
import { signingPathOf } from '@platform/server/signing'
import type { Page } from 'playwright-core'
import { expect, test } from 'vitest'
import { setUpApp, signIn } from './app'

const app = setUpApp()

/**
 * Without `exact`, Playwright matches any part of a name and ignores case, and a click fails when
 * two buttons match. So the name has to be given whole, with the asterisk of a required field, as
 * in 'Geboorteplaats *'.
 */
const press = (page: Page, name: string) => page.getByRole('button', { name, exact: true }).click()

/**
 * The path is cut at its slashes: '/a/12/xyz' gives '', 'a', '12' and 'xyz', so part 2 is the
 * contract's id and part 3 the secret. `listVersions` is a function because it has to look again
 * after signing; a list made here would be compared with itself.
 */
function findContract() {
  const [agency] = app.platform.agencies
  const [path] = agency ? findDemoSigningPath(agency) : []
  if (!agency || !path) throw new Error('There is no contract to sign')
  const id = Number(path.split('/')[2])
  const listVersions = () => agency.database.all('contractVersions').filter((one) => one.contract_id === id)
  return { agency, path, id, listVersions }
}

/**
 * Draws a zigzag over the middle of the paper: in a box of 800 by 200 at the origin it goes
 * through (160, 140), (320, 60), (480, 140) and (640, 60). The line spans 60% of the width and 40%
 * of the height, which the check on the trimmed picture builds on.
 */
async function draw(page: Page) {
  const box = await page.getByRole('img', { name: 'Teken hier je handtekening' }).boundingBox()
  if (!box) throw new Error('There is nothing to draw on')
  // nobody begins this soon
  await page.waitForTimeout(300)
  for (const [step, x] of [0.2, 0.4, 0.6, 0.8].entries()) {
    await page.mouse.move(box.x + box.width * x, box.y + box.height * (step % 2 ? 0.3 : 0.7))
    // The button goes down after the first move, so that the line starts on the paper and not
    // where the mouse was left before.
    if (!step) await page.mouse.down()
  }
  await page.mouse.up()
}

/** Turns a phone, and waits until it shows so. */
async function turn(page: Page, size: { width: number; height: number }) {
  await page.setViewportSize(size)
  // The second callback runs a frame after the first, so the page has been laid out in its new
  // size at least once before the next step measures or clicks.
  await page.evaluate(() => new Promise((done) => requestAnimationFrame(() => requestAnimationFrame(done))))
}

/**
 * A PNG holds its width at byte 16 and its height at byte 20, both as big-endian numbers of four
 * bytes. With no picture the buffer is too short and the read throws, so a missing signature fails
 * the test instead of giving a size of zero.
 */
function readPngSize(dataUrl: string | null | undefined): [width: number, height: number] {
  const bytes = Buffer.from(dataUrl?.split(',')[1] ?? '', 'base64')
  return [bytes.readUInt32BE(16), bytes.readUInt32BE(20)]
}

const closeWindow = (page: Page) => page.getByRole('dialog').waitFor({ state: 'detached' })

test('a worker signs on a phone, loses the connection halfway, and signs once', async () => {
  const { agency, id, listVersions, path } = findContract()
  // The contract may have versions before anyone signs, so the test counts how many are added.
  const earlier = listVersions().length
  const page = await app.openPage(path, { phone: true })
  const logged: string[] = []
  page.on('console', (message) => logged.push(message.text()))
  await press(page, 'Aan de slag')
  await page.getByRole('heading', { level: 1, name: 'Contract ondertekenen' }).waitFor({ state: 'attached' })
  await press(page, 'Volgende veld')
  await press(page, 'Geboorteplaats *')
  await page.getByRole('textbox', { name: 'Geboorteplaats' }).fill('Utrecht')
  await press(page, 'Opslaan')
  await closeWindow(page)

  // a phone on its side has more room to write
  await turn(page, { width: 844, height: 390 })
  // the second half of a double tap lands on the paper
  const field = page.getByRole('button', { name: 'Handtekening', exact: true })
  // In the middle of the screen the field lies where the paper opens, so that the second click of
  // the double click can hit it.
  await field.evaluate((element) => element.scrollIntoView({ block: 'center' }))
  await field.dblclick({ delay: 60 })
  // The stray tap may not count as a signature: saving now has to be refused with 'Verplicht',
  // before anything is really drawn.
  await press(page, 'Opslaan')
  await page.getByText('Verplicht').first().waitFor()
  await draw(page)
  // turning it takes nothing off, also for who draws on
  await turn(page, { width: 390, height: 844 })
  await turn(page, { width: 844, height: 390 })
  await turn(page, { width: 390, height: 844 })
  await page.getByRole('img', { name: 'Teken hier je handtekening' }).click()
  // Aborts just the request that saves the signature; the rest of the page keeps its connection.
  await page.route('**/signing/signature', (route) => route.abort())
  await press(page, 'Opslaan')
  const notice = page.getByRole('dialog', { name: 'Geen verbinding' })
  await notice.waitFor()
  // As long as this route stands, each new attempt is aborted too, so it has to go before the wait
  // for the notice to leave.
  await page.unroute('**/signing/signature')
  // it goes by itself, and the drawing is still there
  await notice.waitFor({ state: 'detached' })
  await press(page, 'Opslaan')
  await closeWindow(page)

  await press(page, 'Paraaf')
  await page.getByRole('radiogroup').getByText('Typen').click()
  await page.getByPlaceholder('Je initialen').fill('WV')
  await press(page, 'Opslaan')
  await closeWindow(page)

  // Two clicks in a row have to give one signature, which the count of versions below confirms.
  await page.getByRole('button', { name: 'Ondertekenen', exact: true }).dblclick()
  await page.getByRole('heading', { name: 'Je hebt ondertekend' }).waitFor()
  expect(listVersions()).toHaveLength(earlier + 1)
  expect(agency.database.find('contracts', id)?.signing_status).toMatch(/Signed$/)
  const drawn = agency.database.all('signatures').findLast(({ type }) => type === 'Signature')
  // The zigzag is 0.6 of the paper's width and 0.4 of its height, so trimmed it is about 1.5 times
  // as wide for its height as the paper: on paper of 4 to 1 that is 6, which passes the limit of
  // 5.
  const [width, height] = readPngSize(drawn?.trimmed_image_base64)
  // not squeezed into the upright box
  expect(width / height).toBeGreaterThan(5)
  // The upright screen is 390 wide, so a picture shrunk to that width would fail here.
  expect(width).toBeGreaterThan(400)
  const secret = path.split('/')[3] ?? ''
  // The secret in the link is what gives access to the contract, so it may not turn up in the
  // browser's console.
  expect(logged.filter((text) => text.includes(secret))).toEqual([])

  await page.reload()
  await page.getByText('Je hebt dit contract al ondertekend.').waitFor()
  await page.getByRole('button', { name: /^Naar / }).click()
  await page.getByRole('button', { name: 'Inloggen' }).waitFor()
  // Drops the last character of the secret, so the link has the right form and the right contract
  // but a secret that doesn't match.
  await page.goto(app.address(path.slice(0, -1)))
  await page.getByText('Deze link klopt niet').waitFor()
})

test('a missing contract is made, signed by the worker and then by the client, and missing no more', async () => {
  await app.control('reset')
  const staff = await app.openPage('/administratie/ontbrekende-contracten')
  await signIn(staff, 'staff')
  await staff.getByText('Overeenkomst van opdracht').click()
  await staff.getByRole('button', { name: /^Maak \d+ contract/ }).click()
  // The database is read directly below, without any waiting, so the contract has to be there
  // first. The pattern takes both 'contract gemaakt' and 'contracten gemaakt'.
  await staff.getByText(/contract(en)? gemaakt/).waitFor()

  const { database } = app.platform.agencies[0]!
  const contract = database.all('contracts').at(-1)!
  await staff.goto(app.address(`/administratie/contracten/${contract.id}`))
  await staff.getByText('Niet ondertekend', { exact: true }).first().waitFor()

  // Builds the link from the invitation in the database with the server's own function, so no mail
  // has to be read. Both parties have an invitation for the same contract, hence the search on
  // contract and party.
  async function openInvitation(party: string) {
    const invitation = database
      .all('contractInvitations')
      .find((one) => one.contract_id === contract.id && one.party === party)!
    const page = await app.openPage(signingPathOf(invitation), { phone: true })
    await press(page, 'Aan de slag')
    return page
  }

  async function drawIn(page: Page, field: string) {
    await press(page, field)
    await draw(page)
    await press(page, 'Opslaan')
    await closeWindow(page)
  }

  async function sign(page: Page) {
    await press(page, 'Ondertekenen')
    await page.getByRole('heading', { name: 'Je hebt ondertekend' }).waitFor()
  }

  const worker = await openInvitation('Worker')
  await press(worker, 'Geboorteplaats *')
  await worker.getByRole('textbox', { name: 'Geboorteplaats' }).fill('Utrecht')
  await press(worker, 'Opslaan')
  await closeWindow(worker)
  // who works by key goes on from where they were
  await worker.locator('button:focus', { hasText: 'Utrecht' }).waitFor()
  await drawIn(worker, 'Handtekening')
  await drawIn(worker, 'Paraaf')
  await sign(worker)
  // staff see it happen
  await staff.getByText('Deels ondertekend', { exact: true }).first().waitFor()

  // The staff page stays open and isn't reloaded while the two sign, so the changes of status have
  // to reach it by themselves.
  const client = await openInvitation('Client')
  await drawIn(client, 'Handtekening')
  await sign(client)
  await staff.getByRole('button', { name: 'Ondertekend contract' }).waitFor()

  await staff.goto(app.address('/administratie/ontbrekende-contracten'))
  // the tab that it was made in stays, out of sight
  const findMissing = (type: string) => staff.getByText(type, { exact: true }).filter({ visible: true })
  await findMissing('Uitzendovereenkomst').waitFor()
  // `count` doesn't wait, and an overview that is still loading would give 0 as well. The other
  // type has to be in sight first.
  expect(await findMissing('Overeenkomst van opdracht').count()).toBe(0)
})

test('a contract that can’t be read says why, and can’t be signed', async () => {
  await app.control('reset')
  const { agency, listVersions, path } = findContract()
  const fileId = listVersions().at(-1)?.file_id ?? 0
  const key = `<${'00'.repeat(32)}>`
  const encryption = `/Encrypt << /Filter /Standard /V 1 /R 2 /P -4 /O ${key} /U ${key} >> /ID [<00> <00>]`
  // Latin-1 turns each byte into one character and back, so the binary parts of the PDF survive
  // the text replacement. With UTF-8 they would be damaged, and the second case would fail for
  // another reason than its password.
  const contract = Buffer.from(agency.contents.get(fileId) ?? []).toString('latin1')
  const cases = [
    ['%PDF-1.4 half', 'Dit bestand is beschadigd of geen pdf.'],
    [
      contract.replace('/Root 1 0 R', `/Root 1 0 R ${encryption}`),
      'Dit bestand is beveiligd met een wachtwoord',
    ],
  ] as const
  for (const [content, message] of cases) {
    agency.contents.set(fileId, Buffer.from(content, 'latin1'))
    const page = await app.openPage(path)
    await press(page, 'Aan de slag')
    await page.getByText(message).waitFor()
    expect(await page.getByRole('button', { name: /Volgende veld|Ondertekenen/ }).count()).toBe(0)
  }

  // The rest of the test is about a file that can be read, so the original bytes go back before
  // any new page opens.
  agency.contents.set(fileId, Buffer.from(contract, 'latin1'))
  const invitation = agency.database.all('contractInvitations').find(({ secret }) => path.endsWith(secret))!
  const { fields } = invitation
  // `map` makes new fields and leaves the list in `fields` as it was, so that list can be put back
  // afterwards.
  const elsewhere = fields.map((field) => ({ ...field, page: 1 }))
  agency.database.update('contractInvitations', invitation.id, { fields: elsewhere })
  // Has to be set before the page opens, because it is the first check of the link that must fail;
  // 'Probeer opnieuw' then gets a normal answer.
  await app.control('fail_next', { status: 500, path: '/signing/verify' })
  const incomplete = await app.openPage(path)
  await press(incomplete, 'Probeer opnieuw')
  await press(incomplete, 'Aan de slag')
  await incomplete.getByText('Dit contract is niet compleet').waitFor()
  expect(await incomplete.getByRole('button', { name: /Volgende veld|Ondertekenen/ }).count()).toBe(0)
  agency.database.update('contractInvitations', invitation.id, { fields })

  const page = await (await app.openDevice()).newPage()
  // Holds the PDF back until the page itself says that it is slow. If that message didn't come,
  // the file wouldn't either, and the test would run out of time.
  await page.route('**/signing/contract.pdf*', async (route) => {
    await page.getByText('Het document is groot of de verbinding traag.').waitFor()
    await route.continue()
  })
  await page.goto(app.address(path))
  await press(page, 'Aan de slag')
  await page.getByRole('button', { name: 'Volgende veld' }).waitFor()
})
