import styled from '@emotion/styled'
import { isValidElement, type ReactElement, type ReactNode } from 'react'
import { compact } from '@/core/util/lists'
import { Markdown } from '@/ui/primitives/text/Markdown'
import { IconGlyph } from '../icons/IconGlyph'
import type { IconName } from '../icons/iconNames'
import {
  type ColorValue,
  ownProps,
  readableColorPropStyle,
  type SpaceProps,
  spaceProp,
} from '../theme/styles'
import { TruncatedLabel } from './TruncatedLabel'

/** A small fact about a record. */
export interface MetaItem {
  key?: string | number
  label?: ReactNode
  icon?: IconName
  /** Read aloud in place of the icon, where that tells what the label is. */
  iconLabel?: string
  color?: ColorValue
  /** Reads a text label as markdown. */
  markdown?: boolean
  /** Characters after which a text label is cut. */
  maxLength?: number
  /** Colours the label too, not only the icon. */
  useColorForText?: boolean
}

export type MetaEntry = MetaItem | ReactElement | null | undefined | false | ''

interface MetaListProps extends SpaceProps {
  /** An element is shown as it is. */
  items?: readonly MetaEntry[]
  useColorForText?: boolean
  color?: ColorValue | 'inherit'
}

/** The small facts of a row, after each other. */
export function MetaList({
  items = [],
  useColorForText = false,
  color = 'muted',
  gap = [0, 2],
  ...space
}: MetaListProps) {
  const entries = compact(items)
  if (!entries.length) return null
  return (
    <Line color={color} gap={gap} {...space}>
      {entries.map((entry, index) =>
        isValidElement(entry) ? (
          <Fact key={entry.key ?? index}>{entry}</Fact>
        ) : (
          <Fact key={entry.key ?? index}>
            {entry.icon && <FactIcon icon={entry.icon} label={entry.iconLabel} color={entry.color} />}
            <Label color={useColorForText || entry.useColorForText ? entry.color : undefined}>
              <FactLabel item={entry} />
            </Label>
          </Fact>
        ),
      )}
    </Line>
  )
}

const FactIcon = ({ icon, label, color }: { icon: IconName; label?: string; color?: ColorValue }) => (
  <Label color={color} style={{ flex: 'none' }}>
    <IconGlyph icon={icon} aria-label={label} />
  </Label>
)

function FactLabel({ item: { label, markdown, maxLength = 200 } }: { item: MetaItem }) {
  if (typeof label !== 'string' && typeof label !== 'number') return label
  return markdown ? (
    <Markdown inline source={String(label)} />
  ) : (
    <TruncatedLabel text={label} length={maxLength} />
  )
}

const Line = styled('span', ownProps('color'))<SpaceProps & { color: ColorValue | 'inherit' }>`
  display: inline-flex;
  flex-wrap: wrap;
  align-items: baseline;
  min-width: 0;
  gap: ${spaceProp('gap')};
  margin: ${spaceProp('margin')};
  padding: ${spaceProp('padding')};
  ${readableColorPropStyle}
`

const Fact = styled.span`
  display: inline-flex;
  align-items: baseline;
  gap: 0.4em;
  min-width: 0;

  /* a row of labels wraps before it is wider than the list */
  > div {
    flex-shrink: 1;
  }
`

const Label = styled('span', ownProps('color'))<{ color?: ColorValue }>`
  min-width: 0;
  overflow-wrap: anywhere;
  ${readableColorPropStyle}
`
