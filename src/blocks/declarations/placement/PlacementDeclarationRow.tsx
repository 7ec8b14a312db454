/*
 * Renders one day of a placement declaration as an editor row: the hours, a choice of location,
 * the times and break, the expense fields, and buttons for comments and extra expenses. The inputs
 * write to the enclosing form under `name`, and the row reads the times and the location back from
 * there to decide what to show. As long as a needed location hasn't been chosen, the choice is the
 * only thing in the row. Adding an expense is left to the parent, which gets the day and the place
 * through `onAddExpense`.
 */
import { formatHours } from '@/core/dates/format'
import { useI18n } from '@/core/i18n/useI18n'
import { getDeclaredHours } from '@/domain/declarations/declaredHours'
import { getLongestBreak } from '@/domain/declarations/declaredShiftProblems'
import { isAddedByHand, isExpenseValidOn } from '@/domain/declarations/expenses'
import { useNameOfLocation } from '@/domain/labels/namesakes'
import type { Location } from '@/domain/records/people'
import type { CostComponent } from '@/domain/records/rates'
import type { Placement } from '@/domain/records/shifts'
import type { ApiDate, RecordId } from '@/domain/records/values'
import { Button } from '@/ui/buttons/Button'
import { EditorRow } from '@/ui/forms/EditorRow'
import { useFieldValue } from '@/ui/forms/useFieldValue'
import { modelIcons } from '@/ui/icons/modelIcons'
import { RadioGroup } from '@/ui/inputs/choices/RadioGroup'
import { FormInlineField } from '@/ui/inputs/FormInlineField'
import { InlineFieldGroup } from '@/ui/inputs/InlineField'
import { Flex } from '@/ui/primitives/layout/Flex'
import { DeclarationCommentsButton } from '../DeclarationCommentsButton'
import { DeclareExpenseFields } from '../DeclareExpenseFields'
import { useDeclaredTimes } from '../useDeclaredTimes'
import { BreaktimeField, WorkedTimesField } from '../WorkedTimeFields'

interface PlacementDeclarationRowProps {
  placement: Placement
  locations: readonly Location[]
  date: ApiDate
  /** Where the row stands in the form: "shifts.3". */
  name: string
  /** The expenses that have a field, on the days that they are valid. */
  enabledExpenseCostComponents: readonly CostComponent[]
  onAddExpense: (target: { date: ApiDate; location: Location | undefined }) => void
}

/** What was worked on one day. */
export function PlacementDeclarationRow(props: PlacementDeclarationRowProps) {
  const { placement, locations, date, name, enabledExpenseCostComponents, onAddExpense } = props
  const { t } = useI18n('components.declarations.declare-shifts')
  const nameOfLocation = useNameOfLocation({ isBesideClient: true })
  const times = useDeclaredTimes(name)
  const [locationId] = useFieldValue<RecordId | null | undefined>(`${name}.location_id`)
  // Undefined both when nothing was chosen and when the chosen id is no longer among the
  // locations. With location 4 left and a stored id of 9, the choice appears even though there is
  // a single option, so that 9 gets replaced.
  const chosen = locations.find(({ id }) => id === locationId)
  // a place that the placement has lost asks for another one
  const hasChoice = locations.length > 1 || Boolean(locationId && !chosen)
  // The first location is taken for granted only when there is nothing to choose. With locations 4
  // and 7 and no stored id this stays undefined, and the other fields wait for an answer.
  const location = hasChoice ? chosen : locations[0]
  const { declaration_settings } = placement.settings
  // Judged on the date of this row, so two rows of one placement can offer different expenses.
  // Without settings the list is empty, which leaves no expense enabled and hides the add button.
  const valid = declaration_settings?.declarable_expenses?.filter((one) => isExpenseValidOn(one, date)) ?? []
  // Zero until both times are filled in, so the label has a number to format from the start.
  const hours = times.starts_at && times.ends_at ? getDeclaredHours(times) : 0
  // A placement without locations and without a stored id has no choice to make, so its fields
  // show while `location` is undefined. That is why `onAddExpense` accepts a target without a
  // location.
  const isPlaceKnown = !hasChoice || Boolean(location)
  return (
    <EditorRow name={name} date={date} labels={[{ key: 'hours', icon: 'clock', label: formatHours(hours) }]}>
      <Flex wrap gap={2} alignItems="center">
        <InlineFieldGroup>
          {hasChoice && (
            <FormInlineField name={`${name}.location_id`} icon={modelIcons.location.icon}>
              <RadioGroup
                options={locations.map((each) => ({ value: each.id, label: nameOfLocation(each) }))}
              />
            </FormInlineField>
          )}
          {isPlaceKnown && (
            <>
              <WorkedTimesField name={name} date={date} times={times} />
              <BreaktimeField name={name} max={getLongestBreak(times)} />
              <DeclareExpenseFields
                shift={{ declaration_settings }}
                name={name}
                enabled={enabledExpenseCostComponents.filter(({ id }) =>
                  valid.some(({ cost_component_id }) => cost_component_id === id),
                )}
              />
            </>
          )}
        </InlineFieldGroup>
        {isPlaceKnown && <DeclarationCommentsButton name={`${name}.comments`} />}
        {isPlaceKnown && valid.some(isAddedByHand) && (
          <Button
            size="small"
            transparent
            variant="muted"
            icon="plus-circle"
            label={t('add-expenses')}
            onClick={() => onAddExpense({ date, location })}
          />
        )}
      </Flex>
    </EditorRow>
  )
}
