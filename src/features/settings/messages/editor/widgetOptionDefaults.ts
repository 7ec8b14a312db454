import { set } from 'es-toolkit/compat'
import { flattenAttributes } from '@/domain/attributes/definitions'
import type { AttributeEntry } from '@/domain/records/attributes'

/** What the options of a widget are until they are set. */
export function widgetOptionDefaults(options: readonly AttributeEntry[]): Record<string, unknown> {
  const defaults = {}
  for (const { name, defaultValue } of flattenAttributes(options)) {
    if (defaultValue !== undefined && defaultValue !== null) set(defaults, name, defaultValue)
  }
  return defaults
}
