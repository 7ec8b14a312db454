/*
 * Describes the routes of the messages, the welcome redirect and the user's own profile as plain
 * data. The profile's route depends on who is signed in: useMyProfileRoutes gathers the user's
 * type, whether there is a worker record and the biometrics method, and buildMyProfileRoute turns
 * these into pages. The latter calls no hook, so it can also be used outside a component.
 */
import { useMemo } from 'react'
import { BiometricsMethod, useBiometrics } from '@/core/auth/biometrics'
import { useAuthContext } from '@/core/auth/context'
import type { UserType } from '@/core/auth/user'
import { commonRoutes } from '@/core/routes/commonRoutes'
import { publicRoutes } from '@/domain/publicRoutes'
import { useCurrentWorker } from '@/domain/workers/currentWorker'
import { modelIcons } from '@/ui/icons/modelIcons'
import { idParameter } from '../routeParameters'
import type { PlannedPage } from '../routePlan'

const { myProfile, messages } = commonRoutes

export const messagesRoute: PlannedPage = {
  key: 'messages',
  path: messages.index,
  icon: modelIcons.message.icon,
  hideFromMenu: true,
  sub: [
    {
      pages: [{ key: 'show', path: messages.show(idParameter()), screen: 'messages', hideFromMenu: true }],
    },
  ],
}

export const signupWelcomeRedirect: PlannedPage = {
  key: 'signup-welcome-redirect',
  path: publicRoutes.signup.welcome,
  redirectTo: '/',
  hideFromMenu: true,
}

interface ProfileOwner {
  userType?: UserType
  /** The user works, and the store holds that worker's record. */
  isWorker: boolean
  /**
   * Null and undefined both mean that there is no biometrics page.
   */
  biometricsMethod?: BiometricsMethod | null
}

export function buildMyProfileRoute({ userType, isWorker, biometricsMethod }: ProfileOwner): PlannedPage {
  const workerPages: PlannedPage[] = [
    { key: 'edit', path: myProfile.edit, icon: 'address-card' },
    { key: 'preferences', path: myProfile.preferences, icon: 'cog' },
    { key: 'documents', path: myProfile.documents, icon: 'file-alt' },
  ]
  // Without a method this is null or undefined, and the check below then adds no page. The key
  // varies with the method, so the screen is named outright to stay the same for each.
  const biometricsPage: PlannedPage | null | undefined = biometricsMethod && {
    key: `biometrics-${biometricsMethod}`,
    path: myProfile.biometrics,
    icon: BiometricsMethod.enum[biometricsMethod].icon,
    screen: 'my-profile.biometrics',
  }
  // A Worker with a record gets six pages, from edit to company. Staff without one get the
  // password and PIN code, and biometrics as a third if there is a method.
  return {
    key: 'my-profile',
    path: myProfile.index,
    icon: 'address-card',
    showInBottomBar: userType === 'Worker',
    hideFromMenu: userType === 'Staff',
    sub: [
      {
        pages: [
          ...(isWorker ? workerPages : []),
          { key: 'password', path: myProfile.password, icon: 'pen-field' },
          { key: 'pin-code', path: myProfile.pinCode, icon: 'input-numeric' },
          ...(biometricsPage && userType === 'Staff' ? [biometricsPage] : []),
          ...(isWorker ? [{ key: 'company', path: myProfile.company, icon: 'suitcase' } as const] : []),
        ],
      },
    ],
  }
}

/** The account pages that the signed-in user has. */
export function useMyProfileRoutes(): PlannedPage {
  const userType = useAuthContext()?.user?.type
  const isWorker = useCurrentWorker() !== undefined
  const biometricsMethod = useBiometrics().availableMethod
  return useMemo(
    () => buildMyProfileRoute({ userType, isWorker, biometricsMethod }),
    [userType, isWorker, biometricsMethod],
  )
}
