/*
 * Edits the list of holiday surcharges that a form field holds, with a tab for each year. The list
 * itself lives in the form; local state just tells which tab is open and which of the two windows,
 * for a single day or for generating a year. Both windows work on their own form data and come
 * back through change, which writes a new list and closes them.
 */
import styled from '@emotion/styled'
import { useState } from 'react'
import { toApiDate } from '@/core/dates/parse'
import { useBundleTranslator } from '@/core/i18n/useI18n'
import { randomKey } from '@/core/util/randomKey'
import type { HolidaySurcharge } from '@/domain/records/rates'
import { Button } from '@/ui/buttons/Button'
import { type FormControlProps, useFormControl } from '@/ui/forms/engine/useFormControl'
import { Flex } from '@/ui/primitives/layout/Flex'
import { Tab } from '@/ui/tabs/Tab'
import { Tabs } from '@/ui/tabs/Tabs'
import type { SurchargeRateFieldsProps } from '../surcharges/SurchargeRateFields'
import { HolidayGeneratorModal } from './HolidayGeneratorModal'
import { type HolidayDraft, HolidaySurchargeModal } from './HolidaySurchargeModal'
import { HolidaysList } from './HolidaysList'
import { listHolidaysOfYear, listHolidayYears, mergeHolidays } from './holidayRules'

export interface HolidaySurchargesEditorProps
  extends FormControlProps<HolidaySurcharge[]>,
    Pick<SurchargeRateFieldsProps, 'allowAdditionalRates'> {}

/**
 * One shared list, so that a field without a value doesn't produce a new empty array at each
 * render.
 */
const noHolidays: HolidaySurcharge[] = []

/** The surcharges of a salary house on special days, by year. */
export function HolidaySurchargesEditor({
  allowAdditionalRates,
  ...controlProps
}: HolidaySurchargesEditorProps) {
  const t = useBundleTranslator('components.salary.holiday-surcharges')
  const { value, onChange, groupAttributes } = useFormControl<HolidaySurcharge[]>(controlProps)
  const holidays = value ?? noHolidays
  const thisYear = Number(toApiDate(new Date()).slice(0, 4))
  // Holds the day as it was clicked, or a new draft; undefined means that the window is closed.
  const [opened, setOpened] = useState<HolidayDraft>()
  const [openYear, setOpenYear] = useState(thisYear)
  // Undefined while the generator is closed, so the year serves as the switch as well.
  const [generatorYear, setGeneratorYear] = useState<number>()
  // as it is now: a colleague may change it meanwhile
  const stored = holidays.find(({ key }) => key === opened?.key)
  // A new draft has a random key that isn't in the list. The same goes for a day that gets deleted
  // while its window is open: the window goes on with the day as it was opened, and submitting
  // adds it again.
  const isNew = !stored

  // Takes the complete list, other years included, because it replaces the value of the field.
  // Passing just the days of the open year would wipe the rest.
  function change(next: HolidaySurcharge[]) {
    onChange(next)
    setOpened(undefined)
    setGeneratorYear(undefined)
  }

  // Tabs are identified by strings and years are numbers, hence the conversion both ways.
  return (
    <Column role="group" {...groupAttributes}>
      <Tabs inline activeTab={String(openYear)} onSelectTab={(id) => setOpenYear(Number(id))}>
        {listHolidayYears(holidays, thisYear).map((year) => {
          // Sorted by date and then by time; the list below shows the days in this order.
          const ofYear = listHolidaysOfYear(holidays, year)
          return (
            <Tab
              key={year}
              id={String(year)}
              title={String(year)}
              badge={{ color: 'muted', value: ofYear.length }}
            >
              <HolidaysList holidays={ofYear} onSelect={setOpened} />
              <Flex wrap gap={2} margin={[2, 0, 0]}>
                <Button
                  plain
                  icon="plus-circle"
                  label={t('add-holiday')}
                  onClick={() =>
                    setOpened({ key: randomKey(12), from_time: '00:00:00', until_time: '00:00:00' })
                  }
                />
                <Button
                  plain
                  icon="calendar-plus"
                  label={t('generate-holidays-for-year', { year })}
                  onClick={() => setGeneratorYear(year)}
                />
              </Flex>
            </Tab>
          )
        })}
      </Tabs>
      {opened && (
        <HolidaySurchargeModal
          surcharge={stored ?? opened}
          year={openYear}
          isNew={isNew}
          onSubmit={(edited) =>
            change(
              isNew
                ? [...holidays, edited]
                : holidays.map((holiday) => (holiday.key === edited.key ? edited : holiday)),
            )
          }
          onDelete={() => change(holidays.filter(({ key }) => key !== opened.key))}
          onClose={() => setOpened(undefined)}
          allowAdditionalRates={allowAdditionalRates}
        />
      )}
      {generatorYear !== undefined && (
        <HolidayGeneratorModal
          year={generatorYear}
          existingHolidays={listHolidaysOfYear(holidays, generatorYear)}
          onGenerate={(year, generated, replace) => change(mergeHolidays(holidays, year, generated, replace))}
          onClose={() => setGeneratorYear(undefined)}
          allowAdditionalRates={allowAdditionalRates}
        />
      )}
    </Column>
  )
}

/**
 * Without the zero minimum a flex item doesn't get narrower than its content, and a wide list
 * would push the column out of its parent.
 */
const Column = styled.div`
  flex: 1 1 auto;
  min-width: 0;
`
