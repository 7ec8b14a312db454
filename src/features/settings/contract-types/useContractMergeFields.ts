/*
 * Feeds listMergeFields with the parties, attributes and settings from the surrounding form and
 * the attribute configurations from the synced store. The list thus follows edits in the form,
 * such as an added party.
 */
import { useMemo } from 'react'
import { useI18n } from '@/core/i18n/useI18n'
import { useSyncResource } from '@/core/store/readers'
import type { ContractType } from '@/domain/records/contracts'
import { useFormData } from '@/ui/forms/useFormData'
import { listMergeFields, type MergeField } from './mergeFields'

/** The merge fields for the contract type in the form around the component. */
export function useContractMergeFields(): MergeField[] {
  const { tt } = useI18n()
  const parties = useFormData<ContractType['parties'] | null | undefined>('parties')
  const attributes = useFormData<ContractType['model_attributes'] | null | undefined>('model_attributes')
  const settings = useFormData<ContractType['settings'] | null | undefined>('settings')
  const configurations = useSyncResource('attributeConfigurations')
  // Keeps the same array while its sources are unchanged, so that the memoised search in
  // MergeFieldsPanel is not repeated at each render.
  return useMemo(
    () => listMergeFields({ parties, attributes, settings, configurations, translate: tt }),
    [parties, attributes, settings, configurations, tt],
  )
}
