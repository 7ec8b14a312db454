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

/** What the form holds of one shift. */
export interface AuditEntry extends Required<AuditedShift> {
  correction: CorrectionValues
  /** What to go back to when a skipped shift isn't skipped after all. */
  action_before_skipping?: AuditAction
}

export interface AuditFormData {
  shifts: AuditEntry[]
}

export const buildAuditEntry = (shift: ApprovableShift): AuditEntry => {
  const newest = getNewestDeclaration(shift)
  return {
    declaration_id: newest?.id ?? -1,
    declaration_updated_at: newest?.updated_at ?? '',
    action: 'Approve',
    correction: buildCorrectionValues(shift.declarations, shift.declaration_settings),
  }
}

/** Only corrected shifts are sent with a correction. */
export const toAuditRequest = ({ shifts }: AuditFormData): { shifts: AuditedShift[] } => ({
  shifts: shifts.map(({ correction, action_before_skipping: _, ...entry }) =>
    entry.action === 'Reject' ? { ...entry, correction } : entry,
  ),
})

interface IndexedShift {
  shift: ApprovableShift
  /** In the form. */
  index: number
}

export interface WeekBlock {
  key: string
  week: number
  /** As they were declared. */
  hours: number
  shifts: IndexedShift[]
}

const getLoadedHours = (shift: ApprovableShift): number => {
  const { is_cancelled = false } = getNewestDeclaration(shift)?.shift_attributes ?? {}
  return getWorkedHours({ ...shift, is_cancelled })
}

/** The shifts by week, in the order of their dates. Around New Year one week can make two blocks. */
export function listWeekBlocks(shifts: readonly ApprovableShift[]): WeekBlock[] {
  const weeks = new Map<ApiDate, string>()
  const weekOf = ({ shift: { date } }: IndexedShift) => {
    const week = weeks.get(date) ?? formatDate(date, 'nl', dateFormats.weekNumberAndYear)
    weeks.set(date, week)
    return week
  }
  const sorted = sortBy(
    shifts.map((shift, index) => ({ shift, index })),
    [({ shift }) => shift.date],
  )
  return Object.entries(groupBy(sorted, weekOf)).map(([key, own]) => ({
    key,
    week: getIsoWeekNumber(own[0]?.shift.date ?? ''),
    hours: sumBy(own, ({ shift }) => getLoadedHours(shift)),
    shifts: own,
  }))
}

const isNothing = (value: unknown) => value === undefined || value === null || value === ''

/** Whether someone has changed what was declared; no break is the same as a break of 0. */
export function isCorrected(current: CorrectionValues, initial: CorrectionValues): boolean {
  const read = ({ expenses, hours_breaktime, ...fields }: CorrectionValues): Record<string, unknown> => ({
    ...fields,
    hours_breaktime: hours_breaktime || 0,
    expenses: expenses.map(({ value }) => value || 0),
  })
  const [one, other] = [read(current), read(initial)] as const
  return union(Object.keys(one), Object.keys(other)).some(
    (key) => !isEqual(one[key], other[key]) && !(isNothing(one[key]) && isNothing(other[key])),
  )
}

/** Whether the form holds corrections, applied or not, which someone would lose by leaving it. */
export const hasCorrections = (current: AuditFormData, initial: AuditFormData): boolean =>
  current.shifts.some(({ correction }, index) => {
    const declared = initial.shifts[index]?.correction
    return declared !== undefined && isCorrected(correction, declared)
  })
