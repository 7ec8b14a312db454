import styled from '@emotion/styled'
import { createContext, type ReactNode, useContext, useMemo } from 'react'
import { useI18n } from '@/core/i18n/useI18n'
import { findUnreachedRules, type HidesRule } from '@/domain/rates/rules/unreachedRules'
import type { RecordId } from '@/domain/records/values'
import { InfoMessage } from '@/shell/page/InfoMessage'
import { Button } from '@/ui/buttons/Button'
import { IconGlyph } from '@/ui/icons/IconGlyph'
import { fontSize, readableColor, space } from '@/ui/theme/styles'

interface UnreachedRule {
  /** Of the rule that always goes first. */
  title: string
  /** Staff can still choose the rule. */
  isForClients: boolean
  /** Absent where that rule isn't in the list. */
  onPlaceAbove?: () => void
}

const UnreachedRulesContext = createContext<ReadonlyMap<RecordId, UnreachedRule>>(new Map())

interface UnreachedRulesProviderProps<Rule> {
  /** All that are tried, in that order. */
  rules: readonly Rule[]
  /** Those of them that the list shows and can move. */
  listedIds: readonly RecordId[]
  hides: HidesRule<Rule>
  hidesForClients?: boolean
  getTitle: (rule: Rule) => string
  onReorder: (ids: RecordId[]) => void
  children: ReactNode
}

/** Tells the rows of an ordered list which rules never get their turn. */
export function UnreachedRulesProvider<Rule extends { id: RecordId }>({
  rules,
  listedIds,
  hides,
  hidesForClients = false,
  getTitle,
  onReorder,
  children,
}: UnreachedRulesProviderProps<Rule>) {
  const hiding = useMemo(() => findUnreachedRules(rules, hides), [rules, hides])
  const unreached = new Map(
    [...hiding].map(([id, earlier]): [RecordId, UnreachedRule] => {
      const others = listedIds.filter((each) => each !== id)
      const place = others.indexOf(earlier.id)
      const onPlaceAbove = place < 0 ? undefined : () => onReorder(others.toSpliced(place, 0, id))
      return [id, { title: getTitle(earlier), isForClients: hidesForClients, onPlaceAbove }]
    }),
  )
  return <UnreachedRulesContext value={unreached}>{children}</UnreachedRulesContext>
}

/** How an ordered list works. */
export function FirstCountsMessage() {
  const { t } = useI18n('components.ordered-model-list')
  return <InfoMessage unimportant message={t('first-counts')} padding={[1, 3]} />
}

/** On the row of a rule that never gets its turn; nothing on others. */
export function UnreachedRuleMark({ id }: { id: RecordId }) {
  const { t } = useI18n('components.ordered-model-list')
  const rule = useContext(UnreachedRulesContext).get(id)
  if (!rule) return null
  const { title, isForClients, onPlaceAbove } = rule
  return (
    <Mark>
      <span>
        <IconGlyph icon="exclamation-triangle" />{' '}
        {t(isForClients ? 'never-for-clients' : 'never-reached', { title })}
      </span>
      {onPlaceAbove && (
        <Button plain size="small" icon="arrow-up" label={t('place-above')} onClick={onPlaceAbove} />
      )}
    </Mark>
  )
}

const Mark = styled.div`
  display: flex;
  flex-wrap: wrap;
  align-items: center;
  gap: ${space(1, 2)};
  font-size: ${fontSize(1)};
  color: ${readableColor('attention')};
`
