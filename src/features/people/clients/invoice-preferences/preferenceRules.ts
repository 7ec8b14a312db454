import { orderBy } from 'es-toolkit'
import type { ClientInvoicePreference } from '@/domain/records/people'

/** Holds for all of the client's invoices that no other preference is about. */
export const isGeneralPreference = ({
  location_ids,
  role_ids,
}: Pick<ClientInvoicePreference, 'location_ids' | 'role_ids'>): boolean =>
  !location_ids?.length && !role_ids?.length

/** The highest goes first, and of equals the last that was made. */
export const sortPreferences = <Preference extends Pick<ClientInvoicePreference, 'sort_order'>>(
  preferences: readonly Preference[],
): Preference[] => orderBy(preferences.toReversed(), ['sort_order'], ['desc'])
