import { File } from 'expo-file-system';

/** The bytes of a file that a picker or recorder gave. */
export const readFileAsBase64 = (uri: string): Promise<string> => new File(uri).base64();
