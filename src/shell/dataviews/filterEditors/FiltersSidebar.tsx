/*
 * Decides where the filter of a page is edited: in a sidebar panel, or on touch and small screens
 * in a sheet behind a page action. Both work on the same context, the panel directly and the sheet
 * once applied. Without a filter context nothing is rendered.
 */
import { useState } from 'react'
import { useBundleTranslator } from '@/core/i18n/useI18n'
import { useIsTouchOrSmallScreen } from '@/ui/layout/breakpoints'
import { usePageAction } from '../../page/headerActions'
import { PageSidebarItem } from '../../page/PageSidebarItem'
import { type FilterContextValue, useFilterContext } from '../filterContext'
import { listActiveEntries } from './conditions'
import { FilterEditorList } from './FilterEditorList'
import { FiltersSheet } from './FiltersSheet'

/** The filters of a page's records: a panel beside them, or where there is no room for one a sheet over them. */
export function FiltersSidebar() {
  const t = useBundleTranslator('components.data.sidebar')
  const context = useFilterContext()
  const isTouchOrSmall = useIsTouchOrSmallScreen()
  if (!context) return null
  if (isTouchOrSmall) return <FiltersAction context={context} label={t('filters')} />
  return (
    <PageSidebarItem id="filters" icon="filter" title={t('filters')}>
      <FilterEditorList />
    </PageSidebarItem>
  )
}

function FiltersAction({ context, label }: { context: FilterContextValue; label: string }) {
  const [isOpen, setIsOpen] = useState(false)
  // Conditions that ask nothing yet don't make the action stand out.
  const isFiltered = listActiveEntries(context.filter).length > 0
  usePageAction(
    {
      key: 'filters',
      icon: 'filter',
      label,
      variant: isFiltered ? 'attention' : 'primary',
      onAction: () => setIsOpen(true),
    },
    [label, isFiltered],
  )
  // The sheet is mounted anew at each opening, so its draft starts from the filter of that moment.
  return isOpen && <FiltersSheet title={label} context={context} onClose={() => setIsOpen(false)} />
}
