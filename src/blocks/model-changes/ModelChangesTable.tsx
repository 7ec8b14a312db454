/*
 * Draws the changes of one record as a table, with the author and moment, the action and then the
 * attributes. `selectChangedAttributes` picks the columns from the changes and the caller's
 * choice; once sorted they make the header and also go to `listHistory`, which gives the values
 * for each row. The cells are drawn in the order in which `listHistory` returns them, so that
 * order must match `columns`. The action is named by the caller if it can, and otherwise by the
 * general rules here.
 */
import styled from '@emotion/styled'
import type { ReactNode } from 'react'
import { useLocale } from '@/core/i18n/locale'
import { useI18n } from '@/core/i18n/useI18n'
import { useOptionalSyncResource } from '@/core/store/readers'
import type { PlatformRecord } from '@/core/store/record'
import type { ThemeColorName } from '@/core/theme/themeInput'
import { flattenAttributes } from '@/domain/attributes/definitions'
import { type AttributeChoice, listHistory, selectChangedAttributes } from '@/domain/changes/history'
import { ValueDisplay } from '@/domain/display/values/ValueDisplay'
import { getModelTypeFromClass } from '@/domain/documents/modelClass'
import { UserType } from '@/domain/enums/people'
import { useAuthorName } from '@/domain/labels/useAuthorName'
import type { ModelChange } from '@/domain/records/messages'
import type { IconName } from '@/ui/icons/iconNames'
import { toIconName } from '@/ui/icons/toIconName'
import { IconLabel } from '@/ui/primitives/IconLabel'
import { Code } from '@/ui/primitives/text/Code'
import { Text } from '@/ui/primitives/text/Text'
import { StyledTable } from '@/ui/table/StyledTable'

/**
 * Without an `icon` the title is shown bare, and `color` has no effect.
 */
export interface ChangeActionInfo {
  title: ReactNode
  icon?: IconName
  color?: ThemeColorName
}

/**
 * The fields of `AttributeChoice` are gathered as `choice` and passed on whole, so a new one
 * reaches `selectChangedAttributes` without a change here.
 */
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
  const { t, word } = useI18n('modules.logging.model-changes-table')
  const nameAttribute = useAttributeName(model)
  const getGeneralInfo = useGeneralActionInfo()
  // Attributes that `order` doesn't name share the place after its last one: with two names in it,
  // those get 0 and 1 and the others 2.
  const placeOf = (name: string) => (order.includes(name) ? order.indexOf(name) : order.length)
  // Equal places subtract to 0, which is falsy, so the names as shown then decide. `toSorted`
  // makes a copy and leaves the selected array as it was.
  const columns = selectChangedAttributes(changes, choice).toSorted(
    (one, other) => placeOf(one) - placeOf(other) || nameAttribute(one).localeCompare(nameAttribute(other)),
  )
  return (
    <Scroller>
      <StyledTable fluid checkered>
        <thead>
          <tr>
            <AuthorHeader>{word('by')}</AuthorHeader>
            <th>{t('action')}</th>
            {columns.map((name) => (
              <th key={name}>{nameAttribute(name)}</th>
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

/** Histories hold all that the platform stores, also the agency's own attributes and what has no text here. */
function useAttributeName({ $model }: PlatformRecord): (name: string) => string {
  const { tt, attr } = useI18n()
  const configurations = useOptionalSyncResource('attributeConfigurations')
  const own = flattenAttributes(configurations.find(({ model }) => model === $model)?.model_attributes)
  // The agency's own label goes first, then the platform's text, then the bare name. With `||` an
  // empty label is passed over as well, which `??` would let through as a blank header.
  return (name) => tt(own.find((each) => each.name === name)?.label) || attr(name, { defaultValue: name })
}

/**
 * The order of the checks matters: creation and deletion win over whatever changed, and a change
 * of `paid_at` wins over the name of the action.
 */
function useGeneralActionInfo(): (change: ModelChange) => ChangeActionInfo {
  const { t } = useI18n('modules.logging.model-changes-table')
  return ({ method, changes, action_log }) => {
    if (method === 'Create') return { title: t('created'), icon: 'plus-circle', color: 'primary' }
    if (method === 'Delete') return { title: t('deleted'), icon: 'trash', color: 'danger' }
    // The pair holds the old and the new value: `[null, '2026-03-01']` reads as paid, while a pair
    // that ends in null reads as unpaid.
    if (changes?.paid_at) {
      return changes.paid_at[1]
        ? { title: t('paid'), icon: 'check-circle', color: 'success' }
        : { title: t('unpaid'), icon: 'times-circle', color: 'danger' }
    }
    if (action_log?.action_class) {
      // Just the last part of the class is shown, so `App\Actions\Shifts\MoveShifts` gives
      // `MoveShifts`.
      return { title: <Code inline>{getModelTypeFromClass(action_log.action_class)}</Code> }
    }
    return { title: t('modified'), icon: 'pencil', color: 'secondary' }
  }
}

const ActionName = ({ title, icon, color }: ChangeActionInfo) =>
  icon ? <IconLabel icon={icon} color={color} label={title} /> : title

function Author({ change: { by_user, by_user_id, changed_at } }: { change: ModelChange }) {
  const { formatDateTime } = useLocale()
  // Both are needed: for a deleted user `by_user` is null while `by_user_id` is still there, and a
  // name is shown for that too. Without a name just the time is left.
  const name = useAuthorName()(by_user, by_user_id)
  // The empty object lets the defaults apply when there is no user or the enum doesn't know the
  // type.
  const { icon = 'user', color = 'muted' } = (by_user && UserType.enum[by_user.type]) || {}
  return (
    <>
      {name && <IconLabel icon={toIconName(icon)} color={color} label={name} />}
      <Text as="div" muted>
        {formatDateTime(changed_at)}
      </Text>
    </>
  )
}

/**
 * A history with many columns is wider than its place, and then scrolls sideways in here.
 */
const Scroller = styled.div`
  overflow-x: auto;
`

const AuthorHeader = styled.th`
  width: 180px;
`
