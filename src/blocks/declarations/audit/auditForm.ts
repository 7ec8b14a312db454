import { groupBy, isEqual, sortBy, sumBy, union } from 'es-toolkit'
import { dateFormats, formatDate, getIsoWeekNumber } from '@/core/dates/format'
import type { AuditAction, AuditedShift } from '@/domain/actions/declarationAudit'
import { type ApprovableShift, getNewestDeclaration } from '@/domain/declarations/approvableShifts'
import {
  buildCorrectionValues,
  type CorrectionValues,
  getWorkedHours,
} from '@/domain/declarations/corrections'
import type { ApiDate } from '@/domain/records/values'
import { buildRows, listRows, type RecordRows } from '@/ui/forms/recordRows'
import { withoutUnseenFields } from '../declareForm'

/** What the form holds of one shift. */
export interface AuditEntry extends Required<AuditedShift> {
  correction: CorrectionValues
  /** What to go back to when a skipped shift isn't skipped after all. */
  action_before_skipping?: AuditAction
}

export interface AuditFormData {
  shifts: RecordRows<AuditEntry>
}

const buildAuditEntry = (shift: ApprovableShift): AuditEntry => {
  const newest = getNewestDeclaration(shift)
  return {
    declaration_id: newest?.id ?? -1,
    declaration_updated_at: newest?.updated_at ?? '',
    action: 'Approve',
    correction: buildCorrectionValues(shift.declarations, shift.declaration_settings),
  }
}

export const buildAuditData = (shifts: readonly ApprovableShift[]): AuditFormData => ({
  shifts: buildRows(shifts, buildAuditEntry),
})

/** Only corrected shifts are sent with a correction. */
export const toAuditRequest = (
  { shifts: rows }: AuditFormData,
  shifts: readonly Pick<ApprovableShift, 'id'>[],
  { shifts: declared }: AuditFormData,
): { shifts: AuditedShift[] } => ({
  shifts: listRows(shifts, rows).map(({ correction, action_before_skipping: _, ...entry }) =>
    entry.action === 'Reject'
      ? { ...entry, correction: withoutUnseenFields(correction, declared[correction.shift_id]?.correction) }
      : entry,
  ),
})

export interface WeekBlock {
  key: string
  week: number
  /** As they were declared. */
  hours: number
  shifts: ApprovableShift[]
}

const getLoadedHours = (shift: ApprovableShift): number => {
  const { is_cancelled = false } = getNewestDeclaration(shift)?.shift_attributes ?? {}
  return getWorkedHours({ ...shift, is_cancelled })
}

/** The shifts by week, in the order of their dates. */
export function listWeekBlocks(shifts: readonly ApprovableShift[]): WeekBlock[] {
  const weeks = new Map<ApiDate, string>()
  const weekOf = ({ date }: ApprovableShift) => {
    const week = weeks.get(date) ?? formatDate(date, 'nl', dateFormats.weekNumberAndYear)
    weeks.set(date, week)
    return week
  }
  return Object.entries(groupBy(sortBy(shifts, ['date']), weekOf)).map(([key, own]) => ({
    key,
    week: getIsoWeekNumber(own[0]?.date ?? ''),
    hours: sumBy(own, getLoadedHours),
    shifts: own,
  }))
}

const isNothing = (value: unknown) => value === undefined || value === null || value === ''

/**
 * Whether what shows differs from what was declared; no break is the same as a break of 0. A comment only explains a
 * correction.
 */
export function isCorrected(current: CorrectionValues, initial: CorrectionValues): boolean {
  const read = ({
    expenses,
    hours_breaktime,
    comments: _,
    ...fields
  }: CorrectionValues): Record<string, unknown> => ({
    ...fields,
    hours_breaktime: hours_breaktime || 0,
    expenses: expenses.map(({ value }) => value || 0),
  })
  const [one, other] = [read(withoutUnseenFields(current, initial)), read(initial)] as const
  return union(Object.keys(one), Object.keys(other)).some(
    (key) => !isEqual(one[key], other[key]) && !(isNothing(one[key]) && isNothing(other[key])),
  )
}

/** Whether the form holds corrections, applied or not, which someone would lose by leaving it. */
export const hasCorrections = (current: AuditFormData, initial: AuditFormData): boolean =>
  Object.entries(initial.shifts).some(([id, declared]) => {
    const entry = current.shifts[Number(id)]
    return entry !== undefined && isCorrected(entry.correction, declared.correction)
  })
