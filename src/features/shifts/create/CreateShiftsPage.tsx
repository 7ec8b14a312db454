/*
 * Puts the form for new shifts on a page, with its defaults.
 */
import { Page } from '@/shell/page/Page'
import { CreateShiftsForm } from './CreateShiftsForm'

export const CreateShiftsPage = () => (
  <Page type="Form">
    <CreateShiftsForm />
  </Page>
)
