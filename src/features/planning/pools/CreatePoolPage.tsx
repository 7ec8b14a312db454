/*
 * Puts the form for a new pool on a page of the Form type.
 */
import { Page } from '@/shell/page/Page'
import { CreatePoolForm } from './CreatePoolForm'

export const CreatePoolPage = () => (
  <Page type="Form">
    <CreatePoolForm />
  </Page>
)
