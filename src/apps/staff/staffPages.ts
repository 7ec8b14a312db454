/*
 * Holds the list of page definitions for staff, without entries.
 */
import type { PageDefinition } from '@/core/routes/definition'

export const staffPages: PageDefinition[] = []
