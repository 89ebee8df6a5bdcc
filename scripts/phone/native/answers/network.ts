import { emit } from '../errors';
import { type Crossing, host } from '../lent';
import { answers } from '../modules';
import { files, fromBase64 } from './files';

const blobs = new Map<string, string>();
const sockets = new Set<number>();

Object.assign(answers.native, {
  BlobModule: {
    getConstants: () => ({ BLOB_URI_SCHEME: 'content', BLOB_URI_HOST: 'blobs' }),
    release: (id: string) => void blobs.delete(id),
    createFromParts: (parts: Crossing[], id: string) =>
      void blobs.set(
        id,
        parts.map(({ type, data }) => (type === 'string' ? data : blobs.get(data.blobId))).join(''),
      ),
  },
  FileReaderModule: {
    readAsText: ({ blobId }: Crossing) => blobs.get(blobId) ?? '',
    readAsDataURL: ({ blobId, type }: Crossing) =>
      `data:${type};base64,${host.toBase64(blobs.get(blobId) ?? '')}`,
  },
  Networking: {
    sendRequest(
      method: string,
      url: string,
      id: number,
      headers: [string, string][],
      data: Crossing,
      answerType: string,
    ) {
      const body = data.base64
        ? fromBase64(data.base64)
        : data.uri
          ? files.get(data.uri)
          : (data.string ?? null);
      host.http(method, url, headers, body).then(
        (answer) => {
          emit('didReceiveNetworkResponse', [id, answer.status, Object.fromEntries(answer.headers), url]);
          let content: Crossing =
            answerType === 'base64' ? host.toBase64(answer.bytes) : host.toText(answer.bytes);
          if (answerType === 'blob') {
            const blobId = host.uuid();
            blobs.set(blobId, content);
            content = { blobId, offset: 0, size: answer.bytes.length };
          }
          emit('didReceiveNetworkData', [id, content]);
          emit('didCompleteNetworkResponse', [id, null]);
        },
        (error: Error) => emit('didCompleteNetworkResponse', [id, error.message, false]),
      );
    },
  },
  WebSocketModule: {
    connect(url: string, protocols: string[] | null, options: Crossing, id: number) {
      sockets.add(id);
      host.socket(id, url, protocols ?? [], options?.headers ?? {}, (event, told) => {
        if (!sockets.has(id)) return;
        if (/Closed|Failed/.test(event)) sockets.delete(id);
        emit(event, { id, ...told });
      });
    },
    send: (text: string, id: number) => host.socketSend(id, text),
    sendBinary: (base64: string, id: number) => host.socketSend(id, base64, true),
    close: (code: number, reason: string, id: number) => host.socketClose(id, code, reason),
  },
});

answers.expo.ExpoFetchModule = {
  classes: {
    NativeResponse: {
      get status() {
        return this.given?.status ?? -1;
      },
      get statusText() {
        return '';
      },
      get url() {
        return this.given?.url ?? '';
      },
      get redirected() {
        return false;
      },
      get _rawHeaders() {
        return this.given?.headers ?? [];
      },
      get bodyUsed() {
        return false;
      },
      text() {
        return host.toText(this.given.bytes);
      },
      arrayBuffer() {
        return new Uint8Array(this.given.bytes).buffer;
      },
      startStreaming() {
        return new Uint8Array(this.given.bytes);
      },
    } as Crossing,
    NativeRequest: {
      begin(response: Crossing) {
        this.response = response;
      },
      start(url: string, init: Crossing, body: Crossing) {
        const { response } = this;
        return new Promise<void>((done, fail) => {
          this.stop = fail;
          const asked = url.startsWith('file:')
            ? Promise.resolve({ status: 200, url, headers: [], bytes: files.get(url) })
            : host.http(init.method, url, init.headers, body);
          asked
            .then((answer) => {
              if (!answer.bytes) throw new Error(`fetch failed: ${url} does not exist`);
              response.given = answer;
            })
            .then(done, fail);
        });
      },
      cancel() {
        this.stop?.(new Error('The operation was aborted.'));
      },
    } as Crossing,
  },
};
