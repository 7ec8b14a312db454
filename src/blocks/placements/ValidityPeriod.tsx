/*
 * Renders a validity period as text or as dates joined by icons, with optional warning icons in
 * front. ValidityPeriod compares the dates with today and hands all its props on to Period, which
 * does the formatting. Both warnings are off unless asked for, and an open date raises none.
 */
import type { ReactNode } from 'react'
import type { DateFormatOptions } from '@/core/dates/format'
import { useToday } from '@/core/dates/useToday'
import { useLocale } from '@/core/i18n/locale'
import { useBundleTranslator } from '@/core/i18n/useI18n'
import type { ApiDate } from '@/domain/records/values'
import { dayOf } from '@/domain/validity'
import { IconGlyph } from '@/ui/icons/IconGlyph'
import type { IconName } from '@/ui/icons/iconNames'
import { IconWithTooltip } from '@/ui/overlays/IconWithTooltip'
import { EmptyValue } from '@/ui/primitives/EmptyValue'
import { Flex } from '@/ui/primitives/layout/Flex'

interface ValidityPeriodProps {
  validFrom?: ApiDate | null
  validThrough?: ApiDate | null
  /**
   * Passed to formatDate for both dates; it plays no part in the comparison with today.
   */
  format?: string | DateFormatOptions
  /** Joins the dates by icons in place of words. */
  icons?: boolean
  /** Marks a period that is over; a text says so in its own way. */
  showExpiredWarning?: boolean | string
  /** Marks a period that is yet to begin. */
  showNotYetValidWarning?: boolean | string
}

/** From when to when something holds, where either date may be open. */
export function ValidityPeriod(props: ValidityPeriodProps) {
  const { validFrom, validThrough, showExpiredWarning, showNotYetValidWarning } = props
  const word = useBundleTranslator('words')
  const today = useToday()
  // A string replaces the standard text, while true asks for the translated word.
  const nameWarning = (warning: boolean | string, standard: string) =>
    typeof warning === 'string' ? warning : word(standard)
  // Dates are compared as strings, which works because year, month and day come in that order. The
  // start is cut to its day first, as '2026-06-12 00:00:00' sorts after '2026-06-12' and would
  // seem yet to begin on that very day. The end needs no cutting: the longer string is not
  // smaller, so the last day itself still counts as valid.
  return (
    <Flex wrap gap={2} style={{ flexShrink: 1 }}>
      {showNotYetValidWarning && validFrom && dayOf(validFrom) > today && (
        <Warning color="warning" text={nameWarning(showNotYetValidWarning, 'not-yet-valid')} />
      )}
      {showExpiredWarning && validThrough && validThrough < today && (
        <Warning color="danger" text={nameWarning(showExpiredWarning, 'expired')} />
      )}
      <Period {...props} />
    </Flex>
  )
}

const Warning = ({ color, text }: { color: 'warning' | 'danger'; text: string }) => (
  <IconWithTooltip icon="exclamation-triangle" color={color} name={text} tooltip={{ label: text }} />
)

function Period({ validFrom, validThrough, format, icons }: ValidityPeriodProps): ReactNode {
  const word = useBundleTranslator('words')
  const { formatDate } = useLocale()
  const from = validFrom && formatDate(validFrom, format)
  const through = validThrough && formatDate(validThrough, format)
  // Two dates get a minus between them, a start alone a greater-or-equal sign before it, an end
  // alone a less-or-equal sign. With neither, an asterisk stands alone.
  if (icons) {
    if (from && through) return [from, <Sign key="sign" icon="minus" />, through]
    if (from) return [<Sign key="sign" icon="greater-than-equal" />, from]
    return [<Sign key="sign" icon={through ? 'less-than-equal' : 'asterisk'} />, through]
  }
  if (from && through) return word('from-through', { from, through })
  if (from) return word('from-date', { date: from })
  return through ? word('through-date', { date: through }) : <EmptyValue />
}

const Sign = ({ icon }: { icon: IconName }) => <IconGlyph icon={icon} color="muted" size="sm" />
