/*
 * Links to the page that holds the declaration settings of a shift, in a new tab. The kind of
 * model that the settings come from decides the icon, the label and the route. Without a model, or
 * with a kind that has no route here, an empty value is shown instead.
 */
import type { ReactNode } from 'react'
import { useBundleTranslator } from '@/core/i18n/useI18n'
import { staffRoutes } from '@/core/routes/staffRoutes'
import { labelled } from '@/core/text/labelled'
import type { DeclarationSettingsModel } from '@/domain/records/rates'
import type { Shift } from '@/domain/records/shifts'
import { LinkButton } from '@/ui/buttons/LinkButton'
import type { IconName } from '@/ui/icons/iconNames'
import { modelIcons } from '@/ui/icons/modelIcons'
import { EmptyValue } from '@/ui/primitives/EmptyValue'

interface SettingsModelLinkProps {
  shift: Shift
  model: DeclarationSettingsModel | null | undefined
}

interface SettingsSource {
  icon: IconName
  label: ReactNode
  uri: string
}

/** Where it is said which expenses can be declared on a shift. */
export function SettingsModelLink({ shift, model }: SettingsModelLinkProps) {
  const word = useBundleTranslator('words')
  const { client_id, client_rate_agreement_id, placement_id } = shift

  function findSource(): SettingsSource | undefined {
    switch (model?.$model) {
      // An agreement is reached through its client: the link opens the rates of the shift's
      // client, with the id of the agreement in the query. Both ids come from the shift.
      case 'ClientRateAgreement':
        return {
          icon: 'coins',
          label: `${word('client-rate-agreement')} #${client_rate_agreement_id}`,
          uri: `${staffRoutes.clients.show(client_id).rates}?klanttariefafspraak=${client_rate_agreement_id}`,
        }
      // Everything comes from the model here. With `||` an empty title also falls back to the id,
      // such as `#12`.
      case 'MarginFormula':
        return {
          icon: modelIcons.marginFormula.icon,
          label: labelled(word('margin-formula'), model.title || `#${model.id}`),
          uri: staffRoutes.settings('marginFormulas').edit(model.id),
        }
      case 'Placement':
        return {
          icon: modelIcons.placement.icon,
          label: `${word('placement')} #${placement_id}`,
          uri: staffRoutes.administration.placements.show(placement_id ?? model.id).overview,
        }
      // A missing model ends here too, because `model?.$model` is then undefined.
      default:
        return undefined
    }
  }

  const source = findSource()
  if (!source) return <EmptyValue />
  return <LinkButton icon={source.icon} label={source.label} linkTo={source.uri} openLinkInNewTab />
}
