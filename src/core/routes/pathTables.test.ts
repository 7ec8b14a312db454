/*
 * Pins down the addresses that the path tables build and the lookups that rest on them. It
 * compares built paths with literal text, matches patterns made by the tables against addresses
 * from the same tables, and checks how staff get from a record or a portal address to their own
 * page. A changed segment in a table shows up here as a failed row.
 */
import { expect, test } from 'vitest'
import { matchPath } from '../router/patterns'
import { clientRoutes } from './clientRoutes'
import { findStaffPage } from './portalAddresses'
import { getStaffResourceUri } from './resourceUri'
import { staffRoutes } from './staffRoutes'
import { workerAppRoutes } from './workerRoutes'

const { clients, shifts, workers, settings, administration } = staffRoutes

// Each row builds its path while the tests are collected, so the test itself only compares two
// texts. Unsorted ids and a ready "3-5" have to end in the same address.
test.each([
  [shifts.edit([5, 3, { id: 4 }]), '/diensten/wijzigen/3-5'],
  [shifts.edit('3-5'), '/diensten/wijzigen/3-5'],
  [shifts.bookingConfirmation([6, 7]), '/diensten/boeking/6-7'],
  [shifts.bookingConfirmation([6, 7], 4), '/diensten/boeking/6-7?pool=4'],
  [shifts.create(), '/diensten/aanmaken'],
  [shifts.create({ locatie: 3 }), '/diensten/aanmaken?locatie=3'],
  [workers.show(17).$, '/kandidaten/17'],
  [workers.show(17).declareShifts, '/kandidaten/17/shifts-declararen'],
  [clients.show(5).overview, '/klanten/5/'],
  [clients.show(5).contracts, '/klanten/5/contacten'],
  [clients.locations.show(5).contracts, '/klanten/locaties/5/contacten'],
  [workers.show(5).contracts, '/kandidaten/5/contracten'],
  [settings('placementTypes').edit(2), '/instellingen/plaatingstypes/2'],
  [administration.placements.show(3).declareShifts, '/administratie/plaatsingen/3/declareren'],
  [clientRoutes.requests.show(12, 3, null, '1'), '/aanvragen/12/3/0/1'],
  [clientRoutes.requests.showOptation(12, 3, 4, '0', 9), '/aanvragen/12/3/4/0/reactie/9'],
  [clientRoutes.requests.bookingConfirmation([4, 5, 6]), '/aanvragen/boeking/4-6'],
  [clientRoutes.requests.bookingConfirmation('4-6'), '/aanvragen/boeking/4-6'],
  [workerAppRoutes.availability.update({ aanvraag: 7 }), '/beschikbaarheid/opgeven?aanvraag=7'],
  [workerAppRoutes.myProfile.index, staffRoutes.myProfile.index],
])('the path %s', (path, expected) => {
  expect(path).toBe(expected)
})

// `job` shows why null must become 0: the pattern ":job(\d+)" needs a digit there, and the match
// gives back the text "0".
test('a table called with route parameters gives the pattern of its own paths', () => {
  const pattern = clientRoutes.requests.edit(
    ':location(\\d+)',
    ':role(\\d+)',
    ':job(\\d+)',
    ':clientCanBook(1|0)',
  )
  expect(matchPath(pattern, clientRoutes.requests.edit(3, 7, null, '1'))?.params).toEqual({
    location: '3',
    role: '7',
    job: '0',
    clientCanBook: '1',
  })
  expect(matchPath(clients.show(':id(\\d+)').jobs, clients.show(5).jobs)?.params).toEqual({ id: '5' })
})

// Workers end in "/" because their page is `overview`, while jobs use `$`, which has no slash at
// the end.
test.each([
  ['workers', { id: 3 }, '/kandidaten/3/'],
  ['jobs', 3, '/vacatures/3'],
  ['salaryHouses', 3, '/instellingen/tariefhuizen/3'],
  ['workerRateAgreements', 8, '/kandidaten/41/tarieven?kandidaattariefafspraak=8'],
  ['clientRateAgreements', { id: 8 }, '/klanten/42/tarieven?klanttariefafspraak=8'],
  ['workerRateAgreements', 9, undefined],
  ['shifts', 3, undefined],
])('staff find %s %j at %s', (resource, record, path) => {
  // The only stored record has id 8, so agreement 9 has no known owner and gives undefined. Worker
  // 3 needs no stored record, since its path holds nothing but the id.
  expect(getStaffResourceUri([{ id: 8, worker_id: 41, client_id: 42 }], resource, record)).toBe(path)
})

test.each([
  ['/agenda/dienst/7?_msg=a', '/diensten/inspecteren/7'],
  ['/urgente-oproep/7', '/diensten/alerts/7'],
  ['/aanvragen/boeking/4-6', '/diensten/boeking/4-6'],
  ['/aanvragen/12/3/0/1', '/diensten/planning?locatie=12&rol=3'],
  ['/plaatsingen/7', '/administratie/plaatsingen/7'],
  ['/agenda', undefined, '/kandidaten/9/kandidaat-agenda'],
  ['/beschikbaarheid/opgeven?aanvraag=1', undefined, '/kandidaten/9/beschikbaarheid-opgeven'],
  ['/uren', undefined, '/kandidaten/9/shifts-declararen'],
  ['/kandidaten/nieuwe-inschrijvingen', undefined],
])(
  'staff find what the address %s is about at %s, of a known worker at %s',
  (address, page, ofWorker = page) => {
    expect(findStaffPage(address)).toBe(page)
    // A row with two entries expects the same page with and without a worker, as `ofWorker` falls
    // back to `page`. The calendar row has undefined first: "/agenda" leads somewhere only once
    // worker 9 is known.
    expect(findStaffPage(address, 9)).toBe(ofWorker)
  },
)
