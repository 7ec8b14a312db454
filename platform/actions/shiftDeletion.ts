/*
 * Removes a shift together with the records that refer to it. The shared deleteShift does the work
 * and guards hours that were invoiced or paid out, while the action around it adds the demand that
 * the user is an administrator.
 */
import { z } from 'zod'
import type { Shift } from '@/domain/records/shifts'
import { forbidden, refuse } from '../server/http/refusal'
import { type ActionContext, type ActionTable, defineAction, requireRecord } from './action'
import { linkToWorkerInvoice } from './invoices'

/**
 * A user without an account counts as no administrator.
 */
export const isAdministrator = ({ agency, user }: ActionContext): boolean =>
  Boolean(agency.accounts.get(user.id)?.isAdministrator)

/** Takes a shift away with its hours and responses, unless its hours were paid for. */
export function deleteShift(context: ActionContext, shift: Shift): void {
  const { database } = context
  const declarations = database.all('declarations').filter(({ shift_id }) => shift_id === shift.id)
  // One such declaration is enough to refuse. This comes before the first write, so a refusal
  // leaves the shift and its records whole.
  if (declarations.some((each) => each.invoiced_client_at || each.invoiced_worker_at || each.payout_id)) {
    throw refuse(422, 'De uren van deze dienst zijn al gefactureerd of uitbetaald.')
  }
  // an example of the worker's invoice would go on asking for them
  linkToWorkerInvoice(context, declarations, null)
  for (const declaration of declarations) database.remove('declarations', declaration.id)
  for (const optation of database.all('optations')) {
    if (optation.shift_id === shift.id) database.remove('optations', optation.id)
  }
  // The shift goes last, after everything that points to it by shift_id.
  database.remove('shifts', shift.id)
}

export const shiftDeletionActions: ActionTable = {
  force_delete_shift: defineAction(['Staff'], z.object({ id: z.number() }), ({ id }, context) => {
    // Being staff opens the action, but deleting by force asks for more.
    if (!isAdministrator(context)) throw forbidden()
    deleteShift(context, requireRecord(context, 'shifts', id))
  }),
}
