/*
 * Works out a worker's alert settings from the store's message configurations and the tenant's
 * Matching settings; a worker object built anew on each render makes the memo compute again each
 * time.
 */
import { useMemo } from 'react'
import { useSyncResources } from '@/core/store/readers'
import { useTenantSettings } from '@/domain/store/tenantSettings'
import { getShiftAlertSettings, type ShiftAlertReceiver, type ShiftAlertSettings } from './channels'

/** Whether a worker gets shift alerts, and on which channels. */
export function useShiftAlertSettings(worker: ShiftAlertReceiver): ShiftAlertSettings {
  const resources = useSyncResources('messageConfigurations')
  const settings = useTenantSettings('Matching')
  return useMemo(() => getShiftAlertSettings({ worker, settings, resources }), [worker, settings, resources])
}
