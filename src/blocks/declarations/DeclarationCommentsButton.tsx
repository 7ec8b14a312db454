import { CommentsButton } from '@/ui/forms/CommentsButton'
import { DeclarationCommentsDialog } from './dialogs/DeclarationCommentsDialog'

/** Opens the comment that the field of this name holds. */
export const DeclarationCommentsButton = ({ name }: { name: string }) => (
  <CommentsButton
    name={name}
    texts="components.declarations.declare-shifts"
    renderDialog={(close) => <DeclarationCommentsDialog names={[name]} onClose={close} />}
  />
)
