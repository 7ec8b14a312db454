/*
 * Shows a contract that has just been made as a list of one item, with its number and period, in
 * place of the form that made it.
 */
import { ValidityPeriod } from '@/blocks/placements/ValidityPeriod'
import { useBundleTranslator } from '@/core/i18n/useI18n'
import type { Contract } from '@/domain/records/contracts'
import { CardList } from '@/shell/dataviews/list/CardList'
import { modelIcons } from '@/ui/icons/modelIcons'

interface CreatedContractCardProps {
  contract: Contract
  hasSigningMethod: boolean
}

/** What a row has made. */
export function CreatedContractCard({ contract, hasSigningMethod }: CreatedContractCardProps) {
  const t = useBundleTranslator('modules.contracts.missing.form.created')
  const { id, signing_status, valid_from, valid_through } = contract
  // Even with a signing method, a contract that is fully signed already has nothing left to send:
  // 'FullySigned' gives the title without a signing method, any other status the one with it.
  const isSent = hasSigningMethod && signing_status !== 'FullySigned'
  return (
    <CardList
      margin={0}
      items={[
        {
          id,
          icon: modelIcons.contract.icon,
          color: 'success',
          title: t(isSent ? 'with-signing-method' : 'without-signing-method'),
          meta: [
            { key: 'id', icon: 'hashtag', label: id },
            {
              key: 'period',
              icon: 'calendar-range',
              label: <ValidityPeriod validFrom={valid_from} validThrough={valid_through} />,
            },
          ],
        },
      ]}
    />
  )
}
