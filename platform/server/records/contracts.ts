/*
 * Serves the pdf of a contract and lists shifts whose contracts are incomplete. The file goes to
 * whoever may see the contract, the list to staff alone, and the list is worked out from the
 * database on each request.
 */
import { getShiftContractStates } from '@/domain/contracts/states'
import type { Shift } from '@/domain/records/shifts'
import type { Database } from '../../database'
import type { Answer } from '../http/answers'
import { forbidden, notFound } from '../http/refusal'
import { type Route, type UserContext, userRoute } from '../http/routing'
import { createAccess } from './access'
import { answerList } from './documents'
import { sourceOf } from './resources'

/** The newest file of a contract. */
function answerContractFile({ agency, parameters, query, user }: UserContext): Answer {
  const { contents, database } = agency
  const contract = database.find('contracts', parameters.id)
  // An unknown contract and one that the user may not see get the same answer, so ids can't be
  // probed.
  if (!contract || !createAccess(database, user).canSee('contracts', contract)) throw notFound()
  // Newest means last in stored order; no dates are compared.
  const version = database.all('contractVersions').findLast(({ contract_id }) => contract_id === contract.id)
  const bytes = version && contents.get(version.file_id)
  if (!bytes) throw notFound('Van dit contract is nog geen pdf.')
  // Only the presence of the key counts, so download=0 also gives an attachment.
  const disposition = query.has('download') ? 'attachment' : 'inline'
  return {
    bytes,
    type: 'application/pdf',
    headers: { 'content-disposition': `${disposition}; filename*=UTF-8''contract-${contract.id}.pdf` },
  }
}

/** The booked shifts that lack a contract which their type of placement asks for. */
function listShiftsWithoutContract(database: Database): Shift[] {
  const booked = database
    .all('shifts')
    .filter((shift) => shift.worker_id && shift.placement_type_id && shift.status !== 'Cancelled')
  const resources = {
    contracts: database.all('contracts'),
    contractTypes: database.all('contractTypes'),
    placementTypes: database.all('placementTypes'),
  }
  const states = getShiftContractStates({ shifts: booked, resources })
  // States are matched to shifts by position, so both lists must keep the same order. A shift
  // without a state counts as lacking contracts.
  return booked.filter((_, index) => !states[index]?.state.hasAllContracts)
}

export const contractRoutes: Route[] = [
  userRoute('GET /resources/contracts/:id(\\d+).pdf', answerContractFile),
  userRoute('GET /compositions/shifts/shifts_with_missing_contracts', (context) => {
    if (context.user.type !== 'Staff') throw forbidden()
    return answerList(sourceOf(context), 'shifts', listShiftsWithoutContract(context.agency.database))
  }),
]
