/*
 * Decides on declared hours: one action for clients and staff who judge many shifts at once, and
 * one for the worker's answer to a correction. Both look only at the newest declaration of a
 * shift: it must be the one the user saw, and it must wait for a type of user they may decide for.
 * Approving then closes all open declarations of the shift, while a correction adds a new one. A
 * worker's objection changes the newest and hands it to the staff.
 */
import { groupBy } from 'es-toolkit'
import { z } from 'zod'
import type { UserType } from '@/core/auth/user'
import { dateFormats, formatDate } from '@/core/dates/format'
import type { Declaration, Shift } from '@/domain/records/shifts'
import { createPricing, type Pricing } from '../pricing'
import { forbidden, refuse } from '../server/http/refusal'
import { mayApproveDeclarations } from '../server/records/declarationCompositions'
import { type ActionContext, type ActionTable, defineAction, requireRecord } from './action'
import { addDeclaration, checkDeclaredShift, declaredShift, listDeclarations } from './declarations'

/** Nobody may judge what they haven't seen. Says which day, as many shifts are judged at once. */
function checkIsNewest(
  { date }: Shift,
  newest: Declaration | undefined,
  id: number | undefined,
  updatedAt: string,
): void {
  // A shift without declarations never passes, since the timestamp in the request is always a
  // string. The worker's action passes the newest id itself, so there the timestamp alone decides.
  if (newest?.id === id && newest?.updated_at === updatedAt) return
  const day = formatDate(date, 'nl', dateFormats.dayAndMonth)
  throw refuse(
    409,
    newest?.approved_at
      ? `De uren van ${day} zijn intussen al goedgekeurd. Er is nu niets opgeslagen.`
      : `De uren van ${day} zijn intussen gewijzigd. Bekijk ze opnieuw.`,
  )
}

function checkIsAwaited(newest: Declaration | undefined, types: readonly UserType[]): void {
  const type = newest?.approval_required_from_user_type
  // The type is empty once hours are approved, so approving twice is refused here too.
  if (!type || !types.includes(type)) throw refuse(422, 'Deze uren wachten niet op jouw goedkeuring.')
}

const approvalBy = ({ now, user }: ActionContext): Partial<Declaration> => ({
  approval_required_from_user_type: null,
  approved_at: now,
  approval_resolved_at: now,
  audited_by_user_id: user.id,
  is_disputed: false,
})

/** A correction only holds what changes, so all that was still undecided counts from now on. */
function approve(context: ActionContext, declarations: readonly Declaration[]): void {
  for (const { id, approved_at } of declarations) {
    // Declarations approved earlier are skipped and keep their own approver and time.
    if (!approved_at) context.database.update('declarations', id, approvalBy(context))
  }
}

const auditedShift = z.object({
  declaration_id: z.number(),
  declaration_updated_at: z.string(),
  action: z.enum(['Approve', 'Reject', 'Ignore']),
  correction: declaredShift.optional(),
})

interface Audit {
  entry: z.infer<typeof auditedShift>
  /** Of the shift, oldest first. */
  declarations: readonly Declaration[]
  shift: Shift
  pricing: Pricing
  path: string
}

/** The worker has to agree with what a client corrects; what the staff decide is final. */
function correct(context: ActionContext, { entry, declarations, shift, pricing, path }: Audit): void {
  const { correction } = entry
  if (!correction) throw refuse(422, 'Een correctie ontbreekt.')
  const newest = declarations.at(-1)
  // Depends on whom the hours wait for, not on who is signed in. Staff who correct hours that
  // still wait for the client leave them to the worker to agree with.
  const isFinal = newest?.approval_required_from_user_type === 'Staff'
  // The shift of the audited declaration replaces the one in the correction, so a correction can't
  // end up on another shift.
  const declared = { ...correction, shift_id: shift.id }
  const expenses = checkDeclaredShift(context, shift, declared, path)
  if (isFinal) approve(context, declarations)
  else if (newest) {
    // Only records who dealt with it. It isn't approved yet, so it stays open until the worker
    // agrees or the staff decide.
    const { now, user } = context
    context.database.update('declarations', newest.id, {
      approval_resolved_at: now,
      audited_by_user_id: user.id,
    })
  }
  const approval = isFinal ? approvalBy(context) : { approval_required_from_user_type: 'Worker' as const }
  addDeclaration(context, { shift, declared, expenses, pricing, approval })
}

export const declarationAuditActions: ActionTable = {
  audit_declarations: defineAction(
    ['Client', 'Staff'],
    z.object({ shifts: z.array(auditedShift) }),
    ({ shifts }, context) => {
      const { database, user } = context
      const pricing = createPricing(database)
      const mayApprove = mayApproveDeclarations(database, user)
      // Grouping keeps the order of the table, so the last of each group is the newest.
      const byShift = groupBy(database.all('declarations'), ({ shift_id }) => shift_id)
      for (const [index, entry] of shifts.entries()) {
        // Comes before any lookup, so a skipped entry is never refused for what it refers to.
        if (entry.action === 'Ignore') continue
        const { shift_id } = requireRecord(context, 'declarations', entry.declaration_id)
        const shift = requireRecord(context, 'shifts', shift_id)
        const declarations = byShift[shift_id] ?? []
        // Checked before the state of the hours, so who may not approve gets a 403 whatever has
        // happened to them.
        if (!mayApprove(shift)) throw forbidden()
        checkIsNewest(shift, declarations.at(-1), entry.declaration_id, entry.declaration_updated_at)
        // Staff may decide in the place of the client, but hours that wait for the worker go
        // through the other action.
        checkIsAwaited(declarations.at(-1), user.type === 'Staff' ? ['Client', 'Staff'] : ['Client'])
        if (entry.action === 'Approve') approve(context, declarations)
        else correct(context, { entry, declarations, shift, pricing, path: `shifts.${index}.correction` })
      }
      return undefined
    },
  ),

  audit_declaration_as_worker: defineAction(
    ['Worker', 'Staff'],
    z.object({
      action: z.enum(['Approve', 'Reject']),
      declaration_updated_at: z.string(),
      shift_id: z.number(),
    }),
    ({ action, declaration_updated_at, shift_id }, context) => {
      const { database, user } = context
      const shift = requireRecord(context, 'shifts', shift_id)
      const isOwn = database.find('workers', shift.worker_id)?.user_id === user.id
      if (user.type === 'Worker' && !isOwn) throw forbidden()
      const declarations = listDeclarations(database, shift_id)
      const newest = declarations.at(-1)
      checkIsNewest(shift, newest, newest?.id, declaration_updated_at)
      checkIsAwaited(newest, ['Worker'])
      if (action === 'Approve') approve(context, declarations)
      else if (newest) {
        // The hours stay as corrected and unapproved. From here on the first action accepts them
        // from staff only.
        database.update('declarations', newest.id, {
          is_disputed: true,
          approval_required_from_user_type: 'Staff',
        })
      }
      return undefined
    },
  ),
}
