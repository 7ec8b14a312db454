import styled from '@emotion/styled'
import { atom, useSetAtom } from 'jotai'
import { type ReactNode, useLayoutEffect } from 'react'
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
  const isShown = !isTouchOrSmall && (options.length > 0 || quickSearch)
  useFilterBar(isShown)
  if (!isShown) return null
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

const noBarAtom = atom(false)

/** Where the bar doesn't show, the list has to tell its filters itself. */
function useFilterBar(isShown: boolean) {
  const setIsShown = useSetAtom(useDataContext()?.filterBarAtom ?? noBarAtom)
  useLayoutEffect(() => {
    setIsShown(isShown)
    return () => setIsShown(false)
  }, [isShown, setIsShown])
}

/** What comes after the filters shares their last line. */
const FlowingToolbar = styled(Toolbar)`
  flex-wrap: wrap;
  align-items: flex-end;
  row-gap: ${space(2)};
`
