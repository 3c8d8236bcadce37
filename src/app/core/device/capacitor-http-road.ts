import { CapacitorCookies, CapacitorHttp } from '@capacitor/core';
import { fromBase64 } from '../util/base64';
import type { NativeAnswer, NativeFailure, NativeHttp, NativeRequest } from './phone';

/** Requests that the phone itself sends, outside the web view and its rules about origins. */
export class CapacitorHttpRoad implements NativeHttp {
  private serializer = 'json';
  private timeoutMs = 0;

  setDataSerializer(serializer: string): void {
    this.serializer = serializer;
  }

  setRequestTimeout(seconds: number): void {
    this.timeoutMs = seconds * 1000;
  }

  clearCookies(): Promise<void> {
    return CapacitorCookies.clearAllCookies();
  }

  async send({ method, url, headers, data, serializer = this.serializer, raw }: NativeRequest): Promise<NativeAnswer> {
    const isForm = serializer === 'multipart';
    const answer = await CapacitorHttp.request({
      method: method.toUpperCase(),
      url,
      // Without a type the phone sends no body at all.
      headers: { 'Content-Type': isForm ? 'multipart/form-data' : 'application/json', ...headers },
      connectTimeout: this.timeoutMs,
      readTimeout: this.timeoutMs,
      ...(raw ? { responseType: 'arraybuffer' } : {}),
      ...(method === 'get'
        ? {}
        : isForm
          ? { data: await toEntries(data as FormData), dataType: 'formData' }
          : { data }),
    });
    if (answer.status < 200 || answer.status >= 300) throw { ...answer, error: answer.data } satisfies NativeFailure;
    return raw ? { ...answer, data: toBytes(answer.data) } : answer;
  }
}

/** The shell gives bytes in base64, but has parsed what is JSON all the same. */
function toBytes(data: unknown): ArrayBuffer {
  return (typeof data === 'string' ? fromBase64(data) : new TextEncoder().encode(JSON.stringify(data))).buffer;
}

/** A form as the shell takes it: a list of texts, with files in base64. */
function toEntries(form: FormData): Promise<object[]> {
  return Promise.all(
    [...form].map(async ([key, value]) =>
      typeof value === 'string'
        ? { type: 'string', key, value }
        : { type: 'base64File', key, value: await toBase64(value), contentType: value.type, fileName: value.name },
    ),
  );
}

function toBase64(file: File): Promise<string> {
  return new Promise((done, fail) => {
    const reader = new FileReader();
    reader.onload = () => done((reader.result as string).split(',')[1] ?? '');
    reader.onerror = () => fail(reader.error);
    reader.readAsDataURL(file);
  });
}
