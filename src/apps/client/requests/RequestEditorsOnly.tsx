import type { ReactNode } from 'react'
import { useI18n } from '@/core/i18n/useI18n'
import type { RecordId } from '@/domain/records/values'
import { Box } from '@/ui/primitives/layout/Box'
import { Callout } from '@/ui/primitives/notices/Callout'
import { useCanManageLocation } from './model/useCanManageLocation'

interface RequestEditorsOnlyProps {
  locationId: RecordId
  requestPath: string
  children: ReactNode
}

/** Who may only look at a request is told so, before they fill in a form that will be refused. */
export function RequestEditorsOnly({ locationId, requestPath, children }: RequestEditorsOnlyProps) {
  const { t } = useI18n('client.requests')
  if (useCanManageLocation(locationId)) return children
  return (
    <Box padding={2}>
      <Callout
        title={t('read-only.title')}
        message={t('read-only.message')}
        actions={[
          { key: 'request', icon: 'arrow-left', label: t('optation.view-request'), uri: requestPath },
        ]}
      />
    </Box>
  )
}
