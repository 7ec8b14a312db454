import { useCallback } from 'react'
import { useSyncResources } from '@/core/store/readers'
import type { DeclarationSettings } from '@/domain/records/rates'
import type { ApiDate } from '@/domain/records/values'
import { selectDeclarableExpenses } from './expenses'

/** Narrows settings to the expenses that can be declared on a date, each with its cost component. */
export function useDeclarableExpenses() {
  const { costComponents } = useSyncResources('costComponents')
  return useCallback(
    <Settings extends DeclarationSettings>(settings: Settings, date: ApiDate): Settings =>
      selectDeclarableExpenses(settings, date, costComponents),
    [costComponents],
  )
}
