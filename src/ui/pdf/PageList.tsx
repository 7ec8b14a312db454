import styled from '@emotion/styled'
import { useEffect, useRef } from 'react'
import { useI18n } from '@/core/i18n/useI18n'
import { useWasSeen } from '../layout/useWasSeen'
import { borderLine, fontSize, ownProps, space, themeColor } from '../theme/styles'
import type { PdfPage } from './engine'
import { CanvasLayer } from './PageLayers'

interface PageListProps {
  pages: readonly PdfPage[]
  /** Of the page in sight. */
  pageIndex: number
  onShowPage: (pageIndex: number) => void
}

/** Small drawings of all pages, to go to one. */
export function PageList({ pages, pageIndex, onShowPage }: PageListProps) {
  const { t } = useI18n('components.pdf-viewer')
  return (
    <List aria-label={t('pages')}>
      {pages.map((page, index) => (
        <PageButton
          // biome-ignore lint/suspicious/noArrayIndexKey: pages never move
          key={index}
          page={page}
          number={index + 1}
          isCurrent={index === pageIndex}
          onClick={() => onShowPage(index)}
        />
      ))}
    </List>
  )
}

const thumbnailWidth = 96

interface PageButtonProps {
  page: PdfPage
  number: number
  isCurrent: boolean
  onClick: () => void
}

function PageButton({ page, number, isCurrent, onClick }: PageButtonProps) {
  const { t } = useI18n('components.pdf-viewer')
  const button = useRef<HTMLButtonElement>(null)
  const isSeen = useWasSeen(button)
  const scale = thumbnailWidth / page.width

  useEffect(() => {
    if (isCurrent) button.current?.scrollIntoView({ block: 'nearest' })
  }, [isCurrent])

  return (
    <button
      ref={button}
      type="button"
      aria-label={`${t('page')} ${number}`}
      aria-current={isCurrent ? 'page' : undefined}
      onClick={onClick}
    >
      <Thumbnail isCurrent={isCurrent} style={{ height: page.height * scale }}>
        {isSeen && <CanvasLayer page={page} scale={scale} />}
      </Thumbnail>
      {number}
    </button>
  )
}

const List = styled.nav`
  flex: none;
  display: flex;
  flex-direction: column;
  gap: ${space(2)};
  padding: ${space(2, 3)};
  border-right: ${borderLine};
  overflow-y: auto;

  > button {
    display: flex;
    flex-direction: column;
    align-items: center;
    gap: ${space(1)};
    font-size: ${fontSize(1)};
    cursor: pointer;
  }
`

const Thumbnail = styled('span', ownProps())<{ isCurrent: boolean }>`
  position: relative;
  width: ${thumbnailWidth}px;
  background: white;
  outline: 2px solid ${({ isCurrent, theme }) => themeColor(isCurrent ? 'primary' : 'border')({ theme })};
`
