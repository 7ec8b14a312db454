import type { ImportTemplateColumn } from './importTypes'

/** Sheets have breaks in minutes, as a time, or in hours, as an export of shifts does. */
export const breaktimeColumn: ImportTemplateColumn = {
  name: 'minutes_breaktime',
  type: 'number',
  unit: 'minutes',
  hoursBelow: 5,
  minValue: 0,
}
