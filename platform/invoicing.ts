import { groupBy, sortBy, sumBy } from 'es-toolkit'
import { dateFormats, formatDate, formatHours } from '@/core/dates/format'
import { translateValue } from '@/core/i18n/translationValue'
import { formatPersonName } from '@/core/titles/personName'
import { compact } from '@/core/util/lists'
import { getLocationName } from '@/domain/labels/locationName'
import { findFirstMatchingRule } from '@/domain/rates/rules/priority'
import { sumVat } from '@/domain/rates/vat'
import type { Invoice } from '@/domain/records/finance'
import type { ClientInvoicePreference } from '@/domain/records/people'
import type { DeclarationComponent, Shift } from '@/domain/records/shifts'
import type { Money, RecordId } from '@/domain/records/values'
import { formatCurrency } from '@/ui/money'
import type { PdfLine } from './data/files'
import type { Database } from './database'
import { joinShift } from './pricing'
import type { TableRecords } from './tables'

type Totals = Pick<Invoice, 'total_amount' | 'vat_amount' | 'total_amount_including_vat'>

type InvoicedLine = Pick<DeclarationComponent, 'amount' | 'vat_rate'> &
  Partial<Pick<DeclarationComponent, 'vat_rate_for_client'>>

/** Adds in whole cents. */
export const sumAmounts = (lines: readonly { amount: Money }[]): Money =>
  sumBy(lines, ({ amount }) => Math.round(amount * 100)) / 100

/** What lines come to on one invoice. */
export function sumInvoice(lines: readonly InvoicedLine[], isForClient: boolean): Totals {
  const total_amount = sumAmounts(lines)
  const vat_amount = sumVat(
    lines.map(({ amount, vat_rate, vat_rate_for_client }) => ({
      amount,
      vatRate: (isForClient && vat_rate_for_client) || vat_rate,
    })),
  )
  return {
    total_amount,
    vat_amount,
    total_amount_including_vat: sumAmounts([{ amount: total_amount }, { amount: vat_amount }]),
  }
}

const includes = (ids: readonly RecordId[] | null | undefined, id: RecordId | null | undefined) =>
  !ids?.length || ids.includes(id ?? -1)

/** What a client prefers for a shift, the most important first. */
export const listInvoicePreferences = (
  database: Database,
  shift: Pick<Shift, 'client_id' | 'location_id' | 'role_id'>,
): ClientInvoicePreference[] =>
  database
    .all('clientInvoicePreferences')
    .filter(
      ({ client_id, location_ids, role_ids }) =>
        client_id === shift.client_id &&
        includes(location_ids, shift.location_id) &&
        includes(role_ids, shift.role_id),
    )
    .sort((one, other) => other.sort_order - one.sort_order)

/** How a new shift will be invoiced, unless staff choose another way. */
export const findInvoiceMethodId = (
  database: Database,
  shift: Parameters<typeof joinShift>[1],
): RecordId | undefined =>
  listInvoicePreferences(database, shift)[0]?.invoice_method_id ??
  findFirstMatchingRule(database.all('invoiceMethods'), joinShift(database, shift))?.id

/** The declared hours of each shift with what they come to: an invoice never tells a client the worker's wage. */
function listDeclaredLines(database: Database, components: readonly DeclarationComponent[]): PdfLine[] {
  const costs = new Map(database.all('costComponents').map((component) => [component.id, component]))
  // surcharges come on top of the same hours
  const isBase = ({ cost_component_id }: DeclarationComponent) =>
    costs.get(cost_component_id)?.type === 'SalaryBase'
  const rows = Object.entries(groupBy(components, ({ declaration_id }) => declaration_id)).map(
    ([id, ofDeclaration]) => {
      const declaration = database.find('declarations', id)
      const worker = database.find('workers', declaration?.worker_id)
      return {
        date: declaration?.shift_attributes.starts_at.slice(0, 10) ?? '',
        name: formatPersonName(database.find('users', worker?.user_id)),
        hours: sumBy(ofDeclaration.filter(isBase), ({ quantity }) => quantity),
        amount: sumAmounts(ofDeclaration),
      }
    },
  )
  return sortBy(rows, ['date', 'name']).map(({ date, name, hours, amount }) => [
    `${formatDate(date, 'nl')}  ${name}, ${formatHours(hours)} uur`,
    formatCurrency(amount),
  ])
}

interface InvoiceText {
  invoice: Totals &
    Pick<Invoice, 'invoice_date' | 'due_date' | 'location_id' | 'role_id' | 'cost_center' | 'month'>
  from: string
  to: string
  components: readonly DeclarationComponent[]
  fees?: readonly Pick<TableRecords['fees'], 'title' | 'amount' | 'description' | 'worker_invoice_id'>[]
}

const isCredit = ({ total_amount_including_vat }: Totals) => total_amount_including_vat < 0

/** Which part of the payer's work an invoice is for, when there are others for the rest. */
function describeScope(
  database: Database,
  { location_id, role_id, cost_center, month }: InvoiceText['invoice'],
) {
  const location = database.find('locations', location_id)
  const role = database.find('roles', role_id)
  return compact([
    location &&
      `Locatie ${getLocationName({ ...location, client: database.find('clients', location.client_id) })}`,
    role && `Rol ${translateValue(role.title, 'nl')}`,
    cost_center && `Kostenplaats ${cost_center}`,
    month && `Maand ${formatDate(`${month}-01`, 'nl', dateFormats.monthAndYear)}`,
  ])
}

/** What the PDF of an invoice says. */
export const writeInvoiceLines = (
  database: Database,
  { invoice, from, to, components, fees = [] }: InvoiceText,
): PdfLine[] => [
  `Van ${from}`,
  `Aan ${to}`,
  ...describeScope(database, invoice),
  compact([
    `Factuurdatum ${formatDate(invoice.invoice_date, 'nl')}`,
    !isCredit(invoice) && `te betalen voor ${formatDate(invoice.due_date, 'nl')}`,
  ]).join(', '),
  '',
  ...listDeclaredLines(database, components),
  ...fees.flatMap(({ title, amount, description, worker_invoice_id }): PdfLine[] => [
    [title, formatCurrency(amount)],
    // what staff write there is their own
    ...compact([worker_invoice_id ? description : null]),
  ]),
  '',
  ['Totaal zonder btw', formatCurrency(invoice.total_amount)],
  ['Btw', formatCurrency(invoice.vat_amount)],
  isCredit(invoice)
    ? ['Terug te ontvangen', formatCurrency(-invoice.total_amount_including_vat)]
    : ['Te betalen', formatCurrency(invoice.total_amount_including_vat)],
]
