import { useEffect } from 'react'
import { useTenant } from '@/core/tenant/context'
import { useDocumentTitleValue } from '../page/documentTitle'

/** Names the browser's window after the page that shows. Tabs do so themselves. */
export function DocumentTitle() {
  const { name } = useTenant().tenant
  const { documentTitle } = useDocumentTitleValue()
  useEffect(() => {
    document.title = documentTitle ? `${documentTitle} - ${name}` : name
  }, [documentTitle, name])
  return null
}
