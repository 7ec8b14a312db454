/*
 * Puts the details of a single alert on a content page of their own.
 */
import type { ShiftAlert } from '@/domain/records/shifts'
import { Page } from '@/shell/page/Page'
import { ShiftAlertDetails } from './ShiftAlertDetails'

export const ShiftAlertPage = ({ shiftAlert }: { shiftAlert: ShiftAlert }) => (
  <Page type="Content">
    <ShiftAlertDetails alert={shiftAlert} />
  </Page>
)
