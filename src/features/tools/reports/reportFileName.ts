/*
 * Builds download names from a timestamp, a slug of the report title and the extension.
 */
import { deburr, kebabCase } from 'es-toolkit'
import { toFileTimestamp } from '@/core/dates/parse'
import type { ReportExtension } from '@/domain/enums/reports'

/**
 * Accents go first, or the replacement would turn the "ä" of "März" into a dash.
 */
const toSlug = (title: string) => kebabCase(deburr(title).replace(/[^a-z\d]/gi, '-'))

/** "20260305_091500-uren-per-week.xlsx" */
export const reportFileName = (title: string, extension: ReportExtension, moment: Date): string =>
  `${toFileTimestamp(moment)}-${toSlug(title)}.${extension}`
