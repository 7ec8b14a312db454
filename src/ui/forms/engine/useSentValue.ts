import { useAtomValue } from 'jotai'
import { type RefObject, useEffectEvent, useLayoutEffect, useRef } from 'react'
import type { FormApi } from './form'

/** What a value was when its form was last sent: where it comes back so, no colleague has changed it. */
export function useSentValue<Value>({ atoms }: FormApi, value: Value): RefObject<Value | undefined> {
  const sent = useRef<Value>(undefined)
  const isSubmitting = useAtomValue(atoms.isSubmittingAtom)
  const remember = useEffectEvent(() => {
    sent.current = value
  })
  useLayoutEffect(() => {
    if (isSubmitting) remember()
  }, [isSubmitting])
  return sent
}
