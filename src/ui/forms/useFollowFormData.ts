import { useStore } from 'jotai'
import { useEffect, useEffectEvent } from 'react'
import { useAuthContext } from '@/core/auth/context'
import type { FormApi } from './engine/form'

/**
 * Calls the handler with a form's data whenever something in it changes. Behind the lock nobody changes anything: there
 * a form only loses its lists, when it goes because somebody else signs in.
 */
export function useFollowFormData<Data extends object>(
  { atoms: { formDataSelector } }: FormApi<Data>,
  onChange: (data: Data) => void,
): void {
  const store = useStore()
  const state = useAuthContext()?.state ?? 'Active'
  const tell = useEffectEvent(() => {
    if (state === 'Active') onChange(store.get(formDataSelector))
  })
  useEffect(() => store.sub(formDataSelector, () => tell()), [store, formDataSelector])
}
