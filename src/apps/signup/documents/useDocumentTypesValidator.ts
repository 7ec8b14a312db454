import { useAuth } from '@/core/auth/context'
import { useSyncResource } from '@/core/store/readers'
import { validateDocumentTypes } from './documentSelections'

type Data = Parameters<typeof validateDocumentTypes>[0]
type Selections = Parameters<typeof validateDocumentTypes>[1]

/** The check of a form with documents, given what is asked in each of its lists. */
export function useDocumentTypesValidator(selections: Selections) {
  const userType = useAuth().user?.type
  const documentTypes = useSyncResource('documentTypes')
  return (data: Data) =>
    validateDocumentTypes(data, selections, {
      userType,
      findType: (wanted) => documentTypes.find(({ id }) => id === wanted),
    })
}
