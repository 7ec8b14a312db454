import { Button } from '@/ui/buttons/Button'

/** Another try, from the start. */
export const ReloadButton = ({ plain }: { plain?: boolean }) => (
  <Button plain={plain} icon="refresh" label="Probeer opnieuw" onClick={() => window.location.reload()} />
)
