/*
 * Shows the shifts of the surrounding context in a DataView, between the quick filters and a
 * sidebar that can be left out. useShiftAttributes turns the choice of columns into attributes and
 * useRowActions adds the action that opens the inspector. Two contexts have to be there: without
 * the filter context the component throws, and so does useRowActions without a shift inspector.
 */
import type { ComponentProps } from 'react'
import { useMemo } from 'react'
import { useI18n } from '@/core/i18n/useI18n'
import { ShiftStatus } from '@/domain/enums/shifts'
import type { Shift } from '@/domain/records/shifts'
import { DataView } from '@/shell/dataviews/DataView'
import { useFilterContext } from '@/shell/dataviews/filterContext'
import { FiltersSidebar } from '@/shell/dataviews/filterEditors/FiltersSidebar'
import { QuickFilters } from '@/shell/dataviews/quickFilters/QuickFilters'
import type { Action } from '@/ui/actions/action'
import { modelIcons } from '@/ui/icons/modelIcons'
import { useShiftInspectorDialog } from '../selection/shiftInspector'
import { type ShiftColumnChoice, useShiftAttributes } from './useShiftAttributes'

/**
 * The component sets attributes and actions itself, so a caller can't pass them.
 */
export interface ShiftDataViewProps
  extends ShiftColumnChoice,
    Omit<ComponentProps<typeof DataView<Shift>>, 'attributes' | 'actions'> {
  /** Leaves out the panel with all filters. */
  hideSidebar?: boolean
}

/** The shifts around it as a table or cards, with their filters. */
export function ShiftDataView({
  hideColumns,
  titleColumns,
  hideSidebar,
  table,
  list,
  ...view
}: ShiftDataViewProps) {
  if (!useFilterContext()) throw new Error('The ShiftTable can only be used inside a FilterProvider')
  const { t } = useI18n('components.shifts.shift-list')
  const attributes = useShiftAttributes({ hideColumns, titleColumns })
  // The order of the spreads decides who wins: a caller can replace emptyMessage or a single
  // setting such as showPageInfo and keeps the others.
  return (
    <>
      <QuickFilters />
      <DataView<Shift>
        emptyMessage={t('no-content-yet')}
        {...view}
        attributes={attributes}
        actions={useRowActions()}
        table={{ showPageInfo: true, hideLoader: true, ...table }}
        list={{ itemIcon: 'calendar-day', itemColor: colorOfStatus, ...list }}
      />
      {!hideSidebar && <FiltersSidebar />}
    </>
  )
}

const colorOfStatus = ({ status }: Shift) => ShiftStatus.enum[status].color

function useRowActions(): Action<Shift>[] {
  const { word } = useI18n()
  const { showInspector } = useShiftInspectorDialog()
  // Keeps the same array between renders for as long as word and showInspector stay the same.
  return useMemo(
    () => [
      {
        key: 'show-inspector',
        icon: modelIcons.shiftInspector.icon,
        title: word('inspect-shift'),
        onAction: ({ id }) => showInspector(id),
      },
    ],
    [word, showInspector],
  )
}
