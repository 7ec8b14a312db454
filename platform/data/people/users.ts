/*
 * Creates users together with the means to sign in. The user row goes to the database, while the
 * password and settings such as a pin code go to demo.accounts under the id of that row. Callers
 * choose a name themselves or draw one with inventName, and an address they leave out is derived
 * from that name.
 */
import type { User, UserType } from '@/core/auth/user'
import type { Account } from '../../agency'
import { addDays, atTime } from '../calendar'
import { firstNames, lastNames } from '../catalogue/names'
import type { Demo } from '../demo'

/** Everyone of the demo has this password, unless the server is started with another one. */
export const demoPassword = process.env.DEMO_PASSWORD ?? 'demo1234'

export interface PersonName {
  first_name: string
  last_name_prefix: string | null
  last_name: string
}

export function inventName({ random }: Demo) {
  const { name, gender } = random.pick(firstNames)
  const { prefix, name: lastName } = random.pick(lastNames)
  return { gender, name: { first_name: name, last_name_prefix: prefix, last_name: lastName } }
}

/** A number follows the name when someone else has the address. */
function inventEmail({ emailNames }: Demo, { first_name, last_name_prefix, last_name }: PersonName) {
  // NFD splits an accented letter into a plain letter and a mark, and the mark is then removed
  // along with spaces. Zoë van der Berg becomes zoe.vander.berg, and the next one
  // zoe.vander.berg2. A missing prefix is filtered out first, as it would leave an empty part
  // between two dots.
  const name = [first_name, last_name_prefix, last_name]
    .filter(Boolean)
    .join('.')
    .toLowerCase()
    .normalize('NFD')
    .replace(/[^a-z.]/g, '')
  const count = (emailNames.get(name) ?? 0) + 1
  emailNames.set(name, count)
  return `${name}${count > 1 ? count : ''}@post.example`
}

interface NewUser extends Partial<User> {
  type: UserType
  name: PersonName
}

/** Adds someone who can sign in, unless `login_disabled` is set. */
export function addUser(demo: Demo, { name, ...fields }: NewUser, account?: Partial<Account>): User {
  const { database, accounts, random, today } = demo
  const joined = atTime(addDays(today, -random.integer(30, 700)), '10:15')
  // The given fields are spread last, so they win over the defaults. Leave out an unknown email
  // instead of passing undefined, which would overwrite the invented address.
  const user = database.insert('users', {
    created_at: joined,
    updated_at: joined,
    email: fields.email ?? inventEmail(demo, name),
    phone_number: `+316${random.integer(10_000_000, 59_999_999)}`,
    signup_state: 'Complete',
    login_disabled: false,
    avatar_uri: random.chance(0.7) ? `avatars/${random.key(16)}.png` : null,
    fcm_tokens: [],
    ui_flags: {},
    social_media_profiles: {},
    pin_code_set_at: account?.pinCode ? joined : null,
    email_verified_at: joined,
    last_login_at: atTime(addDays(today, -random.integer(1, 30)), '08:05'),
    privacy_statement_accepted_at: joined,
    ...name,
    ...fields,
  })
  // With a disabled login no account is stored, even when the caller passes account settings.
  if (!user.login_disabled) accounts.set(user.id, { password: demoPassword, ...account })
  return user
}
