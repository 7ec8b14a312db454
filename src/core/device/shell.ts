import { Capacitor } from '@capacitor/core'
import { browserShell } from './browserShell'
import { phoneShell } from './phoneShell'
import type { ShellServices } from './shellServices'

declare global {
  interface Window {
    /** Lets a browser test play the phone: what it holds at start replaces the shell's own services. */
    __mobileShell?: Partial<ShellServices>
  }
}

function chooseShell(): ShellServices {
  const platform = Capacitor.getPlatform()
  return platform === 'ios' || platform === 'android' ? { ...phoneShell, platform } : { ...browserShell }
}

/** The phone around the app. Unit tests replace its functions. */
export const shell: ShellServices = { ...chooseShell(), ...globalThis.window?.__mobileShell }

/** Guards calls into services that only the mobile shell has. */
export const isInMobileShell = (): boolean => shell.platform !== 'web'

export const isMacOS = Boolean(globalThis.navigator?.userAgent?.includes('Mac OS X'))
