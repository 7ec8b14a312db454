/*
 * Translates an address of the worker app or client portal into the staff page about the same
 * thing. Two lists pair a pattern, made by calling the portals' own path tables with parameter
 * patterns, with a function that builds the staff path. findStaffPage tries the shared pages first
 * and the worker's own pages only when it knows the worker.
 */
import { matchPath, type RouteParams } from '../router/patterns'
import { clientRoutes } from './clientRoutes'
import type { PathId } from './pathArguments'
import { staffRoutes } from './staffRoutes'
import { workerAppRoutes } from './workerRoutes'

type FindStaffPage = (params: RouteParams) => string

const { administration, shifts, workers } = staffRoutes
const { calendar, findWork, shiftAlerts, availability, declarations } = workerAppRoutes
const { requests, placements } = clientRoutes

const inspectShift: FindStaffPage = ({ id = '' }) => shifts.inspect(id)
const showPlacement: FindStaffPage = ({ id = '' }) => administration.placements.show(id).$
/**
 * Job "0" stands for no job; null makes routeWithQuery leave `vacature` out. "/aanvragen/12/3/0/1"
 * thus becomes "/diensten/planning?locatie=12&rol=3".
 */
const planRequest: FindStaffPage = ({ location, role, job }) =>
  shifts.planning({ locatie: location, rol: role, vacature: job === '0' ? null : job })

/**
 * The order follows the arguments of `requests.show`, and the names have to be those that
 * planRequest takes from the match.
 */
const request = [':location(\\d+)', ':role(\\d+)', ':job(\\d+)', ':clientCanBook(1|0)'] as const

/**
 * The first pattern that matches decides, so order matters if two patterns can take the same
 * address.
 */
const sharedPages: readonly [pattern: string, FindStaffPage][] = [
  [calendar.shift(':id(\\d+)'), inspectShift],
  [findWork.forShift(':id(\\d+)'), inspectShift],
  [shiftAlerts.show(':id(\\d+)'), ({ id = '' }) => shifts.alerts.show(id)],
  [declarations.placement(':id(\\d+)'), showPlacement],
  [placements.show(':id(\\d+)'), showPlacement],
  [requests.bookingConfirmation(':ids([\\d\\+-]+)'), ({ ids = '' }) => shifts.bookingConfirmation(ids)],
  [requests.show(...request), planRequest],
  [requests.showOptation(...request, ':worker(\\d+)'), planRequest],
  [clientRoutes.declarations.audit, () => administration.auditDeclarations],
]

/** Pages that each worker has of their own. */
const ownPages: readonly [pattern: string, (workerId: PathId) => string][] = [
  [calendar.index, (id) => workers.show(id).workerCalendar],
  [findWork.index, (id) => workers.show(id).findWork],
  [availability.index, (id) => workers.show(id).updateAvailability],
  [availability.update(), (id) => workers.show(id).updateAvailability],
  [declarations.index, (id) => workers.show(id).declareShifts],
  [declarations.declare, (id) => workers.show(id).declareShifts],
  [declarations.declaredShifts, (id) => workers.show(id).declaredShifts],
  [declarations.auditDeclarations, (id) => workers.show(id).auditDeclarations],
]

/**
 * Where staff find what an address of the worker's or client's portal is about. Whose address it is tells more:
 * every worker has a calendar.
 */
export function findStaffPage(address: string, workerId?: PathId): string | undefined {
  // Patterns describe the path alone: "/agenda/dienst/7?_msg=a" is matched as "/agenda/dienst/7".
  const [pathname = ''] = address.split(/[?#]/)
  for (const [pattern, findPage] of sharedPages) {
    const match = matchPath(pattern, pathname)
    if (match) return findPage(match.params)
  }
  // Without a worker these pages can't be addressed, so the answer is undefined, just as when no
  // pattern matches.
  if (workerId === undefined) return undefined
  return ownPages.find(([pattern]) => matchPath(pattern, pathname))?.[1](workerId)
}
