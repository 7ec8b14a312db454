import { z } from 'zod/v3'
import { readStored } from '@/core/util/persistentValue'

const openTabsSchema = z.object({
  tabs: z.array(z.object({ id: z.string().min(1), location: z.string().optional() })),
  activeTabId: z.string().optional(),
})

/** The open tabs as local storage holds them, in the order of the strip. */
export type OpenTabsState = z.infer<typeof openTabsSchema>

const isOpenTabsState = (value: unknown): value is OpenTabsState => openTabsSchema.safeParse(value).success

/** The tabs stored under a key; nothing when there are none or they can't be read. */
export const readOpenTabs = (key: string): OpenTabsState | undefined => readStored(key, isOpenTabsState)
