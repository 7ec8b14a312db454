import type { TranslationValue } from '@/core/i18n/translationValue'
import { compact } from '@/core/util/lists'
import type { SignupFlow, SignupFlowDocumentType } from '@/domain/records/settings'

/** Also when it only asks for those of another kind of record than the user's. */
export const signupFlowHasDocuments = ({ document_types }: Pick<SignupFlow, 'document_types'>): boolean =>
  Object.values(document_types ?? {}).some((types) => types?.length)

/** The documents that a flow asks for, in the order in which they are shown and sent. */
export const listAskedDocuments = ({
  document_types,
  user_type,
}: Pick<SignupFlow, 'document_types' | 'user_type'>): SignupFlowDocumentType[] =>
  user_type === 'Worker'
    ? (document_types?.Worker ?? [])
    : [...(document_types?.Client ?? []), ...(document_types?.Location ?? [])]

export type SignupStepKey = 'account' | 'basics' | 'location' | 'documents' | 'welcome'

interface ShownStep {
  key: SignupStepKey
  /** What the agency calls it. */
  title?: TranslationValue | null
}

/** The steps that a flow leads through. */
export function listSignupSteps(flow: SignupFlow): ShownStep[] {
  const { fields_title, client_title, location_title, documents_title } = flow.display_options
  const isForClients = flow.user_type === 'Client'
  return compact<ShownStep>([
    { key: 'account' },
    { key: 'basics', title: isForClients ? client_title : fields_title },
    isForClients && { key: 'location', title: location_title },
    signupFlowHasDocuments(flow) && { key: 'documents', title: documents_title },
    { key: 'welcome' },
  ])
}
