import { useAuthContext } from '@/core/auth/context'
import { useI18n } from '@/core/i18n/useI18n'
import { clientRoutes } from '@/core/routes/clientRoutes'
import { useRouteLookup } from '@/core/routes/useRoute'
import { useCanCreateShifts } from '@/domain/shifts/permissions'
import { IconButton } from '@/ui/buttons/IconButton'

/** Takes clients to the page on which they ask for workers, if that is there for them. */
export function RequestShiftsButton() {
  const { word } = useI18n()
  const isClient = useAuthContext()?.user?.type === 'Client'
  const { showCreateShiftsPage } = useCanCreateShifts()
  const lookUpRoute = useRouteLookup()
  const page = clientRoutes.requests.create()
  // who still awaits approval may have no role that gives them the page
  if (!isClient || !showCreateShiftsPage || !lookUpRoute(page).route) return null
  return <IconButton icon="calendar-plus" size="large" title={word('request-shifts')} linkTo={page} />
}
