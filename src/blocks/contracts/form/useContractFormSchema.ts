import { useMemo } from 'react'
import { z } from 'zod/v3'
import { useSyncModel } from '@/core/store/readers'
import { useAttributeSchema } from '@/domain/attributes/useAttributeSchema'
import type { ContractType } from '@/domain/records/contracts'
import { buildContractSchema, type ContractFormMode } from './contractSchema'

/** Whether contracts of the type can be signed here. */
export const useHasSigningMethod = (type: ContractType | null | undefined): boolean =>
  useSyncModel('signingMethods', type?.signing_method_id) !== null

/** Nothing else can be said of a contract until its type is chosen. */
const typeSchema = z.object({ contract_type_id: z.number() })

/** The rules for a contract of the type, with those for the type's own attributes. */
export function useContractFormSchema(
  type: ContractType | null | undefined,
  mode: ContractFormMode = 'create',
  isUploaded = false,
): z.ZodTypeAny {
  const signingMethod = useSyncModel('signingMethods', type?.signing_method_id)
  const attributes = useAttributeSchema({ attributes: type?.model_attributes })
  return useMemo(
    () => (type ? buildContractSchema({ type, signingMethod, attributes, mode, isUploaded }) : typeSchema),
    [type, signingMethod, attributes, mode, isUploaded],
  )
}
