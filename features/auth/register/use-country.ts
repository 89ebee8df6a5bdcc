import { useEffect, useState } from 'react';
import { normalizeCountryCode } from '@/lib/countries';
import { deviceRegion } from '@/lib/platform/locale';
import { getGeoCountry } from '../api';

const DEFAULT_COUNTRY = 'IN';

/** The country where a new user seems to be, so that they don't have to enter it. */
export function useCountry(): string {
  const [country, setCountry] = useState(DEFAULT_COUNTRY);
  useEffect(() => {
    let isOpen = true;
    getGeoCountry()
      .then((answer) => normalizeCountryCode(answer?.country), countryOfPhone)
      .then((found) => {
        if (isOpen && found) setCountry(found);
      });
    return () => {
      isOpen = false;
    };
  }, []);
  return country;
}

function countryOfPhone(): string | undefined {
  try {
    return normalizeCountryCode(deviceRegion());
  } catch {
    return DEFAULT_COUNTRY;
  }
}
