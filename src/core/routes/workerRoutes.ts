/*
 * Builds the addresses within the worker portal: fixed pages are plain strings, and pages about
 * one thing are functions that put an id or selection into the path. The common routes are spread
 * first, so a group here replaces a common one with the same key as a whole.
 */
import { commonRoutes } from './commonRoutes'
import type { PathId } from './pathArguments'
import { routeWithQuery } from './paths'

/** The paths of the worker portal. */
export const workerAppRoutes = {
  ...commonRoutes,
  calendar: {
    index: '/agenda',
    shift: (id: PathId) => `/agenda/dienst/${id}`,
  },
  declarations: {
    index: '/uren',
    declare: '/uren/declareren',
    declaredShifts: '/uren/gedeclareerde-shifts',
    auditDeclarations: '/uren/correcties-door-klant',
    placement: (id: PathId) => `/uren/plaatsing/${id}`,
  },
  availability: {
    index: '/beschikbaarheid',
    update: routeWithQuery('/beschikbaarheid/opgeven'),
  },
  findWork: {
    index: '/zoek-werk',
    details: (selection: string) => `/zoek-werk/details/${selection}`,
    // Has its own path segment, so a shift's id is not read as a selection: 12 gives
    // /zoek-werk/details-voor-dienst/12.
    forShift: (id: PathId) => `/zoek-werk/details-voor-dienst/${id}`,
  },
  shiftAlerts: {
    show: (id: PathId) => `/urgente-oproep/${id}`,
  },
  administration: {
    invoices: { index: '/administratie/facturen' },
    contracts: { index: '/administratie/contracten' },
  },
} as const
