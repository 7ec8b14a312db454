// @vitest-environment jsdom
import type { ReactNode } from 'react'
import { expect, test } from 'vitest'
import type { UserType } from '@/core/auth/user'
import { PageRouteProvider } from '@/core/routes/pageRoute'
import { renderForUser } from '../display/testSurroundings'
import { ClientLabel } from './ClientLabel'
import { LocationLabel } from './LocationLabel'
import { distinguish } from './namesakes'
import { WorkerLabel } from './WorkerLabel'

// Each row holds the facts of several people of one name, and then the first distinction of each.
// In the second row 'Ede' occurs twice and tells nobody apart, so the dates take over. In the last
// row nothing is unique: the shared 'Ede' stays as the best there is, and the one without facts
// gets none.
test.each([
  [[['Ede'], ['Zeist']], 'Ede, Zeist'],
  [[['Ede', '01-02-1990'], ['Ede', '03-04-1985'], ['Zeist']], '01-02-1990, 03-04-1985, Zeist'],
  [[[null, '01-02-1990'], ['Ede']], '01-02-1990, Ede'],
  [[['Ede'], ['Ede'], []], 'Ede, Ede, -'],
])('of namesakes with %j is said: %s', (all, expected) => {
  // The position in the row serves as id. Those added have no namesake (98) or no name (99 and
  // 100), and neither kind may get a distinction, even where the facts differ.
  const distinctions = distinguish([
    ...all.map((facts, id) => ({ id, name: 'Jan Bos', listFacts: () => facts })),
    { id: 98, name: 'Anna Bos', listFacts: () => ['Breda'] },
    ...[99, 100].map((id) => ({ id, name: null, listFacts: () => ['Breda', `${id}`] })),
  ])
  expect(all.map((_, id) => distinctions.get(id)?.[0] ?? '-').join(', ')).toBe(expected)
  expect([98, 99].map((id) => distinctions.get(id))).toEqual([undefined, undefined])
})

const person = { type: 'Worker', first_name: 'Jan', last_name: 'Bos' }
/**
 * Places 15 to 17 share both name and client, and 16 and 17 also the city, so each further fact is
 * needed somewhere. Place 18 has no name and goes by its client's, which makes it a namesake of
 * 19.
 */
const records = {
  clients: [
    { id: 2, name: 'De Linde' },
    { id: 3, name: 'Merwe' },
    { id: 5, name: 'Zonnehof', office_address_id: 1 },
    { id: 6, name: 'Zonnehof' },
  ],
  locations: [
    { id: 12, client_id: 2, name: 'Afdeling West' },
    { id: 13, client_id: 3, name: 'Afdeling West' },
    { id: 14, client_id: 3, name: 'Keuken' },
    { id: 15, client_id: 2, name: 'Afdeling 1', address_id: 1 },
    { id: 16, client_id: 2, name: 'Afdeling 1', address_id: 2 },
    { id: 17, client_id: 2, name: 'Afdeling 1', address_id: 3 },
    { id: 18, client_id: 3, name: null, address_id: 1 },
    { id: 19, client_id: 3, name: 'Merwe', address_id: 2 },
  ],
  addresses: [
    { id: 1, city: 'Ede' },
    { id: 2, city: 'Zeist', street: 'Slotlaan', house_number: 4 },
    { id: 3, city: 'Zeist', street: 'Laan', house_number: 1 },
  ],
  users: [
    { id: 4, ...person },
    { id: 5, ...person },
  ],
  workers: [
    { id: 7, user_id: 4, address_id: 1 },
    { id: 8, user_id: 5, date_of_birth: '1990-02-01' },
  ],
}

/**
 * Gives the page's client by id alone; the cast stands in for the other props of the provider.
 */
const onPageOfLinde = (content: ReactNode) => (
  <PageRouteProvider {...({ resources: { client: { id: 2 } } } as Parameters<typeof PageRouteProvider>[0])}>
    {content}
  </PageRouteProvider>
)

// For place 16 the client occurs three times and the city twice, which leaves the full address. On
// the page of client 2 its name is left out for place 12, but place 13 still names client 3.
test.each<[label: ReactNode, type: UserType, text: string]>([
  [<LocationLabel key="1" id={12} />, 'Staff', 'Afdeling West (De Linde)'],
  [<LocationLabel key="2" id={14} />, 'Staff', 'Keuken'],
  [onPageOfLinde(<LocationLabel key="3" id={12} />), 'Staff', 'Afdeling West'],
  [onPageOfLinde(<LocationLabel key="4" id={13} />), 'Staff', 'Afdeling West (Merwe)'],
  // a client may have several places of one name
  [onPageOfLinde(<LocationLabel key="11" id={15} />), 'Staff', 'Afdeling 1 (Ede)'],
  [<LocationLabel key="12" id={16} />, 'Client', 'Afdeling 1 (Slotlaan 4, Zeist)'],
  // a client's first place may go by its name
  [<LocationLabel key="13" id={18} />, 'Staff', 'Merwe (Ede)'],
  [<ClientLabel key="8" id={2} />, 'Staff', 'De Linde'],
  [<ClientLabel key="9" id={5} />, 'Staff', 'Zonnehof (Ede)'],
  [<ClientLabel key="10" id={6} />, 'Staff', 'Zonnehof (#6)'],
  [<WorkerLabel key="5" id={7} />, 'Staff', 'Jan Bos (Ede)'],
  [<WorkerLabel key="6" id={8} />, 'Staff', 'Jan Bos (01-02-1990)'],
  // where a worker lives is not for everyone
  [<WorkerLabel key="7" id={7} />, 'Client', 'Jan Bos (#7)'],
])('a label tells namesakes apart', (label, type, text) => {
  const { container } = renderForUser(label, records, { id: 1, type })
  // Only the end of the text is compared, so what an icon or avatar puts before the name doesn't
  // matter, while an unexpected addition behind it fails.
  expect(container.textContent?.slice(-text.length)).toBe(text)
})
