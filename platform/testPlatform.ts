/*
 * Seeds a platform with two small agencies and lets tests talk to it over HTTP. startTestPlatform
 * starts one and adds send and signIn; setUpTestPlatform does so anew before each test and closes
 * it afterwards, so tests share no records. The clock stands still at testNow unless the options
 * bring another. The seeded shifts name their client, location and worker by plain number, so they
 * depend on what is inserted before them.
 */
import { afterEach, beforeEach } from 'vitest'
import { toApiDateTime } from '@/core/dates/parse'
import type { Tenant } from '@/core/tenant/tenant'
import type { Shift } from '@/domain/records/shifts'
import type { Account, Agency, AgencyOptions } from './agency'
import { Database } from './database'
import { type PlatformOptions, startPlatform } from './main'

const look = { theme: {}, font_css: '', logo_base64: '' }

const describeTenant = (id: number, name: string): Tenant => ({
  id,
  name,
  theme: { public: look, app: look },
  domains: [{ domain: `${name.toLowerCase()}.example` }],
  initialization_state: 'SetupComplete',
  social_sign_on_enabled: false,
  social_sign_on_providers: [],
})

function createAgency(id: number, name: string, { now }: AgencyOptions): Agency {
  // The database gets a function and not a time, so each stamp asks the platform's clock again.
  const database = new Database(() => toApiDateTime(new Date(now())))
  return {
    tenant: describeTenant(id, name),
    database,
    accounts: new Map<number, Account>(),
    contents: new Map(),
  }
}

/** What shifts have in common in tests. */
export const plainShift = {
  hours_breaktime: 0.5,
  status: 'Open',
  client_id: 1,
  location_id: 1,
  role_id: 1,
  flow_configuration_id: 1,
  flow_preset: 'Default',
  audience: 'Everyone',
  shift_was_modified_by_declaration: false,
} satisfies Partial<Shift>

/**
 * The end is fixed at 17:00 on the same day, so startTime is an earlier hour as HH:MM.
 * shiftOn('2024-06-20') runs from 2024-06-20 09:00:00 to 2024-06-20 17:00:00.
 */
export const shiftOn = (date: string, startTime = '09:00') => ({
  date,
  starts_at: `${date} ${startTime}:00`,
  ends_at: `${date} 17:00:00`,
})

/**
 * Two agencies. "Vlot" has a member of staff, a contact of each of its two clients, and two workers;
 * all passwords are "welkom1". "Vrij" is still to be set up. Today is Monday 10 June 2024, 10 o'clock.
 */
function createTestAgencies(options: AgencyOptions): Agency[] {
  const agency = createAgency(12, 'Vlot', options)
  const { accounts, database } = agency
  const addUser = (
    type: 'Staff' | 'Client' | 'Worker',
    first_name: string,
    account: Partial<Account> = {},
  ) => {
    // signIn builds the same address from the name it gets, without lowering the case: 'Sanne' is
    // reached as 'sanne'. First names have to differ, or two users share an address.
    const email = `${first_name.toLowerCase()}@vlot.example`
    const user = database.insert('users', { type, email, first_name, last_name: 'Jansen' })
    // The account's own fields come last, so a user can be given another password here.
    accounts.set(user.id, { password: 'welkom1', ...account })
    return user.id
  }
  addUser('Staff', 'Sanne', { pinCode: '13579' })
  for (const name of ['Zorgplein', 'Hotel Zon']) {
    const client_id = database.insert('clients', { name }).id
    const location = database.insert('locations', { client_id, name: `${name} Utrecht` })
    const user_id = addUser('Client', name.split(' ')[0] ?? name)
    database.insert('clientContacts', {
      client_id,
      user_id,
      location_roles: { [location.id]: ['View'] },
      flags: {},
    })
  }
  for (const name of ['Wim', 'Wilma']) {
    database.insert('workers', {
      user_id: addUser('Worker', name),
      role_ids: [1],
      labor_relations: ['Salaried'],
      is_self_employed: false,
      self_billing_is_enabled: false,
      iban: 'NL02ABNA0123456789',
    })
  }
  addUser('Staff', 'Sofie', { secondFactor: ['Email'] })
  database.insert('tenantSettings', { type: 'Ai', settings: { open_ai_api_key: 'sleutel' } })
  database.insert('shifts', { ...plainShift, ...shiftOn('2024-06-20') })
  // The status has to follow the spreads, as plainShift brings 'Open' along.
  database.insert('shifts', { ...plainShift, ...shiftOn('2024-06-11'), status: 'Booked', worker_id: 1 })
  database.insert('shifts', {
    ...plainShift,
    ...shiftOn('2024-06-12'),
    client_id: 2,
    location_id: 2,
    role_id: 2,
  })
  const newAgency = createAgency(13, 'Vrij', options)
  newAgency.tenant.initialization_state = 'PendingSetup'
  newAgency.setup = { installKey: 'sleutel', signupEmail: 'eva@vrij.example' }
  // setUpTestPlatform hands out the first database of the platform, and send falls back on tenant
  // 12, so Vlot has to stay in front.
  return [agency, newAgency]
}

/**
 * In June the Netherlands is two hours ahead of UTC, which makes this 10:00 there.
 */
export const testNow = Date.parse('2024-06-10T08:00:00Z')

interface SentRequest {
  token?: string
  body?: unknown
  query?: Record<string, string>
}

/** Runs a platform with the small agencies on a free port, and talks to it as the app does. */
export async function startTestPlatform(options: PlatformOptions = {}) {
  // The options come last, so a test can replace the port, the agencies or the clock.
  const platform = await startPlatform({ port: 0, seed: createTestAgencies, now: () => testNow, ...options })

  const send = async (address: string, { body, query, token }: SentRequest = {}) => {
    const [method, path] = address.split(' ')
    // The address is a method and a path with one space between. Paths that start with one of
    // these prefixes go out as they are, others belong to agency 12: 'POST /auth/create_token'
    // goes to /v1/tenant/12/auth/create_token.
    const tenantPath = /^\/(v1|_control|locales|favicon)/.test(path ?? '') ? path : `/v1/tenant/12${path}`
    // The question mark is added even without a query, so parameters go in query and not in the
    // address. A form gets no content type here, because fetch has to set it together with the
    // boundary between the parts.
    const response = await fetch(`${platform.url}${tenantPath}?${new URLSearchParams(query)}`, {
      method,
      headers: {
        ...(token && { authorization: `Bearer ${token}` }),
        ...(!(body instanceof FormData) && { 'content-type': 'application/json' }),
      },
      body: body === undefined ? undefined : body instanceof FormData ? body : JSON.stringify(body),
    })
    const text = await response.text()
    const isJson = response.headers.get('content-type')?.startsWith('application/json')
    return { status: response.status, headers: response.headers, body: isJson ? JSON.parse(text) : text }
  }

  const signIn = async (name: string, password = 'welkom1'): Promise<string> => {
    const body = { email: `${name}@vlot.example`, password, device_uuid: 'test' }
    return (await send('POST /auth/create_token', { body })).body.token
  }

  return { ...platform, send, signIn }
}

/** Such a platform for each test of a file; the object is filled before the first one runs. */
export function setUpTestPlatform() {
  type TestPlatform = Awaited<ReturnType<typeof startTestPlatform>>
  // Signs in again for each action, so one test can act as several people in turn.
  const act = async (name: string, action: string, body: unknown, password?: string) =>
    platform.send(`POST /actions/${action}`, { token: await platform.signIn(name, password), body })
  // Tests hold on to this one object while beforeEach replaces what is in it. Taking send or
  // database out of it at the top of a file gives undefined, as nothing has started by then.
  const platform = { act } as TestPlatform & { act: typeof act; database: Database }
  beforeEach(async () => {
    const started = await startTestPlatform()
    Object.assign(platform, started, { database: started.databases[0] })
  })
  // The arrow function looks up close after the test; when this line runs, there is none yet.
  afterEach(() => platform.close())
  return platform
}
