/** Tells password managers whose password a form is about, where the user doesn't type that. */
export const AccountName = ({ email }: { email: string }) => (
  <input type="email" name="username" autoComplete="username" value={email} readOnly hidden />
)
