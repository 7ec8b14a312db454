/*
 * Draws the line that goes with a table's pages: the page buttons on one side, the refresh button
 * and the range of shown records on the other. Everything comes from the data context, and nothing
 * is drawn without one. While records are fetched, the loading indicator stands in the place of
 * the refresh button.
 */
import styled from '@emotion/styled'
import type { PageInfo } from '@/core/api/response'
import { useI18n } from '@/core/i18n/useI18n'
import { formatNumber } from '@/core/numbers/format'
import { Button } from '@/ui/buttons/Button'
import { IconButton } from '@/ui/buttons/IconButton'
import { IconGlyph } from '@/ui/icons/IconGlyph'
import { LoadingIndicator } from '@/ui/primitives/loading/LoadingIndicator'
import { fontSize, readableColor, space } from '@/ui/theme/styles'
import { type DataContextValue, useDataContext } from '../dataContext'
import { findRange, listPages } from './pageEntries'

/** Which records show, and the way to the others. */
export function TablePageInfo() {
  const data = useDataContext()
  const { word } = useI18n()
  if (!data) return null
  return (
    <Room>
      <Line>
        {data.isPaginated && data.pageInfo && <PageButtons data={data} pageInfo={data.pageInfo} />}
        <Spacer />
        {data.isFetching ? (
          <LoadingIndicator variant="primary" padding={[0, 2]} />
        ) : (
          data.refetch && (
            <IconButton icon="refresh" title={word('refresh')} muted onClick={() => data.refetch?.()} />
          )
        )}
        <ShownRange data={data} />
      </Line>
    </Room>
  )
}

function PageButtons({ data, pageInfo }: { data: DataContextValue; pageInfo: PageInfo }) {
  const { t } = useI18n('components.table.page-info')
  const { currentPage = 1, recordCount, gotoPage, gotoPreviousPage, gotoNextPage, isFetching } = data
  // Without records, page 1 is left out too, so a total of 0 or 1 pages gives an empty list. The
  // numbers are drawn from two entries on.
  const entries = listPages(currentPage, pageInfo.totalPages, recordCount > 0)
  return (
    <Pages aria-label={t('pages')}>
      <Button
        {...buttonLook}
        icon="arrow-left"
        label={t('previous')}
        aria-label={t('previous')}
        disabled={!gotoPreviousPage}
        onClick={gotoPreviousPage}
      />
      {/* before the numbers, which take more room further on: the pointer would soon be on the last page */}
      <Button
        {...buttonLook}
        rightIcon="arrow-right"
        label={t('next')}
        aria-label={t('next')}
        disabled={!gotoNextPage}
        onClick={gotoNextPage}
      />
      {gotoPage && entries.length > 1 && (
        <PageNumbers>
          {entries.map((page, index) => {
            // biome-ignore lint/suspicious/noArrayIndexKey: a gap has nothing but its place
            if (page === '…') return <IconGlyph key={`gap-${index}`} icon="ellipsis-h" color="muted" />
            const isCurrent = page === currentPage
            return (
              <PageButton
                key={page}
                {...buttonLook}
                plain={!isCurrent}
                muted={!isCurrent}
                aria-label={t('page', { page })}
                aria-current={isCurrent ? 'page' : undefined}
                isLoading={isCurrent && isFetching}
                label={formatNumber(page, '0,000')}
                onClick={() => gotoPage(page)}
              />
            )
          })}
        </PageNumbers>
      )}
    </Pages>
  )
}

/**
 * Spread before a button's own props, so that a page number can override plain with its own value.
 */
const buttonLook = { size: 'small', plain: true } as const

function ShownRange({
  data: { records, isPaginated, pageInfo, isFetching, recordCount },
}: {
  data: DataContextValue
}) {
  const { t } = useI18n('components.table.page-info')
  // Without pages the range is 1 through the record count, and it stays away during a fetch. A
  // paginated table keeps its range meanwhile, as that comes from pageInfo.
  const all = isFetching ? undefined : { from: 1, through: recordCount, total: recordCount }
  const range = isPaginated && pageInfo ? findRange(pageInfo) : all
  // An empty list or a total of 0 would otherwise read as a range starting at 1.
  if (!records.length || !range?.total) return null
  // The names from, through and total stay as they are, since the translated text is filled in by
  // them.
  const numbers = Object.entries(range).map(([name, number]) => [name, formatNumber(number, '0,000')])
  return <span>{t('showing-records', Object.fromEntries(numbers))}</span>
}

/** Where all doesn't fit on one line, only the arrows stay: the range tells the place. */
const narrow = '@container (max-width: 600px)'

/**
 * The narrow query measures this box, not the window. As an inline-size container it takes no
 * width from its content, so the width has to come from around it.
 */
const Room = styled.div`
  flex: 1 1 0;
  min-width: 0;
  container-type: inline-size;
`

const Line = styled.div`
  display: flex;
  flex-wrap: wrap;
  align-items: center;
  gap: ${space(1, 2)};
  font-size: ${fontSize(1)};
  font-variant-numeric: tabular-nums;
  color: ${readableColor('muted')};
`

/**
 * On narrow containers the labels of the arrows disappear, and their aria-label still names them.
 */
const Pages = styled.nav`
  display: flex;
  flex-wrap: wrap;
  align-items: center;
  gap: ${space(1)};

  ${narrow} {
    > button {
      min-width: 44px;
      min-height: 44px;
    }

    > button > span:not(.icon) {
      display: none;
    }
  }
`

/**
 * With display: contents the numbers are laid out as items of Pages itself, sharing its gap and
 * wrapping.
 */
const PageNumbers = styled.span`
  display: contents;

  ${narrow} {
    display: none;
  }
`

const PageButton = styled(Button)`
  min-width: 2.75em;
`

/**
 * Takes the free room, which keeps the range at the far end even when no page buttons precede it.
 */
const Spacer = styled.span`
  flex: 1 1 0;
`
