import styled from '@emotion/styled'
import { useMemo } from 'react'
import { useToday } from '@/core/dates/useToday'
import { useBundleTranslator } from '@/core/i18n/useI18n'
import { CardList } from '@/shell/dataviews/list/CardList'
import { useWorkerCalendar } from './context'
import { isPlannedFrom } from './dayStates'
import { useWorkerShiftListItems } from './useWorkerShiftListItems'

/** Where the worker is to work, from today on. */
export function WorkerPlanningView() {
  const t = useBundleTranslator('components.worker-calendar.planning')
  const { bookedShifts } = useWorkerCalendar()
  const today = useToday()
  const shifts = useMemo(() => bookedShifts.filter(isPlannedFrom(today)), [bookedShifts, today])
  const items = useWorkerShiftListItems({ shifts, showDate: true })
  return (
    <Scroller>
      <CardList items={items} noContentMessage={t('no-shifts')} />
    </Scroller>
  )
}

const Scroller = styled.div`
  flex: 1 1 0;
  min-height: 0;
  overflow: hidden auto;
`
