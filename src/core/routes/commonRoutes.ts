/** The paths that all three apps have. */
export const commonRoutes = {
  dashboard: '/dashboard',
  myProfile: {
    index: '/mijn-profiel',
    edit: '/mijn-profiel/basisgegevens',
    password: '/mijn-profiel/wachtwoord-wijzigen',
    pinCode: '/mijn-profiel/pincode-instellen',
    company: '/mijn-profiel/bedrijfsgegevens',
    biometrics: '/mijn-profiel/face-of-touch-id',
    preferences: '/mijn-profiel/voorkeuren',
    documents: '/mijn-profiel/documenten',
  },
  messages: {
    index: '/meldingen',
    // The id goes in as it is, so a parameter pattern in its place gives the pattern of the page.
    // A number and its text give the same address: 7 and "7" both lead to "/meldingen/7".
    show: (messageId: number | string) => `/meldingen/${messageId}`,
  },
  signing: {
    // Neither value is encoded here. A "/" in `secret` would add a segment and a "?" or "#" would
    // end the path early, so the caller has to pass text that fits in one segment.
    sign: (contractId: number | string, secret: string) => `/ondertekenen/${contractId}/${secret}`,
  },
}

/** The path segment of each settings resource. */
export const settingsSlugs = {
  attributeConfigurations: 'velden',
  messageConfigurations: 'bericht-configuraties',
  contractTypes: 'contract-types',
  costComponents: 'kostencomponenten',
  documentTypes: 'document-types',
  flowConfigurations: 'flow-configuratie',
  invoiceMethods: 'facturatiemethodes',
  imports: 'importeren',
  marginFormulas: 'margeberekeningen',
  payoutMethods: 'uitbetalingsmethodes',
  placementTypes: 'plaatingstypes',
  poolTypes: 'pool-types',
  reportConfigurations: 'rapport-configuraties',
  roles: 'rollen',
  salaryHouses: 'tariefhuizen',
  scheduledActions: 'achtergrondtaken',
  signingMethods: 'signeermethodes',
  signupFlows: 'inschrijfformulieren',
  shiftTypeSets: 'diensttype-sets',
  tenantSettings: 'applicatie-instellingen',
  staffUsers: 'dovrania-gebruikers',
  users: 'gebruikers',
} as const
