import { useBundleTranslator } from '@/core/i18n/useI18n'
import { IconGlyph, type IconGlyphProps } from '@/ui/icons/IconGlyph'
import { type ModelIcon, modelIcons } from '@/ui/icons/modelIcons'

interface TermIconProps extends Omit<IconGlyphProps, 'icon' | 'title'> {
  term: keyof typeof modelIcons
}

/** The icon of a word from the trade, which it tells on hover. */
export function TermIcon({ term, ...icon }: TermIconProps) {
  const t = useBundleTranslator('main.terms.list')
  const drawing: ModelIcon = modelIcons[term]
  return <IconGlyph {...drawing} title={t(`${term}.title`, { defaultValue: '' })} {...icon} />
}
