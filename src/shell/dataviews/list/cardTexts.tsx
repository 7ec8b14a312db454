// Values as running text, for where there is no room for the labels of a table.
import type { ReactNode } from 'react'
import { useLocale } from '@/core/i18n/locale'
import { translateValue } from '@/core/i18n/translationValue'
import { useBundleTranslator } from '@/core/i18n/useI18n'
import { useSyncModels } from '@/core/store/readers'
import type { SyncedRecords, SyncedResourceName } from '@/core/store/record'
import { formatPersonName } from '@/core/titles/personName'
import { getLocationTitle } from '@/core/titles/recordTitle'
import { compact, toArray } from '@/core/util/lists'
import { GoneRecords } from '@/domain/cells/GoneRecords'
import type { CellProps } from '@/domain/cells/valueCells'
import { getJobTitle } from '@/domain/labels/jobTitle'
import { useNameOfClient, useNameOfWorker } from '@/domain/labels/namesakes'
import { useRoleTitle } from '@/domain/labels/roleTitle'
import { formatCurrency } from '@/ui/money'
import { EmptyValue } from '@/ui/primitives/EmptyValue'

const isNumber = (value: unknown): value is number => typeof value === 'number'

/** One id or amount, or several. */
const readNumbers = (value: unknown): number[] => toArray(value).filter(isNumber)

/**
 * No names join to an empty text, which gives way to the dash.
 */
const joinNames = (names: readonly string[]) => names.join(', ') || '-'

interface RecordNamesProps<Name extends SyncedResourceName> extends CellProps {
  resource: Name
  getName: (record: SyncedRecords[Name]) => string
}

/**
 * The fallback is only for when no record at all is found, and gets the value as it came, not the
 * numbers read from it.
 */
function RecordNames<Name extends SyncedResourceName>({ resource, getName, value }: RecordNamesProps<Name>) {
  const records = useSyncModels(resource, readNumbers(value))
  return records.length ? joinNames(records.map(getName)) : <GoneRecords ids={value}>-</GoneRecords>
}

/**
 * The hook is called on each render of this component and gives the function that names one
 * client.
 */
export const ClientNames = ({ value }: CellProps) => (
  <RecordNames value={value} resource="clients" getName={useNameOfClient()} />
)

export const LocationNames = ({ value }: CellProps) => (
  <RecordNames value={value} resource="locations" getName={getLocationTitle} />
)

export const WorkerNames = ({ value }: CellProps) => (
  <RecordNames value={value} resource="workers" getName={useNameOfWorker()} />
)

export const UserNames = ({ value }: CellProps) => (
  <RecordNames value={value} resource="users" getName={formatPersonName} />
)

/**
 * Roles without a title are dropped before joining, so that no comma stands beside an empty name.
 */
export function RoleNames({ value }: CellProps) {
  const titleOf = useRoleTitle()
  return joinNames(compact(readNumbers(value).map((role_id) => titleOf({ role_id }))))
}

const longestJobTitle = 20

/**
 * The dots count towards the limit: "Avonddiensten in de keuken" has 26 characters and becomes its
 * first 17 with three dots, 20 in all. A title of exactly 20 stays whole.
 */
const shorten = (title: string) =>
  title.length > longestJobTitle ? `${title.slice(0, longestJobTitle - 3)}...` : title

/**
 * The whole title remains as the tooltip of the shortened one. Each job after the first brings its
 * own comma, inside its span.
 */
export function JobNames({ value }: CellProps) {
  const { locale } = useLocale()
  const jobs = useSyncModels('jobs', readNumbers(value))
  if (!jobs.length) return '-'
  return jobs.map((job, index) => (
    <span key={job.id} title={translateValue(job.title, locale)}>
      {index > 0 && ', '}
      {shorten(getJobTitle(job, locale))}
    </span>
  ))
}

/**
 * Whatever is falsy reads as "no", a missing value too, unless `orEmpty` catches it first.
 */
export function YesOrNo({ value }: CellProps) {
  const word = useBundleTranslator('words')
  return word(value ? 'yes' : 'no')
}

/** A dash in place of nothing, which would look like a mistake after a header. */
export const orEmpty = (Cell: (props: CellProps) => ReactNode) =>
  function ValueOrDash({ value }: CellProps) {
    // Only these three count as nothing: 0 and false are values and reach the cell, and so does an
    // empty list.
    return value === undefined || value === null || value === '' ? <EmptyValue /> : <Cell value={value} />
  }

/**
 * One price and a list of prices take the same way: 12.5 is passed on as a list of one.
 */
export const Amounts = ({ value }: CellProps) => formatCurrency(readNumbers(value))
