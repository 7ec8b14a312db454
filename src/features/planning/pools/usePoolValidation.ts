/*
 * Builds a schema that demands a title just for the pool types with `requiresTitle`; a title of
 * only spaces counts as missing, and the message is put on the title field.
 */
import { z } from 'zod/v3'
import { useI18n } from '@/core/i18n/useI18n'
import { PoolType } from '@/domain/enums/people'
import { poolTypeKeys } from '@/domain/records/enumKeys'

/** The rules for the fields of a pool. */
export function usePoolValidation() {
  const { word } = useI18n()
  return z
    .object({ title: z.string().nullish(), pool_type: z.enum(poolTypeKeys) })
    .refine(({ title, pool_type }) => title?.trim() || !PoolType.enum[pool_type].requiresTitle, {
      path: ['title'],
      message: word('required'),
    })
}
