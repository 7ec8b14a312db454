/*
 * Maps each invoice adapter and payout adapter to the React components that edit its settings,
 * split into private and public forms. Both maps are typed over all adapter names, so each name
 * needs an entry.
 */
import type { ComponentType } from 'react'
import type { InvoiceAdapter, PayoutAdapter } from '@/domain/enums/adapters'
import { PlatformInvoiceSettings } from './PlatformInvoiceSettings'
import { SelfBillingPublicSettings, SelfBillingSettings } from './SelfBillingSettings'
import { SpreadsheetColumnsSettings } from './SpreadsheetColumnsSettings'

/** The fields for the settings of an adapter. */
export interface AdapterSettingsForms {
  /** For what only staff see. */
  private?: ComponentType
  public?: ComponentType
}

export const invoiceSettingsForms: Record<InvoiceAdapter, AdapterSettingsForms> = {
  Spreadsheet: { private: SpreadsheetColumnsSettings },
  Dovrania: { private: PlatformInvoiceSettings },
}

/**
 * Easyflex has no forms, yet keeps its empty entry so that a lookup gives an object.
 */
export const payoutSettingsForms: Record<PayoutAdapter, AdapterSettingsForms> = {
  Spreadsheet: { private: SpreadsheetColumnsSettings },
  SelfBilling: { private: SelfBillingSettings, public: SelfBillingPublicSettings },
  Easyflex: {},
}
