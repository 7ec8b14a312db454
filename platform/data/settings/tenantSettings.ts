/*
 * Stores the settings of the demo organisation, one record for each type of setting. The values
 * are first gathered in one typed object, from the demo's name and mail domain, the colours of the
 * chosen brand and the administrator, and then written in a loop. The administrator must exist
 * beforehand, because the communication settings hold that user's id.
 */
import { tenantSettingTypeKeys } from '@/domain/records/enumKeys'
import type { TenantSettingsByType } from '@/domain/records/tenantSettings'
import { type BrandName, buildBrandTheme } from '../catalogue/themes'
import { type Demo, dutch } from '../demo'
import type { DemoStaff } from '../people/staff'

export function addTenantSettings(demo: Demo, { administrator }: DemoStaff, brand: BrandName): void {
  const { database, name, mailDomain } = demo
  // The public theme gets only the light colours; the Theme setting gets both sets.
  const { colors, colorsDarkMode } = buildBrandTheme(brand)
  // The type ties each key to the shape of its own settings, so a wrong field fails to compile. A
  // type without particular values has an empty object.
  const settings: TenantSettingsByType = {
    Email: { from: { name, email: `hallo@${mailDomain}` }, logo_file_ids: [], driver: 'log' },
    Storage: {},
    Invoices: {
      default_vat_rate_for_worker_hours: 'High',
      tenant_billing_address: `${name}\nBiltstraat 101\n3572AL Utrecht`,
    },
    PublicTheme: { theme: { colors }, font_css: '', logo_file_ids: [] },
    Privacy: { privacy_statement_url: `https://www.${mailDomain}/privacy` },
    Theme: { logo_file_ids: [], logo_dark_mode_file_ids: [], theme: { colors, colorsDarkMode } },
    Salary: {
      additional_rate_agreement_types: [{ key: 'weekend', label: 'Weekendtarief' }],
      debtor_iban: 'NL91ABNA0417164300',
      debtor_iban_account_holder: name,
    },
    Security: {},
    Contract: { labor_relations: ['Salaried', 'SelfEmployed'] },
    SocialMedia: { social_sign_on_enabled: false, social_sign_on_providers: ['Google', 'LinkedIn'] },
    Communication: {
      channels: ['PushNotification', 'Email', 'SMS'],
      tenant_admin_user_ids: [administrator.id],
      email_signature: dutch(`Groet, het team van ${name}`),
      advertise_mobile_app_to_workers: true,
      advertise_mobile_app_to_clients: false,
      tenant_help_text: 'Op werkdagen zijn we bereikbaar van **8.00 tot 18.00 uur**.',
      tenant_help_email: `hallo@${mailDomain}`,
      tenant_help_phone_number: '+31301234567',
      tenant_help_whatsapp_phone_number: '+31612345678',
    },
    Matching: { max_distance: 50, receive_shift_alerts: true, receive_new_shift_notifications: false },
    Ai: {
      enable_chatbot: true,
      initial_message: 'Je helpt planners van een uitzendbureau.',
      open_ai_api_key: 'demo-sleutel',
      open_ai_organization: 'demo-organisatie',
    },
  }
  // The list of type keys decides what is stored and in which order, not the order of the object
  // above.
  for (const type of tenantSettingTypeKeys)
    database.insert('tenantSettings', { type, settings: settings[type] })
}
