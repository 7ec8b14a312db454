import styled from '@emotion/styled'
import { type ReactElement, useMemo } from 'react'
import type { User } from '@/core/auth/user'
import { useHistory } from '@/core/router/context'
import type { ThemeColorName } from '@/core/theme/themeInput'
import { compact } from '@/core/util/lists'
import type { Action } from '@/ui/actions/action'
import type { IconName } from '@/ui/icons/iconNames'
import { growsOnPaper } from '@/ui/layout/printing'
import { useSelectionContext } from '@/ui/selection/context'
import { ownProps, space } from '@/ui/theme/styles'
import { ProgressBar } from '@/ui/windows/ProgressBar'
import type { RecordListOptions } from '../columns'
import { useDataContext } from '../dataContext'
import { NoRecords } from '../NoRecords'
import { resolveActions } from '../table/resolveActions'
import { TablePageInfo } from '../table/TablePageInfo'
import { useCountedRows } from '../table/useCountedRows'
import { useRowKey } from '../table/useRowKey'
import { type DataViewAttribute, type OfRecord, resolveFor } from './attribute'
import { type Card, CardList, type CardListProps } from './CardList'
import { ReorderableList } from './ReorderableList'
import { SelectAllButton } from './SelectAllButton'
import { useAttributeRenderers } from './useAttributeRenderers'

export interface DataListOptions<Row extends object = object>
  extends Omit<CardListProps, 'items' | 'children' | 'noContentMessage' | 'enableSelection'> {
  itemIcon?: OfRecord<Row, IconName | ReactElement | undefined>
  itemColor?: OfRecord<Row, ThemeColorName | undefined>
  itemAvatar?: OfRecord<Row, User | null | undefined>
  /** A last card, made of the records that show, or of those that are selected. */
  totalsItem?: Card | ((rows: readonly Row[]) => Card)
}

interface DataListProps<Row extends object> extends RecordListOptions<Row>, DataListOptions<Row> {
  attributes: readonly DataViewAttribute<Row>[]
  hideAttributes?: readonly string[]
  /** The page of a record: its card is a link, which a new tab can open too. */
  linkTo?: (row: Row) => string | undefined
  /** For a click that does something else; a text that it gives is the path to open. */
  onSelectItem?: (row: Row) => unknown
}

/** The records around it as cards. */
export function DataList<Row extends object>(props: DataListProps<Row>) {
  const {
    attributes,
    hideAttributes,
    itemIcon,
    itemColor,
    itemAvatar,
    totalsItem,
    linkTo,
    onSelectItem,
    getRowKey,
    actions,
    emptyMessage,
    enableReordering,
    onReordered,
    inline,
    virtualize,
    ...list
  } = props
  const {
    sortedRecords = [],
    isPaginated,
    isQuickSearching,
    isFetching,
    isLoading,
  } = useDataContext<Row>() ?? {}
  const isBusy = isFetching || isLoading
  const isInSelection = useSelectionContext() !== null
  const cards = useCards(props, sortedRecords)
  const counted = useCountedRows(sortedRecords, useRowKey(props))
  const totals = totalsItem && {
    key: '::totals',
    ...(totalsItem instanceof Function ? totalsItem(counted) : totalsItem),
  }
  const shared = { ...list, enableSelection: isInSelection }
  const isReorderable = Boolean(enableReordering && !isQuickSearching)

  return (
    // a list of which only the cards in view are drawn scrolls by itself
    <Frame fills={Boolean(virtualize)} scrolls={Boolean(virtualize && isReorderable)}>
      {isBusy && <ProgressBar positionAbsolute />}
      {isInSelection && (
        <Top>
          <SelectAllButton />
        </Top>
      )}
      {!cards.length && !totals ? (
        !isBusy && <NoRecords message={emptyMessage} margin={2} />
      ) : isReorderable ? (
        <>
          <ReorderableList {...shared} items={cards} onReordered={onReordered} />
          {totals && <CardList {...shared} items={[totals]} />}
        </>
      ) : (
        <CardList {...shared} virtualize={virtualize} items={compact([...cards, totals])} />
      )}
      {isPaginated && (
        <Foot>
          <TablePageInfo />
        </Foot>
      )}
    </Frame>
  )
}

/** Binds what an action does to its record. */
const bindAction = (action: Action, row: object): Action => ({
  ...action,
  ...(action.onAction && { onAction: (_context, event) => action.onAction?.(row, event) }),
})

function useCards<Row extends object>(props: DataListProps<Row>, rows: readonly Row[]): Card[] {
  const { attributes, hideAttributes, itemIcon, itemColor, itemAvatar, linkTo, onSelectItem, actions } = props
  const render = useAttributeRenderers(attributes, hideAttributes)
  const getKey = useRowKey(props)
  const history = useHistory()
  return useMemo(
    () =>
      rows.map((row): Card => {
        const key = getKey(row)
        return {
          id: key,
          key,
          selectionKey: key,
          fill: () => ({
            icon: resolveFor(row, itemIcon),
            color: resolveFor(row, itemColor),
            avatar: resolveFor(row, itemAvatar),
            title: render.getTitle(row),
            body: render.getBody(row),
            meta: render.getMeta(row),
            labels: render.getLabels(row),
            tags: render.getTags(row),
            actions: resolveActions(actions, row).map((action) => bindAction(action, row)),
            linkTo: linkTo?.(row),
            onClick:
              onSelectItem &&
              (() => {
                const path = onSelectItem(row)
                if (typeof path === 'string') history.push(path)
              }),
          }),
        }
      }),
    [rows, render, getKey, itemIcon, itemColor, itemAvatar, actions, linkTo, onSelectItem, history],
  )
}

const Frame = styled('div', ownProps())<{ fills: boolean; scrolls: boolean }>`
  position: relative;
  flex: ${({ fills }) => (fills ? '1 1 0' : 'none')};
  display: flex;
  flex-direction: column;
  min-width: 0;
  min-height: 0;
  ${({ scrolls }) => scrolls && 'overflow: hidden auto;'}
  ${({ fills }) => !fills && growsOnPaper}
`

const Top = styled.div`
  padding: ${space(2, 2, 0)};

  &:empty {
    display: none;
  }
`

const Foot = styled.div`
  display: flex;
  padding: ${space(2)};
`
