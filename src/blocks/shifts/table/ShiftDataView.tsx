/*
 * Draws the shifts of the surrounding data context through DataView, with quick filters above and
 * the filter panel after it. The caller's column choices go to useShiftAttributes, which yields
 * the attributes to show, while useRowActions adds the one action a row can have. On touch or
 * small screens the quick filters make way for the tools alone. It needs a filter context around
 * it and throws without one.
 */
import styled from '@emotion/styled'
import { type ComponentProps, type ReactNode, useMemo } from 'react'
import { useI18n } from '@/core/i18n/useI18n'
import type { Shift } from '@/domain/records/shifts'
import { DataView } from '@/shell/dataviews/DataView'
import { useFilterContext } from '@/shell/dataviews/filterContext'
import { FiltersSidebar } from '@/shell/dataviews/filterEditors/FiltersSidebar'
import { QuickFilters } from '@/shell/dataviews/quickFilters/QuickFilters'
import { useShiftInspectorDialog } from '@/shell/shiftInspector'
import type { Action } from '@/ui/actions/action'
import { modelIcons } from '@/ui/icons/modelIcons'
import { useIsTouchOrSmallScreen } from '@/ui/layout/breakpoints'
import { space } from '@/ui/theme/styles'
import { type ShiftColumnChoice, useShiftAttributes } from './useShiftAttributes'

/**
 * Attributes and actions are omitted because ShiftDataView works them out itself and sets them
 * after the caller's other props.
 */
export interface ShiftDataViewProps
  extends ShiftColumnChoice,
    Omit<ComponentProps<typeof DataView<Shift>>, 'attributes' | 'actions'> {
  /** Leaves out the panel with all filters. */
  hideSidebar?: boolean
  /** Stand after the filters that are used most. */
  tools?: ReactNode
}

/** The shifts around it as a table or cards, with their filters. */
export function ShiftDataView({
  hideColumns,
  titleColumns,
  hideSidebar,
  tools,
  table,
  ...view
}: ShiftDataViewProps) {
  if (!useFilterContext()) throw new Error('The ShiftTable can only be used inside a FilterProvider')
  const { t } = useI18n('components.shifts.shift-list')
  const isTouchOrSmall = useIsTouchOrSmallScreen()
  const attributes = useShiftAttributes({ hideColumns, titleColumns })
  // The order of the props decides who wins: a caller may replace the empty message and single
  // table settings, but not the attributes or actions. On a small screen the row for tools is left
  // out when there are none, so that it takes no space.
  return (
    <>
      {isTouchOrSmall ? (
        tools && <ToolsOnTop>{tools}</ToolsOnTop>
      ) : (
        <QuickFilters>
          <ToolsAtEnd>{tools}</ToolsAtEnd>
        </QuickFilters>
      )}
      <DataView<Shift>
        emptyMessage={t('no-content-yet')}
        {...view}
        attributes={attributes}
        actions={useRowActions()}
        table={{ showPageInfo: true, hideLoader: true, ...table }}
      />
      {!hideSidebar && <FiltersSidebar />}
    </>
  )
}

function useRowActions(): Action<Shift>[] {
  const { word } = useI18n()
  const inspector = useShiftInspectorDialog()
  // Without an inspector the list is empty rather than holding an action that does nothing. The
  // memo keeps the same array until the inspector or the language function changes.
  return useMemo(
    () =>
      inspector
        ? [
            {
              key: 'show-inspector',
              icon: modelIcons.shiftInspector.icon,
              title: word('inspect-shift'),
              onAction: ({ id }) => inspector.showInspector(id),
            },
          ]
        : [],
    [word, inspector],
  )
}

const ToolsOnTop = styled.div`
  flex: none;
  display: flex;
  padding: ${space(0, 2)};
`

/** Narrow enough to stand beside the filters, which would take another line otherwise. */
const ToolsAtEnd = styled.div`
  flex: 1 0 auto;
  display: flex;
  justify-content: flex-end;
  gap: ${space(2)};

  > div:first-of-type {
    width: 10rem;
  }
`
