/*
 * Imports the rows of a spreadsheet as one batch of shifts. The provider gets the columns, the
 * action that sends the rows and the questions to ask about them, and the wizard works inside it.
 * The action checks the rows, builds one request and turns a refusal into errors by row.
 */
import type { ImportRow } from '@/blocks/import/importTypes'
import { ImportProvider } from '@/blocks/import/state/ImportProvider'
import { ImportWizard } from '@/blocks/import/wizard/ImportWizard'
import { useServerAction } from '@/core/actions/useServerAction'
import { writeTimeLimits } from '@/core/api/request'
import { useBundleTranslator, useI18n } from '@/core/i18n/useI18n'
import { useSyncResource } from '@/core/store/readers'
import { labelled } from '@/core/text/labelled'
import { Page } from '@/shell/page/Page'
import { useShiftBatchDestination } from '../create/useShiftBatchDestination'
import { buildShiftImportRequest, type ShiftImportRow } from './shiftImportRequest'
import { findRowsWithoutFlow, toRowErrors } from './toRowErrors'
import { useConfirmShifts } from './useConfirmShifts'
import { useShiftImportTemplate } from './useShiftImportTemplate'

function useShiftImport() {
  const { t, word } = useI18n('modules.shift-import')
  const attribute = useBundleTranslator('attributes')
  const flowConfigurations = useSyncResource('flowConfigurations')
  const getDestination = useShiftBatchDestination()
  const createBatch = useServerAction({
    action: 'create_shift_batch',
    timeLimit: writeTimeLimits.batch,
    deserialize: true,
    toastMessage: ({ shifts }) => t('created', { count: shifts.length }),
    redirectTo: ({ records: [batch] }) => batch && getDestination(batch),
  })
  return async (importRows: ImportRow[]) => {
    // the template says what the wizard makes of the cells
    const rows = importRows as ShiftImportRow[]
    const missing = labelled(attribute('flow_configuration_id'), word('required'))
    // Has to come before the request is built: next to rows of flow 1, a row without a flow counts
    // as a second one, and the message would be about several flows instead of the empty cell.
    const refusal = findRowsWithoutFlow(rows, missing)
    if (refusal) throw refusal
    const request = buildShiftImportRequest(rows, flowConfigurations)
    if (!request) throw new Error(t('error.only-one-flow-configuration-allowed'))
    // Error paths count shifts, not rows. toRowErrors finds the rows by grouping them again, so it
    // needs the same rows in the same order as the request.
    await createBatch(request).catch((error) => {
      throw toRowErrors(error, rows)
    })
  }
}

/** Makes shifts of the rows of a spreadsheet. */
export const ShiftImportPage = () => (
  <Page type="Form" scroll={false}>
    <ImportProvider
      template={useShiftImportTemplate()}
      action={useShiftImport()}
      confirmRepeat={useConfirmShifts()}
    >
      <ImportWizard />
    </ImportProvider>
  </Page>
)
