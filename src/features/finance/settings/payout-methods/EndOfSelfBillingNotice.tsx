import { useI18n } from '@/core/i18n/useI18n'
import { useOptionalSyncResource } from '@/core/store/readers'
import type { PayoutAdapter } from '@/domain/enums/adapters'
import type { PayoutMethod } from '@/domain/records/paymentMethods'
import { InfoMessage } from '@/shell/page/InfoMessage'
import type { BoxProps } from '@/ui/primitives/layout/Box'

interface EndOfSelfBillingNoticeProps extends Pick<BoxProps, 'margin'> {
  payoutMethod: PayoutMethod
  /** The one that it gets; none when it is deleted. */
  newAdapter?: PayoutAdapter | null
}

/** Invoices of workers that still have to be paid would be out of reach. */
export function EndOfSelfBillingNotice({ payoutMethod, newAdapter, margin }: EndOfSelfBillingNoticeProps) {
  const { t } = useI18n('settings.payout-method.form')
  const others = useOptionalSyncResource('payoutMethods').filter(({ id }) => id !== payoutMethod.id)
  const isKept = [newAdapter, ...others.map(({ adapter }) => adapter)].includes('SelfBilling')
  if (payoutMethod.adapter !== 'SelfBilling' || isKept) return null
  return <InfoMessage iconColor="warning" message={t('ends-self-billing')} margin={margin} />
}
