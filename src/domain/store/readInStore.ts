import { renderHook } from '@testing-library/react'
import type { User } from '@/core/auth/user'
import { createTestStore, type TestRecords } from './testStore'

/** What a hook gives in a test with these records in the store. */
export const readInStore = <Result>(
  useReader: () => Result,
  records: TestRecords,
  user?: Partial<User>,
): Result => renderHook(useReader, { wrapper: createTestStore(records, user).wrapper }).result.current
