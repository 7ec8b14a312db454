/*
 * Gives functions that look up the title of an enum's key, for any enum or for one, and answer a
 * missing key with an empty text. Each function stays the same for as long as its translator does.
 */
import { useCallback } from 'react'
import type { EnumDefinition } from '../enums/registry'
import type { TranslationParams } from './translator'
import { useBundleTranslator } from './useI18n'

type NamedEnum = Pick<EnumDefinition, 'name'>

/** Titles of any enum's keys; the variant "description" gives their descriptions. */
export function useTranslateEnum(): (
  enumeration: NamedEnum,
  key: string | null | undefined,
  params?: TranslationParams,
  variant?: string,
) => string {
  const t = useBundleTranslator('enums')
  return useCallback(
    ({ name }, key, params, variant) => {
      if (!key) return ''
      // The variant "description" reads "Status.__description.open" instead of "Status.open". A
      // defaultValue among the params replaces the empty one.
      return t(variant ? `${name}.__${variant}.${key}` : `${name}.${key}`, { defaultValue: '', ...params })
    },
    [t],
  )
}

/** Titles of one enum's keys. */
export function useEnumLabel({ name }: NamedEnum): (key: string | null | undefined) => string {
  const t = useBundleTranslator(`enums.${name}`)
  return useCallback((key) => (key ? t(key) : ''), [t])
}
