/*
 * Lets staff create and edit signup flows. What is sent is checked by the same schema as the staff
 * form, and then the slug is compared with the stored flows before anything is written.
 */
import { signupFlowSchema } from '@/apps/staff/signup-flows/signupFlowForm'
import type { SignupFlow } from '@/domain/records/settings'
import { invalidFields } from '../server/http/refusal'
import { type ActionContext, type ActionTable, defineAction, fromAnyBody, requireRecord } from './action'
import { checkedBy } from './workerProfile'

const flow = fromAnyBody(checkedBy<SignupFlow>(signupFlowSchema))

/** No two flows share an address. */
function requireOwnSlug({ database }: ActionContext, { id, slug }: SignupFlow): void {
  // Leaving out the flow's own id lets an edit keep its slug.
  const isTaken = database.all('signupFlows').some((other) => other.slug === slug && other.id !== id)
  if (isTaken) throw invalidFields({ slug: 'Dit adres is al in gebruik.' })
}

export const signupFlowActions: ActionTable = {
  create_signup_flow: defineAction(['Staff'], flow, (sent, context) => {
    requireOwnSlug(context, sent)
    // Spreading options that are missing gives an empty object, so a new flow has display_options
    // in any case.
    context.database.insert('signupFlows', { ...sent, display_options: { ...sent.display_options } })
  }),
  edit_signup_flow: defineAction(['Staff'], flow, (sent, context) => {
    const { id } = requireRecord(context, 'signupFlows', sent.id)
    requireOwnSlug(context, sent)
    context.database.update('signupFlows', id, sent)
  }),
}
