import { mapKeys } from 'es-toolkit'
import { atom, useStore } from 'jotai'
import { useEffect } from 'react'
import type { RecordId } from '@/domain/records/values'
import type { FormApi } from '@/ui/forms/engine/form'
import { type AuditEntry, type AuditFormData, hasCorrections } from './auditForm'

const unsentAtom = atom<ReadonlyMap<RecordId, AuditEntry>>(new Map())

/** Keeps what was corrected but not sent when the page is left, until the same declarations show again. */
export function useUnsentCorrections(form: FormApi<AuditFormData>): void {
  const store = useStore()
  useEffect(() => {
    const declared = (form.initialData as AuditFormData).shifts
    declared.forEach(({ declaration_id, declaration_updated_at }, index) => {
      const unsent = store.get(unsentAtom).get(declaration_id)
      // somebody has changed it since
      if (unsent?.declaration_updated_at !== declaration_updated_at) return
      const { expenses, ...fields } = unsent.correction
      const values = {
        action: unsent.action,
        ...mapKeys(fields, (_, key) => `correction.${key}`),
        ...Object.fromEntries(
          expenses.map(({ value }, place) => [`correction.expenses.${place}.value`, value]),
        ),
      }
      form.register(
        Object.keys(values).map((key) => `shifts.${index}.${key}`),
        Object.values(values),
      )
    })
    return () => {
      const { shifts } = store.get(form.atoms.formDataSelector)
      const unsent = new Map(store.get(unsentAtom))
      declared.forEach((entry, index) => {
        const current = shifts[index]
        if (current && hasCorrections({ shifts: [current] }, { shifts: [entry] })) {
          unsent.set(entry.declaration_id, { ...entry, ...current })
        } else unsent.delete(entry.declaration_id)
      })
      store.set(unsentAtom, unsent)
    }
  }, [form, store])
}
