/*
 * Describes the columns that an import of shifts reads and how their cells are to be understood.
 * The names are the fields from which the batch is built later, so a column renamed here no longer
 * reaches its field there.
 */
import { breaktimeColumn } from '@/blocks/import/breaktimeColumn'
import type { ImportTemplate } from '@/blocks/import/importTypes'
import { ShiftAudience } from '@/domain/enums/shifts'

/**
 * Made once, outside the hook, so each render passes on the same object.
 */
const template: ImportTemplate = {
  key: 'Shift',
  columns: [
    { name: 'date', type: 'date', isRequired: true },
    { name: 'start_time', type: 'time', isRequired: true, isOnDate: true },
    { name: 'end_time', type: 'time', isRequired: true },
    { ...breaktimeColumn, defaultValue: 0 },
    { name: 'number_of_workers', type: 'number', defaultValue: 1, minValue: 1, maxValue: 30 },
    { name: 'role_id', type: 'modelId', resource: 'roles', isRequired: true },
    { name: 'location_id', type: 'modelId', resource: 'locations', isRequired: true },
    { name: 'flow_configuration_id', type: 'modelId', resource: 'flowConfigurations', isRequired: true },
    { name: 'audience', type: ShiftAudience, defaultValue: 'Everyone' },
    { name: 'audience_pool_id', type: 'modelId', resource: 'pools', isRequired: false },
  ],
}

/** What a row of a spreadsheet says of new shifts. */
export const useShiftImportTemplate = (): ImportTemplate => template
