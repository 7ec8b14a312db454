import { isEmptyObject, mapKeys } from 'es-toolkit'
import { useStore } from 'jotai'
import { type RefObject, useEffect, useEffectEvent, useRef } from 'react'
import type { RecordId } from '@/domain/records/values'
import type { FormApi } from '@/ui/forms/engine/form'
import { useFollowFormData } from '@/ui/forms/useFollowFormData'
import { useFormDraft } from '@/ui/forms/useFormDraft'
import { type AuditEntry, type AuditFormData, isCorrected } from './auditForm'

/** By declaration. */
type UnsentEntries = Readonly<Record<RecordId, AuditEntry>>

/**
 * Keeps what was corrected or skipped but not sent when the page is left, or the phone ends the app, until the same
 * declarations show again.
 */
export function useUnsentCorrections(
  form: FormApi<AuditFormData>,
  declared: AuditFormData,
  /** Whoever comes back after sending the others has come for what was skipped. */
  isSent: RefObject<boolean>,
  /** Tells of which shifts it is dropped, as their hours have changed since. */
  onDropped: (shiftIds: RecordId[]) => void,
): void {
  const store = useStore()
  const draft = useFormDraft<UnsentEntries>('audit')
  // the groups of several tabs share it
  const readUnsent = (): UnsentEntries => draft.read() ?? {}
  /** The declarations whose entry is this form's to change: another tab may have left corrections of the others. */
  const own = useRef(new Set<RecordId>())

  const restore = useEffectEvent(() => {
    const unsentEntries = readUnsent()
    const dropped: RecordId[] = []
    for (const [id, { declaration_id, declaration_updated_at, correction }] of Object.entries(
      declared.shifts,
    )) {
      const unsent = unsentEntries[declaration_id]
      if (!unsent) continue
      own.current.add(declaration_id)
      if (unsent.declaration_updated_at !== declaration_updated_at) {
        dropped.push(Number(id))
        continue
      }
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
    if (dropped.length) onDropped(dropped)
  })

  function keep({ shifts }: AuditFormData) {
    const unsent = { ...readUnsent() }
    for (const [id, entry] of Object.entries(declared.shifts)) {
      const current = shifts[Number(id)]
      const isOpen = current && !isSent.current
      if (isOpen && (current.action === 'Ignore' || isCorrected(current.correction, entry.correction))) {
        unsent[entry.declaration_id] = { ...entry, ...current }
        own.current.add(entry.declaration_id)
      } else if (isSent.current || own.current.has(entry.declaration_id)) {
        delete unsent[entry.declaration_id]
      }
    }
    draft.save(isEmptyObject(unsent) ? undefined : unsent)
  }
  const leave = useEffectEvent(() => keep(store.get(form.atoms.formDataSelector)))

  useEffect(() => {
    restore()
    return () => leave()
  }, [])
  // only once what was kept is back in the form
  useFollowFormData(form, keep)
}
