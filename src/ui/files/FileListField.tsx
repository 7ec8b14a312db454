/*
 * Shows the files of a form field as tiles: uploads first, then the files whose ids are in the
 * value, then a drop zone while there is room. New files go through a check that keeps back those
 * that can't be taken and puts the reasons below the frame; the others are handed to useFileList
 * for upload. The form owns the list of ids, while the uploads and the file records come from
 * useFileList. Running and failed uploads are reported to the form under the path of the control.
 */
import styled from '@emotion/styled'
import { useRef, useState } from 'react'
import { useBundleTranslator, useI18n } from '@/core/i18n/useI18n'
import { useFieldHold, useFieldProblem } from '../forms/engine/useFieldHold'
import type { FormControl } from '../forms/engine/useFormControl'
import { useIsFormPreview } from '../forms/FormPreview'
import { FieldErrorLine } from '../forms/validation/FieldErrorLine'
import { mediaBelow } from '../layout/breakpoints'
import { contrastColor, radius, space, themeColor } from '../theme/styles'
import { FileDropZone } from './FileDropZone'
import { FileTile } from './FileTile'
import { bytesPerMegabyte, formatFileSize } from './fileSize'
import { fileIconForName, hasPreview } from './fileTypes'
import { type FileLimits, refuseFile } from './refuseFile'
import { useDropGuard } from './useDropGuard'
import { type Upload, useFileList } from './useFileList'
import type { KnownFile } from './useFileRecords'
import { useFileViewUrl } from './useFileViewUrl'
import { useOpenFile } from './useOpenFile'

/**
 * Limits that are left out get their defaults in FileListField: one file, of at most 10 megabytes
 * and of any kind.
 */
export interface FileListLimits extends Partial<FileLimits> {
  maxNumberOfFiles?: number
  /** For the form's own validation: the input itself lets a list be too short. */
  minNumberOfFiles?: number
}

interface FileListFieldProps extends FileListLimits {
  /**
   * The value is unknown because a form may hold something else than a list here; it is tested
   * before use.
   */
  control: Omit<FormControl<readonly number[]>, 'value'> & { value: unknown }
  /** The value has no room for more than one file. */
  isSingle?: boolean
}

/**
 * One shared array, so that a field without a value hands on the same list at each render.
 */
const noIds: readonly number[] = []

/** The tiles of a list of files, with room for more of them. */
export function FileListField({
  control,
  allowedFileTypes,
  maxNumberOfFiles = 1,
  maxFileSize = 10,
  isSingle,
}: FileListFieldProps) {
  const value = control.value ?? noIds
  // Null and undefined count as an empty list. Any other value that is no array leaves ids
  // undefined, which hides the drop zone, so that no files are added to a value that can't be read
  // as a list.
  const ids: readonly number[] | undefined = Array.isArray(value) ? value : undefined
  const list = useFileList({ ids: ids ?? noIds, onChange: control.onChange })
  const { refusals, check } = useRefusals({ allowedFileTypes, maxFileSize, isSingle })
  const frame = useRef<HTMLDivElement>(null)
  const isPreview = useIsFormPreview()
  useUploadHold(control.path, list.uploads)
  // also while it is full: people drop the next version on the file that is there
  useDropGuard()
  // Failed uploads take up room too: with a maximum of 3, two ids and one failed upload make 3,
  // and the drop zone is gone until a tile is removed.
  const count = list.uploads.length + (ids?.length ?? 0)

  /** The pressed button goes with its tile: the focus stays in the field. */
  const removing = (remove: () => void) => () => {
    // The frame can take the focus from code through its tabIndex of -1, without being a stop for
    // the Tab key.
    remove()
    frame.current?.focus()
  }

  return (
    <Column>
      {/* files are sent as soon as they are chosen */}
      <Frame ref={frame} role="group" tabIndex={-1} inert={isPreview} {...control.groupAttributes}>
        {list.uploads.map((upload) => (
          <FileTile
            key={upload.fileKey}
            fileKey={upload.fileKey}
            isUploading={!upload.error}
            error={upload.error}
            fileName={upload.file.name}
            fileSize={upload.file.size}
            icon={fileIconForName(upload.file)}
            onRetry={() => list.retry(upload)}
            onDelete={removing(() => list.removeUpload(upload.fileKey))}
          />
        ))}
        {ids?.map((id) => (
          <KnownFileTile
            key={list.files.get(id)?.fileKey ?? id}
            file={list.files.get(id)}
            onRetry={() => list.read([id])}
            onDelete={removing(() => list.remove(id))}
          />
        ))}
        {ids && count < maxNumberOfFiles && (
          <FileDropZone
            allowedFileTypes={allowedFileTypes}
            onAdd={(files) => list.add(check(files))}
            inputAttributes={control.inputAttributes}
          />
        )}
      </Frame>
      <div role="alert">
        {refusals.map((message) => (
          <FieldErrorLine key={message} error={{ message }} />
        ))}
      </div>
    </Column>
  )
}

/** A form waits for files that are on their way, and doesn't go without those that failed. */
function useUploadHold(path: string | undefined, uploads: readonly Upload[]) {
  const { t } = useI18n('components.files.input')
  // The message names the first failed file; another one that failed is named once this one is
  // retried or removed.
  const failed = uploads.find(({ error }) => error)
  // One upload without an error is enough to keep the field busy, also when another has failed:
  // then both the hold and the problem are set.
  useFieldHold(path, uploads.some(({ error }) => !error) ? 'busy' : undefined)
  useFieldProblem(path, failed && t('failed', { name: failed.file.name }))
}

interface KnownFileTileProps {
  /**
   * Undefined as long as useFileList has no entry for the id; the tile then shows that it is
   * loading.
   */
  file: KnownFile | undefined
  onRetry: () => void
  onDelete: () => void
}

function KnownFileTile({ file, ...handlers }: KnownFileTileProps) {
  const record = file?.record
  // A hook can't be called conditionally, so a file without a record or a preview is passed as
  // null instead.
  const previewUrl = useFileViewUrl(record && hasPreview(record) ? record : null)
  const openFile = useOpenFile()
  return (
    <FileTile
      fileKey={file?.fileKey ?? ''}
      isFetching={!record && !file?.error}
      error={file?.error}
      fileName={record?.name}
      fileSize={record?.size}
      icon={record && fileIconForName(record)}
      previewUrl={previewUrl}
      onDownload={record && (() => openFile(record))}
      {...handlers}
    />
  )
}

/** Keeps files that the server would turn down from being sent, and says so. */
function useRefusals({
  allowedFileTypes,
  maxFileSize,
  isSingle,
}: FileLimits & Pick<FileListFieldProps, 'isSingle'>) {
  const { t } = useI18n('components.files.input.refusal')
  const translateEnum = useBundleTranslator('enums')
  const [refusals, setRefusals] = useState<readonly string[]>([])

  /** Gives the files that can be sent. */
  function check(files: readonly File[]): File[] {
    const types = allowedFileTypes?.map((type) => translateEnum(`FileType.${type}`)).join(', ')
    const size = formatFileSize(maxFileSize * bytesPerMegabyte)
    const findRefusal = (file: File) => refuseFile(file, { allowedFileTypes, maxFileSize })
    // The first file that passes the other limits is the one to keep. Of a.exe, b.pdf and c.pdf in
    // a single field for PDFs, b.pdf is sent, c.pdf is refused as only-one and a.exe keeps its own
    // reason, wrong-type.
    const onlyFile = isSingle && files.find((file) => !findRefusal(file))
    const results = files.map((file) => ({
      file,
      refusal: findRefusal(file) ?? (onlyFile && file !== onlyFile ? 'only-one' : undefined),
    }))
    // Replaces the messages of the previous choice, so a choice without refusals clears them.
    setRefusals(
      results.flatMap(({ file, refusal }) => (refusal ? t(refusal, { name: file.name, types, size }) : [])),
    )
    return results.flatMap(({ file, refusal }) => (refusal ? [] : file))
  }

  return { refusals, check }
}

/**
 * The min-width of 0 lets the column get narrower than its tiles within a flex parent; without it
 * a long row would push the column wider instead of scrolling in the frame.
 */
const Column = styled.div`
  flex: 1 1 auto;
  display: flex;
  flex-direction: column;
  gap: ${space(1)};
  min-width: 0;
`

const Frame = styled.div`
  display: flex;
  gap: ${space(2)};
  width: 100%;
  min-height: 140px;
  padding: ${space(2)};
  border: 1px solid ${themeColor('inputBorder')};
  border-radius: ${radius()};
  outline: none;
  overflow-x: auto;
  background: ${themeColor('inputBackground')};
  color: ${contrastColor('inputBackground')};

  /* nobody looks beside a photo for the place of the next one */
  ${mediaBelow('sm')} {
    flex-wrap: wrap;
  }
`
