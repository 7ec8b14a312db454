/*
 * Draws the viewer's bar, with page navigation on the left and zoom on the right. It holds no
 * state of the document: position, scale and toggles come in as props, and each press goes back
 * out through a callback. The one state kept here is the text being typed into the page field,
 * which turns into a jump on Enter or when the field loses focus. Navigation is left out for a
 * document of a single page.
 */
import styled from '@emotion/styled'
import { clamp } from 'es-toolkit'
import { type KeyboardEvent, useLayoutEffect, useRef, useState } from 'react'
import { useI18n } from '@/core/i18n/useI18n'
import { formatNumber } from '@/core/numbers/format'
import { IconButton } from '../buttons/IconButton'
import { selectText } from '../inputs/text/selectText'
import { touchMedia } from '../layout/breakpoints'
import { borderLine, fontSize, radius, space, themeColor } from '../theme/styles'

interface PdfToolbarProps {
  /**
   * Counted from zero; the field adds one to show it and takes one off what is typed.
   */
  pageIndex: number
  numberOfPages: number
  scale: number
  fitsWidth: boolean
  showsList: boolean
  onShowPage: (pageIndex: number) => void
  onZoom: (direction: 1 | -1) => void
  onFitWidth: () => void
  onToggleList: () => void
}

export function PdfToolbar({
  pageIndex,
  numberOfPages,
  scale,
  fitsWidth,
  showsList,
  onShowPage,
  onZoom,
  onFitWidth,
  onToggleList,
}: PdfToolbarProps) {
  const { t, word } = useI18n('components.pdf-viewer')
  return (
    <Bar role="toolbar" aria-label={t('toolbar')}>
      <Group>
        {numberOfPages > 1 && (
          <>
            <WideOnly>
              <IconButton
                icon="table-layout"
                title={t('pages')}
                isActive={showsList}
                aria-pressed={showsList}
                onClick={onToggleList}
              />
            </WideOnly>
            <IconButton
              icon="chevron-up"
              title={word('previous')}
              disabled={pageIndex === 0}
              onClick={() => onShowPage(pageIndex - 1)}
            />
            <IconButton
              icon="chevron-down"
              title={word('next')}
              disabled={pageIndex === numberOfPages - 1}
              onClick={() => onShowPage(pageIndex + 1)}
            />
            <PageField pageIndex={pageIndex} numberOfPages={numberOfPages} onShowPage={onShowPage} />
          </>
        )}
      </Group>
      <Group>
        <IconButton icon="search-minus" title={t('zoom-out')} onClick={() => onZoom(-1)} />
        <Percentage>{formatNumber(scale * 100, '0')}%</Percentage>
        <IconButton icon="search-plus" title={t('zoom-in')} onClick={() => onZoom(1)} />
        <WideOnly>
          <IconButton
            icon="arrows-left-right-to-line"
            title={t('fit-width')}
            isActive={fitsWidth}
            aria-pressed={fitsWidth}
            onClick={onFitWidth}
          />
        </WideOnly>
      </Group>
    </Bar>
  )
}

/** Shows the page in sight, until another number is typed. */
function PageField({
  pageIndex,
  numberOfPages,
  onShowPage,
}: Pick<PdfToolbarProps, 'pageIndex' | 'numberOfPages' | 'onShowPage'>) {
  const { t } = useI18n('components.pdf-viewer')
  // Null means that nothing is being typed, so the field follows the scrolling. An empty string is
  // different: the user has cleared the field, and it must stay empty.
  const [typed, setTyped] = useState<string | null>(null)
  const input = useRef<HTMLInputElement>(null)

  // the next number that is typed takes the place of the one that shows
  // biome-ignore lint/correctness/useExhaustiveDependencies: another page in sight changes the text
  useLayoutEffect(() => {
    // Runs before the browser paints, so the new number never shows unselected. A field without
    // focus is left alone, as is one that is being typed in.
    if (typed === null && document.activeElement === input.current) input.current?.select()
  }, [typed, pageIndex])

  function goToTyped() {
    const number = Number.parseInt(typed ?? '', 10)
    // Out-of-range numbers go to the nearest page: with 12 pages, 99 becomes 12 and thus index 11,
    // and -3 becomes index 0. Zero, an empty field or letters are falsy after parsing and cause no
    // jump.
    if (number) onShowPage(clamp(number, 1, numberOfPages) - 1)
    // Returns the field to the page in sight. After Enter it also means that the later blur finds
    // nothing typed and does not jump a second time.
    setTyped(null)
  }

  function handleKeyDown(event: KeyboardEvent) {
    if (event.key !== 'Enter') return
    // the form around the viewer is not what is meant
    event.preventDefault()
    goToTyped()
  }

  return (
    <PageNumber>
      <input
        ref={input}
        inputMode="numeric"
        aria-label={t('page')}
        value={typed ?? pageIndex + 1}
        onChange={(event) => setTyped(event.target.value)}
        onFocus={selectText}
        onBlur={goToTyped}
        onKeyDown={handleKeyDown}
      />
      / {numberOfPages}
    </PageNumber>
  )
}

/**
 * Being a size container makes the query in WideOnly measure this bar instead of the window, so a
 * narrow viewer on a wide screen also drops the extra buttons.
 */
const Bar = styled.div`
  container-type: inline-size;
  flex: none;
  display: flex;
  align-items: center;
  justify-content: space-between;
  min-height: 44px;
  padding: ${space(1, 2)};
  border-bottom: ${borderLine};
  font-size: ${fontSize(1)};
`

const Group = styled.div`
  display: flex;
  align-items: center;
  gap: ${space(1)};
`

const WideOnly = styled.span`
  @container (max-width: 460px) {
    display: none;
  }
`

/**
 * A minimum width and digits of equal width keep the zoom buttons from moving as the number
 * changes, as from 90% to 110%.
 */
const Percentage = styled.span`
  min-width: 3em;
  text-align: center;
  font-variant-numeric: tabular-nums;
`

const PageNumber = styled.span`
  display: flex;
  align-items: center;
  gap: ${space(1)};
  margin-left: ${space(1)};
  white-space: nowrap;
  font-variant-numeric: tabular-nums;

  > input {
    width: 3em;
    padding: ${space(1)};
    border: 1px solid ${themeColor('inputBorder')};
    border-radius: ${radius()};
    background: ${themeColor('inputBackground')};
    color: inherit;
    font-size: inherit;
    text-align: center;
  }

  /* below this size phones zoom in on a field that is tapped */
  ${touchMedia} {
    > input {
      font-size: 16px;
    }
  }
`
