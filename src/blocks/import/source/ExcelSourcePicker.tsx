/*
 * Takes a spreadsheet or CSV file and makes one of its sheets the source of the import. A file
 * with a single sheet goes straight to chooseSheet; otherwise the sheets are kept in state and
 * drawn as cards, which call the same function. The ref holds the AbortController of the latest
 * reading, so that choosing another file or leaving the page aborts it and its outcome is ignored.
 */
import { useEffect, useRef, useState } from 'react'
import { useFeedback } from '@/core/feedback/context'
import { useLocale } from '@/core/i18n/locale'
import { useI18n } from '@/core/i18n/useI18n'
import { formatNumber } from '@/core/numbers/format'
import { LocalFileInput } from '@/ui/files/LocalFileInput'
import { FieldLayout } from '@/ui/forms/FieldLayout'
import { FormSection } from '@/ui/forms/FormSection'
import { PageActionCard } from '@/ui/page/PageActionCard'
import { Flex } from '@/ui/primitives/layout/Flex'
import { BlockLoader } from '@/ui/primitives/loading/BlockLoader'
import { NoContent } from '@/ui/primitives/notices/NoContent'
import { Markdown } from '@/ui/primitives/text/Markdown'
import { useImport } from '../state/useImport'
import { createExcelSource } from './createExcelSource'
import { readWorkbook } from './readWorkbook'
import { maxSheetColumns, maxSheetRows, WorkbookError } from './workbookError'
import type { Worksheet } from './worksheet'

const acceptedFiles =
  '.csv, application/vnd.openxmlformats-officedocument.spreadsheetml.sheet, application/vnd.ms-excel'

/** The first step of an import: a file, and the sheet of it that holds the rows. */
export function ExcelSourcePicker() {
  const { t, attr } = useI18n('modules.imports.excel')
  const { locale } = useLocale()
  const { setConnection } = useImport()
  const feedback = useFeedback()
  const [sheets, setSheets] = useState<readonly Worksheet[]>()
  const [isReading, setIsReading] = useState(false)
  const reading = useRef<AbortController>(undefined)
  // Looks in the ref at the moment of leaving, so it aborts the latest reading and not one from
  // the first render.
  useEffect(() => () => reading.current?.abort(), [])

  const chooseSheet = (sheet: Worksheet) =>
    void setConnection(
      createExcelSource(
        sheet,
        {},
        {
          ...{ locale, column: t('column'), attribute: attr },
          otherNames: (attribute) => t(`other-names.${attribute}`),
        },
      ),
    )

  /** Only the file that was chosen last counts. */
  async function handleFile(file: File | undefined) {
    // Aborting comes before the state is cleared, so an older reading can't fill it again. The
    // sheets of the former file go at once and can't be chosen while the new one is read.
    reading.current?.abort()
    setSheets(undefined)
    setIsReading(Boolean(file))
    if (!file) return
    reading.current = new AbortController()
    // Kept in a local constant: after the await, the ref may hold the controller of a later file.
    const { signal } = reading.current
    try {
      const found = await readWorkbook(file, signal)
      // Leaves without touching isReading, as the loader may by then belong to a newer file. The
      // same goes for the catch below.
      if (signal.aborted) return
      const [first] = found
      if (first && found.length === 1) chooseSheet(first)
      else setSheets(found)
    } catch (error) {
      if (signal.aborted) return
      // Errors of other kinds are told as "unread". What createExcelSource throws for a single
      // sheet also gets here, since chooseSheet is called inside the try.
      const { problem, line } = error instanceof WorkbookError ? error : new WorkbookError('unread')
      const limits = { rows: formatNumber(maxSheetRows, '0,0'), columns: maxSheetColumns }
      void feedback?.showError(t(`problem.${problem}`, { name: file.name, line, ...limits }))
    }
    setIsReading(false)
  }

  return (
    <Flex vertical gap={3}>
      <FormSection title={t('title')} icon="file-excel">
        <FieldLayout label={t('file')}>
          <LocalFileInput accept={acceptedFiles} onFile={handleFile} />
        </FieldLayout>
      </FormSection>
      {isReading && <BlockLoader message={t('reading')} />}
      {sheets && <SheetList sheets={sheets} onChoose={chooseSheet} />}
    </Flex>
  )
}

interface SheetListProps {
  sheets: readonly Worksheet[]
  onChoose: (sheet: Worksheet) => void
}

/**
 * Rows are counted without the header: a lastRow of 3 is told as 2 rows, and Math.max keeps an
 * empty sheet from having -1. A sheet with only a header shows 0 rows but can still be chosen.
 */
function SheetList({ sheets, onChoose }: SheetListProps) {
  const { t, word } = useI18n('modules.imports.excel')
  if (!sheets.length) return <NoContent message={t('no-sheets')} />
  return (
    <Flex vertical gap={2}>
      <Markdown source={t('select-sheet')} />
      {sheets.map((sheet) => (
        <PageActionCard
          key={sheet.name}
          title={sheet.name}
          icon="table-rows"
          color="secondary"
          meta={[{ key: 'rows', label: word('x-rows', { count: Math.max(0, sheet.lastRow - 1) }) }]}
          disabled={sheet.lastRow === 0}
          onClick={() => onChoose(sheet)}
        />
      ))}
    </Flex>
  )
}
