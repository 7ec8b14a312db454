import styled from '@emotion/styled'
import { type DragEvent, type SyntheticEvent, useRef, useState } from 'react'
import { useI18n } from '@/core/i18n/useI18n'
import type { InputAttributes } from '../forms/engine/useFormControl'
import { IconGlyph } from '../icons/IconGlyph'
import { hoverMedia, isTouchDevice, useIsTouchOrSmallScreen } from '../layout/breakpoints'
import { fontSize, ownProps, radius, readableColor, space, themeColor } from '../theme/styles'
import { consume, eventHasFiles, isOldMicrosoftBrowser, readEventFiles } from './fileEvents'
import { type FileType, listAcceptEntries } from './fileTypes'

interface FileDropZoneProps {
  /** By default any kind. */
  allowedFileTypes?: readonly FileType[]
  onAdd: (files: File[]) => void
  /** For the button that opens the file picker. */
  inputAttributes?: InputAttributes
}

/** Takes files that are dropped on it, or picked after a click. */
export function FileDropZone({ allowedFileTypes, onAdd, inputAttributes }: FileDropZoneProps) {
  const { t } = useI18n('components.files.input.dropzone')
  const [isTarget, setIsTarget] = useState(false)
  const picker = useRef<HTMLInputElement>(null)
  const camera = useRef<HTMLInputElement>(null)
  const isTouchOrSmall = useIsTouchOrSmallScreen()
  const offersCamera =
    isTouchOrSmall && isTouchDevice() && (!allowedFileTypes?.length || allowedFileTypes.includes('Image'))

  function handleDragOver(event: DragEvent) {
    consume(event)
    setIsTarget(eventHasFiles(event))
  }

  function handleDragLeave(event: DragEvent<HTMLElement>) {
    const isInside = event.relatedTarget instanceof Node && event.currentTarget.contains(event.relatedTarget)
    if (!isInside) setIsTarget(false)
  }

  function handleFiles(event: SyntheticEvent & Parameters<typeof readEventFiles>[0]) {
    consume(event)
    setIsTarget(false)
    const files = readEventFiles(event)
    if (files.length) onAdd(files)
  }

  return (
    <Zone isTarget={isTarget} onDragOver={handleDragOver} onDragLeave={handleDragLeave} onDrop={handleFiles}>
      <PickButton type="button" {...inputAttributes} onClick={() => openPicker(picker.current)}>
        <IconGlyph icon="upload" size="3x" />
        <span>{t(isTouchOrSmall ? 'tap' : 'drop-or-click')}</span>
      </PickButton>
      <input
        ref={picker}
        type="file"
        accept={listAcceptEntries(allowedFileTypes)}
        multiple
        hidden
        onChange={handleFiles}
      />
      {offersCamera && (
        <>
          <CameraButton type="button" onClick={() => openPicker(camera.current)}>
            <IconGlyph icon="camera" />
            {t('take-photo')}
          </CameraButton>
          <input
            ref={camera}
            type="file"
            accept="image/*"
            capture="environment"
            hidden
            onChange={handleFiles}
          />
        </>
      )}
    </Zone>
  )
}

function openPicker(input: HTMLInputElement | null): void {
  if (!input) return
  // else the same file could not be picked again
  input.value = ''
  if (isOldMicrosoftBrowser()) setTimeout(() => input.click(), 0)
  else input.click()
}

const Zone = styled('div', ownProps())<{ isTarget: boolean }>`
  position: relative;
  flex: 1 1 auto;
  display: flex;
  flex-direction: column;
  min-width: min(240px, 100%);
  border: 1px solid transparent;
  border-radius: ${radius()};
  color: ${readableColor('muted')};
  font-size: ${fontSize(1)};

  ${hoverMedia} {
    &:hover {
      border-color: ${themeColor('inputBorder')};
      color: ${readableColor('primary')};
    }
  }

  &:has(:focus-visible) {
    border-color: ${themeColor('primary')};
    color: ${readableColor('primary')};
  }

  ${({ isTarget, theme }) =>
    isTarget &&
    `&&::after {
      content: '';
      position: absolute;
      inset: -1px;
      border: 3px solid ${themeColor('primary')({ theme })};
      border-radius: inherit;
      pointer-events: none;
    }`}
`

const PickButton = styled.button`
  flex: 1 1 auto;
  display: flex;
  flex-direction: column;
  align-items: center;
  justify-content: center;
  gap: ${space(2)};
  padding: ${space(3)};
  outline: none;
  text-align: center;
  cursor: pointer;
`

const CameraButton = styled.button`
  display: flex;
  align-items: center;
  justify-content: center;
  gap: ${space(2)};
  min-height: 44px;
  border-top: 1px solid ${themeColor('inputBorder')};
  color: ${readableColor('primary')};
`
