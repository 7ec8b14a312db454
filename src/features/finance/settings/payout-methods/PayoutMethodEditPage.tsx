import { SettingsEditPage } from '@/blocks/settings/SettingsEditPage'
import type { PayoutMethod } from '@/domain/records/paymentMethods'
import { PayoutMethodForm } from './PayoutMethodForm'
import { PayoutMethodUsage } from './PayoutMethodUsage'

export const PayoutMethodEditPage = ({ payoutMethod }: { payoutMethod: PayoutMethod }) => (
  <SettingsEditPage
    resource="payout_methods"
    model={payoutMethod}
    i18nPrefix="settings.payout-methods.edit"
    usage={payoutMethod && <PayoutMethodUsage id={payoutMethod.id} />}
  >
    <PayoutMethodForm payoutMethod={payoutMethod} />
  </SettingsEditPage>
)
