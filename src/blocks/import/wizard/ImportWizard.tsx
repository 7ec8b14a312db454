/*
 * Shows the step of an import that its state calls for and keeps column mappings across steps and
 * files. `useImport` holds the connection, importer and state; `useEarlierMapping` holds what was
 * matched before and offers it to the mapping step. Going back runs through `goBack`, which asks
 * before corrections are lost, keeps the present mapping and then clears the importer, and for
 * another file the connection too.
 */
import styled from '@emotion/styled'
import { useMemo, useRef, useState } from 'react'
import { useFeedback } from '@/core/feedback/context'
import { useBundleTranslator } from '@/core/i18n/useI18n'
import { compact } from '@/core/util/lists'
import { ErrorMessage } from '@/ui/errors/ErrorMessage'
import { Toggle } from '@/ui/inputs/choices/Toggle'
import { Box } from '@/ui/primitives/layout/Box'
import { CenteredContent } from '@/ui/primitives/layout/CenteredContent'
import { Grid } from '@/ui/primitives/layout/Grid'
import { Panel } from '@/ui/primitives/layout/Panel'
import { PlainHeading } from '@/ui/primitives/text/PlainHeading'
import { StepIndicatorPanel } from '@/ui/wizard/StepIndicatorPanel'
import type { ImportMapping, ImportState } from '../importTypes'
import { ColumnMappingProvider } from '../mapping/ColumnMappingProvider'
import { type FormerSheet, findCorrectedMapping, findEarlierMapping } from '../mapping/findEarlierMapping'
import { ImportDataGrid, type ImportDataGridHandle } from '../review/ImportDataGrid'
import { ExcelSourcePicker } from '../source/ExcelSourcePicker'
import { useImport } from '../state/useImport'
import { ColumnMappingTable } from './ColumnMappingTable'
import { ImportExplanation } from './ImportExplanation'

/**
 * Importing shares step 3 with ReadyForImport, so the key of `Step` stays the same and the grid,
 * with its corrections, isn't mounted anew when the import starts.
 */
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
  // Filled while the grid of step 3 is mounted. In step 2 it is null, so going back from there
  // asks nothing.
  const grid = useRef<ImportDataGridHandle>(null)
  const step = stepOfState[state]
  // what is being imported must not be sent a second time
  const canGoBack = state !== 'Importing' && state !== 'Done'

  async function goBack(leave: () => void) {
    const losesWork = grid.current?.hasCorrections()
    // Without a feedback context the awaited answer is undefined, which counts as a refusal: the
    // corrections stay and so does the step.
    if (losesWork && !(await feedback?.showConfirmDialog(t('drop-corrections')))) return
    // Has to come before `leave`: `chooseFile` calls `leaveSheet`, whose `setPresent(undefined)`
    // must be the last to set it. The other way round, the mapping of the old sheet would be used
    // for the next file.
    earlier.keepPresent()
    leave()
  }

  function chooseFile() {
    earlier.leaveSheet()
    setImporter(undefined)
    setConnection(undefined)
  }

  // The key gives each step a new element, so the ref callback runs again on every change of step.
  // Step 1 has no such ref, so opening the wizard there moves no focus.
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
            key={String(earlier.isForSheet)}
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
  const { connection, sourceColumns, sourceRows, importer, lastUsedImporter, templateColumns } = useImport()
  /** Of this sheet, once its rows or columns were left. */
  const [present, setPresent] = useState<ImportMapping>()
  /** Hundreds of names may have been matched by hand, and only the file be wrong. The newest comes first. */
  const [former, setFormer] = useState<readonly FormerSheet[]>([])
  const [isUsed, setIsUsed] = useState(true)
  const presentReader = useRef<() => ImportMapping | undefined>(null)
  // Before a sheet is read, the newest mapping is offered: with former sheets B and A and last
  // importer L the list is B, A, L, and B is taken. Once rows and columns are there, a match with
  // a corrected sheet goes before one found by columns, and there may be none.
  const mapping = useMemo(() => {
    const mappings = compact([...former.map((sheet) => sheet.mapping), lastUsedImporter])
    if (!sourceColumns || !sourceRows) return mappings[0]
    return (
      findCorrectedMapping(former, sourceRows, templateColumns) ??
      findEarlierMapping(mappings, { columns: sourceColumns, rows: sourceRows }, templateColumns)
    )
  }, [former, lastUsedImporter, sourceColumns, sourceRows, templateColumns])
  // its columns tell what goes along; reading them again, with other settings, changes nothing of that
  const [knownSheet, setKnownSheet] = useState(connection)
  // Setting state while rendering makes React render again at once; the condition is false by
  // then, so it ends there. Until the columns of a new connection arrive, `isForSheet` is false.
  // Its change to true alters the key of the mapping provider, which then starts afresh from a
  // mapping looked up for these columns.
  if (sourceColumns && knownSheet !== connection) setKnownSheet(connection)

  // The mapping being edited goes first; the importer steps in where no reader is set or it
  // returns nothing.
  const readPresent = () => presentReader.current?.() ?? importer

  // Switches the toggle on as well: were it still off, the provider would get no mapping and the
  // one just kept would be lost. With nothing mapped, both stay as they were.
  function keepPresent() {
    const mapped = readPresent()
    if (!mapped) return
    setPresent(mapped)
    setIsUsed(true)
  }

  // Clears `present` because that would hide whatever is looked up for the next sheet. The rows go
  // along with the mapping, since `findCorrectedMapping` gets the former sheets together with the
  // new rows.
  function leaveSheet() {
    const mapped = readPresent()
    setPresent(undefined)
    if (mapped) setFormer((others) => [{ mapping: mapped, rows: sourceRows ?? [] }, ...others])
  }

  return {
    mapping: present ?? mapping,
    isForSheet: knownSheet === connection,
    ...{ isUsed, setIsUsed, presentReader, keepPresent, leaveSheet },
  }
}

/** The button that led here went with its step: the keyboard goes on in the new one. */
function takeFreeFocus(step: HTMLElement | null) {
  // Browsers fall back to the body when the focused element is removed. Focus that is still
  // elsewhere is left alone, and React passes null when the step unmounts.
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

/**
 * In a column 40rem high a step gets at least 18rem, in one of 10rem just those 10rem. The outline
 * is off because the element takes focus by script.
 */
const Step = styled.div`
  flex: 1 1 auto;
  display: flex;
  flex-direction: column;
  min-height: min(18rem, 100%);
  outline: none;
`
