/*
 * Lists the payouts through the shared BatchesIndexPage, which is told the resource, its routes,
 * its statuses and the attribute with the payout method.
 */
import { staffRoutes } from '@/core/routes/staffRoutes'
import { PayoutStatus } from '@/domain/finance/enums'
import { BatchesIndexPage } from '../declared-selection/BatchesIndexPage'

export const PayoutsIndexPage = () => (
  <BatchesIndexPage
    resource="payouts"
    texts="staff.payouts.index"
    createIcon="money-from-bracket"
    routes={staffRoutes.administration.payouts}
    methodAttribute="payout_method_id"
    statuses={PayoutStatus}
  />
)
