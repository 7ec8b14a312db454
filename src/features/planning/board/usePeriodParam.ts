import { useCallback } from 'react'
import type { EnumDefinition, KeyOf } from '@/core/enums/registry'
import { writeQueryValue } from '@/core/query/casts'
import { keepShownParam } from '@/core/query/replaceQueryParam'
import { useQueryParam } from '@/core/query/useQueryParam'
import { useHistory } from '@/core/router/context'

const name = 'periode'

/** The period that a board shows, as the address says, and its setter; the usual one where it says nothing. */
export function usePeriodParam<Periods extends EnumDefinition>(
  periods: Periods,
  usualPeriod: KeyOf<Periods> | null,
) {
  const history = useHistory()
  const [period, setParam] = useQueryParam({ name, castAs: periods, defaultValue: usualPeriod })
  const setPeriod = useCallback<typeof setParam>(
    (next) => {
      keepShownParam(history, name, writeQueryValue(period, periods))
      setParam(next)
    },
    [history, periods, period, setParam],
  )
  return [period, setPeriod] as const
}
