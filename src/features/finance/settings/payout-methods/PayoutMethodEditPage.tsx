/*
 * Edits a payout method, and wraps the question about deleting it in PayoutMethodUsage, which
 * holds back its children until the usage is read. The notice gets no newAdapter here: after a
 * deletion just the other methods can keep self-billing going.
 */
import { SettingsEditPage } from '@/blocks/settings/SettingsEditPage'
import type { PayoutMethod } from '@/domain/records/paymentMethods'
import { EndOfSelfBillingNotice } from './EndOfSelfBillingNotice'
import { PayoutMethodForm } from './PayoutMethodForm'
import { PayoutMethodUsage } from './PayoutMethodUsage'

export const PayoutMethodEditPage = ({ payoutMethod }: { payoutMethod: PayoutMethod }) => (
  <SettingsEditPage
    resource="payout_methods"
    model={payoutMethod}
    i18nPrefix="settings.payout-methods.edit"
    renderUsage={(question) => (
      <PayoutMethodUsage id={payoutMethod.id}>
        <EndOfSelfBillingNotice payoutMethod={payoutMethod} margin={[0, 0, 3]} />
        {question}
      </PayoutMethodUsage>
    )}
  >
    <PayoutMethodForm payoutMethod={payoutMethod} />
  </SettingsEditPage>
)
