import { CapacitorHttp } from '@capacitor/core';
import { expect, it, vi } from 'vitest';
import { CapacitorHttpRoad } from './capacitor-http-road';

vi.mock('@capacitor/core', () => ({ CapacitorCookies: {}, CapacitorHttp: { request: vi.fn() } }));
const request = vi.mocked(CapacitorHttp.request);
const answer = { status: 200, headers: {}, url: 'https://api.example/a', data: { id: 1 } };

it('sends a body only where there is one, in the form that the shell takes', async () => {
  request.mockResolvedValue(answer);
  const road = new CapacitorHttpRoad();
  road.setRequestTimeout(60);
  const common = { url: answer.url, headers: { 'X-API-KEY': 'key' } };
  await road.send({ ...common, method: 'get', data: {} });
  await road.send({ ...common, method: 'post', data: { name: 'Ana' } });
  const form = new FormData();
  form.append('asset_id', '7');
  form.append('file', new File(['hello'], 'letter.txt', { type: 'text/plain' }));
  await road.send({ ...common, method: 'post', data: form, serializer: 'multipart' });

  const [get, post, upload] = request.mock.calls.map(([options]) => options);
  expect(get).toMatchObject({ method: 'GET', readTimeout: 60_000 });
  expect(get).not.toHaveProperty('data');
  expect(post).toMatchObject({
    data: { name: 'Ana' },
    headers: { 'Content-Type': 'application/json', 'X-API-KEY': 'key' },
  });
  expect(upload).toMatchObject({ dataType: 'formData', headers: { 'Content-Type': 'multipart/form-data' } });
  expect(upload!.data).toEqual([
    { type: 'string', key: 'asset_id', value: '7' },
    { type: 'base64File', key: 'file', value: btoa('hello'), contentType: 'text/plain', fileName: 'letter.txt' },
  ]);
});

it('fails with the status and the body of a refusal', async () => {
  request.mockResolvedValue({ ...answer, status: 422, data: { error_code: 'BANNED_EMAIL' } });
  const sent = new CapacitorHttpRoad().send({ method: 'get', url: answer.url, headers: {}, data: {} });
  await expect(sent).rejects.toMatchObject({ status: 422, error: { error_code: 'BANNED_EMAIL' } });
});

it.each([
  ['base64', btoa('{"id":1}')],
  ['a record, which the shell has read already', { id: 1 }],
])('hands out bytes that come as %s', async (_, data) => {
  request.mockResolvedValue({ ...answer, data });
  const bytes = await new CapacitorHttpRoad().send({
    method: 'get',
    url: answer.url,
    headers: {},
    data: {},
    raw: true,
  });
  expect(new TextDecoder().decode(bytes.data as ArrayBuffer)).toBe('{"id":1}');
});
