import styled from '@emotion/styled'
import { atom, useSetAtom } from 'jotai'
import { type FocusEvent, useRef, useState } from 'react'
import { useFeedback } from '@/core/feedback/context'
import { useBundleTranslator, useI18n } from '@/core/i18n/useI18n'
import { useHistory } from '@/core/router/context'
import { type DataContextValue, useDataContextOptional } from '@/shell/dataviews/dataContext'
import { toIconNameOnly } from '@/ui/actions/actionIcon'
import { resolveActionDisplay } from '@/ui/actions/resolveActionDisplay'
import { useActionHandler } from '@/ui/actions/useActionHandler'
import { Button } from '@/ui/buttons/Button'
import { IconButton } from '@/ui/buttons/IconButton'
import { useIsTouchOrSmallScreen } from '@/ui/layout/breakpoints'
import { useElementSize } from '@/ui/layout/useElementSize'
import { findControl } from '@/ui/overlays/focusable'
import { IconLabel } from '@/ui/primitives/IconLabel'
import { FlexSpacer } from '@/ui/primitives/layout/FlexSpacer'
import { SmallText } from '@/ui/primitives/text/SmallText'
import { Select } from '@/ui/select/Select'
import { useSelectionContext } from '@/ui/selection/context'
import type { SelectionKey } from '@/ui/selection/selectionRules'
import { borderLine, fontWeight, ownProps, popoverBackground, radius, shadow, space } from '@/ui/theme/styles'
import { useSelection } from '../table/useSelection'
import {
  type ApplicableAction,
  arrangeActions,
  type SelectionAction,
  selectApplicableActions,
  selectionActionWidth,
  selectionBarHeight,
} from './selectionAction'
import { useLeavingModels } from './useLeavingModels'
import { type SelectedModels, type SelectedModelsOptions, useSelectedModels } from './useSelectedModels'

interface SelectionActionsProps<Model extends object> {
  actions: readonly SelectionAction<Model>[]
  hideSelectionCount?: boolean
  selectedModelsOptions?: SelectedModelsOptions<Model>
  refetchDataContextAfterAction?: boolean
  /** A record that becomes so leaves the selection, as one that is deleted does. */
  isDone?: (model: Model) => boolean
}

/** In pixels, for its text on two lines. */
const elsewhereWidth = 110

const noBarAtom = atom<HTMLElement | null>(null)

/** A bar over the foot of a table with what can be done with the selected records. */
export function SelectionActions<Model extends object>({
  actions,
  hideSelectionCount,
  selectedModelsOptions,
  refetchDataContextAfterAction,
  isDone,
}: SelectionActionsProps<Model>) {
  const { t, word } = useI18n('modules.selection.actions')
  const { selection, setSelection } = useSelection({ optional: true })
  const context = useSelectionContext()
  const setActionBar = useSetAtom(context?.actionBarAtom ?? noBarAtom)
  const selected = useSelectedModels(selectedModelsOptions)
  useLeavingModels(selected, isDone)
  const data = useDataContextOptional<Model>()
  const elsewhereCount = hideSelectionCount ? 0 : countElsewhere(selection, data, selected.getKey)
  const isTouchOrSmall = useIsTouchOrSmallScreen()
  const { ref, size } = useElementSize()
  const { run, runningKeys } = useSelectionRun(
    selected,
    refetchDataContextAfterAction ? data?.refetch : undefined,
  )
  // most visits select nothing; once filled, the bar slides away with what it holds
  const [isFilled, setIsFilled] = useState(false)
  if (selection.length && !isFilled) setIsFilled(true)
  const cameFrom = useRef<Element | null>(null)

  function handleFocus({ currentTarget, relatedTarget }: FocusEvent) {
    if (!currentTarget.contains(relatedTarget)) cameFrom.current = relatedTarget
  }

  /** The bar goes away: who works by key is back at the row that led to it. */
  function deselectAll() {
    setSelection([])
    const row = cameFrom.current?.closest('[role="row"]')
    if (row) findControl(row)?.focus({ preventScroll: true })
  }

  const { buttons, menu } = arrangeActions(selectApplicableActions(actions, selected.models), {
    width: size ? size.width - (elsewhereCount ? elsewhereWidth : 0) : 400,
    hideSelectionCount,
    isTouchOrSmall,
  })

  return (
    <Place ref={setActionBar}>
      <Bar ref={ref} isShown={selection.length > 0} inert={!selection.length} onFocus={handleFocus}>
        {isFilled && (
          <>
            {!isTouchOrSmall && !hideSelectionCount && (
              <Count>
                <IconLabel icon="check-square" color="secondary" label={selection.length} />
                {elsewhereCount > 0 && (
                  <SmallText muted>{t('elsewhere', { count: elsewhereCount })}</SmallText>
                )}
              </Count>
            )}
            {!isTouchOrSmall && hideSelectionCount && <FlexSpacer />}
            {buttons.map((item) => {
              const { label, icon, variant } = resolveActionDisplay(item.action, item.models)
              return (
                <Button
                  key={item.action.key}
                  plain
                  label={label ?? item.action.key}
                  icon={toIconNameOnly(icon)}
                  variant={variant}
                  // of a single record, which may stand for many
                  count={context?.mode === 'Single' ? undefined : item.models.length}
                  isLoading={runningKeys.includes(item.action.key)}
                  onClick={() => void run(item)}
                />
              )
            })}
            {menu.length > 0 && (
              <ActionMenu items={menu} count={selection.length} onChoose={(item) => void run(item)} />
            )}
            <ClearButton icon="times" muted title={word('deselect-all')} onClick={deselectAll} />
          </>
        )}
      </Bar>
    </Place>
  )
}

/** How many of the selected records the list doesn't show. */
function countElsewhere<Model extends object>(
  selection: readonly SelectionKey[],
  data: DataContextValue<Model> | null,
  getKey: (model: Model) => SelectionKey,
): number {
  // without a selection, a long list isn't gone through
  if (!selection.length || !data || data.isLoading) return 0
  const shownKeys = new Set(data.records.map(getKey))
  return selection.filter((key) => !shownKeys.has(key)).length
}

/** Runs actions on the selected records that they suit, once those are up to date. */
function useSelectionRun<Model extends object>(
  { readModels }: SelectedModels<Model>,
  refetch?: () => unknown,
) {
  const feedback = useFeedback()
  const history = useHistory()
  const { onAction, currentlyExecutingAction } = useActionHandler()
  const [preparedKey, setPreparedKey] = useState<string>()

  async function readModelsFor(action: SelectionAction<Model>) {
    setPreparedKey(action.key)
    try {
      return selectApplicableActions([action], await readModels())[0]?.models
    } catch (error) {
      void feedback?.showError(error)
    } finally {
      setPreparedKey(undefined)
    }
  }

  async function run({ action }: ApplicableAction<Model>) {
    const { pathname } = history.location
    const models = await readModelsFor(action)
    // whoever has gone on meanwhile stays where they are
    if (!models || history.location.pathname !== pathname) return
    await onAction(action, models)
    await refetch?.()
  }

  return { run, runningKeys: [preparedKey, currentlyExecutingAction?.key] }
}

interface ActionMenuProps<Model extends object> {
  items: readonly ApplicableAction<Model>[]
  /** Of the selected records. */
  count: number
  onChoose: (item: ApplicableAction<Model>) => void
}

function ActionMenu<Model extends object>({ items, count, onChoose }: ActionMenuProps<Model>) {
  const t = useBundleTranslator('modules.selection.actions')
  const isTouchOrSmall = useIsTouchOrSmallScreen()
  const isSingle = useSelectionContext()?.mode === 'Single'

  function handleChange(key: string | null) {
    const item = items.find(({ action }) => action.key === key)
    if (item) onChoose(item)
  }

  return (
    <MenuSlot>
      <Select<string | null>
        icon={isSingle ? 'arrow-right' : 'check-square'}
        iconColor="primary"
        disableSearch
        placeholder={
          isTouchOrSmall
            ? t('placeholder.mobile', { count })
            : t('placeholder.desktop', { count: items.length })
        }
        value={null}
        onChange={handleChange}
        options={items.map(({ action, models }) => {
          const { label, icon, variant } = resolveActionDisplay(action, models)
          return {
            value: action.key,
            label: label ?? action.key,
            icon: toIconNameOnly(icon),
            color: variant,
            count: isSingle ? undefined : models.length,
          }
        })}
      />
    </MenuSlot>
  )
}

const hiddenFoot = 20

const Place = styled.div`
  position: absolute;
  inset: auto 0 0;
  z-index: 2;
  display: flex;
  justify-content: center;
  pointer-events: none;
`

const Bar = styled('div', ownProps())<{ isShown: boolean }>`
  display: flex;
  align-items: center;
  gap: ${space(2)};
  box-sizing: border-box;
  width: 100%;
  height: ${selectionBarHeight + hiddenFoot}px;
  margin-bottom: -${hiddenFoot}px;
  padding: ${space(0, 3)};
  padding-bottom: ${hiddenFoot}px;
  border: ${borderLine};
  border-radius: ${radius()};
  background: ${popoverBackground};
  box-shadow: ${shadow()};
  pointer-events: auto;
  transform: translateY(${({ isShown }) => (isShown ? 0 : selectionBarHeight + 10)}px);
  visibility: ${({ isShown }) => (isShown ? 'visible' : 'hidden')};
  transition:
    transform 250ms ease-out,
    visibility 250ms;

  @media (prefers-reduced-motion: reduce) {
    transition: none;
  }
`

/** Gets the room that the buttons leave. */
const Count = styled.div`
  flex: 1 1 0;
  display: flex;
  align-items: center;
  gap: ${space(2)};
  font-weight: ${fontWeight('bold')};
  font-variant-numeric: tabular-nums;

  small {
    font-weight: ${fontWeight('body')};
  }
`

/** Its own room is enough on both sides: a phone has little for the menu. */
const ClearButton = styled(IconButton)`
  margin: ${space(0, -2)};
`

const MenuSlot = styled.div`
  flex: 1 1 ${selectionActionWidth}px;
  display: flex;
  min-width: 0;

  * + & {
    flex: none;
    width: ${selectionActionWidth}px;
  }
`
