/*
 * Draws one search hit as a link with a picture, a title, a type tag and a line of facts. The list
 * decides which hit is selected and whether ids show; the row follows by tinting itself and
 * scrolling into view. The title and the facts go through the same marking function, which
 * highlights the typed words that came with the result. Shifts go without a type tag.
 */
import styled from '@emotion/styled'
import { memo, useEffect, useRef } from 'react'
import { useEnumLabel } from '@/core/i18n/useTranslateEnum'
import { compact } from '@/core/util/lists'
import { toIconName } from '@/ui/icons/toIconName'
import { hoverMedia } from '@/ui/layout/breakpoints'
import { type MetaItem, MetaList } from '@/ui/lists/MetaList'
import { Avatar } from '@/ui/primitives/Avatar'
import { IconBox } from '@/ui/primitives/IconBox'
import { RouterLink } from '@/ui/primitives/RouterLink'
import { Tag } from '@/ui/primitives/Tag'
import { HighlightedText } from '@/ui/select/HighlightedText'
import { borderLine, colorAlpha, fontSize, readableColor, space, themeColor } from '@/ui/theme/styles'
import { getStaffUri, type StaffSearchItem, type StaffSearchResult } from './searchItem'
import { SearchResultType } from './searchResultType'
import { findTypedWords } from './typedWords'

interface SearchResultItemProps {
  result: StaffSearchResult
  /** The arrow keys have come to it. */
  isSelected: boolean
  /**
   * Puts the record's id first among the facts, for a query that asks for a number.
   */
  showId: boolean
}

/** One hit, which opens its page in a new tab. */
export const SearchResultItem = memo(({ result, isSelected, showId }: SearchResultItemProps) => {
  // The component is memoized and gets the same result object while the cursor moves, so only the
  // row that loses the cursor and the one that gains it render again.
  const { item, matches = [] } = result
  const titleOfType = useEnumLabel(SearchResultType)
  const type = SearchResultType.enum[item.type]
  const row = useRef<HTMLAnchorElement>(null)
  // With "nearest" a row that is already in view does not move. The call is optional because jsdom
  // has no scrollIntoView.
  useEffect(() => {
    if (isSelected) row.current?.scrollIntoView?.({ block: 'nearest' })
  }, [isSelected])

  // Ranges are worked out anew for each text that is shown, since a display label can differ from
  // the label that was searched.
  const mark = (text: string) => <HighlightedText text={text} ranges={findTypedWords(text, matches)} />
  // An unselected row gets undefined rather than false: React would write false out as an
  // attribute value, and the row's style tints on the mere presence of aria-current.
  return (
    <Row ref={row} to={getStaffUri(item)} openInNewTab aria-current={isSelected || undefined}>
      {item.avatarForUser ? (
        <Avatar user={item.avatarForUser} size="small" />
      ) : (
        <Picture>
          <IconBox icon={item.icon ?? toIconName(type.icon)} color={type.color} />
        </Picture>
      )}
      <Texts>
        <TitleLine>
          <Title className="title">{mark(item.label)}</Title>
          {item.type !== 'Shift' && (
            <Tag plain color="muted" icon={toIconName(type.icon)} label={titleOfType(item.type)} />
          )}
        </TitleLine>
        <MetaList items={listFacts(item, showId, mark)} />
      </Texts>
    </Row>
  )
})

function listFacts(
  { id, meta = [] }: StaffSearchItem,
  showId: boolean,
  mark: (text: string) => MetaItem['label'],
): MetaItem[] {
  // As a string even the id 0 counts as present in the checks below.
  const shownId = showId && id !== undefined ? String(id) : undefined
  return compact<MetaItem>([
    shownId !== undefined && { key: 'shown-id', icon: 'hashtag', label: mark(shownId) },
    ...meta.map(({ key, label, displayLabel = label, icon, color }) => {
      // A fact needs both a label and something to display; an empty display label hides it, while
      // an undefined one falls back to the label. The fact with the key "id" is left out when the
      // id already leads the list, or it would show twice.
      const isShown = label && displayLabel && !(key === 'id' && shownId)
      return isShown && { key, icon, color, label: mark(displayLabel) }
    }),
  ])
}

// as strong as the row of the cursor is tinted
const tint = 0.13

const Row = styled(RouterLink)`
  display: flex;
  align-items: flex-start;
  gap: ${space(2)};
  padding: ${space(2, 3)};
  border-top: ${borderLine};
  color: ${themeColor('body')};
  font-size: ${fontSize(3)};
  text-decoration: none;

  &[aria-current] {
    color: ${readableColor('secondary', tint)};
    background: ${colorAlpha('secondary', tint)};
  }

  ${hoverMedia} {
    &:hover .title {
      text-decoration: underline;
    }
  }
`

// as large as a photo
const Picture = styled.span`
  flex: none;
  font-size: calc(32px / 2.2);
`

/**
 * Without a minimum width of zero a flex item refuses to become narrower than its content, and
 * long texts would push the row out of the window.
 */
const Texts = styled.span`
  flex: 1 1 0;
  display: flex;
  flex-direction: column;
  gap: ${space(1)};
  min-width: 0;
  overflow: hidden;
  font-size: ${fontSize(1)};
`

const TitleLine = styled.span`
  display: flex;
  align-items: baseline;
  gap: ${space(2)};
`

/**
 * A long word without spaces may break at any point, so that the title shrinks and leaves room for
 * the tag beside it.
 */
const Title = styled.span`
  flex: 1 1 auto;
  min-width: 0;
  overflow-wrap: anywhere;
  font-size: ${fontSize(2)};
`
