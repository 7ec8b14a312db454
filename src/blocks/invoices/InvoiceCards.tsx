/*
 * Turns invoices into cards: filters them by year if asked, sorts them by number and passes them
 * to `CardList`. Callers supply title, link and extra entries through `describe`; date, amount,
 * file status and download are added here. With the year filter on, a select above the cards sets
 * the kept year that the filter uses.
 */
import { countBy, isString } from 'es-toolkit'
import type { ComponentProps } from 'react'
import { toApiDate } from '@/core/dates/parse'
import { useLocale } from '@/core/i18n/locale'
import { useI18n } from '@/core/i18n/useI18n'
import { useEnumLabel } from '@/core/i18n/useTranslateEnum'
import { useLocation } from '@/core/router/context'
import { labelled } from '@/core/text/labelled'
import { FileGenerationStatus } from '@/domain/enums/documents'
import type { Invoice, WorkerInvoice } from '@/domain/records/finance'
import { type Card, CardList } from '@/shell/dataviews/list/CardList'
import { useKeptState } from '@/shell/routes/useKeptState'
import { useOpenFile } from '@/ui/files/useOpenFile'
import { toIconName } from '@/ui/icons/toIconName'
import type { MetaEntry } from '@/ui/lists/MetaList'
import { formatCurrency } from '@/ui/money'
import { Flex } from '@/ui/primitives/layout/Flex'
import { Select } from '@/ui/select/Select'

/**
 * The generic type asks for no more than these fields, so `describe` still gets the caller's own
 * full type.
 */
type SharedField =
  'id' | 'invoice_number' | 'invoice_date' | 'total_amount' | 'vat_amount' | 'file_status' | 'file_id'

export interface InvoiceListProps extends Omit<ComponentProps<typeof CardList>, 'items'> {
  /** Lists the invoices of one year, at first this one. */
  showYearFilter?: boolean
  /** Tells the lists of a page apart: each has a year of its own. */
  kind?: string
  /**
   * Goes by invoice number in reverse, not by date.
   */
  newestFirst?: boolean
}

interface InvoiceCardsProps<Listed> extends InvoiceListProps {
  invoices: readonly Listed[]
  /** What a card says beside the date, the amount and the file of its invoice. */
  describe: (invoice: Listed) => Pick<Card, 'title' | 'linkTo'> & { before?: MetaEntry[]; after: MetaEntry[] }
}

/**
 * Needs dates that begin with the year: "2024-03-15" gives "2024".
 */
const yearOf = (date: string) => date.slice(0, 4)

/**
 * Compares digits as numbers, so "2024-9" comes before "2024-10".
 */
const collator = new Intl.Collator('nl', { numeric: true })

/** Invoices of any kind as cards, by number. */
export function InvoiceCards<Listed extends Pick<Invoice | WorkerInvoice, SharedField>>({
  invoices,
  describe,
  showYearFilter = false,
  kind,
  newestFirst = false,
  ...list
}: InvoiceCardsProps<Listed>) {
  const { t, word, attr } = useI18n('modules.invoices')
  const { formatDate } = useLocale()
  const nameFileStatus = useEnumLabel(FileGenerationStatus)
  const { pathname } = useLocation()
  const openFile = useOpenFile()
  // The kind is part of the key, which keeps the years of different lists apart. Without a kept
  // year it starts with the current one.
  const [year, setYear] = useKeptState(`year of ${kind}`, yearOf(toApiDate(new Date())), isString)
  const shown = showYearFilter
    ? invoices.filter(({ invoice_date }) => yearOf(invoice_date) === year)
    : invoices
  // Tells an empty year from having no invoices at all; each has its own message.
  const isOtherYear = invoices.length > 0 && !shown.length
  // Sorts a copy, as `shown` may be the very array of the caller. That also makes it harmless to
  // reverse `sorted` in place below.
  const sorted = shown.toSorted((a, b) => collator.compare(a.invoice_number, b.invoice_number))

  function toCard(invoice: Listed): Card {
    const { id, file_id, file_status, total_amount, vat_amount } = invoice
    // what has to be paid is more
    const amount = formatCurrency(total_amount) + (vat_amount ? ` ${word('excluding-vat')}` : '')
    // `linkTo` is taken out of the rest because a card that links to the present page loses its
    // link; a click then opens the file, if there is one.
    const { before = [], after, linkTo, ...card } = describe(invoice)
    // the page of all invoices has no further page of each
    const isHere = linkTo === pathname
    // Gives the icon and colour of a card until its file is completed; from then on it has the PDF
    // icon.
    const status = FileGenerationStatus.enum[file_status]
    return {
      ...card,
      linkTo: isHere ? undefined : linkTo,
      onClick: isHere && file_id ? () => openFile(file_id) : undefined,
      id,
      isLoading: file_status === 'Generating',
      ...(file_status === 'Completed'
        ? { icon: 'file-pdf' }
        : { icon: toIconName(status.icon), color: status.color }),
      meta: [
        ...before,
        { key: 'date', icon: 'calendar', label: formatDate(invoice.invoice_date) },
        { key: 'amount', icon: 'coins', color: 'primary', label: amount },
        ...after,
        // why it can't be opened
        !file_id &&
          file_status !== 'Completed' && {
            key: 'file',
            icon: 'file-pdf',
            label: labelled(attr('file_status'), nameFileStatus(file_status)),
          },
      ],
      actions: file_id
        ? [
            {
              key: 'download',
              icon: 'download',
              label: word('download'),
              onAction: () => openFile(file_id, true),
            },
          ]
        : [],
    }
  }

  // The order of the props matters: a caller may replace the general empty message, but the one
  // for an empty year comes later and wins.
  const cards = (
    <CardList
      noContentMessage={t('none')}
      {...list}
      {...(isOtherYear && { noContentMessage: t('none-in-year', { year }) })}
      items={(newestFirst ? sorted.reverse() : sorted).map(toCard)}
    />
  )
  if (!showYearFilter || !invoices.length) return cards
  // Counts all invoices, not just the shown ones, so the other years stay available. Keys that
  // look like whole numbers are listed in ascending order: 2023 stands before 2024 whatever the
  // order of the invoices.
  const counts = Object.entries(countBy(invoices, ({ invoice_date }) => yearOf(invoice_date)))
  // The chosen year may have no invoices and so be missing from the options; `getDisplayValue` can
  // still show it.
  return (
    <Flex vertical gap={2}>
      <Select<string>
        beginLabel={word('year')}
        aria-label={word('year')}
        disableSearch
        options={counts.map(([value, count]) => ({ value, label: value, count }))}
        getDisplayValue={String}
        value={year}
        onChange={setYear}
      />
      {cards}
    </Flex>
  )
}
