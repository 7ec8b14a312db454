import styled from '@emotion/styled'
import { type ReactNode, useId } from 'react'
import { dateFormats } from '@/core/dates/format'
import type { DateValue } from '@/core/dates/parse'
import { useLocale } from '@/core/i18n/locale'
import { ActionButton } from '../actions/ActionButton'
import { ActionIconButton } from '../actions/ActionIconButton'
import type { Action } from '../actions/action'
import { IconGlyph } from '../icons/IconGlyph'
import { mobileMedia } from '../layout/breakpoints'
import { type MetaItem, MetaList } from '../lists/MetaList'
import { handsOnFocus } from '../overlays/focusable'
import {
  fontWeight,
  ownProps,
  readableColor,
  type SpaceProps,
  space,
  spaceProp,
  surfaceBackground,
} from '../theme/styles'
import { useRowName } from './engine/useRowName'

interface EditorRowProps extends SpaceProps {
  /** Where the row stands in the form, as "shifts.3": its problems are then told by its date and meta. */
  name?: string
  date?: DateValue
  /** After the date, if any. */
  title?: ReactNode
  /** Nothing is done with it. */
  isSkipped?: boolean
  isCancelled?: boolean
  /** Marks a row of the same date as the one before it. */
  isDuplicate?: boolean
  /** Above the date. */
  meta?: readonly MetaItem[]
  /** Before the actions. */
  labels?: readonly MetaItem[]
  actions?: readonly Action[]
  children?: ReactNode
}

/** One entry of a list that is edited in place. */
export function EditorRow({
  name,
  date,
  title,
  isSkipped,
  isCancelled,
  isDuplicate,
  meta,
  labels,
  actions = [],
  children,
  ...box
}: EditorRowProps) {
  const { formatDate } = useLocale()
  const day = date && formatDate(date, dateFormats.friendlyWithShortWeekDay)
  const texts = [day, ...(meta ?? []).map(({ label }) => label)].filter((text) => typeof text === 'string')
  useRowName(name, texts.join(', '))
  const titleId = useId()
  return (
    <Container {...box} role="group" aria-labelledby={titleId} data-row>
      <Head isSkipped={isSkipped}>
        <Title id={titleId}>
          <MetaList useColorForText items={meta?.map((item) => ({ color: 'secondary', ...item }))} />
          <DateLine isCancelled={isCancelled}>
            {day}
            {isDuplicate && (
              <>
                {' '}
                <IconGlyph icon="copy" color="tertiary" />
              </>
            )}
            {title && (
              <>
                {date && ' '}
                {title}
              </>
            )}
          </DateLine>
        </Title>
        <Side>
          <MetaList gap={3} items={labels} />
          {actions.map((action) => {
            const button = { ref: handsOnFocus, action, 'aria-describedby': titleId }
            return action.label ? (
              <ActionButton key={action.key} {...button} transparent />
            ) : (
              <ActionIconButton key={action.key} {...button} muted />
            )
          })}
        </Side>
      </Head>
      {children}
    </Container>
  )
}

const Container = styled('div', ownProps())<SpaceProps>`
  display: flex;
  flex-direction: column;
  gap: ${spaceProp('gap', 2)};
  margin: ${spaceProp('margin')};
  padding: ${spaceProp('padding', [2, 3])};
  /* rows out of sight aren't drawn: with a hundred of them every key press would draw them all again */
  content-visibility: auto;
  contain-intrinsic-block-size: auto 130px;

  &:nth-of-type(even) {
    background: ${surfaceBackground('OddItem')};
  }
`

const Head = styled('div', ownProps())<{ isSkipped?: boolean }>`
  display: flex;
  align-items: center;
  justify-content: space-between;
  gap: ${space(1, 3)};
  ${({ isSkipped, theme }) => isSkipped && `color: ${readableColor('muted')({ theme })};`}

  ${mobileMedia} {
    flex-wrap: wrap;
  }
`

const Title = styled.div`
  display: flex;
  flex-direction: column;
  min-width: 0;
`

const DateLine = styled('div', ownProps())<{ isCancelled?: boolean }>`
  ${({ isCancelled }) => isCancelled && 'text-decoration: line-through;'}
`

const Side = styled.div`
  flex: none;
  display: flex;
  align-items: center;
  gap: ${space(1)};
  font-weight: ${fontWeight('bold')};

  ${mobileMedia} {
    flex-flow: wrap;
    flex-shrink: 1;
  }
`

/** As wide as the section around it, whose sides the rows have themselves. */
export const EditorRows = styled.div`
  margin: ${space(0, -3)};
`

/** What is filled in of a row, beside each other. */
export const EditorRowFields = styled.div`
  display: flex;
  flex-wrap: wrap;
  align-items: center;
  gap: ${space(2)};

  /* groups of fields are equally high */
  > div {
    align-self: stretch;
  }
`
