import { createContext, type ReactNode, useContext, useMemo } from 'react'

export interface AppFrameSettings {
  /** The app has tabs, each with a page of its own. */
  hasTabs: boolean
  enablePageTransitions: boolean
}

const AppFrameSettingsContext = createContext<AppFrameSettings | undefined>(undefined)

interface AppFrameSettingsProviderProps extends Partial<AppFrameSettings> {
  children: ReactNode
}

export function AppFrameSettingsProvider({
  hasTabs = false,
  enablePageTransitions = false,
  children,
}: AppFrameSettingsProviderProps) {
  const settings = useMemo(() => ({ hasTabs, enablePageTransitions }), [hasTabs, enablePageTransitions])
  return <AppFrameSettingsContext value={settings}>{children}</AppFrameSettingsContext>
}

/** What the shell around the pages can do; nothing outside a shell. */
export const useAppFrameSettings = (): AppFrameSettings | undefined => useContext(AppFrameSettingsContext)

export const useHasTabs = (): boolean => useAppFrameSettings()?.hasTabs ?? false
