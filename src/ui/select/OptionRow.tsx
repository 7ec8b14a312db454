import styled from '@emotion/styled'
import type { ComponentProps } from 'react'
import { formatNumber } from '@/core/numbers/format'
import { IconGlyph } from '../icons/IconGlyph'
import { hoverMedia, largeLettersOnPhoneMedia, mobileMedia, orLargeLetters } from '../layout/breakpoints'
import type { MetaItem } from '../lists/MetaList'
import { Avatar } from '../primitives/Avatar'
import {
  colorAlpha,
  fontSize,
  ownProps,
  readableColor,
  readableColorPropStyle,
  space,
  type Themed,
  themeColor,
} from '../theme/styles'
import { HighlightedText } from './HighlightedText'
import { OptionLabel } from './OptionLabel'
import type { MatchRange, SelectOption } from './option'
import { readText } from './textSearch'

interface OptionRowProps extends Omit<ComponentProps<'div'>, 'children'> {
  option: SelectOption
  isSelected: boolean
  /** The arrow keys have come to it. */
  isMarked: boolean
  isSmall: boolean
  markdown?: boolean
}

/** One choice in the menu. */
export function OptionRow({ option, isSelected, isMarked, isSmall, markdown, ...row }: OptionRowProps) {
  const { avatarForUser, icon, color, match, count, info } = option
  const isFound = Boolean(match?.matches.length)
  return (
    <Row role="option" aria-selected={isSelected} {...{ isSelected, isMarked, isSmall }} {...row}>
      {avatarForUser && <Avatar user={avatarForUser} size={isSmall ? 'mini' : 'small'} />}
      {icon && <IconGlyph icon={icon} color={color} />}
      <Texts>
        <Line>
          {isFound ? (
            <MatchedText option={option} matchKey="label" label={option.label} />
          ) : (
            <OptionLabel option={option} markdown={markdown} />
          )}
          {!isFound && count !== undefined && ` (${formatNumber(count, '0,0')})`}
        </Line>
        <MetaLine option={option} />
      </Texts>
      {!isFound && info && <Info>{info}</Info>}
    </Row>
  )
}

interface MatchedTextProps {
  option: SelectOption
  matchKey: 'label' | 'meta.label'
  index?: number
  label: SelectOption['label']
}

/** A label with what the search found in it. */
function MatchedText({ option: { match }, matchKey, index, label }: MatchedTextProps) {
  const text = readText(label)
  if (!text) return label
  const found = match?.matches.find(({ key, refIndex }) => key === matchKey && refIndex === index)
  return <HighlightedText text={text} ranges={found?.indices satisfies readonly MatchRange[] | undefined} />
}

function MetaLine({ option }: { option: SelectOption }) {
  if (!option.meta?.some(Boolean)) return null
  return (
    <Meta isStacked={option.stacksMeta}>
      {option.meta.map(
        (item, index) => item && <Fact key={item.key ?? index} {...{ item, index, option }} />,
      )}
    </Meta>
  )
}

const Fact = ({ item, index, option }: { item: MetaItem; index: number; option: SelectOption }) => (
  <FactBox title={readText(item.label) || undefined}>
    {item.icon && (
      <FactIcon color={item.color}>
        <IconGlyph icon={item.icon} />
      </FactIcon>
    )}
    <MatchedText option={option} matchKey="meta.label" index={index} label={item.label} />
  </FactBox>
)

interface RowLook {
  isSelected: boolean
  isMarked: boolean
  isSmall: boolean
}

const pointedStyle = ({ theme }: Themed) => {
  // in the light theme the shade alone can't be told from the menu
  const tint = colorAlpha('body', 0.06)({ theme })
  const shade = themeColor('inputBackground', '100')({ theme })
  return `
    color: ${readableColor('primary')({ theme })};
    background: linear-gradient(${tint}, ${tint}) ${shade};
    outline: 2px solid transparent;
    outline-offset: -2px;
  `
}

const rowColors = ({ isSelected, isMarked, theme }: RowLook & Themed) => {
  if (isMarked) return pointedStyle({ theme })
  if (!isSelected) return ''
  return `color: ${readableColor('primary')({ theme })}; background: ${themeColor('inputBackground')({ theme })};`
}

const Row = styled('div', ownProps())<RowLook>`
  display: flex;
  align-items: center;
  gap: ${({ isSmall, theme }) => space(isSmall ? 1 : 2)({ theme })};
  min-height: 40px;
  padding: ${space(0, 2)};
  font-size: ${({ isSmall, theme }) => fontSize(isSmall ? 1 : 2)({ theme })};
  cursor: pointer;
  ${rowColors}

  ${largeLettersOnPhoneMedia} {
    flex-wrap: wrap;
    align-content: center;
    row-gap: 0;
  }

  ${hoverMedia} {
    &:hover {
      ${pointedStyle}
    }
  }
`

const Texts = styled.div`
  flex: 1 1 auto;
  display: flex;
  flex-direction: column;
  gap: 0.2em;
  min-width: 0;

  ${largeLettersOnPhoneMedia} {
    flex-basis: 0;
  }
`

const Line = styled.div`
  overflow: hidden;
  text-overflow: ellipsis;
  white-space: nowrap;

  /* a row has room for two lines, and a phone no hover that shows the rest */
  ${mobileMedia}${orLargeLetters} {
    display: -webkit-box;
    -webkit-box-orient: vertical;
    -webkit-line-clamp: 2;
    white-space: normal;
    overflow-wrap: anywhere;
  }
`

const Info = styled.span`
  flex: none;
  font-size: 0.85em;
  color: ${readableColor('muted')};

  /* below the rest, which it would leave no room */
  ${largeLettersOnPhoneMedia} {
    flex-basis: 100%;
  }
`

const Meta = styled('div', ownProps())<{ isStacked?: boolean }>`
  display: flex;
  ${({ isStacked }) => isStacked && 'flex-direction: column; line-height: 1.125rem;'}
  gap: ${({ isStacked, theme }) => (isStacked ? 0 : space(2)({ theme }))};
  min-width: 0;
  overflow: hidden;
  font-size: 0.85em;
  color: ${readableColor('muted')};
`

const FactBox = styled.span`
  flex: none;
  max-width: 100%;
  overflow: hidden;
  text-overflow: ellipsis;
  white-space: nowrap;

  &:last-of-type {
    flex: 0 1 auto;
    min-width: 0;
  }
`

const FactIcon = styled('span', ownProps('color'))<Pick<MetaItem, 'color'>>`
  margin-right: 0.3em;
  ${readableColorPropStyle}
`
