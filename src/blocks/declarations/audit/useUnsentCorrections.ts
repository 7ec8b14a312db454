import { mapKeys } from 'es-toolkit'
import { atom, useStore } from 'jotai'
import { atomFamily } from 'jotai-family'
import { type RefObject, useEffect, useRef } from 'react'
import { useOwnerKey } from '@/core/auth/useOwnerKey'
import type { RecordId } from '@/domain/records/values'
import type { FormApi } from '@/ui/forms/engine/form'
import { type AuditEntry, type AuditFormData, isCorrected } from './auditForm'

/** Of one user. */
const unsentFamily = atomFamily((_owner: string) => atom<ReadonlyMap<RecordId, AuditEntry>>(new Map()))

/** Keeps what was corrected or skipped but not sent when the page is left, until the same declarations show again. */
export function useUnsentCorrections(
  form: FormApi<AuditFormData>,
  declared: AuditFormData,
  /** Whoever comes back after sending the others has come for what was skipped. */
  isSent: RefObject<boolean>,
): void {
  const store = useStore()
  const unsentAtom = unsentFamily(useOwnerKey())
  const latest = useRef(declared)
  useEffect(() => {
    latest.current = declared
  })
  useEffect(() => {
    for (const [id, { declaration_id, declaration_updated_at, correction }] of Object.entries(
      latest.current.shifts,
    )) {
      const unsent = store.get(unsentAtom).get(declaration_id)
      // somebody has changed it since
      if (unsent?.declaration_updated_at !== declaration_updated_at) continue
      const { expenses, ...fields } = unsent.correction
      const values = {
        action: unsent.action,
        action_before_skipping: unsent.action_before_skipping,
        ...mapKeys(fields, (_, key) => `correction.${key}`),
        ...Object.fromEntries(
          // others may be declarable by now
          correction.expenses.map((declared, place) => {
            const own = expenses.find((one) => one.cost_component_id === declared.cost_component_id)
            return [`correction.expenses.${place}.value`, (own ?? declared).value]
          }),
        ),
      }
      form.register(
        Object.keys(values).map((key) => `shifts.${id}.${key}`),
        Object.values(values),
      )
    }
    return () => {
      const { shifts } = store.get(form.atoms.formDataSelector)
      const unsent = new Map(store.get(unsentAtom))
      for (const [id, entry] of Object.entries(latest.current.shifts)) {
        const current = shifts[Number(id)]
        const isSkipped = current?.action === 'Ignore' && !isSent.current
        if (current && (isSkipped || isCorrected(current.correction, entry.correction))) {
          unsent.set(entry.declaration_id, { ...entry, ...current })
        } else unsent.delete(entry.declaration_id)
      }
      store.set(unsentAtom, unsent)
    }
  }, [form, store, unsentAtom, isSent])
}
