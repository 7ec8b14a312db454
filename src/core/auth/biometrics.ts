import { createContext, useContext } from 'react'
import type { Biometry, BiometryType } from '../device/shellServices'
import { type KeyOf, registerEnum } from '../enums/registry'

export const BiometricsMethod = registerEnum('BiometricsMethod', ['Touch', 'Face', 'Other'], {
  Touch: { icon: 'fingerprint' },
  Face: { icon: 'face-viewfinder' },
  Other: { icon: 'pen-field' },
})
export type BiometricsMethod = KeyOf<typeof BiometricsMethod>

const methodsByType: { [type in BiometryType]?: BiometricsMethod } = {
  touchId: 'Touch',
  fingerprintAuthentication: 'Touch',
  faceId: 'Face',
  faceAuthentication: 'Face',
  multiple: 'Face',
}

export const getBiometricsMethod = ({ isAvailable, type }: Biometry): BiometricsMethod | null =>
  isAvailable ? (methodsByType[type] ?? 'Other') : null

export interface Biometrics {
  /** The phone offers biometrics to this app. */
  isAvailable: boolean
  availableMethod: BiometricsMethod | null
  /** The user unlocks with biometrics, and the phone holds the password for it. */
  isEnabled: boolean
  enable: () => void
  disable: () => void
  /** The user is to be asked whether to switch biometric unlock on. */
  isPromptDue: boolean
  /** Either answer keeps the question away until the next start. */
  answerPrompt: (wantsBiometrics: boolean) => void
}

export const BiometricsContext = createContext<Biometrics | null>(null)

export function useBiometrics(): Biometrics {
  const biometrics = useContext(BiometricsContext)
  if (!biometrics) throw new Error('useBiometrics needs a BiometricsProvider')
  return biometrics
}
