import { type EnumMeta, type KeyOf, registerEnum } from '@/core/enums/registry'
import {
  invoiceAdapterKeys,
  payoutAdapterKeys,
  type SigningTemplateFieldType,
  signingAdapterKeys,
} from '@/domain/records/enumKeys'
import type { InvoiceMethod, PayoutMethod } from '@/domain/records/paymentMethods'

// the server fills in what stands between brackets
const invoiceTexts = {
  due_after_days: 30,
  show_week_numbers_on_invoice: false,
  invoice_instructions:
    'We verzoeken je om het totaalbedrag binnen [betaaltermijn] dagen over te maken naar rekeningnummer **[iban]**, ten name van **[rekeninghouder]**, onder vermelding van het factuurnummer ([factuurnummer]).',
  invoice_instructions_credit: 'Het bedrag zal binnenkort worden teruggestort op je rekening.',
}

interface PaymentAdapter<Method extends InvoiceMethod | PayoutMethod> extends EnumMeta {
  /** Fill what a method's form leaves empty when the adapter is chosen. */
  defaultPrivateSettings?: Method['private_adapter_settings']
  defaultPublicSettings?: Method['public_adapter_settings']
  /** Invoices can be grouped by location, role and so on. */
  enableGroupingPreferences?: boolean
}

interface InvoiceAdapterMeta extends PaymentAdapter<InvoiceMethod> {
  /** An invoice can hold fees beside declared hours. */
  supportsFees?: boolean
}

const invoiceAdapters: Record<(typeof invoiceAdapterKeys)[number], InvoiceAdapterMeta> = {
  Spreadsheet: {
    icon: 'file-excel',
    color: 'primary',
    defaultPrivateSettings: {
      add_amount_columns: true,
      add_expense_columns: true,
      fixed_percentage_columns: null,
    },
  },
  Dovrania: {
    icon: 'dovrania',
    defaultPrivateSettings: invoiceTexts,
    enableGroupingPreferences: true,
    supportsFees: true,
  },
}

/** The services that make invoices. */
export const InvoiceAdapter = registerEnum('InvoiceAdapter', invoiceAdapterKeys, invoiceAdapters)
export type InvoiceAdapter = KeyOf<typeof InvoiceAdapter>

const payoutAdapters: Record<(typeof payoutAdapterKeys)[number], PaymentAdapter<PayoutMethod>> = {
  Spreadsheet: { icon: 'file-excel', color: 'primary' },
  SelfBilling: {
    icon: 'money-bill-transfer',
    color: 'tertiary',
    defaultPrivateSettings: { always_use_client_address: false, ...invoiceTexts },
    defaultPublicSettings: { allow_opt_out: true },
    enableGroupingPreferences: true,
  },
  Easyflex: { icon: 'easyflex', color: 'secondary' },
}

/** The services through which workers are paid. */
export const PayoutAdapter = registerEnum('PayoutAdapter', payoutAdapterKeys, payoutAdapters)
export type PayoutAdapter = KeyOf<typeof PayoutAdapter>

interface SigningAdapterMeta extends EnumMeta {
  /** A contract type needs a PDF on which fields are placed. */
  requiresTemplateFile?: boolean
  template?: { allowedFieldTypes: readonly SigningTemplateFieldType[] }
  /** A signed contract comes with a report of who signed when. */
  providesAuditTrail?: boolean
}

const signingAdapters: Record<(typeof signingAdapterKeys)[number], SigningAdapterMeta> = {
  Dovrania: {
    icon: 'dovrania',
    color: 'primary',
    requiresTemplateFile: true,
    template: { allowedFieldTypes: ['Signature', 'Initials', 'CurrentDate', 'TextInput'] },
    providesAuditTrail: true,
  },
}

/** The services with which contracts are signed. */
export const SigningAdapter = registerEnum('SigningAdapter', signingAdapterKeys, signingAdapters)
export type SigningAdapter = KeyOf<typeof SigningAdapter>
