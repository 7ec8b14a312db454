import {
  type ChangeEvent,
  type KeyboardEvent,
  type MouseEvent,
  useEffect,
  useEffectEvent,
  useLayoutEffect,
  useMemo,
  useRef,
  useState,
} from 'react'
import { useBundleTranslator } from '@/core/i18n/useI18n'
import { useStateRef } from '@/core/util/useStateRef'
import { useFormControl } from '../forms/engine/useFormControl'
import { useOfferedChoice } from '../forms/useOfferedChoice'
import { cannotHover, isTouchDevice, useIsTouchOrSmallScreen } from '../layout/breakpoints'
import { opensOnFocus } from '../overlays/focusable'
import {
  addChoice,
  createOptionFinder,
  findSelectedOptions,
  keepPlaces,
  listValues,
  removeChoice,
} from './choice'
import { findKeyAction, type SelectKeyAction } from './keys'
import { findMark, listMenuRows, type MenuRows, moveMark, type RowMark } from './menuRows'
import type { SelectOption } from './option'
import type { SelectProps } from './selectProps'
import { useOptionSearch, useSearchedText } from './useOptionSearch'

const noRows: MenuRows = { rows: [], enterIndex: 0 }
const noOptions: readonly SelectOption[] = []

/** Whether an action changes the value. */
const isLasting = (action: SelectKeyAction): boolean => ['choose', 'removeLast', 'clear'].includes(action)

/** The state of a select, and all that the user can do to it. */
export function useSelect<Value>(props: SelectProps<Value>) {
  const { options, multiple = false, combo, nullable, maxItems, readOnly, getDisplayValue } = props
  const control = useFormControl<Value>(props)
  const { value } = control
  // whoever has a keyboard types, also in a small window
  const isTouch = useIsTouchOrSmallScreen() && (isTouchDevice() || cannotHover())
  // some values can't be had without typing
  const needsTyping = Boolean(combo || props.onSearch)
  const hasSearch = (needsTyping || !isTouch) && !props.disableSearch && !readOnly

  const findOption = useMemo(() => createOptionFinder(options), [options])
  const selected = useMemo(
    () => findSelectedOptions({ value, findOption, combo, getDisplayValue }),
    [value, findOption, combo, getDisplayValue],
  )

  const field = useRef<HTMLInputElement & HTMLButtonElement>(null)
  const menu = useMenu(props, { value, findOption, field, hasSearch, onLeave: takeOver })
  // of a list the others count all the same, and options that are searched for or loaded aren't all known
  const isFree = multiple || combo || readOnly || props.isLoading || Boolean(props.onSearch)
  const isOffered = isFree ? undefined : findOption(value) !== undefined
  const [first] = useState(value)
  const canStay = props.isForNew ? false : (props.keepsFirst && value === first) || undefined
  const mistake = useOfferedChoice(control, isOffered, canStay)
  const isShown = selected.length > 0 || isOffered === false
  const canClear = !multiple && !!nullable && !readOnly && isShown && value !== null && value !== undefined

  // options carry values of the control's type
  const store = (next: unknown) => control.onChange(next as Value)
  const clear = () => store(null)

  /** A value that was typed but not chosen is meant all the same. */
  function takeOver(typed: string) {
    if (combo && typed) store(addChoice(value, typed, { multiple, maxItems }))
  }

  function choose(option: SelectOption | undefined) {
    const next = option && addChoice(value, option.value, { multiple, maxItems })
    // one that was taken away meanwhile only holds its place: the menu opens again without it
    const isGone = option && !combo && !findOption(option.value)
    if (option && !isGone && (!multiple || next !== value)) store(next)
    if (multiple && !isGone) menu.search('')
    else menu.close()
  }

  function removeChip(removed: unknown, event: MouseEvent) {
    event.stopPropagation()
    // a button that was reached by key goes away with its chip
    if (event.currentTarget === document.activeElement) field.current?.focus()
    store(removeChoice(value, removed, nullable))
  }

  const actions: Record<SelectKeyAction, () => void> = {
    open: menu.open,
    next: () => menu.move(1),
    previous: () => menu.move(-1),
    choose: () => choose(menu.readEnterRow()),
    removeLast: () => store(listValues(value).slice(0, -1)),
    clear,
    leave: () => field.current?.blur(),
    hold: () => {},
  }

  function handleKeyDown(event: KeyboardEvent) {
    // what was typed is given up
    if (event.key === 'Escape') menu.search('')
    if (event.ctrlKey || event.metaKey || event.altKey || event.nativeEvent.isComposing) return
    const action = findKeyAction(event.key, {
      isMenuShown: menu.isShown,
      searchText: hasSearch ? menu.searchText : undefined,
      hasRemovableValues: multiple && listValues(value).length > 0,
      isClearable: canClear,
    })
    if (!action) return
    // neither the form nor the dialog around the select gets the key
    event.preventDefault()
    event.stopPropagation()
    // a key that is held down would choose the next ones too, or go on from the typed text to what is chosen
    if (event.repeat && isLasting(action)) return
    actions[action]()
  }

  return {
    control,
    selected,
    mistake,
    hasSearch,
    field,
    menu,
    canClear,
    clear,
    choose,
    removeChip,
    handleKeyDown,
  }
}

/** While they are held, those that others add or take away move none of the rest. */
function useSteadyOptions(options: readonly SelectOption[], isHeld: boolean | undefined) {
  const offered = useRef(noOptions)
  const steady = useMemo(() => (isHeld ? keepPlaces(offered.current, options) : options), [isHeld, options])
  useLayoutEffect(() => {
    offered.current = isHeld ? steady : noOptions
  }, [isHeld, steady])
  return steady
}

interface MenuSurroundings {
  value: unknown
  findOption: ReturnType<typeof createOptionFinder>
  field: { readonly current: HTMLElement | null }
  hasSearch: boolean
  /** Gets the text that is still in the field. */
  onLeave: (typed: string) => void
}

function useMenu<Value>(
  props: SelectProps<Value>,
  { value, findOption, field, hasSearch, onLeave }: MenuSurroundings,
) {
  const { multiple, combo, readOnly, alwaysOpen, autoOpen, onSearch } = props
  const t = useBundleTranslator('components.gui.select.menu')
  const [isOpen, setIsOpen] = useState(false)
  const [searchText, setSearchText, latestText] = useStateRef('')
  const [mark, setMark] = useState<RowMark | null>(null)
  const hasFocus = useRef(false)
  const isShown = !readOnly && (alwaysOpen || isOpen)
  const options = useSteadyOptions(props.options, isOpen && !props.isLoading && !onSearch)

  const optionSearch = useOptionSearch(options, isShown, latestText)
  const listRows = useMemo(() => {
    const customTexts = { selected: t('selected-custom-item'), add: t('add-custom-item') }
    return (text: string) =>
      listMenuRows({
        options,
        findOption,
        value,
        multiple,
        combo,
        customTexts,
        searchText: text,
        search: optionSearch.find,
      })
  }, [options, findOption, value, multiple, combo, t, optionSearch])
  const shownText = useSearchedText(searchText, options.length, optionSearch.prepare)
  const shown = useMemo(() => (isShown ? listRows(shownText) : noRows), [isShown, listRows, shownText])
  const marked = useMemo(() => findMark(shown.rows, mark, value), [shown.rows, mark, value])

  function search(text: string) {
    if (text !== searchText) setMark(null)
    setSearchText(text)
  }

  function open() {
    field.current?.focus()
    if (!readOnly) setIsOpen(true)
  }

  function close() {
    setIsOpen(false)
    setSearchText('')
    setMark(null)
  }

  function leaveText() {
    const typed = latestText.current.trim()
    close()
    onLeave(typed)
  }

  const openByItself = useEffectEvent(open)
  const [openAfter] = useState(autoOpen === true ? 50 : autoOpen)
  useEffect(() => {
    if (openAfter === undefined || openAfter === false) return
    const timer = setTimeout(() => openByItself(), openAfter)
    return () => clearTimeout(timer)
  }, [openAfter])

  return {
    ...shown,
    isShown,
    searchText,
    shownText,
    markedIndex: marked,
    search,
    open,
    close,
    toggle: () => (isOpen ? leaveText() : open()),
    move(step: 1 | -1) {
      const index = moveMark(marked, step, shown.rows.length)
      setMark(
        index === null ? null : { index, row: shownText === searchText ? shown.rows[index] : undefined },
      )
    },

    /** What Enter chooses: the marked row, or else the best for what was typed, also when it isn't drawn yet. */
    readEnterRow() {
      const { rows, enterIndex } = shownText === searchText ? shown : listRows(searchText)
      const index = mark ? findMark(rows, mark, value) : enterIndex
      return index === null ? undefined : rows[index]
    },
    /** Asked for by the layer: on Escape, or on a press outside. */
    leave() {
      leaveText()
      if (hasSearch) field.current?.blur()
    },
    handleType({ target }: ChangeEvent<HTMLInputElement>) {
      onSearch?.(target.value)
      search(target.value)
      setIsOpen(true)
    },
    handleFocus() {
      // the whole window comes back into focus: nothing was asked of the select
      if (hasFocus.current) return
      hasFocus.current = true
      if (hasSearch && opensOnFocus()) setIsOpen(true)
    },
    handleBlur() {
      if (document.activeElement === field.current) return
      hasFocus.current = false
      leaveText()
    },
  }
}
