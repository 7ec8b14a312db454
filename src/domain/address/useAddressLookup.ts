import { useQuery } from '@tanstack/react-query'
import { findAddress, readAddressKey } from './lookup'

interface AddressLookupInput {
  postalCode: string
  /** What follows the number is left aside. */
  houseNumber: string
  isDisabled?: boolean
}

/** Looks up a Dutch address by its postal code and house number; the data is false when there is none. */
export function useAddressLookup({ postalCode, houseNumber, isDisabled = false }: AddressLookupInput) {
  const key = readAddressKey(postalCode, houseNumber)
  return useQuery({
    queryKey: ['locatie-service', key?.postalCode, key?.houseNumber],
    queryFn: ({ signal }) => (key ? findAddress(key, signal) : false),
    enabled: Boolean(key) && !isDisabled,
    staleTime: Number.POSITIVE_INFINITY,
    retry: 1,
    // without a connection it fails at once, instead of waiting for one in silence
    networkMode: 'always',
  })
}
