/*
 * Builds the addresses of the client portal: plain text for fixed pages, functions where a path
 * holds ids. Values go into the path unencoded, so the same functions also give route patterns
 * when called with parameter patterns such as ":location(\d+)". portalAddresses.ts relies on that
 * to recognise these addresses.
 */
import { commonRoutes } from './commonRoutes'
import { type PathId, type PathIds, toIdText } from './pathArguments'
import { routeWithQuery } from './paths'

/** Whether the client books the request's shifts itself: "1" or "0", or the pattern of both. */
type ClientCanBook = '1' | '0' | `:${string}`

type RequestArguments = [
  location: PathId,
  role: PathId,
  job: PathId | null | undefined,
  clientCanBook: ClientCanBook,
]

/**
 * A request without a job gets 0 in the job's place, so the later segments keep their position:
 * (12, 3, null, '1') gives "/aanvragen/12/3/0/1". Whoever reads the path has to take job "0" as
 * none.
 */
const requestPath = (...[location, role, job, clientCanBook]: RequestArguments) =>
  `/aanvragen/${location}/${role}/${job ?? 0}/${clientCanBook}`

/** The paths of the client portal. */
export const clientRoutes = {
  ...commonRoutes,
  calendar: {
    index: '/agenda',
    timetable: '/agenda/week',
    shifts: '/agenda/diensten',
  },
  requests: {
    index: '/aanvragen',
    show: requestPath,
    showOptation: (...[location, role, job, clientCanBook, worker]: [...RequestArguments, worker: PathId]) =>
      `${requestPath(location, role, job, clientCanBook)}/reactie/${worker}`,
    edit: (...request: RequestArguments) => `${requestPath(...request)}/wijzigen`,
    cancel: (...request: RequestArguments) => `${requestPath(...request)}/annuleren`,
    create: routeWithQuery('/aanvragen/diensten-aanvragen'),
    book: (selection: string) => `/aanvragen/boeken/${selection}`,
    // Ids 4, 5 and 6 become "4-6"; text is put in unchanged.
    bookingConfirmation: (ids: PathIds) => `/aanvragen/boeking/${toIdText(ids)}`,
  },
  placements: {
    index: '/plaatsingen',
    show: (id: PathId) => `/plaatsingen/${id}`,
  },
  declarations: {
    index: '/uren',
    audit: '/uren/goedkeuren',
  },
  administration: {
    invoices: { index: '/administratie/facturen' },
    contracts: { index: '/administratie/contracten' },
  },
  workers: {
    index: '/kandidaten',
    all: '/kandidaten/alle',
    show: (id: PathId) => `/kandidaten/${id}`,
  },
} as const
