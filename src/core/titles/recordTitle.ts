import { type Locale, type TranslationValue, translateValue } from '../i18n/translationValue'
import { toReadableName } from '../text/readableName'
import { isObject } from '../util/isObject'
import { compact } from '../util/lists'
import { formatPersonName, getWorkerName, type PersonName } from './personName'

interface TitledContract {
  id?: number
  type?: { title: string; parties: readonly string[] } | null
  client?: { name?: string | null } | null
  worker?: Parameters<typeof getWorkerName>[0]
}

/** "Uitzendovereenkomst - Bakkerij Bos x Anna de Vries" */
export function getContractTitle({ id, type, client, worker }: TitledContract): string {
  if (!type) return `#${id ?? -1}`
  const names = type.parties
    .filter((party) => party !== 'Tenant')
    .map((party) => {
      if (party === 'Client') return client?.name ?? '{Unknown client}'
      if (party === 'Worker') return worker ? getWorkerName(worker) : '{Unknown worker}'
      return '{Unknown party}'
    })
  return `${type.title} - ${names.join(' x ')}`
}

/** The location's name, with its client's between brackets when that is another. */
export function getLocationTitle(
  location: { name?: string | null; client?: { name?: string | null } | null } | null | undefined,
): string {
  const name = toReadableName(location?.name)
  const clientName = toReadableName(location?.client?.name)
  if (!name) return clientName || 'Onbekende locatie'
  return clientName && clientName !== name ? `${name} (${clientName})` : name
}

type Fields = Record<string, unknown>

const isNumber = (value: unknown): value is number => typeof value === 'number'
const isPerson = (value: unknown): value is PersonName =>
  isObject(value) && (typeof value.last_name === 'string' || typeof value.first_name === 'string')
const isTranslation = (value: unknown): value is TranslationValue => isObject(value)
const isContract = (record: Fields): record is Fields & TitledContract => record.$model === 'Contract'

const text = (value: unknown): string | undefined => (typeof value === 'string' ? value : undefined)
const textOf = (value: unknown, key: string) => (isObject(value) ? text(value[key]) : undefined)
/** The text in a language, else in one that there is. */
const translated = (value: unknown, locale: Locale) =>
  isTranslation(value) ? text(translateValue(value, locale)) || undefined : undefined
const numbered = (applies: boolean, { id }: Fields) => (applies ? `#${id}` : undefined)

/** Each knows the title of some records; the first that does gives it. */
const titleRules: ((record: Fields, locale: Locale) => string | undefined)[] = [
  (record) => text(record.internal_title) || undefined,
  (record) => text(record.title),
  (record, locale) => translated(record.title, locale),
  (record) => text(record.name),
  (record) => textOf(record.client, 'name'),
  (record) => (isPerson(record) ? formatPersonName(record) : undefined),
  (record) => (isPerson(record.user) ? formatPersonName(record.user) : undefined),
  (record) => (isContract(record) ? getContractTitle(record) : undefined),
  ({ worker_id, rate, worker }) =>
    isNumber(worker_id) && isNumber(rate) && isObject(worker)
      ? formatPersonName(isPerson(worker.user) ? worker.user : undefined)
      : undefined,
  (record, locale) => translated(record.message, locale),
  ({ action_class, id }) =>
    text(action_class)
      ?.replace(/^App\\Actions\\/, '')
      .concat(` #${id}`),
  (record) => numbered(isNumber(record.invoice_method_id) && isNumber(record.total_amount), record),
  (record) => numbered(isNumber(record.payout_method_id) && isNumber(record.total_amount), record),
  (record) => ('invoice_number' in record ? String(record.invoice_number ?? '') : undefined),
  (record) => numbered(record.$model === 'Placement', record),
]

/** What a record of any kind is called on screen. */
export function getRecordTitle(
  record: object | null | undefined,
  locale: Locale,
  fallback = '{unknown}',
): string {
  if (!isObject(record)) return fallback
  for (const rule of titleRules) {
    const title = rule(record, locale)
    if (title !== undefined) return toReadableName(title)
  }
  return fallback
}

/** The same for clients and workers: internal titles are for staff only. */
export const getPublicTitle: typeof getRecordTitle = (record, locale, fallback) =>
  getRecordTitle(
    isObject(record) && record.internal_title ? { ...record, internal_title: null } : record,
    locale,
    fallback,
  )

/** For a list of ids of which no record is left: what is only for a deleted place isn't for every place. */
export const numberGoneRecords = (ids: unknown): string | undefined =>
  Array.isArray(ids)
    ? compact(ids)
        .map((id) => `#${id}`)
        .join(', ') || undefined
    : undefined
