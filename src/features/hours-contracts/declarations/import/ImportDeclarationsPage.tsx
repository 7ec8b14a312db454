/*
 * Wires the general import wizard to the declaring of hours. The template hook supplies the
 * columns, the wizard turns cells into rows, and the action sends those rows to the server. A
 * success leads on to the page of the new declarations; a failure goes back to the wizard with its
 * row messages extended.
 */
import type { ImportRow } from '@/blocks/import/importTypes'
import { ImportProvider } from '@/blocks/import/state/ImportProvider'
import { ImportWizard } from '@/blocks/import/wizard/ImportWizard'
import { useServerAction } from '@/core/actions/useServerAction'
import { writeTimeLimits } from '@/core/api/request'
import { useI18n } from '@/core/i18n/useI18n'
import { staffRoutes } from '@/core/routes/staffRoutes'
import type { ImportedDeclaration } from '@/domain/actions/declarations'
import { Page } from '@/shell/page/Page'
import { explainParts } from './explainParts'
import { useDeclarationImportTemplate } from './useDeclarationImportTemplate'

function useDeclarationImport() {
  const { t } = useI18n('modules.declaration-import')
  const importRows = useServerAction({
    action: 'import_declarations',
    timeLimit: writeTimeLimits.batch,
    // the template says what the wizard makes of the cells
    prepareData: (rows: ImportRow[]) => ({ rows: rows as (ImportRow & ImportedDeclaration)[] }),
    deserialize: true,
    // The answer counts as a list here, so its length is the number of declarations made.
    toastMessage: ({ length }) => t('created', { count: length }),
    // The ids of the new declarations go into the address, which is how the next page knows what
    // to show.
    redirectTo: ({ records }) => staffRoutes.administration.viewDeclarations(records.map(({ id }) => id)),
  })
  return (rows: ImportRow[]) =>
    importRows(rows).catch((error) => {
      // The error is thrown again, not swallowed, so the wizard still sees a failure. The rows go
      // along because only they tell which other row has the same worker and day.
      throw explainParts(error, rows, (row) => t('same-day', { row }))
    })
}

/** Declares hours from the rows of a spreadsheet. */
export const ImportDeclarationsPage = () => (
  <Page type="Form" scroll={false}>
    <ImportProvider template={useDeclarationImportTemplate()} action={useDeclarationImport()}>
      <ImportWizard />
    </ImportProvider>
  </Page>
)
