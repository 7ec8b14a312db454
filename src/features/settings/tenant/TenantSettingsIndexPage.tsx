/*
 * Reads the tenant settings, asking only for their types, and lists them. The provider makes the
 * request and the part within it takes the result from the context, so that part must stay inside
 * the provider.
 */
import type { TenantSetting } from '@/domain/records/tenantSettings'
import { ApiResourceViewProvider } from '@/shell/dataviews/ApiResourceViewProvider'
import { useDataContext } from '@/shell/dataviews/dataContext'
import { ReadFailure } from '@/shell/dataviews/ReadFailure'
import { Page } from '@/shell/page/Page'
import { TenantSettingsList } from './TenantSettingsList'

// the list needs no secrets
const options = { fields: { tenant_settings: ['type'] } }

/** All that an agency sets for everyone. */
export const TenantSettingsIndexPage = () => (
  <ApiResourceViewProvider
    uri="/resources/tenant_settings"
    options={options}
    defaultSortBy={{ attribute: 'type', direction: 'asc' }}
  >
    <Page type="Content">
      <ListedSettings />
    </Page>
  </ApiResourceViewProvider>
)

/**
 * A failure is shown only when there are no records; otherwise the list stays.
 */
function ListedSettings() {
  // Without a context or records the list is empty.
  const { records = [], error, refetch } = useDataContext<TenantSetting>() ?? {}
  if (error && !records.length) return <ReadFailure error={error} onRetry={refetch} />
  return <TenantSettingsList settings={records} />
}
