import styled from '@emotion/styled'
import { type ReactNode, useId, useMemo, useState } from 'react'
import { growsOnPaper, heightOnScreen } from '../layout/printing'
import {
  fontSize,
  ownProps,
  radius,
  readableColor,
  type SpaceProps,
  space,
  spaceProp,
  surfaceBackground,
} from '../theme/styles'
import { ListContext } from './context'
import { ListItem, type ListItemProps } from './ListItem'
import { handleRowKeys } from './rowKeys'
import { VirtualRows } from './VirtualRows'

export interface ListRow extends ListItemProps {
  key?: string | number
}

export interface ListProps extends Pick<SpaceProps, 'margin' | 'padding'> {
  items?: readonly ListRow[]
  /** Above the rows. */
  label?: ReactNode
  striped?: boolean
  /** Pixels, or a CSS length. */
  maxHeight?: number | string
  /** Reads the texts of titles and sub-titles as markdown. */
  markdown?: boolean
  enableSelection?: boolean
  /** Draws only the rows in view: for long lists. */
  virtualize?: boolean
  rounded?: boolean
  /** Gives the rows more room. */
  asWindowSection?: boolean
  /** After the rows. */
  children?: ReactNode
}

const noItems: readonly ListRow[] = []

export function List({
  items = noItems,
  label,
  striped = true,
  maxHeight,
  markdown,
  enableSelection = false,
  virtualize = false,
  rounded,
  asWindowSection,
  margin,
  padding,
  children,
}: ListProps) {
  const labelId = useId()
  const [scroller, setScroller] = useState<HTMLElement | null>(null)
  const context = useMemo(() => ({ enableSelection }), [enableSelection])
  const renderRow = (row: ListRow | undefined, index: number, isOdd?: boolean) => {
    const { key, ...item } = row ?? {}
    return <ListItem key={key ?? index} markdown={markdown} {...item} odd={isOdd || item.odd} />
  }
  return (
    <ListContext value={context}>
      <Frame margin={margin} padding={padding} isLong={virtualize}>
        {label && <Label id={labelId}>{label}</Label>}
        <Rows
          ref={setScroller}
          role="list"
          aria-labelledby={label ? labelId : undefined}
          onKeyDown={handleRowKeys}
          isStriped={striped && !virtualize}
          isRounded={rounded}
          isSpacious={asWindowSection}
          // a long list that nothing holds in would draw all its rows
          height={maxHeight ?? (virtualize ? '100vh' : undefined)}
        >
          {virtualize ? (
            <VirtualRows
              scroller={scroller}
              count={items.length}
              getKey={(index) => items[index]?.key ?? index}
              renderRow={(index) => renderRow(items[index], index, striped && index % 2 === 1)}
            />
          ) : (
            items.map((row, index) => renderRow(row, index))
          )}
          {children}
        </Rows>
      </Frame>
    </ListContext>
  )
}

const Frame = styled('div', ownProps())<{ isLong: boolean } & SpaceProps>`
  flex: ${({ isLong }) => (isLong ? '1 1 auto' : '0 1 auto')};
  display: flex;
  flex-direction: column;
  min-height: 0;
  max-height: 100%;
  margin: ${spaceProp('margin')};
  padding: ${spaceProp('padding')};
  ${growsOnPaper}
`

const Label = styled.div`
  flex: none;
  padding: ${space(2, 3)};
  font-size: ${fontSize(1)};
  color: ${readableColor('secondary')};
`

interface RowsLook {
  isStriped: boolean
  isRounded?: boolean
  isSpacious?: boolean
  height?: number | string
}

const Rows = styled('div', ownProps('height'))<RowsLook>`
  flex: 1 1 auto;
  min-height: 0;
  overflow: hidden auto;
  ${({ height }) =>
    height !== undefined &&
    `max-height: ${heightOnScreen(typeof height === 'number' ? `${height}px` : height)};`}
  ${({ isRounded, theme }) => isRounded && `border-radius: ${radius()({ theme })};`}
  ${({ isSpacious, theme }) => isSpacious && `[role='listitem'] { padding: ${space(2, 0)({ theme })}; }`}
  ${({ isStriped, theme }) =>
    isStriped && `> :nth-of-type(odd) { background: ${surfaceBackground('ListItemOdd')({ theme })}; }`}
`
