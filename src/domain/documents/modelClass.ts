/** "App\Models\Location" for "Location": how the server names the model of another record. */
export const toModelClass = (model: string): string => `App\\Models\\${model}`

/** "Location" for "App\Models\Location"; an empty text for none. */
export const getModelTypeFromClass = (modelClass: string | null | undefined): string =>
  modelClass?.split('\\').at(-1) ?? ''
