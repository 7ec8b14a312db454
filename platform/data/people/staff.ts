/*
 * Seeds the office accounts of the demo: a planner, an administrator and four colleagues whose
 * accounts differ in second factor, lock-out, invented name or disabled login.
 */
import type { User } from '@/core/auth/user'
import type { Demo } from '../demo'
import { addUser, inventName, type PersonName } from './users'

export interface DemoStaff {
  planner: User
  administrator: User
  all: User[]
}

const named = (
  first_name: string,
  last_name: string,
  last_name_prefix: string | null = null,
): PersonName => ({
  first_name,
  last_name_prefix,
  last_name,
})

export function addStaff(demo: Demo): DemoStaff {
  const email = (name: string) => `${name}@${demo.mailDomain}`
  const type = 'Staff'
  // The addUser calls draw from the random sequence that the whole demo shares, so adding,
  // removing or reordering them also changes the data that is generated later.
  const planner = addUser(demo, { type, name: named('Sanne', 'Vries', 'de'), email: email('staff') })
  const administrator = addUser(
    demo,
    { type, name: named('Joost', 'Willems'), email: email('beheer') },
    { isAdministrator: true },
  )
  const colleagues = [
    addUser(
      demo,
      { type, name: named('Mirjam', 'Koster'), email: email('tweestaps') },
      { secondFactor: ['Email', 'Sms', 'AuthenticatorApp'] },
    ),
    addUser(
      demo,
      { type, name: named('Otto', 'Meer', 'van der'), email: email('vergrendeld') },
      { pinCode: '12345', lockedOut: true },
    ),
    addUser(demo, { type, name: inventName(demo).name, email: email('financien') }),
    addUser(demo, { type, name: named('Ria', 'Bos'), email: email('oud-collega'), login_disabled: true }),
  ]
  // The planner and administrator are in the full list too, so don't add them again when going
  // through everyone.
  return { planner, administrator, all: [planner, administrator, ...colleagues] }
}
