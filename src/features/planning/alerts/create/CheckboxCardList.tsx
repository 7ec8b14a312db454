/*
 * Renders a form control as cards with checkboxes, where a click on a card adds or removes its
 * option. The value lives in the form; nothing is kept here.
 */
import { CardList, type CardListProps } from '@/shell/dataviews/list/CardList'
import { CardListItem, type CardListItemProps } from '@/shell/dataviews/list/CardListItem'
import { type FormControlProps, useFormControl } from '@/ui/forms/engine/useFormControl'
import { leavesTo } from '@/ui/layout/leaveAnimation'

interface CheckboxCardListProps<Value> extends FormControlProps<Value[]> {
  /**
   * The value must be unique among the options, since it also serves as the key of the card.
   */
  options: readonly (CardListItemProps & { value: Value })[]
  listProps?: Omit<CardListProps, 'items' | 'children'>
}

/** Choices as cards; the value is a list of those that are on. */
export function CheckboxCardList<Value extends string | number>({
  options,
  listProps,
  ...control
}: CheckboxCardListProps<Value>) {
  const { value, onChange } = useFormControl<Value[]>(control)
  // A field that isn't filled in yet counts as nothing chosen.
  const chosen = Array.isArray(value) ? value : []
  // Hands over a new array and leaves the old one alone. An option that is turned on goes to the
  // end, so the order is that of choosing: [3, 1] with 2 turned on becomes [3, 1, 2].
  const toggle = (option: Value) =>
    onChange(chosen.includes(option) ? chosen.filter((each) => each !== option) : [...chosen, option])
  return (
    <CardList margin={0} {...listProps}>
      {options.map(({ value: option, ...card }) => (
        <div key={option} role="presentation" ref={collapses}>
          <CardListItem
            {...card}
            withCheckbox
            isChecked={chosen.includes(option)}
            onClick={() => toggle(option)}
          />
        </div>
      ))}
    </CardList>
  )
}

/**
 * Made once, outside the component, so React sees the same ref on each render and doesn't detach
 * and attach it again.
 */
const collapses = leavesTo({ opacity: 0, height: 0 }, 200)
