/*
 * Shows a worker board's current sort order and lets the user move to the previous or next one.
 * The component holds no state of its own: value comes in as a prop, step works out the
 * neighbouring key, and onChange hands it to the parent, which must pass it back as value before
 * the display changes. Both arrows sit inside the tooltip's trigger, so closeOnClick is off to let
 * someone click through several orders.
 */
import styled from '@emotion/styled'
import type { EnumDefinition } from '@/core/enums/registry'
import { useI18n } from '@/core/i18n/useI18n'
import { useTranslateEnum } from '@/core/i18n/useTranslateEnum'
import { IconButton } from '@/ui/buttons/IconButton'
import { hoverMedia } from '@/ui/layout/breakpoints'
import { Tooltip } from '@/ui/overlays/Tooltip'
import { EnumValueIcon, getEnumIcon } from '@/ui/primitives/EnumValueIcon'
import { fontSize, readableColor, themeColor } from '@/ui/theme/styles'

interface SortSwitcherProps<Key extends string> {
  enumeration: EnumDefinition<Key>
  value: Key
  onChange: (key: Key) => void
}

/** Steps through the orders of a board's workers. */
export function SortSwitcher<Key extends string>({ enumeration, value, onChange }: SortSwitcherProps<Key>) {
  const { word } = useI18n()
  const enumTitle = useTranslateEnum()
  const { keys } = enumeration

  function step(difference: number) {
    // The steps wrap at both ends. With three keys, a step forward from index 2 gives 3 % 3 = 0,
    // and a step back from index 0 gives -1, which at() reads as the last key.
    const next = (keys.indexOf(value) + difference) % keys.length
    const key = keys.at(next)
    // Without keys the remainder is NaN and at() finds nothing, so onChange isn't called.
    if (key) onChange(key)
  }

  return (
    <Tooltip
      placement="right-start"
      closeOnClick={false}
      title={enumTitle(enumeration, value)}
      icon={getEnumIcon(enumeration, value)}
      label={enumTitle(enumeration, value, undefined, 'description')}
      triggerStyle={{ display: 'flex', justifyContent: 'flex-end' }}
      trigger={
        <Line>
          <EnumValueIcon enumeration={enumeration} value={value} withLabel />
          <IconButton
            icon="chevron-left"
            size="small"
            variant="muted"
            aria-label={word('previous')}
            onClick={() => step(-1)}
          />
          <IconButton
            icon="chevron-right"
            size="small"
            variant="muted"
            aria-label={word('next')}
            onClick={() => step(1)}
          />
        </Line>
      }
    />
  )
}

const Line = styled.span`
  display: flex;
  align-items: center;
  justify-content: flex-end;
  font-size: ${fontSize(0)};
  color: ${readableColor('muted')};
  transition: color 200ms;

  &:focus-within {
    color: ${themeColor('body')};
  }

  ${hoverMedia} {
    &:hover {
      color: ${themeColor('body')};
    }
  }
`
