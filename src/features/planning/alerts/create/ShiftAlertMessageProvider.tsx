import { useStore } from 'jotai'
import { type ReactNode, useMemo, useRef, useState } from 'react'
import { useServerAction } from '@/core/actions/useServerAction'
import { useBundleTranslator } from '@/core/i18n/useI18n'
import { staffRoutes } from '@/core/routes/staffRoutes'
import { useTenantLocales } from '@/core/tenant/useTenantLocales'
import { useChange } from '@/core/util/useChange'
import type { FormApi } from '@/ui/forms/engine/form'
import { useForm } from '@/ui/forms/engine/useForm'
import { type ShiftAlertMessage, ShiftAlertMessageContext } from './alertMessage'
import { buildShiftAlertMessage } from './buildShiftAlertMessage'
import { useSelectedAlertShifts } from './useSelectedAlertShifts'
import { useSelectedAlertWorkers } from './useSelectedAlertWorkers'

/** Keeps what was written to the recipients while staff go back to choose others. */
export function ShiftAlertMessageProvider({ children }: { children?: ReactNode }) {
  const t = useBundleTranslator('modules.shift-alerts.create.message')
  const { shifts } = useSelectedAlertShifts()
  const listedWorkers = useSelectedAlertWorkers()
  // once they are called they leave the list, just before this page makes place for the alert's
  const [calledWorkers, setCalledWorkers] = useState<typeof listedWorkers>()
  const workers = calledWorkers ?? listedWorkers
  const locales = useTenantLocales()
  const initialData = useMemo(() => ({ message: buildShiftAlertMessage(shifts, locales) }), [shifts, locales])
  const sendAlert = useServerAction({
    action: 'create_shift_alert',
    // those who are listed now: someone may have responded, or a shift been booked, since they were chosen
    prepareData: ({ message }: ShiftAlertMessage) => ({
      worker_ids: workers.map(({ id }) => id),
      shift_ids: shifts.map(({ id }) => id),
      message,
    }),
    deserialize: true,
    toastMessage: t('sent'),
    redirectTo: ({ records: [alert] }) => alert && staffRoutes.shifts.alerts.show(alert.id),
  })
  const form = useForm<ShiftAlertMessage>({
    initialData,
    onSubmit: async (data) => {
      setCalledWorkers(workers)
      try {
        await sendAlert(data)
      } catch (error) {
        setCalledWorkers(undefined)
        throw error
      }
    },
  })
  useFollowingProposal(form, initialData.message)
  const isCalling = calledWorkers !== undefined
  const value = useMemo(() => ({ form, shifts, workers, isCalling }), [form, shifts, workers, isCalling])
  return <ShiftAlertMessageContext value={value}>{children}</ShiftAlertMessageContext>
}

/** Other shifts have other dates: in a text that staff added to, the sentence that they started from follows them. */
function useFollowingProposal(form: FormApi<ShiftAlertMessage>, proposal: ShiftAlertMessage['message']) {
  const store = useStore()
  const locales = useTenantLocales()
  const standing = useRef(proposal)
  useChange(proposal, (next) => {
    // none are chosen for a moment
    if (!locales.some((locale) => next[locale])) return
    for (const locale of locales) {
      const path = `message.${locale}`
      const [before, after] = [standing.current[locale], next[locale]]
      const { value } = store.get(form.getFieldAtom(path))
      if (!before || !after || before === after || typeof value !== 'string') continue
      form.setValue(
        path,
        value.replace(before, () => after),
      )
    }
    standing.current = next
  })
}
