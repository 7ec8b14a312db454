import { z } from 'zod/v3'
import { useLocalStorageValue } from '@/core/device/useLocalStorageValue'
import { useTenant } from '@/core/tenant/context'
import type { ImportMapping } from '../importTypes'

/** Mappings that were stored under an older version are ignored. */
const lastUsedImporterVersion = 1

const mappingSchema = z.object({
  templateKey: z.string(),
  connectionKey: z.string(),
  connectionSettings: z.object({
    useHeaderAsValueForColumns: z.array(z.number()).optional(),
    hasRepeatingHeaderRows: z.boolean().optional(),
  }),
  defaultValues: z.record(z.unknown()),
  namesWithoutColumn: z.array(z.string()).optional(),
  clientNames: z.array(z.string()).optional(),
  columns: z.array(
    z.object({
      index: z.number(),
      label: z.string(),
      mapTo: z.string().optional(),
      valueMap: z.record(z.unknown()).optional(),
      autoMappedBy: z.literal('fuzzy-match').optional(),
    }),
  ),
})

const isMapping = (value: unknown): value is ImportMapping => mappingSchema.safeParse(value).success

/** The mapping that was last confirmed on this device, for this agency and kind of import. */
export function useLastUsedImporter(templateKey: string) {
  const { tenant } = useTenant()
  return useLocalStorageValue(
    `T${tenant.id}:LastUsedImporter:v${lastUsedImporterVersion}:${templateKey}`,
    isMapping,
  )
}
