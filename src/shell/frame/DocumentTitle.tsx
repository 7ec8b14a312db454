import { useEffect } from 'react'
import { useTenant } from '@/core/tenant/context'
import { useDocumentTitle } from '../page/documentTitle'

/** Names the browser's window after the page that shows. */
export function DocumentTitle() {
  const { name } = useTenant().tenant
  const { documentTitle } = useDocumentTitle()
  useEffect(() => {
    document.title = documentTitle ? `${documentTitle} - ${name}` : name
  }, [documentTitle, name])
  return null
}
