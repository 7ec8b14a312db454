// @vitest-environment jsdom
import { act, fireEvent, screen } from '@testing-library/react'
import userEvent from '@testing-library/user-event'
import { afterEach, expect, test, vi } from 'vitest'
import { setTenantUrlPrefix } from '@/core/api/url'
import { renderForUser } from '@/domain/display/testSurroundings'
import type { TenantSettingType } from '@/domain/records/enumKeys'
import type { TenantSetting } from '@/domain/records/tenantSettings'
import type { TestRecords } from '@/domain/store/testStore'
import { TenantSettingEditPage } from './TenantSettingEditPage'

afterEach(() => {
  vi.unstubAllGlobals()
  setTenantUrlPrefix(null)
})

/** Opens the page of a setting; gives what it sends when it is saved. */
function open(type: TenantSettingType, settings: unknown, records: TestRecords = {}) {
  const sent: unknown[] = []
  vi.stubGlobal('fetch', async (_url: string, { body }: RequestInit) => {
    sent.push(JSON.parse(String(body)).settings)
    return new Response('{}')
  })
  setTenantUrlPrefix(1)
  const tenantSetting = { id: 4, type, settings } as TenantSetting
  renderForUser(<TenantSettingEditPage tenantSetting={tenantSetting} />, {
    tenantSettings: [{ id: 4, type, settings }],
    users: [],
    ...records,
  })
  return {
    async save() {
      await act(async () => void fireEvent.click(screen.getByRole('button', { name: '[submit]' })))
      return sent[0]
    },
  }
}

const matching = { receive_shift_alerts: true, receive_new_shift_notifications: false }
const sender = { name: 'Vlot', email: 'hallo@vlot.example' }
const smtp = { host: 'mail.vlot.example', password: 'geheim' }

test.each<[type: TenantSettingType, stored: unknown, saved: unknown]>([
  ['Matching', [], { max_distance: 50, ...matching }],
  ['Matching', { max_distance: null }, { max_distance: null, ...matching }],
  ['Invoices', undefined, { default_vat_rate_for_worker_hours: 'High' }],
  ['Security', { two_factor: ['Staff'] }, { two_factor: ['Staff'] }],
  ['SocialMedia', { social_sign_on_providers: [] }, { social_sign_on_enabled: false }],
  [
    'SocialMedia',
    [],
    { social_sign_on_enabled: true, social_sign_on_providers: ['Google', 'Facebook', 'LinkedIn'] },
  ],
  ['Communication', { tenant_help_email: '' }, { tenant_help_email: '' }],
  ['Ai', { open_ai_api_key: 'sk-1' }, { open_ai_api_key: 'sk-1', enable_chatbot: false }],
  [
    'Email',
    { from: sender, driver: 'smtp', smtp, postmark: [], logo_file_ids: [] },
    { smtp: { ...smtp, port: 587, encryption: 'ssl' }, postmark: {}, logo_file_ids: [] },
  ],
])('%s settings stored as %j are saved as %j', async (type, stored, saved) => {
  expect(await open(type, stored).save()).toMatchObject(saved as object)
})

test('another e-mail service gets its own usual settings, and the first keeps what was entered', async () => {
  const { save } = open('Email', { from: sender, driver: 'smtp', smtp: { ...smtp, port: 25 } })
  async function choose(driver: string) {
    await userEvent.click(screen.getByRole('combobox', { name: '[driver]' }))
    await userEvent.click(screen.getByRole('option', { name: driver }))
  }
  await choose('Amazon SES')
  // its keys are missing
  expect(await save()).toBeUndefined()
  await choose('SMTP')
  expect(await save()).toMatchObject({
    driver: 'smtp',
    smtp: { ...smtp, port: 25 },
    ses: { region: 'eu-west-1' },
  })
})

test('what the platform refuses is told at its field', async () => {
  const { save } = open('Communication', { tenant_help_email: 'hulp@vlot.example' })
  const errors = { 'settings.tenant_help_email': ['Dit adres bestaat niet.'] }
  vi.stubGlobal('fetch', async () => Response.json({ message: 'Ongeldig', errors }, { status: 422 }))
  await save()
  const field = screen.getByDisplayValue('hulp@vlot.example')
  expect(field.closest('[data-invalid]')?.textContent).toContain('Dit adres bestaat niet.')
})

test('an agency that chooses no way of working works in all of them', async () => {
  const { save } = open('Contract', { labor_relations: ['Salaried'] })
  await userEvent.type(screen.getByRole('combobox'), '{Backspace}')
  expect(await save()).toEqual({ labor_relations: null })
})

test.each<[type: TenantSettingType, settings: object]>([
  [
    'Salary',
    { additional_rate_agreement_types: ['Weekend', 'Nacht'].map((label) => ({ key: 'extra', label })) },
  ],
  ['Salary', { debtor_iban: 'NL91ABNA0417164301' }],
  ['Communication', { tenant_help_phone_number: '+317' }],
  ['Communication', { tenant_help_email: 'hulp@vlot' }],
])(
  'extra rates that share a key, and mistyped accounts, numbers and addresses, are refused: %s %j',
  async (type, settings) => {
    expect(await open(type, settings).save()).toBeUndefined()
  },
)

test('an extra rate that prices reckon with doesn’t get another key, or go, unnoticed', async () => {
  const surcharge = { title: 'Zondag', additional_rate_key: 'sunday' }
  const unseen = { shift_type_rates: { day: { rate: 20, additional_rates: { night: 25 } } } }
  const rate = { type: 'Fixed', fixed_additional_rates: { sunday: 31 }, ...unseen }
  const agreement = (id: number, fields: object) => ({ id, client_id: 1, rate, ...fields })
  open(
    'Salary',
    { additional_rate_agreement_types: ['sunday', 'night'].map((key) => ({ key, label: key })) },
    {
      clientRateAgreements: [agreement(1, {}), agreement(2, { valid_through: '2020-12-31' })],
      salaryHouses: [{ id: 3, versions: [{ surcharges: [surcharge] }], holiday_surcharges: [] }],
    } as never,
  )
  const hasNotice = () => screen.queryByText(/^\[in-use/) !== null
  const [sunday, , night] = screen.getAllByRole('textbox')
  const change = (input: HTMLElement | undefined, value: string) =>
    fireEvent.change(input!, { target: { value } })
  change(night, 'evening')
  expect(hasNotice()).toBe(false)
  change(sunday, 'zondag')
  expect(hasNotice()).toBe(true)
  change(sunday, 'sunday')
  expect(hasNotice()).toBe(false)
  await userEvent.click(screen.getAllByRole('button', { name: /: 1$/ })[0]!)
  expect(hasNotice()).toBe(true)
})

test('settings without an editor are only shown, and none of their keys', () => {
  open('Storage', { disk: { region: 'eu', key: 'AKIA', accessKeyId: 'AKIA', secret: 'geheim' } })
  expect(screen.queryByRole('button', { name: '[submit]' })).toBeNull()
  const text = document.body.textContent
  expect(text).toContain('"region": "eu"')
  expect(text).not.toMatch(/AKIA|geheim/)
})
