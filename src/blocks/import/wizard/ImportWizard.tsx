import styled from '@emotion/styled'
import { differenceBy } from 'es-toolkit'
import { useMemo, useRef, useState } from 'react'
import { useFeedback } from '@/core/feedback/context'
import { useBundleTranslator } from '@/core/i18n/useI18n'
import { ErrorMessage } from '@/ui/errors/ErrorMessage'
import { Toggle } from '@/ui/inputs/choices/Toggle'
import { Box } from '@/ui/primitives/layout/Box'
import { CenteredContent } from '@/ui/primitives/layout/CenteredContent'
import { Grid } from '@/ui/primitives/layout/Grid'
import { Panel } from '@/ui/primitives/layout/Panel'
import { PlainHeading } from '@/ui/primitives/text/PlainHeading'
import { StepIndicatorPanel } from '@/ui/wizard/StepIndicatorPanel'
import type { ImportMapping, ImportState } from '../importTypes'
import { simplifyHeader } from '../mapping/autoMapImportColumns'
import { ColumnMappingProvider } from '../mapping/ColumnMappingProvider'
import { leaveNamedChoices } from '../mapping/leaveNamedChoices'
import { ImportDataGrid, type ImportDataGridHandle } from '../review/ImportDataGrid'
import { ExcelSourcePicker } from '../source/ExcelSourcePicker'
import { useImport } from '../state/useImport'
import { ColumnMappingTable } from './ColumnMappingTable'
import { ImportExplanation } from './ImportExplanation'

const stepOfState: Record<ImportState, number> = {
  WaitingForConnection: 1,
  WaitingForImporter: 2,
  ReadyForImport: 3,
  Importing: 3,
  Done: 4,
}

/** The steps of an import, from the file to what it has made. Stands in an `ImportProvider`. */
export function ImportWizard() {
  const t = useBundleTranslator('modules.imports.excel')
  const feedback = useFeedback()
  const { state, error, setConnection, setImporter } = useImport()
  const earlier = useEarlierMapping()
  const grid = useRef<ImportDataGridHandle>(null)
  const step = stepOfState[state]
  // what is being imported must not be sent a second time
  const canGoBack = state !== 'Importing' && state !== 'Done'

  async function goBack(leave: () => void) {
    const losesWork = grid.current?.hasCorrections()
    if (losesWork && !(await feedback?.showConfirmDialog(t('drop-corrections')))) return
    earlier.keepPresent()
    leave()
  }

  function chooseFile() {
    earlier.leaveSheet()
    setImporter(undefined)
    setConnection(undefined)
  }

  return (
    <Column>
      <Box margin={[0, 2, 2]}>
        <StepIndicatorPanel
          currentStep={step}
          steps={[
            {
              label: t('steps.select-file'),
              icon: 'file-upload',
              onClick: canGoBack ? () => goBack(chooseFile) : undefined,
            },
            {
              label: t('steps.map-columns'),
              icon: 'table-columns',
              onClick: canGoBack ? () => goBack(() => setImporter(undefined)) : undefined,
            },
            { label: t('steps.review'), icon: 'list-check' },
            { label: t('steps.import'), icon: 'cloud-upload' },
          ]}
        />
      </Box>
      {Boolean(error) && (
        <Box margin={[0, 2, 2]}>
          <ErrorMessage error={error} onTurn={(turned) => grid.current?.showRowOf(turned)} />
        </Box>
      )}
      <Step key={step} ref={step > 1 ? takeFreeFocus : undefined} tabIndex={-1}>
        {step === 1 && (
          <Panel>
            <Grid md={2} gap={4} padded inline>
              <div>
                <ExcelSourcePicker />
                {earlier.mapping && (
                  <Box padding={3}>
                    <Toggle
                      label={t('use-last-importer')}
                      labelIcon="history"
                      isChecked={earlier.isUsed}
                      onChange={earlier.setIsUsed}
                    />
                  </Box>
                )}
              </div>
              <ImportExplanation />
            </Grid>
          </Panel>
        )}
        {step === 2 && (
          <ColumnMappingProvider
            withImporter={earlier.isUsed ? earlier.mapping : undefined}
            mappingReader={earlier.presentReader}
          >
            <ColumnMappingTable />
          </ColumnMappingProvider>
        )}
        {step === 3 && <ImportDataGrid ref={grid} />}
        {step === 4 && (
          <CenteredContent>
            <PlainHeading icon="check-circle" iconColor="success">
              {t('done')}
            </PlainHeading>
          </CenteredContent>
        )}
      </Step>
    </Column>
  )
}

/** What columns were matched to before, in this import or the last one: the next file can start from it. */
function useEarlierMapping() {
  const { importer, lastUsedImporter, templateColumns } = useImport()
  const [kept, setKept] = useState<ImportMapping>()
  const [isUsed, setIsUsed] = useState(true)
  const presentReader = useRef<() => ImportMapping | undefined>(null)
  // by now somebody else may be called like the one who was meant
  const last = useMemo(
    () => lastUsedImporter && leaveNamedChoices(lastUsedImporter, templateColumns),
    [lastUsedImporter, templateColumns],
  )
  const mapping = kept ?? last

  /** Hundreds of names may have been matched by hand, and only the file be wrong. */
  function keepPresent() {
    const present = presentReader.current?.() ?? importer
    if (!present) return
    // what this file doesn't have, the next one may have again
    const earlier = isUsed ? (mapping?.columns ?? []) : []
    const others = differenceBy(earlier, present.columns, ({ label }) => simplifyHeader(label))
    setKept({ ...present, columns: [...present.columns, ...others] })
    setIsUsed(true)
  }

  /** What was only about this one isn't about the next. */
  const leaveSheet = () => setKept((present) => present && leaveNamedChoices(present, templateColumns))

  return { mapping, isUsed, setIsUsed, presentReader, keepPresent, leaveSheet }
}

/** The button that led here went with its step: the keyboard goes on in the new one. */
function takeFreeFocus(step: HTMLElement | null) {
  if (document.activeElement === document.body) step?.focus({ preventScroll: true })
}

const Column = styled.div`
  flex: 1 1 auto;
  display: flex;
  flex-direction: column;
  height: 100%;
  min-width: 0;
  min-height: 0;
  /* on a low screen, or below many mistakes, what stands above the rows scrolls away */
  overflow-y: auto;
`

const Step = styled.div`
  flex: 1 1 auto;
  display: flex;
  flex-direction: column;
  min-height: min(18rem, 100%);
  outline: none;
`
