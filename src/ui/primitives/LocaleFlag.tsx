import styled from '@emotion/styled'
import DE from 'country-flag-icons/string/3x2/DE'
import FR from 'country-flag-icons/string/3x2/FR'
import GB from 'country-flag-icons/string/3x2/GB'
import NL from 'country-flag-icons/string/3x2/NL'
import { useLocale } from '@/core/i18n/locale'
import type { Locale } from '@/core/i18n/translationValue'
import { radius } from '../theme/styles'

// as texts: the package's components come in one piece, with every flag of the world
const drawings = { nl: NL, en: GB, de: DE, fr: FR }

interface LocaleFlagProps {
  locale: Locale
  /** In pixels. */
  size?: number
}

/** The flag that stands for a language. */
export function LocaleFlag({ locale, size = 18 }: LocaleFlagProps) {
  const { locale: ownLocale } = useLocale()
  return (
    <Frame role="img" aria-label={nameLanguage(locale, ownLocale)} style={{ fontSize: size }}>
      <img src={`data:image/svg+xml,${encodeURIComponent(drawings[locale])}`} alt="" />
    </Frame>
  )
}

/** What a language is called in another. */
export const nameLanguage = (locale: Locale, inLocale: Locale): string =>
  new Intl.DisplayNames(inLocale, { type: 'language' }).of(locale) ?? locale

const Frame = styled.span`
  flex: none;
  display: inline-flex;
  line-height: 1;
  vertical-align: middle;

  img {
    width: 1.25em;
    height: 1em;
    border-radius: ${radius()};
  }
`
