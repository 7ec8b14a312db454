import { useBundleTranslator } from '@/core/i18n/useI18n'
import { useEnumLabel } from '@/core/i18n/useTranslateEnum'
import { OnCallShiftType } from '@/domain/enums/shifts'
import type { ShiftTypeSet } from '@/domain/records/rates'

/** What can be set for each day, besides its times. */
export interface WeekScheduleColumns {
  hideBreaktime?: boolean
  hideNumberOfWorkers?: boolean
  /** Offers its types of shift for each day. */
  shiftTypeSet?: ShiftTypeSet | null
  allowedOnCallShiftTypes?: readonly OnCallShiftType[] | null
}

/** What the columns are called; one without a name isn't there. */
export interface ColumnNames {
  /** Only where each day has a row. */
  weekday?: string
  shiftType?: string
  times: string
  onCall?: string
  breaktime?: string
  numberOfWorkers?: string
}

export function useColumnNames(columns: WeekScheduleColumns, sameForAllDays: boolean): ColumnNames {
  const t = useBundleTranslator('components.week-schedule-editor')
  const nameOnCallType = useEnumLabel(OnCallShiftType)
  const [onCallType, ...otherTypes] = columns.allowedOnCallShiftTypes ?? []
  return {
    weekday: sameForAllDays ? undefined : t('day-of-week'),
    shiftType: columns.shiftTypeSet ? t('type') : undefined,
    times: t('times'),
    onCall: onCallType && (otherTypes.length ? t('on-call-times') : nameOnCallType(onCallType)),
    breaktime: columns.hideBreaktime ? undefined : t('breaktime'),
    numberOfWorkers: columns.hideNumberOfWorkers ? undefined : t('number-of-workers'),
  }
}
