import styled from '@emotion/styled'
import type { ReactNode } from 'react'
import { useLocale } from '@/core/i18n/locale'
import { useI18n } from '@/core/i18n/useI18n'
import type { PlatformRecord } from '@/core/store/record'
import type { ThemeColorName } from '@/core/theme/themeInput'
import { formatPersonName } from '@/core/titles/personName'
import { type AttributeChoice, listHistory, selectChangedAttributes } from '@/domain/changes/history'
import { ValueDisplay } from '@/domain/display/values/ValueDisplay'
import { getModelTypeFromClass } from '@/domain/documents/modelClass'
import { UserType } from '@/domain/enums/people'
import type { ModelChange } from '@/domain/records/messages'
import type { IconName } from '@/ui/icons/iconNames'
import { toIconName } from '@/ui/icons/toIconName'
import { IconLabel } from '@/ui/primitives/IconLabel'
import { Code } from '@/ui/primitives/text/Code'
import { Text } from '@/ui/primitives/text/Text'
import { StyledTable } from '@/ui/table/StyledTable'

export interface ChangeActionInfo {
  title: ReactNode
  icon?: IconName
  color?: ThemeColorName
}

interface ModelChangesTableProps extends AttributeChoice {
  /** As it is now. */
  model: PlatformRecord
  changes: readonly ModelChange[]
  /** Names a change in the terms of its record; without an answer it gets its general name. */
  getActionInfo?: (change: ModelChange) => ChangeActionInfo | undefined
  /** The attributes that come first. */
  order?: readonly string[]
}

/** The history of a record: who changed what, with a column for each attribute that matters. */
export function ModelChangesTable({
  model,
  changes,
  getActionInfo,
  order = [],
  ...choice
}: ModelChangesTableProps) {
  const { t, word, attr } = useI18n('modules.logging.model-changes-table')
  const getGeneralInfo = useGeneralActionInfo()
  const placeOf = (name: string) => (order.includes(name) ? order.indexOf(name) : order.length)
  const columns = selectChangedAttributes(changes, choice).toSorted(
    (one, other) => placeOf(one) - placeOf(other) || attr(one).localeCompare(attr(other)),
  )
  return (
    <Scroller>
      <StyledTable fluid checkered>
        <thead>
          <tr>
            <AuthorHeader>{word('by')}</AuthorHeader>
            <th>{t('action')}</th>
            {columns.map((name) => (
              <th key={name}>{attr(name)}</th>
            ))}
          </tr>
        </thead>
        <tbody>
          {listHistory(model, changes, columns).map(({ change, attributes }) => (
            <tr key={change.id}>
              <td className="nowrap">
                <Author change={change} />
              </td>
              <td className="nowrap">
                <ActionName {...(getActionInfo?.(change) ?? getGeneralInfo(change))} />
              </td>
              {attributes.map(({ key, value, isChanged }) => (
                <td key={key}>
                  <ValueDisplay name={key} value={value} color={isChanged ? 'primary' : 'muted'} />
                </td>
              ))}
            </tr>
          ))}
        </tbody>
      </StyledTable>
    </Scroller>
  )
}

function useGeneralActionInfo(): (change: ModelChange) => ChangeActionInfo {
  const { t } = useI18n('modules.logging.model-changes-table')
  return ({ method, changes, action_log }) => {
    if (method === 'Create') return { title: t('created'), icon: 'plus-circle', color: 'primary' }
    if (method === 'Delete') return { title: t('deleted'), icon: 'trash', color: 'danger' }
    if (changes?.paid_at) {
      return changes.paid_at[1]
        ? { title: t('paid'), icon: 'check-circle', color: 'success' }
        : { title: t('unpaid'), icon: 'times-circle', color: 'danger' }
    }
    if (action_log?.action_class) {
      return { title: <Code inline>{getModelTypeFromClass(action_log.action_class)}</Code> }
    }
    return { title: t('modified'), icon: 'pencil', color: 'secondary' }
  }
}

const ActionName = ({ title, icon, color }: ChangeActionInfo) =>
  icon ? <IconLabel icon={icon} color={color} label={title} /> : title

function Author({ change: { by_user, changed_at } }: { change: ModelChange }) {
  const { formatDateTime } = useLocale()
  const { icon, color } = (by_user && UserType.enum[by_user.type]) || {}
  return (
    <>
      {by_user && <IconLabel icon={toIconName(icon)} color={color} label={formatPersonName(by_user)} />}
      <Text as="div" muted>
        {formatDateTime(changed_at)}
      </Text>
    </>
  )
}

const Scroller = styled.div`
  overflow-x: auto;
`

const AuthorHeader = styled.th`
  width: 180px;
`
