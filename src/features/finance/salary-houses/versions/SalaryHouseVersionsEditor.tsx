import { chunk } from 'es-toolkit'
import { useStore } from 'jotai'
import { useState } from 'react'
import { StoredItemFields } from '@/blocks/settings/StoredItemFields'
import { toApiDate } from '@/core/dates/parse'
import { useBundleTranslator } from '@/core/i18n/useI18n'
import { useValidityPeriodLabel } from '@/domain/finance/useValidityPeriodLabel'
import type { SalaryHouse } from '@/domain/records/rates'
import type { ApiDate } from '@/domain/records/values'
import { Button } from '@/ui/buttons/Button'
import { useEnclosingForm } from '@/ui/forms/engine/context'
import { FieldNameScope } from '@/ui/forms/engine/fieldName'
import { useFormValues } from '@/ui/forms/engine/formValues'
import { useFieldArray } from '@/ui/forms/engine/useFieldArray'
import { Heading } from '@/ui/primitives/Heading'
import { Tab } from '@/ui/tabs/Tab'
import { Tabs } from '@/ui/tabs/Tabs'
import { SalaryHouseVersionForm } from './SalaryHouseVersionForm'
import { createNextVersion, findPlaceOfVersion, findVersionOfDay, orderVersions } from './versionTabs'

const list = 'versions'

/** The periods in which a salary house has its own figures, a tab for each. */
export function SalaryHouseVersionsEditor({ currentSalaryHouse }: { currentSalaryHouse?: SalaryHouse }) {
  const t = useBundleTranslator('modules.salary-houses.form.versions')
  const labelPeriod = useValidityPeriodLabel()
  const { itemIds, insert, remove } = useFieldArray({ name: list })
  const periods = usePeriods(itemIds.length)
  const readVersions = useReadVersions()
  const order = orderVersions(periods)
  const firstId = itemIds[order[0] ?? 0]
  const [openId, setOpenId] = useState(() => {
    const place = findVersionOfDay(periods, toApiDate(new Date()))
    return place === undefined ? firstId : itemIds[place]
  })
  const activeId = itemIds.find((id) => id === openId) ?? firstId

  function handleAdd() {
    const versions = readVersions()
    const version = createNextVersion(versions)
    // its lists are fields of their own
    insert(version, findPlaceOfVersion(versions, version), 0)
  }

  return (
    <section>
      <StoredItemFields list={list} />
      <Heading
        element="h2"
        color="secondary"
        icon="layer-group"
        actions={[{ key: 'add-version', icon: 'plus-square', title: t('add-version'), onAction: handleAdd }]}
        margin={[2, 3]}
      >
        {t('title')}
      </Heading>
      <Tabs inline activeTab={activeId} onSelectTab={setOpenId}>
        {order.map((position) => {
          const { valid_from, valid_through } = periods[position] ?? {}
          const title = labelPeriod(valid_from, valid_through)
          return (
            <Tab key={itemIds[position]} id={itemIds[position] ?? ''} title={title} icon="memo">
              <FieldNameScope name={`${list}.${position}`}>
                <SalaryHouseVersionForm currentSalaryHouse={currentSalaryHouse} />
              </FieldNameScope>
              {itemIds.length > 1 && (
                <Button
                  plain
                  variant="danger"
                  icon="trash"
                  label={t('delete-version', { title })}
                  onClick={() => remove(position)}
                />
              )}
            </Tab>
          )
        })}
      </Tabs>
    </section>
  )
}

/** The dates of the versions, as far as they are filled in. */
function usePeriods(count: number) {
  const paths = Array.from({ length: count }, (_, position) => [
    `${list}.${position}.valid_from`,
    `${list}.${position}.valid_through`,
  ])
  const dates = useFormValues<(ApiDate | null | undefined)[]>(paths.flat())
  return chunk(dates, 2).map(([valid_from, valid_through]) => ({ valid_from, valid_through }))
}

function useReadVersions() {
  const { atoms } = useEnclosingForm('SalaryHouseVersionsEditor')
  const store = useStore()
  return () => (store.get(atoms.formDataSelector) as Partial<SalaryHouse>).versions ?? []
}
