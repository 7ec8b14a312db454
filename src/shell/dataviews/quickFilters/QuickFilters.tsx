import styled from '@emotion/styled'
import type { ReactNode } from 'react'
import { useIsTouchOrSmallScreen } from '@/ui/layout/breakpoints'
import { FlexSpacer } from '@/ui/primitives/layout/FlexSpacer'
import { space } from '@/ui/theme/styles'
import { Toolbar } from '../../page/Toolbar'
import { useDataContext } from '../dataContext'
import { useFilterContext } from '../filterContext'
import { QuickSearch } from '../QuickSearch'
import { CollapsibleBar } from './CollapsibleBar'
import { QuickFilterItem } from './QuickFilterItem'
import { listQuickOptions } from './quickCondition'

interface QuickFiltersProps {
  /** Also shows the search through the records. */
  quickSearch?: boolean
  /** At the end of the bar. */
  children?: ReactNode
}

/** A bar above a list with the filters that are used most, and those in use. */
export function QuickFilters({ quickSearch = false, children }: QuickFiltersProps) {
  const isTouchOrSmall = useIsTouchOrSmallScreen()
  const filter = useFilterContext()?.filter
  const options = listQuickOptions(useDataContext()?.filterOptions ?? [], filter)
  if (isTouchOrSmall || (!options.length && !quickSearch)) return null
  return (
    <CollapsibleBar collapsible>
      <FlowingToolbar>
        {options.map((option) => (
          <QuickFilterItem key={option.key} option={option} />
        ))}
        {quickSearch && (
          <>
            <FlexSpacer />
            <QuickSearch />
          </>
        )}
        {children}
      </FlowingToolbar>
    </CollapsibleBar>
  )
}

/** What comes after the filters shares their last line. */
const FlowingToolbar = styled(Toolbar)`
  flex-wrap: wrap;
  align-items: flex-end;
  row-gap: ${space(2)};
`
