/*
 * Shows staff the table of signup flows and the pages where one is made or changed. A row of the
 * table leads to the edit page and the add action to the create page, both through the same routes
 * object. Both pages draw the same form, which gets a record on the edit page and none on the
 * create page.
 */
import { useI18n } from '@/core/i18n/useI18n'
import { staffRoutes } from '@/core/routes/staffRoutes'
import { useColumns } from '@/domain/cells/useColumns'
import { UserType } from '@/domain/enums/people'
import type { SignupFlow } from '@/domain/records/settings'
import { DataView } from '@/shell/dataviews/DataView'
import type { DataViewAttribute } from '@/shell/dataviews/list/attribute'
import { ResourceViewProvider } from '@/shell/dataviews/ResourceViewProvider'
import { Page } from '@/shell/page/Page'
import { useReadPageAfterSync } from '@/shell/routes/useReadPageAfterSync'
import { Text } from '@/ui/primitives/text/Text'
import { TextLink } from '@/ui/primitives/text/TextLink'
import { SignupFlowForm } from './SignupFlowForm'
import { useTenantPublicUrl } from './useTenantPublicUrl'

const routes = staffRoutes.settings('signupFlows')

/** The public pages where people sign up. */
export function SignupFlowsIndexPage() {
  const { t, word } = useI18n('settings.signup-flows')
  // The columns are built from word, so it is named as a dependency: without it the header could
  // stay in the former language after a switch.
  const attributes = useColumns<DataViewAttribute<SignupFlow>>(
    () => [
      { accessor: 'id', table: { fixedWidth: 80 } },
      { accessor: 'user_type', dataType: UserType, listRole: 'tag', table: { fixedWidth: 150 } },
      { accessor: 'slug', header: word('url'), listRole: 'meta', render: UrlCell, width: 2 },
      { accessor: 'title', listRole: 'title' },
    ],
    [word],
  )
  return (
    <ResourceViewProvider resource="signupFlows">
      <Page type="Table" actions={[{ key: 'add', icon: 'plus', label: t('add'), uri: routes.create }]}>
        <DataView<SignupFlow> attributes={attributes} linkTo={({ id }) => routes.edit(id)} />
      </Page>
    </ResourceViewProvider>
  )
}

function UrlCell({ row: { slug, is_enabled } }: { row: SignupFlow }) {
  const { t } = useI18n('settings.signup-flows')
  // A slug of zorg-2027 becomes the path /inschrijven/zorg-2027 on the tenant's first domain. The
  // hook is called before is_enabled is looked at, as React needs the same hooks on each render.
  const url = useTenantPublicUrl()(`/inschrijven/${slug}`)
  return is_enabled ? (
    <TextLink href={url} target="_blank">
      {url}
    </TextLink>
  ) : (
    <Text muted>{t('not-enabled')}</Text>
  )
}

export const SignupFlowCreatePage = () => (
  <Page type="Grid">
    <SignupFlowForm />
  </Page>
)

export function SignupFlowEditPage({ signupFlow }: { signupFlow: SignupFlow }) {
  useReadPageAfterSync('signupFlows', signupFlow.id)
  return (
    <Page type="Grid">
      <SignupFlowForm signupFlow={signupFlow} />
    </Page>
  )
}
