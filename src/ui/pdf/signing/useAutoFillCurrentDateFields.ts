import { type Atom, useAtomValue } from 'jotai'
import { useEffect, useRef } from 'react'
import { getErrorMessage } from '@/core/api/errors'
import { toApiDate } from '@/core/dates/parse'
import type { Signing } from './context'
import type { SigningField } from './field'

interface AutoFillOptions extends Pick<Signing, 'setFieldValue'> {
  fieldsAtom: Atom<readonly SigningField[]>
}

/** Fills in today's date, once for each field: what the signer clears later stays empty. */
export function useAutoFillCurrentDateFields({ fieldsAtom, setFieldValue }: AutoFillOptions): void {
  const fields = useAtomValue(fieldsAtom)
  const handledKeys = useRef(new Set<string>())
  useEffect(() => {
    const today = toApiDate(new Date())
    for (const field of fields) {
      if (field.type !== 'CurrentDate' || handledKeys.current.has(field.key)) continue
      handledKeys.current.add(field.key)
      if (field.value === today) continue
      // the field stays empty, and is tried again when the contract is opened again
      // of the failure only the message: the request holds the signer's secret
      setFieldValue(field, today).catch((error) =>
        console.warn('Could not fill in the date:', getErrorMessage(error)),
      )
    }
  }, [fields, setFieldValue])
}
