// @vitest-environment jsdom
import { screen } from '@testing-library/react'
import { expect, test } from 'vitest'
import { renderForUser } from '@/domain/display/testSurroundings'
import type { Client, Location } from '@/domain/records/people'
import { MergeSimilarClientsForm } from './MergeSimilarClientsForm'

/**
 * Both clients bear the same name, so the name alone makes them similar. As the only match, the
 * known one is filled in as target at once, which the question about the location depends on.
 */
const newcomer = { id: 1, name: 'De Linde' } as Client
const known = { id: 2, name: 'De Linde' } as Client
const location = { id: 5, name: 'Keuken', client_id: 1 } as Location

// Each row holds a title, the newcomer's own location and whether the question should appear.
test.each([
  ['has a location', location, true],
  ['stopped before the first one', undefined, false],
])('a client that %s: whether it is asked where that goes', (_, own, isAsked) => {
  const records = {
    clients: [newcomer, known],
    locations: own ? [own] : [],
    roles: [],
    tenantSettings: [],
    clientContacts: [],
  }
  renderForUser(<MergeSimilarClientsForm client={newcomer} location={own} />, records as never)
  // queryByText gives null where getByText would throw, so one comparison covers both rows.
  expect(screen.queryByText(/krijgt de klant er een locatie bij/) !== null).toBe(isAsked)
})
