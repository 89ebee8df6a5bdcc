import { readdirSync } from 'node:fs';
import { join } from 'node:path';
import { isDeepStrictEqual } from 'node:util';
import ts from 'typescript';
import { type Defaults, jsonOf, parseMessage, withDefaults } from './json';

test.each([
  { dataBase64: 'QUJD' },
  { receiverId: 'ravi', dataBase64: 'QUJD', fileName: 'Tum "Hi" Ho.mp3', replyTo: undefined },
  { dataBase64: undefined, text: 'no file' },
  ['a list'],
])('writes valid JSON with and without a file: %j', (body) => {
  expect(JSON.parse(jsonOf(body))).toEqual(JSON.parse(JSON.stringify(body)));
});

test('removes null records from lists', () => {
  const sent = {
    friends: [null, { userId: 'ravi', country: null }, null],
    text: 'a [null, too',
    last: [null],
  };
  expect(parseMessage(JSON.stringify(sent))).toEqual({
    friends: [{ userId: 'ravi', country: null }],
    text: 'a [null, too',
    last: [],
  });
});

test('reads null as an empty list where screens expect one', () => {
  expect(parseMessage('{"grabs":null,"expiresAt":null}')).toEqual({ grabs: [], expiresAt: null });
});

test('converts numbers and objects in text fields to text', () => {
  const sent = {
    displayName: { en: 'Asha' },
    photoUrl: 7,
    title: [],
    avatarUrl: null,
    hasColorNickname: true,
  };
  expect(parseMessage(JSON.stringify([sent]))).toEqual([
    { displayName: '', photoUrl: '7', title: '', avatarUrl: null, hasColorNickname: true },
  ]);
});

test.each([
  [
    { _id: 7, seatIndex: 1 },
    { _id: '7', seatIndex: 1 },
  ],
  [{ userId: { id: 0 } }, { userId: { id: '0' } }],
  [{ adminIds: [3, 4] }, { adminIds: ['3', '4'] }],
  [{ numericId: 5 }, { numericId: 5 }],
])('converts the numbers of ids in %j to text', (sent, received) => {
  expect(parseMessage(JSON.stringify(sent))).toEqual(received);
});

test('adds defaults for missing and wrong fields, and changes nothing else', () => {
  type Person = { name: string; age?: number | null };
  type Family = { people?: Person[]; leader?: Person; tags: string[]; motto?: string };
  const like: Defaults<Family> = { people: [{ name: '' }], leader: {}, tags: [] };
  const sent = { people: [{ name: 'Asha', age: null }, { age: 7 }], leader: null, tags: { a: 1 } };
  expect(withDefaults(sent as unknown as Family, like)).toEqual({
    people: [
      { name: 'Asha', age: null },
      { name: '', age: 7 },
    ],
    leader: {},
    tags: [],
  });
});

test('changes no field that shared/wire declares as a record, a list or a number', () => {
  const folder = join(__dirname, '../../shared/wire');
  const files = readdirSync(folder).map((name) => join(folder, name));
  const program = ts.createProgram(files, {
    strict: true,
    noEmit: true,
    types: [],
    paths: { '@/*': ['./*'] },
  });
  const checker = program.getTypeChecker();
  const allowedTypes = [checker.getStringType(), checker.getBooleanType()];
  const mangled = new Set<string>();
  const read = (node: ts.Node): void => {
    ts.forEachChild(node, read);
    if (!ts.isPropertySignature(node) || !node.type) return;
    const name = node.name.getText().replace(/^'|'$/g, '');
    const type = checker.getNonNullableType(checker.getTypeAtLocation(node.type));
    const kinds = type.isUnion() ? type.types : [type];
    const isTextOrFlag = kinds.every((kind) =>
      allowedTypes.some((one) => checker.isTypeAssignableTo(kind, one)),
    );
    const isList = kinds.every((kind) => checker.isArrayType(kind));
    const value = kinds.includes(checker.getNumberType()) ? 1 : { a: 1 };
    const sent = [isTextOrFlag ? {} : { [name]: value }, isList ? {} : { [name]: null }];
    if (!isDeepStrictEqual(parseMessage(JSON.stringify(sent)), sent))
      mangled.add(`${name}: ${checker.typeToString(type)}`);
  };
  for (const file of files) read(program.getSourceFile(file)!);
  expect([...mangled]).toEqual([]);
});
