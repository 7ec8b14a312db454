/*
 * Shows what is known of a document and, when it has files, a preview of them in a second column.
 * Staff get the edit form and a delete button, others read the properties with a note that they
 * can't change them. `DocumentFiles` keeps its own choice of file, apart from the form, so
 * switching between files leaves unsaved input alone.
 */
import styled from '@emotion/styled'
import { useState } from 'react'
import { useAuthContext } from '@/core/auth/context'
import { isStaffUser } from '@/core/auth/user'
import { useBundleTranslator } from '@/core/i18n/useI18n'
import { toReadableName } from '@/core/text/readableName'
import { getModelTypeFromClass } from '@/domain/documents/modelClass'
import { WorkerLabel } from '@/domain/labels/WorkerLabel'
import type { Document } from '@/domain/records/documents'
import { DeleteModelButton } from '@/shell/deleteModel/DeleteModelButton'
import { Button } from '@/ui/buttons/Button'
import { fileIconForName } from '@/ui/files/fileTypes'
import { useOpenFile } from '@/ui/files/useOpenFile'
import { useIsTouchOrSmallScreen } from '@/ui/layout/breakpoints'
import { Flex } from '@/ui/primitives/layout/Flex'
import { Grid } from '@/ui/primitives/layout/Grid'
import { SmallNote } from '@/ui/primitives/text/SmallNote'
import { Select } from '@/ui/select/Select'
import { WindowSection } from '@/ui/windows/WindowSection'
import { DocumentProperties } from './DocumentProperties'
import { EditDocumentForm } from './EditDocumentForm'
import { FilePreview } from './preview/FilePreview'
import { isPreviewableFile } from './preview/isPreviewableFile'

/**
 * Both callbacks are for staff: the other branch renders neither the form nor the delete button
 * that call them.
 */
interface DocumentDetailsProps {
  document: Document
  onSaved?: () => void
  onDeleted?: () => void
}

/** A document beside its files; staff can change and delete it. */
export function DocumentDetails({ document, onSaved, onDeleted }: DocumentDetailsProps) {
  const t = useBundleTranslator('modules.documents.details')
  const isStaff = isStaffUser(useAuthContext()?.user)
  // Decides both on the second column and on mounting `DocumentFiles`, so a document without files
  // leaves no empty space beside it.
  const hasFiles = document.files.length > 0
  // `EditDocumentForm` throws when it can't find the type, so `document.type` has to be checked
  // before it is rendered. The delete button stands outside that choice and stays there for staff
  // in both cases.
  return (
    <Grid columns={1} md={hasFiles ? 'minmax(0, 2fr) minmax(0, 3fr)' : 1} gap={0} inline>
      <WindowSection>
        {isStaff ? (
          <Flex vertical gap={3}>
            {getModelTypeFromClass(document.model_type) === 'Worker' && (
              <WorkerLabel id={document.model_id} link />
            )}
            {document.type ? (
              <EditDocumentForm document={document} onSaved={onSaved} />
            ) : (
              // its type has been deleted
              <DocumentProperties document={document} />
            )}
            <div>
              <DeleteModelButton
                plain
                label={t('delete')}
                model={{ id: document.id, $model: 'Document' }}
                onDeleted={onDeleted}
              />
            </div>
          </Flex>
        ) : (
          <>
            <DocumentProperties document={document} />
            <SmallNote margin={[3, 0]}>{t('cannot-edit-or-delete')}</SmallNote>
          </>
        )}
      </WindowSection>
      {hasFiles && <DocumentFiles files={document.files} />}
    </Grid>
  )
}

function DocumentFiles({ files }: Pick<Document, 'files'>) {
  const t = useBundleTranslator('modules.documents.details')
  const word = useBundleTranslator('words')
  const openFile = useOpenFile()
  const isStacked = useIsTouchOrSmallScreen()
  // Holds the id and not the file, so that a refreshed list gives the current object for the same
  // choice. With files 7 and 8 and 8 chosen, removing 8 makes the lookup fail and shows 7.
  const [chosenId, setChosenId] = useState(files[0]?.id)
  // the chosen one may have been taken away meanwhile
  const file = files.find(({ id }) => id === chosenId) ?? files[0]
  // Since the first file is the fallback, only an empty list ends here.
  if (!file) return null
  // The preview is keyed by file id, so another file starts with a fresh preview instead of the
  // state of the last one.
  return (
    <WindowSection title={t('preview')} icon="file-search">
      <Flex vertical={isStacked} gap={2} margin={[0, 0, 2]} alignItems={isStacked ? 'stretch' : 'center'}>
        <FileChoice>
          <Select
            transparent
            aria-label={t('preview')}
            options={files.map((each) => ({
              value: each.id,
              label: toReadableName(each.name),
              icon: fileIconForName(each),
            }))}
            value={file.id}
            onChange={setChosenId}
          />
        </FileChoice>
        {isPreviewableFile(file) && (
          <Button plain icon="download" label={word('download')} onClick={() => openFile(file, true)} />
        )}
      </Flex>
      <FilePreview key={file.id} file={file} />
    </WindowSection>
  )
}

/**
 * In a row this takes the free room up to 320px, so the download button stays close to the select
 * on a wide window.
 */
const FileChoice = styled.div`
  flex: 1 1 auto;
  max-width: 320px;
`
