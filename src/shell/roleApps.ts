import { type ComponentType, lazy, type ReactNode } from 'react'
import type { UserType } from '@/core/auth/user'

export interface RoleApp {
  /** Registers the role's pages around its children. */
  App: ComponentType<{ children: ReactNode }>
  /** Texts of its pages. */
  bundles: readonly string[]
}

// the apps come later in the order of imports: each is fetched when first shown
const StaffApp = lazy(() => import('@/apps/staff/StaffApp'))
const ClientApp = lazy(() => import('@/apps/client/ClientApp'))
const WorkerApp = lazy(() => import('@/apps/worker/WorkerApp'))

/** The wizard of who has still to finish signing up. */
export const SignupApp = lazy(() => import('@/apps/signup/SignupApp'))

const workerApp: RoleApp = { App: WorkerApp, bundles: ['worker'] }

const roleApps: { [type in UserType]?: RoleApp } = {
  Staff: { App: StaffApp, bundles: ['worker', 'client', 'staff', 'settings'] },
  Client: { App: ClientApp, bundles: ['client'] },
}

/** The app of a kind of user; anyone else gets the one of the workers. */
export const getRoleApp = (type: UserType): RoleApp => roleApps[type] ?? workerApp
