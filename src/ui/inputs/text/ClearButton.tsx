import styled from '@emotion/styled'
import { useBundleTranslator } from '@/core/i18n/useI18n'
import { IconGlyph } from '@/ui/icons/IconGlyph'
import type { IconName } from '@/ui/icons/iconNames'
import { hoverMedia } from '@/ui/layout/breakpoints'
import { readableColor, space } from '@/ui/theme/styles'

interface ClearButtonProps {
  icon?: IconName
  onClear: () => void
}

/** Empties an input that may be without a value. It is no stop of the Tab key: the input does it by key. */
export function ClearButton({ icon = 'times', onClear }: ClearButtonProps) {
  const word = useBundleTranslator('words')
  return (
    <Bare
      type="button"
      tabIndex={-1}
      aria-label={word('clear')}
      // the input keeps the focus
      onMouseDown={(event) => event.preventDefault()}
      onClick={onClear}
    >
      <IconGlyph icon={icon} />
    </Bare>
  )
}

const Bare = styled.button`
  flex: none;
  padding: ${space(1)};
  color: ${readableColor('muted')};
  font-size: inherit;
  cursor: pointer;

  ${hoverMedia} {
    &:hover {
      color: ${readableColor('primary')};
    }
  }
`
