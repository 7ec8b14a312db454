/*
 * Edits the list of cron expressions in a form, one row of five selects for each, with a preview
 * of the next moments under them. The field array supplies the rows and their ids, and each select
 * writes to a path made of the list's name, the row's index and the part's key. The preview reads
 * that same path from the form data, so it follows unsaved changes.
 */
import { useEffect } from 'react'
import { dateFormats } from '@/core/dates/format'
import { useThisMinute } from '@/core/dates/useToday'
import { useLocale } from '@/core/i18n/locale'
import { useI18n } from '@/core/i18n/useI18n'
import type { CronExpressionFields } from '@/domain/records/messages'
import { Button } from '@/ui/buttons/Button'
import { EditorRow } from '@/ui/forms/EditorRow'
import { useFieldArray } from '@/ui/forms/engine/useFieldArray'
import { useFormData } from '@/ui/forms/useFormData'
import { FormInlineField } from '@/ui/inputs/FormInlineField'
import { InlineFieldGroup } from '@/ui/inputs/InlineField'
import { IconLabel } from '@/ui/primitives/IconLabel'
import { Flex } from '@/ui/primitives/layout/Flex'
import { Markdown } from '@/ui/primitives/text/Markdown'
import { Text } from '@/ui/primitives/text/Text'
import { RangeSelect } from '@/ui/select/RangeSelect'
import { checkCronExpression, firstCronExpression } from './cronExpressions'

const namespace = 'modules.scheduled-actions.cron-expression-editor'

/** When an action runs: one moment or more. */
export function CronExpressionListField({ name }: { name: string }) {
  const { t } = useI18n(namespace)
  const { itemIds, append, remove } = useFieldArray({ name })
  const isEmpty = itemIds.length === 0
  // Runs when the list opens empty and again when the last row is deleted, so there is an
  // expression to edit in either case.
  useEffect(() => {
    if (isEmpty) append(firstCronExpression)
  }, [isEmpty, append])
  return (
    <Flex vertical gap={2}>
      <Markdown source={t('intro')} />
      {itemIds.map((id, index) => (
        <CronExpressionEditor
          key={id}
          name={`${name}.${index}`}
          index={index}
          onDelete={() => remove(index)}
        />
      ))}
      <Flex>
        <Button
          plain
          icon="plus-circle"
          label={t('add-expression')}
          onClick={() => append(firstCronExpression)}
        />
      </Flex>
    </Flex>
  )
}

interface CronExpressionEditorProps {
  name: string
  /**
   * Only numbers the title, counted from 1; the name already holds the position in the list.
   */
  index: number
  onDelete: () => void
}

/**
 * In a cron pattern the star matches every value, so each select offers it beside the numbers of
 * its range.
 */
const anyOption = [{ value: '*', label: '*', icon: 'star', color: 'primary' } as const]

function CronExpressionEditor({ name, index, onDelete }: CronExpressionEditorProps) {
  const { t } = useI18n(namespace)
  const { formatDate, getWeekDayName } = useLocale()
  // Months count from 1 in cron but from 0 in Date, so 2 becomes new Date(2024, 1, 15), which is
  // in February. The year and the day don't show, and each month has a 15th.
  const nameMonth = (month: number) => formatDate(new Date(2024, month - 1, 15), 'MMMM')
  const nameDay = (day: number) => getWeekDayName(day)
  // The ranges include both ends, and Sunday is 0 among the days of the week. The parts with a
  // function show names instead of numbers and get the wider input.
  const fields = [
    ['minute', [0, 59]],
    ['hour', [0, 23]],
    ['dayOfMonth', [1, 31]],
    ['month', [1, 12], nameMonth],
    ['dayOfWeek', [0, 6], nameDay],
  ] as const
  return (
    <EditorRow
      padding={0}
      title={t('title-index', { index: index + 1 })}
      actions={[{ key: 'delete', icon: 'trash', title: t('delete'), onAction: onDelete }]}
    >
      <InlineFieldGroup>
        {fields.map(([key, range, getLabel]) => (
          <FormInlineField key={key} name={`${name}.${key}`} inputWidth={getLabel ? 130 : 70}>
            <RangeSelect range={range} getLabel={getLabel} additionalOptions={anyOption} />
          </FormInlineField>
        ))}
      </InlineFieldGroup>
      <CronNextOccurrences name={name} />
    </EditorRow>
  )
}

function CronNextOccurrences({ name }: { name: string }) {
  const { t } = useI18n(namespace)
  const { formatDate } = useLocale()
  // Called for the render that it brings each minute: a moment that has passed then makes way for
  // the next one while the form stays open.
  useThisMinute()
  const { isValid, futureMatches } = checkCronExpression(useFormData<CronExpressionFields>(name))
  return (
    <Flex gap={2}>
      <IconLabel
        icon={isValid ? 'check-circle' : 'exclamation-triangle'}
        color={isValid ? 'success' : 'danger'}
        label={isValid ? t('next-occurence') : t('invalid')}
      />
      <Flex vertical>
        {futureMatches.map((moment) => (
          <Text key={moment.getTime()} muted>
            {formatDate(moment, `${dateFormats.friendlyWithShortWeekDay} HH:mm`)}
          </Text>
        ))}
      </Flex>
    </Flex>
  )
}
