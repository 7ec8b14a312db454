/*
 * Fills the database with what can be charged and how it is invoiced and paid out. The cost
 * components are handed back by type, for use in rates and declarations; the methods are handed
 * back by the role they play. Both functions insert new records at each call, so they belong to
 * the first filling of an agency. Records that nothing has to refer to are inserted but not
 * returned.
 */
import type { CostComponentType } from '@/domain/records/enumKeys'
import type { InvoiceMethod, InvoicePreferences, PayoutMethod } from '@/domain/records/paymentMethods'
import type { CostComponent, ExpenseSettings } from '@/domain/records/rates'
import type { Demo } from '../demo'

/**
 * The default for clients and workers alike: weekly, with one invoice per location. Self-billing
 * takes it over except for the location.
 */
export const groupedInvoices: InvoicePreferences = {
  automatic_processing: 'Weekly',
  group_by_location: true,
  group_by_cost_center: false,
  group_by_month: false,
  group_by_role: false,
}

/**
 * The record type demands an entry for each component type, so a new type does not compile until
 * it is given a component.
 */
export interface DemoCosts {
  components: Record<CostComponentType, CostComponent>
  /**
   * The same record as the one under TravelExpenses, by a shorter name.
   */
  travel: CostComponent
  parking: CostComponent
}

/**
 * What the agency adds on top. These have a default VAT rate of their own; for the other types it
 * is null.
 */
const feeTypes: readonly CostComponentType[] = [
  'MediationPercentage',
  'MediationAmount',
  'CostsPercentage',
  'CostsAmount',
]

/**
 * Whatever is not passed gets a neutral value: no short title becomes null, no expense settings an
 * empty object.
 */
export function addCostComponents({ database }: Demo): DemoCosts {
  const add = (type: CostComponentType, title: string, shortTitle?: string, expense: ExpenseSettings = {}) =>
    database.insert('costComponents', {
      title,
      short_title: shortTitle ?? null,
      icon: null,
      type,
      payable_by: 'Client',
      default_vat_rate: feeTypes.includes(type) ? 'High' : null,
      expense_settings: expense,
    })
  // Made before the result, because it is needed there twice and must remain a single record. A
  // journey of 30 kilometres comes to 6.90.
  const travel = add('TravelExpenses', 'Reiskosten per kilometer', 'Reiskosten', {
    expense_type: 'Units',
    unit_label: 'km',
    amount_per_unit: 0.23,
    min_value: 1,
    max_value: 200,
    unit_step: 1,
  })
  const parking = add('Expenses', 'Parkeerkosten', 'Parkeren', { expense_type: 'Amount', max_value: 50 })
  // A second component of the type TravelExpenses, counted in minutes. The result has room for one
  // per type, so this one is found only through the database.
  add('TravelExpenses', 'Reistijd', 'Reistijd', {
    expense_type: 'Minutes',
    percentage_of_hourly_base_rate: 100,
    unit_step: 5,
    max_value: 120,
  })
  return {
    travel,
    parking,
    components: {
      SalaryBase: add('SalaryBase', 'Uurloon', 'Loon'),
      SalarySurcharge: add('SalarySurcharge', 'Onregelmatigheidstoeslag', 'ORT'),
      TravelExpenses: travel,
      Expenses: parking,
      MediationPercentage: add('MediationPercentage', 'Bemiddeling (percentage)', 'Marge %'),
      MediationAmount: add('MediationAmount', 'Bemiddeling per uur', 'Marge'),
      CostsPercentage: add('CostsPercentage', 'Werkgeverslasten', 'Lasten'),
      CostsAmount: add('CostsAmount', 'Administratiekosten per uur', 'Administratie'),
      Other: add('Other', 'Correctie vorige periode', 'Correctie'),
    },
  }
}

/**
 * The methods that other records can refer to. There is one payout method for each of the two
 * labour relations.
 */
export interface DemoMethods {
  invoices: InvoiceMethod
  salaried: PayoutMethod
  selfEmployed: PayoutMethod
}

/**
 * The words in square brackets are placeholders and are stored as they stand; nothing here fills
 * them in.
 */
const invoiceInstructions =
  'We verzoeken je om het totaalbedrag binnen [betaaltermijn] dagen over te maken naar rekeningnummer ' +
  '**[iban]**, ten name van **[rekeninghouder]**, onder vermelding van het factuurnummer ([factuurnummer]).'

/**
 * Shared by the platform's invoices and self-billing, so a change shows in both. Self-billing
 * replaces the 30 days by 14.
 */
const texts = {
  due_after_days: 30,
  invoice_instructions: invoiceInstructions,
  invoice_instructions_credit: 'Het bedrag wordt binnenkort teruggestort op je rekening.',
  show_week_numbers_on_invoice: true,
}

export function addPaymentMethods({ database, name, mailDomain }: Demo): DemoMethods {
  // Has to be inserted first, as the fee for self-billing below refers to its id.
  const invoices = database.insert('invoiceMethods', {
    title: 'Facturen van het platform',
    adapter: 'Dovrania',
    shift_filter: { q: [] },
    private_adapter_settings: {
      ...texts,
      invoice_number_prefix: 'F-',
      tenant_sender_information: {
        name,
        address: 'Biltstraat 101\n3572AL Utrecht',
        phone_number: '+31301234567',
        email: `facturen@${mailDomain}`,
        iban: 'NL91ABNA0417164300',
        iban_account_holder: name,
        vat_registration_number: 'NL001234567B01',
        chamber_of_commerce_number: '30123456',
      },
    },
    default_preferences_client: groupedInvoices,
    default_preferences_worker: groupedInvoices,
    sort_order: 1,
  })
  // Second in order, and not returned.
  database.insert('invoiceMethods', {
    title: 'Export voor de boekhouding',
    adapter: 'Spreadsheet',
    shift_filter: { q: [] },
    private_adapter_settings: {
      columns: ['id', 'date', 'client.name', 'location.name', 'worker_rate', 'client_rate'],
      add_amount_columns: true,
      add_expense_columns: true,
    },
    sort_order: 2,
  })
  const salaried = database.insert('payoutMethods', {
    title: 'Loonadministratie',
    labor_relation: 'Salaried',
    adapter: 'Easyflex',
    tenant_is_cashier: true,
    vat_rate_for_client: 'High',
    payout_fees: [],
  })
  // Has a fee of 2.5 for each invoice, whatever the number of hours on it. In the settings the own
  // values come after the shared ones, since the last one wins.
  const selfEmployed = database.insert('payoutMethods', {
    title: 'Selfbilling voor zzp',
    labor_relation: 'SelfEmployed',
    adapter: 'SelfBilling',
    tenant_is_cashier: true,
    vat_rate_for_client: 'High',
    payout_fees: [
      {
        title: 'Administratiekosten self-billing',
        unit: 'Invoice',
        value_type: 'Amount',
        value: 2.5,
        invoice_method_id: invoices.id,
        vat_rate: 'High',
        fee_category: 'SelfBilling',
      },
    ],
    private_adapter_settings: { ...texts, due_after_days: 14, always_use_client_address: false },
    public_adapter_settings: { allow_opt_out: true, allow_opt_in_by_worker: true },
    default_preferences: { ...groupedInvoices, group_by_location: false },
  })
  return { invoices, salaried, selfEmployed }
}
