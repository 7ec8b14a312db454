/*
 * Draws one file as a tile: a picture area above a row with its name, its size and the buttons
 * that apply. It keeps no state about the file: the caller's props decide whether the picture area
 * shows progress, an error, a preview or an icon, and presses go back through the callbacks.
 */
import styled from '@emotion/styled'
import { useId } from 'react'
import { getErrorMessage, listFieldMessages } from '@/core/api/errors'
import { useI18n } from '@/core/i18n/useI18n'
import { toReadableName } from '@/core/text/readableName'
import { LoadingIndicator } from '@/ui/primitives/loading/LoadingIndicator'
import { PlainIconButton } from '../buttons/PlainIconButton'
import { IconGlyph } from '../icons/IconGlyph'
import type { IconName } from '../icons/iconNames'
import { touchMedia } from '../layout/breakpoints'
import { MetaList } from '../lists/MetaList'
import { IconWithTooltip } from '../overlays/IconWithTooltip'
import { borderLine, colorAlpha, fontSize, radius, readableColor, space } from '../theme/styles'
import { formatFileSize } from './fileSize'

export interface FileTileProps {
  fileKey: string
  isFetching?: boolean
  isUploading?: boolean
  error?: unknown
  fileName?: string
  /** In bytes. */
  fileSize?: number
  icon?: IconName
  previewUrl?: string
  /**
   * Without this there is no download button; FileListField gives it once the record of a stored
   * file is there.
   */
  onDownload?: () => void
  /** After an error. */
  onRetry?: () => void
  /**
   * Gets the fileKey of the tile, so that one handler can serve several tiles.
   */
  onDelete: (fileKey: string) => void
}

/** One file of a file input. */
export function FileTile(props: FileTileProps) {
  const { fileKey, error, fileSize, onDownload, onRetry, onDelete } = props
  const fileName = toReadableName(props.fileName)
  const { t, word } = useI18n('components.files.input')
  const nameId = useId()
  // The titles of the buttons are the same on each tile; the description adds the file name for a
  // screen reader.
  const ofFile = { 'aria-describedby': nameId }
  return (
    <Tile>
      <Picture>
        <TilePicture {...props} />
      </Picture>
      <Row>
        <Facts>
          <Name id={nameId} title={fileName}>
            {fileName}
          </Name>
          {fileSize !== undefined && (
            <MetaList items={[{ key: 'filesize', icon: 'save', label: formatFileSize(fileSize) }]} />
          )}
        </Facts>
        {Boolean(error) && onRetry && (
          <PlainIconButton icon="redo" title={word('retry')} onClick={onRetry} {...ofFile} />
        )}
        {onDownload && <PlainIconButton icon="download" title={t('open')} onClick={onDownload} {...ofFile} />}
        <PlainIconButton
          icon="trash"
          color="danger"
          title={word('delete')}
          onClick={() => onDelete(fileKey)}
          {...ofFile}
        />
      </Row>
    </Tile>
  )
}

/**
 * The order of the cases matters: progress goes before an error, an error before the preview, and
 * the icon is what remains.
 */
function TilePicture({ isFetching, isUploading, error, icon, previewUrl }: FileTileProps) {
  const { t } = useI18n('components.files.input')
  if (isUploading || isFetching)
    return <LoadingIndicator message={t(isUploading ? 'uploading' : 'loading')} />
  // Messages about separate fields come first, joined by spaces; if there are none the join gives
  // an empty string, and the general message of the error is used.
  if (error) {
    // the file is all that was sent
    const message = listFieldMessages(error).join(' ') || getErrorMessage(error)
    return (
      <IconWithTooltip
        icon="exclamation-triangle"
        color="danger"
        size="3x"
        name={message}
        tooltip={{ label: message }}
      />
    )
  }
  // The empty alt keeps a screen reader from announcing the picture, as the name is already below
  // it.
  if (previewUrl) return <Preview src={previewUrl} alt="" />
  return <IconGlyph icon={icon} size="3x" />
}

const Tile = styled.div`
  flex: none;
  display: flex;
  flex-direction: column;
  width: 240px;
  border: ${borderLine};
  border-radius: ${radius()};
  overflow: hidden;
`

/**
 * Colours two opposite corners of a 16px tile, each a triangle. Picture lays two of these over
 * each other, the second moved by 8px both ways, so that the triangles join into squares of 8px.
 */
const square = (color: string) => `linear-gradient(45deg, ${color} 25%, transparent 25% 75%, ${color} 75%)`

/* the chequered ground shows where an image is see-through */
const Picture = styled.div`
  flex: 1 1 auto;
  display: flex;
  align-items: center;
  justify-content: center;
  min-height: 100px;
  background-image:
    ${({ theme }) => square(colorAlpha('muted', 0.07)({ theme }))},
    ${({ theme }) => square(colorAlpha('muted', 0.07)({ theme }))};
  background-position: 0 0, 8px 8px;
  background-size: 16px 16px;
  color: ${readableColor('muted')};
`

/**
 * The whole image stays visible within the 100px, with the ground showing beside or above it where
 * the proportions differ.
 */
const Preview = styled.img`
  width: 100%;
  height: 100px;
  object-fit: contain;
`

const Row = styled.div`
  display: flex;
  align-items: center;
  gap: ${space(2)};
  padding: ${space(2)};
  border-top: ${borderLine};

  /* a finger needs more than the icon */
  ${touchMedia} {
    > button {
      min-width: 36px;
      min-height: 44px;
    }
  }
`

const Facts = styled.div`
  flex: 1 1 auto;
  display: flex;
  flex-direction: column;
  min-width: 0;
  /* a name and a size, which may come later */
  min-height: 2.35rem;
  font-size: ${fontSize(1)};
`

/**
 * A name that doesn't fit ends in an ellipsis; the title on the element gives all of it.
 */
const Name = styled.span`
  overflow: hidden;
  text-overflow: ellipsis;
  white-space: nowrap;
`
