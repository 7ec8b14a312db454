import { type Atom, useAtomValue } from 'jotai'
import { useEffect, useRef } from 'react'
import { getErrorMessage } from '@/core/api/errors'
import { toApiDate } from '@/core/dates/parse'
import type { Signing } from './context'
import type { SigningField } from './field'

interface AutoFillOptions extends Pick<Signing, 'setFieldValue'> {
  fieldsAtom: Atom<readonly SigningField[]>
}

/** Whoever signs does so today, whatever day the contract was opened on. A date that is refused holds up nothing. */
export async function fillInDate(field: SigningField, setFieldValue: Signing['setFieldValue']) {
  const today = toApiDate(new Date())
  if (field.type !== 'CurrentDate' || field.value === today) return
  try {
    await setFieldValue(field, today)
  } catch (error) {
    // only the message: the request holds the signer's secret
    console.warn('Could not fill in the date:', getErrorMessage(error))
  }
}

/** Shows today's date in its fields as soon as the contract is open; it is tried again with the signature. */
export function useAutoFillCurrentDateFields({ fieldsAtom, setFieldValue }: AutoFillOptions): void {
  const fields = useAtomValue(fieldsAtom)
  const handledKeys = useRef(new Set<string>())
  useEffect(() => {
    for (const field of fields) {
      if (handledKeys.current.has(field.key)) continue
      handledKeys.current.add(field.key)
      void fillInDate(field, setFieldValue)
    }
  }, [fields, setFieldValue])
}
