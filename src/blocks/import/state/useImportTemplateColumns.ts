import type { ResolvedImportColumn } from '../importTypes'
import { useImport } from './useImport'

/** The template's columns with their labels, expected headers and options. */
export const useImportTemplateColumns = (): readonly ResolvedImportColumn[] => useImport().templateColumns
