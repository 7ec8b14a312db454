import type { ImportTemplateColumn } from '../importTypes'

const widths = new Map<unknown, number>([
  ['date', 240],
  // with the sign of a mistake beside it
  ['time', 114],
  ['text', 240],
  ['modelId', 200],
  ['modelIdMultiple', 200],
  ['enum', 200],
  ['enumMultiple', 200],
])

/** Room for a location and its client. */
const locationWidth = 320

/** In pixels, while the rows are reviewed. */
export const importColumnWidth = ({
  type,
  resource,
}: Pick<ImportTemplateColumn, 'type' | 'resource'>): number =>
  resource === 'locations' ? locationWidth : (widths.get(type) ?? 100)
