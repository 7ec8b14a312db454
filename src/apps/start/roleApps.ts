import type { ComponentType, ReactNode } from 'react'
import type { UserType } from '@/core/auth/user'
import { createScreenOnDemand, type ScreenOnDemand } from '@/shell/screenOnDemand'
import { createPieceOnDemand } from '@/ui/errors/pieceOnDemand'

export interface RoleApp {
  /** Registers the role's pages around its children. */
  app: ScreenOnDemand<{ children: ReactNode }>
  /** Fetches the code of the page at an address, before it is known which pages the user has. */
  loadPage: (pathname: string) => Promise<unknown>
  /** Texts of its pages. */
  bundles: readonly string[]
}

type ImportApp = () => Promise<{
  default: ComponentType<{ children: ReactNode }>
  loadPage: RoleApp['loadPage']
}>

const createRoleApp = (importApp: ImportApp, ...bundles: string[]): RoleApp => ({
  app: createScreenOnDemand(async () => (await importApp()).default),
  loadPage: async (pathname) => (await importApp()).loadPage(pathname),
  bundles,
})

// each app is fetched when first needed
const workerApp = createRoleApp(() => import('@/apps/worker/WorkerApp'), 'worker')

const roleApps: { [type in UserType]?: RoleApp } = {
  Staff: createRoleApp(() => import('@/apps/staff/StaffApp'), 'worker', 'client', 'staff', 'settings'),
  Client: createRoleApp(() => import('@/apps/client/ClientApp'), 'client'),
}

/** The wizard of who has still to finish signing up. */
export const SignupApp = createPieceOnDemand(() => import('@/apps/signup/SignupApp'))

/** The app of a kind of user; anyone else gets the one of the workers. */
export const getRoleApp = (type: UserType): RoleApp => roleApps[type] ?? workerApp
