import type { ThemeColorName } from '@/core/theme/themeInput'
import { IconGlyph } from '../icons/IconGlyph'

/** Stands where a value is missing. */
export const EmptyValue = ({ color = 'muted' }: { color?: ThemeColorName }) => (
  <IconGlyph icon="dash" color={color} />
)
