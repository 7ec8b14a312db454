/** Where each screen with parameters opens without a sign-in. */
export const publicPatterns = {
  signup: '/inschrijven/:slug',
  resetPassword: '/wachtwoord-vergeten/:email/:token',
  confirmEmail: '/bevestig-emailadres/:email/:token',
} as const

const joinSegments = (...segments: string[]) =>
  segments.map((text) => `/${encodeURIComponent(text)}`).join('')

/** The paths of the screens for who isn't signed in. The signup wizard has those of its steps. */
export const publicRoutes = {
  home: '/',
  login: '/inloggen',
  signup: {
    index: (slug: string) => joinSegments('inschrijven', slug),
    verifyEmail: '/inschrijven/stap-1/verificatie',
    basics: '/inschrijven/stap-2/gegevens',
    location: '/inschrijven/stap-3/locatie',
    documents: (step: number) => `/inschrijven/stap-${step}/documenten`,
    welcome: '/inschrijven/compleet/welkom',
  },
  forgotPassword: {
    index: '/wachtwoord-vergeten',
    confirm: (email: string, token: string) => joinSegments('wachtwoord-vergeten', email, token),
  },
  confirmEmail: (email: string, token: string) => joinSegments('bevestig-emailadres', email, token),
}
