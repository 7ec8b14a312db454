import { sumBy } from 'es-toolkit'
import { expect, test } from 'vitest'
import { signIn, useApp } from './app'

// biome-ignore lint/correctness/useHookAtTopLevel: no hook of a component
const app = useApp()

test('a client corrects declared hours and the staff agree for the worker', async () => {
  const database = app.platform.databases[0]!
  const client = await app.openPage('/uren/goedkeuren')
  await signIn(client, 'klant')
  await client.getByText('Alle diensten').click()
  const card = client.locator('form [data-card]').first()
  await card.getByRole('button', { name: 'Corrigeren' }).click()

  const correction = client.getByRole('dialog', { name: 'Corrigeren' })
  const apply = correction.getByRole('button', { name: 'Correctie toepassen' })
  expect(await apply.isDisabled()).toBe(true)
  const breaktime = correction.getByRole('textbox', { name: 'Pauze' })
  await breaktime.fill('90')
  await breaktime.blur()
  await correction.getByLabel('Opmerking').fill('Langer gepauzeerd')
  await apply.click()
  await client.getByRole('button', { name: 'Terug' }).click()
  const question = client.getByRole('dialog', { name: /nog niet verstuurd/ })
  await question.getByRole('button', { name: 'Nee' }).click()
  await card.getByText('1:30').waitFor()
  await client.getByRole('button', { name: /^1 corrigeren, \d+ goedkeuren$/ }).click()
  await client.getByText('De uren zijn verwerkt.').waitFor()

  const corrected = database.all('declarations').find(({ comments }) => comments === 'Langer gepauzeerd')!
  const staff = await app.openPage(`/kandidaten/${corrected.worker_id}/correcties-door-klant`)
  await signIn(staff, 'staff')
  await staff.locator('[data-card]').first().click()
  const answer = staff.locator('[data-card]', { hasText: 'Langer gepauzeerd' })
  await answer.getByText('-1:00 uur').waitFor()
  await answer.getByRole('button', { name: 'Goedkeuren' }).click()
  await answer.getByText('Akkoord').waitFor()

  const declarations = database.all('declarations').filter(({ shift_id }) => shift_id === corrected.shift_id)
  expect(declarations.map(({ approved_at }) => Boolean(approved_at))).toEqual([true, true])
  const [first] = declarations[0]!.components
  const base = declarations.flatMap(({ components }) =>
    components.filter(({ cost_component_id }) => cost_component_id === first!.cost_component_id),
  )
  const hours = sumBy(base, ({ quantity }) => quantity)
  expect(sumBy(base, ({ amount }) => amount)).toBeCloseTo(hours * first!.amount_per_unit, 2)
})
