import { useMemo } from 'react'
import type { Translator } from '@/core/i18n/translator'
import { useBundleTranslator } from '@/core/i18n/useI18n'
import type { FieldError } from '../engine/form'

function translateError(error: FieldError, translate: Translator): string {
  if (!error.message.startsWith('@')) return error.message
  const key = error.message.slice(1)
  const details = Object.entries(error).map(([name, value]) => [name, String(value)])
  const params = { ...Object.fromEntries(details), label: error.label ?? error.path?.at(-1) }
  const text = translate(key, params)
  const limit = error.minimum ?? error.maximum
  // a text for more than one is a help, not a must
  return typeof limit === 'number' ? translate(key, { ...params, count: limit, defaultValue: text }) : text
}

/** The text of one problem. */
export function ValidationMessage({ error }: { error: FieldError }) {
  const translate = useBundleTranslator('validation')
  return useMemo(() => translateError(error, translate), [error, translate])
}
