/*
 * Gives the list, create and edit pages for signing methods. The list has an action that leads to
 * the create page, and each row links to the edit page of its method. Both of those draw the same
 * form, which makes a new method unless it is given one.
 */
import { SettingsEditPage } from '@/blocks/settings/SettingsEditPage'
import { useI18n } from '@/core/i18n/useI18n'
import { staffRoutes } from '@/core/routes/staffRoutes'
import { useColumns } from '@/domain/cells/useColumns'
import { SigningAdapter } from '@/domain/enums/adapters'
import type { SigningMethod } from '@/domain/records/contracts'
import { DataView } from '@/shell/dataviews/DataView'
import type { DataViewAttribute } from '@/shell/dataviews/list/attribute'
import { ResourceViewProvider } from '@/shell/dataviews/ResourceViewProvider'
import { Page } from '@/shell/page/Page'
import { SigningMethodForm } from './SigningMethodForm'

/**
 * Worked out once, for both the add action and the row links.
 */
const routes = staffRoutes.settings('signingMethods')

/** The ways in which contracts are signed. */
export function SigningMethodsListPage() {
  const { t } = useI18n('settings.signing-methods')
  // The empty dependency list fits because the columns use nothing from the component; a column
  // that does would have to be named there.
  const attributes = useColumns<DataViewAttribute<SigningMethod>>(
    () => [
      { accessor: 'id', table: { fixedWidth: 80 } },
      { accessor: 'title', listRole: 'title' },
      { accessor: 'adapter', dataType: SigningAdapter, listRole: 'tag' },
    ],
    [],
  )
  return (
    <ResourceViewProvider resource="signingMethods">
      <Page type="Table" actions={[{ key: 'add', icon: 'plus', label: t('add'), uri: routes.create }]}>
        <DataView<SigningMethod> attributes={attributes} linkTo={({ id }) => routes.edit(id)} />
      </Page>
    </ResourceViewProvider>
  )
}

/**
 * No method is passed, which is what makes the form create one.
 */
export const SigningMethodCreatePage = () => (
  <Page type="Form">
    <SigningMethodForm />
  </Page>
)

/**
 * The page and the form get the same record; the form needs it to edit this method rather than add
 * another.
 */
export const SigningMethodEditPage = ({ signingMethod }: { signingMethod: SigningMethod }) => (
  <SettingsEditPage
    resource="signing_methods"
    model={signingMethod}
    i18nPrefix="settings.signing-methods.edit"
  >
    <SigningMethodForm signingMethod={signingMethod} />
  </SettingsEditPage>
)
