import { useCallback } from 'react'
import type { Translator } from '@/core/i18n/translator'
import { useBundleTranslator } from '@/core/i18n/useI18n'
import { labelled } from '@/core/text/labelled'
import type { FieldError } from '../engine/form'
import { nameAttributeOfPath } from './nameAttributeOfPath'

function translateError(error: FieldError, translate: Translator): string {
  if (!error.message.startsWith('@')) return error.message
  const key = error.message.slice(1)
  const params = Object.fromEntries(Object.entries(error).map(([name, value]) => [name, String(value)]))
  const text = translate(key, params)
  const limit = error.minimum ?? error.maximum
  // a text for more than one is a help, not a must
  return typeof limit === 'number' ? translate(key, { ...params, count: limit, defaultValue: text }) : text
}

/** Gives the text of one problem; that of a part of a field names the part. */
export function useValidationText(): (error: FieldError) => string {
  const translate = useBundleTranslator('validation')
  const attribute = useBundleTranslator('attributes')
  return useCallback(
    (error) => {
      const part = error.part && nameAttributeOfPath(error.part, attribute)
      const text = translateError(error, translate)
      return part ? labelled(part, text) : text
    },
    [translate, attribute],
  )
}

export const ValidationMessage = ({ error }: { error: FieldError }) => useValidationText()(error)
