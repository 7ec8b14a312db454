/** The newest version of the API that this app can speak. */
export const apiVersion = 4
