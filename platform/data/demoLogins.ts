/*
 * Expands a short table into the sign-ins to print. The second column becomes the part of the
 * e-mail address before the domain, and all rows share one password. No user is made here, so a
 * row is of use only if a user with that address exists.
 */
import { demoPassword } from './people/users'

export interface DemoLogin {
  /**
   * In Dutch, like the text on what there is to see.
   */
  who: string
  email: string
  password: string
  /** What there is to see after signing in. */
  shows: string
}

/** For the start-up print: who can sign in at vlot.localhost. */
export const demoLogins: readonly DemoLogin[] = [
  ['Planner', 'staff', 'de planning en alle beheerschermen'],
  ['Klant', 'klant', 'aanvragen, uren en facturen van een zorgcentrum'],
  ['Kandidaat', 'werker', 'werk zoeken, agenda en uren; pincode 12345'],
  ['Beheerder', 'beheer', 'als planner, met de hulpmiddelen van een beheerder'],
  ['Planner met code', 'tweestaps', 'inloggen met een tweede stap'],
  ['Geblokkeerde planner', 'vergrendeld', 'een geweigerde aanmelding'],
  ['Nieuwe kandidaat', 'inschrijving', 'een inschrijving tot de documenten; ook -mail, -gegevens en -welkom'],
  ['Nieuwe klant', 'inschrijving-klant', 'een inschrijving van een klant; ook -locatie en -klantdocumenten'],
].map(([who = '', name, shows = '']) => ({
  who,
  email: `${name}@vlot.example`,
  password: demoPassword,
  shows,
}))
