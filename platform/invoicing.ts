import { groupBy, sortBy, sumBy } from 'es-toolkit'
import { daysBetween } from '@/core/dates/days'
import { dateFormats, formatDate, formatHours } from '@/core/dates/format'
import { translateValue } from '@/core/i18n/translationValue'
import { formatPersonName } from '@/core/titles/personName'
import { compact } from '@/core/util/lists'
import { formatAddressLine } from '@/domain/address/format'
import { getDeclaredFigures } from '@/domain/declarations/declaredFigures'
import { isExpenseComponent } from '@/domain/enums/costs'
import { getLocationName } from '@/domain/labels/locationName'
import { findFirstMatchingRule } from '@/domain/rates/rules/priority'
import { getVatPercentage, sumVat } from '@/domain/rates/vat'
import type { Fee, Invoice, WorkerInvoice } from '@/domain/records/finance'
import type { InvoiceTextSettings, TenantSenderInformation } from '@/domain/records/paymentMethods'
import type { ClientInvoicePreference } from '@/domain/records/people'
import type { Declaration, DeclarationComponent, Shift } from '@/domain/records/shifts'
import type { ApiDate, Money, RecordId } from '@/domain/records/values'
import { formatCurrency } from '@/ui/money'
import { VatRate } from '../locales/nl/enums.json'
import { type PdfLine, wrapText } from './data/files'
import type { Database } from './database'
import { joinBookedShift } from './pricing'
import type { TableRecords } from './tables'
import { settingsOf } from './tenantSettings'

type Totals = Pick<Invoice, 'total_amount' | 'vat_amount' | 'total_amount_including_vat'>

type InvoicedLine = Pick<DeclarationComponent, 'amount' | 'vat_rate'> &
  Partial<Pick<DeclarationComponent, 'vat_rate_for_client'>>

/** Adds in whole cents. */
export const sumAmounts = (lines: readonly { amount: Money }[]): Money =>
  sumBy(lines, ({ amount }) => Math.round(amount * 100)) / 100

/** With the VAT that they have on an invoice. */
const listVatLines = (lines: readonly InvoicedLine[], isForClient = false) =>
  lines.map(({ amount, vat_rate, vat_rate_for_client }) => ({
    amount,
    vatRate: (isForClient && vat_rate_for_client) || vat_rate,
  }))

/** What lines come to on one invoice. */
export function sumInvoice(lines: readonly InvoicedLine[], isForClient: boolean): Totals {
  const total_amount = sumAmounts(lines)
  const vat_amount = sumVat(listVatLines(lines, isForClient))
  return {
    total_amount,
    vat_amount,
    total_amount_including_vat: sumAmounts([{ amount: total_amount }, { amount: vat_amount }]),
  }
}

/** Whether an invoice of these lines would be of nothing. */
export function cancelOut(lines: readonly InvoicedLine[], isForClient: boolean): boolean {
  const { total_amount, vat_amount } = sumInvoice(lines, isForClient)
  return !total_amount && !vat_amount
}

export const countShifts = (count: number): string => `${count} ${count === 1 ? 'dienst' : 'diensten'}`

/** What the log of a batch says of shifts whose lines do. */
export const describeSettled = (count: number): string =>
  `Geen factuur nodig, want er blijft niets te betalen over: ${countShifts(count)}.`

/** The next of a series that starts anew each year; deleted invoices keep their number. */
function nextInSeries(
  invoices: readonly Pick<Invoice, 'invoice_number'>[],
  prefix: string,
  date: ApiDate,
): string {
  const start = `${prefix}${date.slice(0, 4)}`
  let last = 0
  for (const { invoice_number } of invoices) {
    const count = invoice_number.startsWith(start) ? invoice_number.slice(start.length) : ''
    // what workers number themselves may look alike
    if (count.length >= 5 && Number(count) > last) last = Number(count)
  }
  return `${start}${String(last + 1).padStart(5, '0')}`
}

export const nextInvoiceNumber = (
  database: Database,
  prefix: string | null | undefined,
  date: ApiDate,
): string => nextInSeries(database.changedSince('invoices', 0), prefix ?? '', date)

/** These are the worker's own invoices: each has a series of their own, in which examples take no number. */
export function nextWorkerInvoiceNumber(
  database: Database,
  { worker_id, is_pro_forma_invoice }: Partial<Pick<WorkerInvoice, 'worker_id' | 'is_pro_forma_invoice'>>,
  date: ApiDate,
): string {
  const own = database.changedSince('workerInvoices', 0).filter((one) => one.worker_id === worker_id)
  const prefix = database.find('workers', worker_id)?.invoice_number_prefix ?? ''
  return nextInSeries(own, is_pro_forma_invoice ? `PF-${prefix}` : prefix, date)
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

/** What a client books an amount on: what a fee or a job doesn't say itself, the location does. */
export const findCostCenter = (
  database: Database,
  {
    cost_center,
    job_id,
    location_id,
  }: Partial<Pick<Shift, 'job_id'>> & Pick<Fee, 'cost_center' | 'location_id'>,
): string | undefined =>
  cost_center ||
  database.find('jobs', job_id)?.cost_center ||
  database.find('locations', location_id)?.cost_center ||
  undefined

/** How a shift will be invoiced, as far as it can be told: conditions may ask who works it. */
export const findInvoiceMethodId = (
  database: Database,
  shift: Parameters<typeof joinBookedShift>[1],
): RecordId | undefined =>
  listInvoicePreferences(database, shift)[0]?.invoice_method_id ??
  findFirstMatchingRule(database.all('invoiceMethods'), joinBookedShift(database, shift))?.id

/** What lines of a declaration are for: the hours as they were declared, or an expense alone. */
function describeWork(
  database: Database,
  { components }: Pick<Declaration, 'components'>,
  lines: readonly DeclarationComponent[],
): string {
  // the hours themselves may be on a bill of the worker's
  const known = components.map((line) => ({
    ...line,
    cost_component: database.find('costComponents', line.cost_component_id),
  }))
  const isForHours = ({ id, mediation_for_declaration_component_id: baseId }: DeclarationComponent) => {
    const cost = known.find((line) => line.id === (baseId ?? id))?.cost_component
    return !cost || !isExpenseComponent(cost)
  }
  if (!lines.some(isForHours)) return 'onkosten'
  return `${formatHours(getDeclaredFigures([{ components: known }], true).worked_hours)} uur`
}

/** The declared work of each shift with what it comes to: an invoice never tells a client the worker's wage. */
function listDeclaredLines(
  database: Database,
  components: readonly DeclarationComponent[],
  { showsWeeks, showsCostCenters }: { showsWeeks?: boolean; showsCostCenters?: boolean },
): PdfLine[] {
  const rows = Object.entries(groupBy(components, ({ declaration_id }) => declaration_id)).map(
    ([id, ofDeclaration]) => {
      const declaration = database.find('declarations', id)
      const worker = database.find('workers', declaration?.worker_id)
      const shift = database.find('shifts', declaration?.shift_id)
      return {
        date: declaration?.shift_attributes.starts_at.slice(0, 10) ?? '',
        name: formatPersonName(database.find('users', worker?.user_id)),
        work: declaration && describeWork(database, declaration, ofDeclaration),
        costCenter: showsCostCenters && shift && findCostCenter(database, shift),
        amount: sumAmounts(ofDeclaration),
      }
    },
  )
  const weeks = groupBy(sortBy(rows, ['date', 'name']), ({ date }) =>
    showsWeeks ? formatDate(date, 'nl', "'Week' I, R") : '',
  )
  return Object.entries(weeks).flatMap(([week, ofWeek]): PdfLine[] => [
    ...compact([week]),
    ...ofWeek.map(
      ({ date, name, work, costCenter, amount }): PdfLine => [
        `${formatDate(date, 'nl')}  ${compact([name, work, costCenter]).join(', ')}`,
        formatCurrency(amount),
      ],
    ),
  ])
}

/** Who sends an invoice, with what the payer has to know. */
type InvoiceSender = Pick<TenantSenderInformation, 'name'> & Partial<TenantSenderInformation>

/** Who pays an invoice. */
interface InvoicePayer {
  name: string
  /** Of several lines, the first of which may be the name. */
  address?: string | null
}

function findAddressLine(database: Database, id: RecordId | null | undefined): string | undefined {
  const address = database.find('addresses', id)
  return address && formatAddressLine(address)
}

/** A location may have its invoices sent elsewhere. */
export function findClientAsPayer(
  database: Database,
  clientId: RecordId | null | undefined,
  locationId?: RecordId | null,
): InvoicePayer {
  const client = database.find('clients', clientId)
  const location = database.find('locations', locationId)
  return {
    name: client?.name ?? '',
    address:
      location?.billing_address ||
      client?.billing_address ||
      findAddressLine(database, client?.office_address_id),
  }
}

export const findAgencyAsPayer = (database: Database, name: string): InvoicePayer => ({
  name,
  address: settingsOf(database, 'Invoices').tenant_billing_address,
})

export function findWorkerAsSender(database: Database, workerId: RecordId): InvoiceSender {
  const worker = database.find('workers', workerId)
  return {
    name: formatPersonName(database.find('users', worker?.user_id)),
    address: worker?.invoice_sender_address || findAddressLine(database, worker?.address_id),
    iban: worker?.iban ?? '',
    iban_account_holder: worker?.iban_account_holder,
    vat_registration_number: worker?.vat_registration_number ?? '',
    chamber_of_commerce_number: worker?.chamber_of_commerce_number ?? '',
  }
}

const describeSender = (sender: InvoiceSender): PdfLine[] =>
  compact([
    `Van ${sender.name}`,
    sender.address?.replaceAll('\n', ', '),
    compact([
      sender.vat_registration_number && `Btw-nummer ${sender.vat_registration_number}`,
      sender.chamber_of_commerce_number && `KvK-nummer ${sender.chamber_of_commerce_number}`,
    ]).join(', '),
  ])

function describePayer({ name, address }: InvoicePayer): PdfLine[] {
  const lines = (address ?? '').split('\n').filter((line) => line.trim() !== name)
  return compact([`Aan ${name}`, compact(lines).join(', ')])
}

interface InvoiceText {
  invoice: Totals &
    Pick<Invoice, 'invoice_number' | 'invoice_date' | 'due_date'> &
    Partial<Pick<Invoice, 'location_id' | 'role_id' | 'cost_center' | 'month'>> &
    Partial<Pick<WorkerInvoice, 'is_pro_forma_invoice'>>
  from: InvoiceSender
  /** Of the method that it is made with. */
  settings?: Partial<InvoiceTextSettings> | null
  to: InvoicePayer
  isForClient: boolean
  components: readonly DeclarationComponent[]
  fees?: readonly Pick<
    TableRecords['fees'],
    'title' | 'amount' | 'vat_rate' | 'description' | 'worker_invoice_id' | 'location_id' | 'cost_center'
  >[]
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

/** The VAT at each rate, as the payer has to account for it. */
function describeVat({ invoice, components, fees = [], isForClient }: InvoiceText): PdfLine[] {
  const lines = listVatLines([...components, ...fees], isForClient)
  const byRate = Object.values(groupBy(lines, ({ vatRate }) => vatRate)).filter(sumAmounts)
  if (byRate.length < 2) return [['Btw', formatCurrency(invoice.vat_amount)]]
  return byRate.map((ofRate): PdfLine => {
    const { vatRate } = ofRate[0]!
    const percentage = getVatPercentage(vatRate)
    const title = percentage ? `Btw ${percentage}%` : VatRate[vatRate]
    return [`${title} over ${formatCurrency(sumAmounts(ofRate))}`, formatCurrency(sumVat(ofRate))]
  })
}

/** How to pay, or what becomes of a credit, as the agency words it. */
function writeInstructions({ invoice, from, settings }: InvoiceText): PdfLine[] {
  const { invoice_instructions, invoice_instructions_credit } = { ...settings }
  const text = isCredit(invoice) ? invoice_instructions_credit : invoice_instructions
  // nothing is paid on an example
  if (!text || invoice.is_pro_forma_invoice) return []
  const values: Record<string, unknown> = {
    // as it was when the invoice was made
    '[betaaltermijn]': daysBetween(invoice.invoice_date, invoice.due_date),
    '[iban]': from.iban,
    '[rekeninghouder]': from.iban_account_holder || from.name,
    '[factuurnummer]': invoice.invoice_number,
  }
  const filled = text.replace(/\[\w+\]/g, (name) => String(values[name] ?? name)).replaceAll('**', '')
  return ['', ...filled.split('\n').flatMap(wrapText)]
}

export const titleInvoice = ({
  invoice_number,
  is_pro_forma_invoice,
}: Pick<InvoiceText['invoice'], 'invoice_number' | 'is_pro_forma_invoice'>): string =>
  `${is_pro_forma_invoice ? 'Pro-formafactuur' : 'Factuur'} ${invoice_number}`

/** What the PDF of an invoice says. */
export function writeInvoiceLines(database: Database, text: InvoiceText): PdfLine[] {
  const { invoice, from, to, settings, components, fees = [], isForClient } = text
  // else all of it has the same
  const showsCostCenters = isForClient && !invoice.cost_center
  return [
    ...describeSender(from),
    ...describePayer(to),
    ...describeScope(database, invoice),
    compact([
      `Factuurdatum ${formatDate(invoice.invoice_date, 'nl')}`,
      !isCredit(invoice) && `te betalen voor ${formatDate(invoice.due_date, 'nl')}`,
    ]).join(', '),
    '',
    ...listDeclaredLines(database, components, {
      showsWeeks: settings?.show_week_numbers_on_invoice,
      showsCostCenters,
    }),
    ...fees.flatMap((fee): PdfLine[] => [
      [
        compact([fee.title, showsCostCenters && findCostCenter(database, fee)]).join(', '),
        formatCurrency(fee.amount),
      ],
      // what staff write there is their own
      ...compact([fee.worker_invoice_id ? fee.description : null]),
    ]),
    '',
    ['Totaal zonder btw', formatCurrency(invoice.total_amount)],
    ...describeVat(text),
    isCredit(invoice)
      ? ['Terug te ontvangen', formatCurrency(-invoice.total_amount_including_vat)]
      : ['Te betalen', formatCurrency(invoice.total_amount_including_vat)],
    ...writeInstructions(text),
  ]
}
