import { type ReactNode, useCallback, useMemo, useRef, useState } from 'react'
import { UnansweredWrite } from '@/core/actions/unansweredWrite'
import { useFeedback } from '@/core/feedback/context'
import { useIsShown } from '@/core/util/useIsShown'
import { useStateRef } from '@/core/util/useStateRef'
import { useSteadyValue } from '@/core/util/useSteadyValue'
import { useErrorDialog } from '@/ui/forms/useErrorDialog'
import { useIsHidden } from '@/ui/overlays/Hideable'
import type {
  ImportAction,
  ImportMapping,
  ImportRow,
  ImportSource,
  ImportState,
  ImportTemplate,
} from '../importTypes'
import { listClientNames } from '../mapping/findEarlierMapping'
import { leaveNamedChoices } from '../mapping/leaveNamedChoices'
import { useUnreadMessage } from '../review/useUnreadMessage'
import { readRowErrors } from './rowErrors'
import { refuseUnreadCells } from './unreadCells'
import { ImportContext, type ImportContextValue } from './useImport'
import { useImportSource } from './useImportSource'
import { useLastUsedImporter } from './useLastUsedImporter'
import { useResolvedColumns } from './useResolvedColumns'

interface ImportProviderProps {
  template: ImportTemplate
  action: ImportAction
  /** Asks about rows that may be a mistake, such as those imported before; throws when they aren't to be sent. */
  confirmRepeat?: (rows: ImportRow[]) => Promise<void>
  children: ReactNode
}

type Phase = 'Preparing' | 'Importing' | 'Done'

function findState(phase: Phase, connection?: ImportSource, importer?: ImportMapping): ImportState {
  if (!connection) return 'WaitingForConnection'
  if (!importer) return 'WaitingForImporter'
  return phase === 'Preparing' ? 'ReadyForImport' : phase
}

/** Holds an import from the choice of its source until its rows are sent. */
export function ImportProvider({
  template: givenTemplate,
  action,
  confirmRepeat,
  children,
}: ImportProviderProps) {
  // what a sync leaves the same must not start the mapping anew
  const template = useSteadyValue(givenTemplate)
  const templateColumns = useResolvedColumns(template.columns)
  const explain = useUnreadMessage()
  const [lastUsedImporter, storeImporter] = useLastUsedImporter(template.key)
  const [importer, setMapping] = useState<ImportMapping>()
  const [error, setError] = useState<unknown>()
  // the page shows it, but not to whoever has gone to another tab meanwhile
  useErrorDialog(error, !useIsHidden())
  const [phase, setPhase, phaseRef] = useStateRef<Phase>('Preparing')
  const canChange = useCallback(() => phaseRef.current === 'Preparing', [phaseRef])
  const { connection, content, setConnection, updateConnectionSettings } = useImportSource(
    canChange,
    setError,
  )
  const feedback = useFeedback()
  /** What to ask before the next rows are sent, from whichever file: the last ones may be there already. */
  const repeatQuestion = useRef<string>(undefined)
  const isShown = useIsShown()

  const setImporter = useCallback<ImportContextValue['setImporter']>(
    (mapping) => {
      if (!canChange()) return
      if (mapping) {
        const clientNames = listClientNames(mapping, templateColumns)
        storeImporter({ ...leaveNamedChoices(mapping, templateColumns), clientNames })
      }
      setMapping(mapping)
      setError(undefined)
    },
    [canChange, storeImporter, templateColumns],
  )

  const startImport = useCallback<ImportContextValue['startImport']>(
    async (rows, onProgress) => {
      if (!canChange()) return
      // also while there is still something to ask: what is corrected meanwhile wouldn't go along
      setPhase('Importing')
      try {
        refuseUnreadCells(rows, templateColumns, explain)
        if (confirmRepeat) await confirmRepeat(rows)
        // also then: it may not know of the last ones yet
        const message = repeatQuestion.current
        if (message && !(await feedback?.showConfirmDialog({ message, buttons: ['Yes', 'No'] }))) {
          setPhase('Preparing')
          return
        }
        repeatQuestion.current = undefined
        setError(undefined)
        await action(rows, onProgress)
        setPhase('Done')
      } catch (failure) {
        setPhase('Preparing')
        if (failure instanceof UnansweredWrite) repeatQuestion.current = failure.question
        // the form tells who has left the page
        if (!isShown.current) throw failure
        setError(failure)
      }
    },
    [canChange, setPhase, action, confirmRepeat, templateColumns, explain, feedback, isShown],
  )

  // the same ones until the next failure: the rows are scrolled to the first of them
  const errorsByRow = useMemo(() => readRowErrors(error), [error])
  const value = useMemo<ImportContextValue>(
    () => ({
      template,
      templateColumns,
      connection,
      importer,
      lastUsedImporter,
      sourceColumns: content?.columns,
      sourceRows: content?.rows,
      state: findState(phase, connection, importer),
      error,
      errorsByRow,
      setConnection,
      updateConnectionSettings,
      setImporter,
      startImport,
    }),
    [
      template,
      templateColumns,
      connection,
      importer,
      lastUsedImporter,
      content,
      phase,
      error,
      errorsByRow,
      setConnection,
      updateConnectionSettings,
      setImporter,
      startImport,
    ],
  )
  return <ImportContext value={value}>{children}</ImportContext>
}
