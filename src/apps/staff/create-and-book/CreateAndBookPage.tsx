/*
 * Puts the create-and-book flow in a form page without scroll.
 */
import { Page } from '@/shell/page/Page'
import { CreateAndBookShiftsFlow } from './CreateAndBookShiftsFlow'

export const CreateAndBookPage = () => (
  <Page type="Form" scroll={false}>
    <CreateAndBookShiftsFlow />
  </Page>
)
