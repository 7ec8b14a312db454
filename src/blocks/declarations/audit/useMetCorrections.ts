import { useStore } from 'jotai'
import { useEffect } from 'react'
import type { FormApi } from '@/ui/forms/engine/form'
import { type AuditFormData, isCorrected } from './auditForm'

/**
 * Approves hours that have meanwhile been declared as they were corrected: the worker would have to agree with their
 * own hours, and wait for their money until then.
 */
export function useMetCorrections(form: FormApi<AuditFormData>, declared: AuditFormData): void {
  const store = useStore()
  useEffect(() => {
    const { shifts } = store.get(form.atoms.formDataSelector)
    for (const [id, { correction }] of Object.entries(declared.shifts)) {
      const entry = shifts[Number(id)]
      if (!entry || isCorrected(entry.correction, correction)) continue
      if (entry.action === 'Reject') form.setValue(`shifts.${id}.action`, 'Approve')
      if (entry.action_before_skipping === 'Reject') {
        form.setValue(`shifts.${id}.action_before_skipping`, 'Approve')
      }
    }
  }, [store, form, declared])
}
