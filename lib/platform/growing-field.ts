import { useRef } from 'react';
import type { TextInput } from 'react-native';

/** The `ref` of a text field that is as tall as its text. On a phone every field of several lines is. */
export const useGrowingField = () => useRef<TextInput>(null);
