import { useRef } from 'react';
import type { TextInput } from 'react-native';

/** Returns a `ref` that makes a text field as tall as its text. Phones do this for all multiline fields. */
export const useGrowingField = () => useRef<TextInput>(null);
