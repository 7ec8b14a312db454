/*
 * Joins what the phone can do, the user's own choice and the state of the sign-in into one value
 * for the tree. The phone is asked after mounting, and the loading screen stands in for the
 * children until it has answered. The choice sits in local storage for each tenant and user, but
 * the password it relies on belongs to the auth context, so the choice counts only while that
 * password is there.
 */
import { isBoolean } from 'es-toolkit'
import { atom, useAtom } from 'jotai'
import { type ReactNode, useEffect, useMemo, useState } from 'react'
import { useDevice } from '../device/context'
import { shell } from '../device/shell'
import { useLocalStorageValue } from '../device/useLocalStorageValue'
import { useCoreScreens } from '../screens/context'
import { useTenant } from '../tenant/context'
import { logDebug } from '../util/diagnostics'
import { type Biometrics, BiometricsContext, type BiometricsMethod, getBiometricsMethod } from './biometrics'
import { useAuth } from './context'
import { isStaffUser } from './user'

/** Outlives a change of tenant. */
const isPromptAnsweredAtom = atom(false)

/** The phone's biometrics; undefined until the phone has answered. */
function useAvailableMethod(): BiometricsMethod | null | undefined {
  const { isMobileApp, deviceInfo } = useDevice()
  const mayOffer = isMobileApp && deviceInfo?.platform !== 'android'
  // Where nothing can be offered the method is null from the first render, so no loading screen
  // has to wait for an answer.
  const [method, setMethod] = useState<BiometricsMethod | null | undefined>(mayOffer ? undefined : null)

  useEffect(() => {
    if (!mayOffer) return
    shell
      .checkBiometry()
      .then((biometry) => setMethod(getBiometricsMethod(biometry)))
      .catch((error) => {
        logDebug('Auth', `Biometrics check failed: ${error instanceof Error ? error.message : error}`)
        setMethod(null)
      })
  }, [mayOffer])

  return method
}

/** Offers the phone's biometrics and keeps the user's choice to unlock with them. */
export function BiometricsProvider({ children }: { children: ReactNode }) {
  const { LoadingScreen } = useCoreScreens()
  const { tenant } = useTenant()
  const { user, state, hasStoredPassword } = useAuth()
  const method = useAvailableMethod()
  const [isAnswered, setIsAnswered] = useAtom(isPromptAnsweredAtom)
  const [isSwitchedOn, setIsSwitchedOn] = useLocalStorageValue(
    `${tenant.id}/U${user?.id ?? ''}/biometricsEnabled`,
    isBoolean,
  )
  const isEnabled = isSwitchedOn === true && hasStoredPassword

  useEffect(() => {
    // Otherwise a password that is stored later would switch biometrics on again without anyone
    // choosing so.
    if (isSwitchedOn && !hasStoredPassword) setIsSwitchedOn(false)
  }, [isSwitchedOn, hasStoredPassword, setIsSwitchedOn])

  const biometrics = useMemo<Biometrics | null>(() => {
    if (method === undefined) return null
    // Only staff are asked; with a stored password the others unlock without choosing anything.
    const canBeAsked = isStaffUser(user) && state === 'Active' && hasStoredPassword
    return {
      isAvailable: method !== null,
      availableMethod: method,
      isEnabled,
      enable: () => setIsSwitchedOn(true),
      disable() {
        setIsSwitchedOn(false)
        // or the question whether to switch it on follows at once
        setIsAnswered(true)
      },
      isPromptDue: method !== null && canBeAsked && !isEnabled && !isAnswered,
      answerPrompt(wantsBiometrics) {
        // Either answer settles the question. The atom lives in memory, so a reload of the app
        // makes it open again.
        if (wantsBiometrics) setIsSwitchedOn(true)
        setIsAnswered(true)
      },
    }
  }, [method, user, state, hasStoredPassword, isEnabled, isAnswered, setIsSwitchedOn, setIsAnswered])

  return biometrics ? <BiometricsContext value={biometrics}>{children}</BiometricsContext> : <LoadingScreen />
}
