import { ApiError, errorOfAnswer } from './error';
import { failureText, getLocalizedErrorMessage } from './server-error';

const refused = (message: string, code?: string) =>
  errorOfAnswer({ status: 409, text: JSON.stringify({ message, code }) });

test.each<[string, unknown, string]>([
  [
    'a refusal with a message of the server',
    refused('This name is taken.', 'NAME_TAKEN'),
    'This name is taken.',
  ],
  [
    'a browser without network',
    new TypeError('Failed to fetch'),
    'Network error. Please check your connection.',
  ],
  [
    'a phone without network',
    new TypeError('Network request failed'),
    'Network error. Please check your connection.',
  ],
  [
    'a slow server',
    new ApiError('Request timeout after 15000ms', 408, 'TIMEOUT'),
    'Request timed out. Please try again.',
  ],
  ['an error page of a proxy', errorOfAnswer({ status: 502, text: '<html>' }), 'Could not save.'],
  [
    'a file that a proxy refuses',
    errorOfAnswer({ status: 413, text: '<html>' }),
    'This file is too large to be sent.',
  ],
  [
    'an error in our own code',
    new TypeError("Cannot read properties of undefined (reading 'id')"),
    'Could not save.',
  ],
  ['a failed step on the phone', new Error('This picture is too large.'), 'This picture is too large.'],
  ['nothing', undefined, 'Could not save.'],
])('shows the right text for %s', (_, error, text) => {
  expect(failureText(error, 'Could not save.')).toBe(text);
});

test('translates known error codes, and never shows a bare status', () => {
  expect(getLocalizedErrorMessage(refused('The name is gone.', 'NAME_TAKEN'))).toBe('Name Taken');
  expect(getLocalizedErrorMessage(refused('The name is gone.', 'NO_SUCH_CODE'))).toBe('The name is gone.');
  expect(getLocalizedErrorMessage(errorOfAnswer({ status: 502, text: '<html>' }))).toBe(
    'Server error. Please try again later.',
  );
  expect(getLocalizedErrorMessage('text')).toBe('An unknown error occurred');
});
