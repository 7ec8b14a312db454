import { z } from 'zod/v3'
import { toApiDate } from '@/core/dates/parse'
import { useAddressSchema } from '@/domain/address/schema'
import type { AttributeSelection } from '@/domain/attributes/definitions'
import { useAttributeSchema } from '@/domain/attributes/useAttributeSchema'
import { useAttributeConfiguration } from '@/domain/attributes/useAttributes'

/** A slip in the year easily gives one that is still to come, and a day typed without one falls in this year. */
export const birthDateSchema = z
  .string()
  .min(10)
  .refine((date) => date.slice(0, 4) < toApiDate(new Date()).slice(0, 4), '@too_big.date')

interface WorkerDetailsSchemaOptions {
  /** Only these attributes are asked for. */
  attributeSelection?: AttributeSelection | null
}

/** The rules for `WorkerDetailsFields`. */
export function useWorkerDetailsSchema({ attributeSelection }: WorkerDetailsSchemaOptions = {}) {
  const attributes = useAttributeConfiguration('Worker')?.model_attributes
  return useAttributeSchema({ attributes, selection: attributeSelection }).extend({
    date_of_birth: birthDateSchema,
    gender: z.string().min(1),
    address: useAddressSchema(),
  })
}
