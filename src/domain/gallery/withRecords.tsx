import type { ComponentType } from 'react'
import { I18nBundleGate } from '@/core/i18n/I18nBundleGate'
import { createTestStore } from '@/domain/store/testStore'
import { records } from './records'

const staff = { id: 99, type: 'Staff', first_name: 'Petra', last_name: 'Planner' } as const
const { wrapper: Store } = createTestStore(records, staff)
const bundles = ['settings']

/** Shows an exhibit to a planner, on the records of the small agency. */
export const withRecords = (Exhibit: ComponentType) => () => (
  <I18nBundleGate bundles={bundles}>
    <Store>
      <Exhibit />
    </Store>
  </I18nBundleGate>
)
