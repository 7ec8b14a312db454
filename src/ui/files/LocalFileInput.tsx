import styled from '@emotion/styled'
import { type ComponentProps, type DragEvent, type SyntheticEvent, useState } from 'react'
import { useI18n } from '@/core/i18n/useI18n'
import { toReadableName } from '@/core/text/readableName'
import { useFormControl } from '../forms/engine/useFormControl'
import { IconGlyph } from '../icons/IconGlyph'
import { InputWrapperBox } from '../inputs/InputWrapper'
import { useIsTouchOrSmallScreen } from '../layout/breakpoints'
import { ownProps, readableColor, space, themeColor } from '../theme/styles'
import { consume, eventHasFiles, readEventFiles } from './fileEvents'
import { fileIconForName } from './fileTypes'
import { useDropGuard } from './useDropGuard'

interface LocalFileInputProps
  extends Omit<ComponentProps<'input'>, 'type' | 'value' | 'onChange' | 'placeholder'> {
  /** Gets nothing when the choice is cleared. */
  onFile: (file: File | undefined) => void
  placeholder?: string
}

/** One file that the page itself reads; nothing is uploaded. */
export function LocalFileInput({ onFile, placeholder, ...attributes }: LocalFileInputProps) {
  const { t } = useI18n('components.files.local-file')
  const [file, setFile] = useState<File>()
  const [isTarget, setIsTarget] = useState(false)
  const { inputAttributes } = useFormControl<File | undefined>({ onChange: onFile })
  const isTouchOrSmall = useIsTouchOrSmallScreen()
  useDropGuard()

  function handleDragOver(event: DragEvent) {
    consume(event)
    setIsTarget(eventHasFiles(event))
  }

  function handleFile(event: SyntheticEvent & Parameters<typeof readEventFiles>[0]) {
    consume(event)
    setIsTarget(false)
    const [chosen] = readEventFiles(event)
    // dragged text is no choice
    if (!chosen && event.type === 'drop') return
    setFile(chosen)
    onFile(chosen)
  }

  return (
    <LocalFileDropBox isTarget={isTarget}>
      {file ? (
        <FileName>
          <IconGlyph icon={fileIconForName(file)} />
          {toReadableName(file.name)}
        </FileName>
      ) : (
        <FileDropPlaceholder>{placeholder ?? t(isTouchOrSmall ? 'tap' : 'placeholder')}</FileDropPlaceholder>
      )}
      <FileDropInput
        {...inputAttributes}
        {...attributes}
        type="file"
        onClick={({ currentTarget }) => {
          // else the same file could not be picked again, after a change
          currentTarget.value = ''
        }}
        onChange={handleFile}
        onDragOver={handleDragOver}
        onDragLeave={() => setIsTarget(false)}
        onDrop={handleFile}
      />
    </LocalFileDropBox>
  )
}

const LocalFileDropBox = styled(InputWrapperBox, ownProps())<{ isTarget: boolean }>`
  position: relative;
  justify-content: center;
  width: 100%;
  min-height: 84px;
  padding: ${space(2, 3)};
  text-align: center;

  &:hover {
    border-color: ${themeColor('inputFocus')};
  }

  ${({ isTarget, theme }) => isTarget && `&& { border: 3px solid ${themeColor('primary')({ theme })}; }`}
`

const FileDropPlaceholder = styled.div`
  color: ${readableColor('muted')};
`

const FileName = styled.div`
  color: ${readableColor('primary')};
  display: flex;
  align-items: center;
  gap: ${space(2)};
  min-width: 0;
  overflow-wrap: anywhere;
`

// the frame around it styles inputs to be typed in
const FileDropInput = styled.input`
  &&&& {
    position: absolute;
    inset: 0;
    z-index: 1;
    width: 100%;
    height: 100%;
    padding: 0;
    opacity: 0;
    cursor: pointer;
  }
`
