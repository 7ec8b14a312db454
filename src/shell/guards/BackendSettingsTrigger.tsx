import { type ReactNode, Suspense, useEffect, useRef, useState } from 'react'
import { createPieceOnDemand } from '@/ui/errors/pieceOnDemand'

const BackendSettingsWindow = createPieceOnDemand(() => import('./BackendSettingsWindow'))

const pressesToOpen = 10
const patience = 3000

/** Hides the choice of another back-end behind ten quick presses on its content. */
export function BackendSettingsTrigger({ children }: { children?: ReactNode }) {
  const [isOpen, setIsOpen] = useState(false)
  const handlePress = usePressCount(() => setIsOpen(true))
  return (
    <>
      <span onPointerDown={handlePress}>{children}</span>
      {isOpen && (
        <Suspense>
          <BackendSettingsWindow onClose={() => setIsOpen(false)} />
        </Suspense>
      )}
    </>
  )
}

/** Gives the handler that counts presses; a pause starts the count again. */
export function usePressCount(onEnough: () => void): () => void {
  const count = useRef(0)
  const timer = useRef<ReturnType<typeof setTimeout>>(undefined)
  useEffect(() => () => clearTimeout(timer.current), [])
  return () => {
    clearTimeout(timer.current)
    count.current += 1
    if (count.current < pressesToOpen) {
      timer.current = setTimeout(() => {
        count.current = 0
      }, patience)
      return
    }
    count.current = 0
    onEnough()
  }
}
