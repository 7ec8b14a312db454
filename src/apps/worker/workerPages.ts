/*
 * Holds an empty list, typed so that entries must be page definitions.
 */
import type { PageDefinition } from '@/core/routes/definition'

export const workerPages: PageDefinition[] = []
