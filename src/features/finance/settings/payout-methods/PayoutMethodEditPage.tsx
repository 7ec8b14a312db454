import { SettingsEditPage } from '@/blocks/settings/SettingsEditPage'
import type { PayoutMethod } from '@/domain/records/paymentMethods'
import { PayoutMethodForm } from './PayoutMethodForm'

export const PayoutMethodEditPage = ({ payoutMethod }: { payoutMethod: PayoutMethod }) => (
  <SettingsEditPage resource="payout_methods" model={payoutMethod} i18nPrefix="settings.payout-methods.edit">
    <PayoutMethodForm payoutMethod={payoutMethod} />
  </SettingsEditPage>
)
