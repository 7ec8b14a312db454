import type { DeclarationSettings, DeclarationSettingsModel } from '@/domain/records/rates'
import type { Shift } from '@/domain/records/shifts'
import type { Database } from './database'

const withSource = (
  settings: DeclarationSettings | null | undefined,
  { id, $model, title }: DeclarationSettingsModel,
): DeclarationSettings | undefined =>
  settings ? { ...settings, settings_model: { id, $model, title } } : undefined

/** What can be declared on a shift: by its placement, else as agreed with the client, else by the margin formula. */
function findDeclarationSettings(database: Database, shift: Shift): DeclarationSettings | null {
  const placement = database.find('placements', shift.placement_id)
  const agreement = database.find('clientRateAgreements', shift.client_rate_agreement_id)
  const formula = database.find('marginFormulas', shift.margin_formula_id)
  return (
    (placement && withSource(placement.settings.declaration_settings, placement)) ??
    (agreement && withSource(agreement.declaration_settings, agreement)) ??
    (formula && withSource(formula.configuration.declaration_settings, formula)) ??
    null
  )
}

/** A shift as the declaring screens get it. */
export const withDeclarationSettings = (database: Database, shift: Shift): Shift => ({
  ...shift,
  declaration_settings: findDeclarationSettings(database, shift),
})
