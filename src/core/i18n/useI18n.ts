import { useContext, useMemo } from 'react'
import { usePlainAtomValue } from '../util/usePlainAtomValue'
import type { Translators } from './bundles'
import { I18nContext } from './context'
import { useLocale } from './locale'
import { type Translatable, type Translated, translateValue } from './translationValue'
import type { Translator } from './translator'

export interface I18nApi extends Translators {
  /** The text of a translated value in the current language. */
  tt: <Value extends Translatable>(value: Value) => Translated<Value>
}

/** The translator of a bundle, or of a part of it, as in "components.form.actions". */
export function useBundleTranslator(reference = 'main'): Translator {
  const { store, translatorFamily } = useContext(I18nContext)
  return usePlainAtomValue(translatorFamily(reference), { store })
}

export function useI18n(reference = 'main'): I18nApi {
  const { store, translatorsFamily } = useContext(I18nContext)
  const translators = usePlainAtomValue(translatorsFamily(reference), { store })
  const { locale } = useLocale()
  return useMemo(
    () => ({ ...translators, tt: (value) => translateValue(value, locale) }),
    [translators, locale],
  )
}
