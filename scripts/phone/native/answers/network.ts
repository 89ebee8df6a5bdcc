import { emit } from '../errors';
import { host, type NativeValue } from '../lent';
import { answers } from '../modules';
import { files, fromBase64 } from './files';

const blobs = new Map<string, string>();
const sockets = new Set<number>();

Object.assign(answers.native, {
  BlobModule: {
    getConstants: () => ({ BLOB_URI_SCHEME: 'content', BLOB_URI_HOST: 'blobs' }),
    release: (id: string) => void blobs.delete(id),
    createFromParts: (parts: NativeValue[], id: string) =>
      void blobs.set(
        id,
        parts.map(({ type, data }) => (type === 'string' ? data : blobs.get(data.blobId))).join(''),
      ),
  },
  FileReaderModule: {
    readAsText: ({ blobId }: NativeValue) => blobs.get(blobId) ?? '',
    readAsDataURL: ({ blobId, type }: NativeValue) =>
      `data:${type};base64,${host.toBase64(blobs.get(blobId) ?? '')}`,
  },
  Networking: {
    sendRequest(
      method: string,
      url: string,
      id: number,
      headers: [string, string][],
      data: NativeValue,
      responseType: string,
    ) {
      const body = data.base64
        ? fromBase64(data.base64)
        : data.uri
          ? files.get(data.uri)
          : (data.string ?? null);
      host.http(method, url, headers, body).then(
        (response) => {
          emit('didReceiveNetworkResponse', [id, response.status, Object.fromEntries(response.headers), url]);
          let content: NativeValue =
            responseType === 'base64' ? host.toBase64(response.bytes) : host.toText(response.bytes);
          if (responseType === 'blob') {
            const blobId = host.uuid();
            blobs.set(blobId, content);
            content = { blobId, offset: 0, size: response.bytes.length };
          }
          emit('didReceiveNetworkData', [id, content]);
          emit('didCompleteNetworkResponse', [id, null]);
        },
        (error: Error) => emit('didCompleteNetworkResponse', [id, error.message, false]),
      );
    },
  },
  WebSocketModule: {
    connect(url: string, protocols: string[] | null, options: NativeValue, id: number) {
      sockets.add(id);
      host.socket(id, url, protocols ?? [], options?.headers ?? {}, (event, data) => {
        if (!sockets.has(id)) return;
        if (/Closed|Failed/.test(event)) sockets.delete(id);
        emit(event, { id, ...data });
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
        return this.received?.status ?? -1;
      },
      get statusText() {
        return '';
      },
      get url() {
        return this.received?.url ?? '';
      },
      get redirected() {
        return false;
      },
      get _rawHeaders() {
        return this.received?.headers ?? [];
      },
      get bodyUsed() {
        return false;
      },
      text() {
        return host.toText(this.received.bytes);
      },
      arrayBuffer() {
        return new Uint8Array(this.received.bytes).buffer;
      },
      startStreaming() {
        return new Uint8Array(this.received.bytes);
      },
    } as NativeValue,
    NativeRequest: {
      construct(response: NativeValue) {
        this.response = response;
      },
      start(url: string, init: NativeValue, body: NativeValue) {
        const { response } = this;
        return new Promise<void>((done, fail) => {
          this.stop = fail;
          const download = url.startsWith('file:')
            ? Promise.resolve({ status: 200, url, headers: [], bytes: files.get(url) })
            : host.http(init.method, url, init.headers, body);
          download
            .then((received) => {
              if (!received.bytes) throw new Error(`fetch failed: ${url} does not exist`);
              response.received = received;
            })
            .then(done, fail);
        });
      },
      cancel() {
        this.stop?.(new Error('The operation was aborted.'));
      },
    } as NativeValue,
  },
};
