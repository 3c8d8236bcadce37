import { TestBed } from '@angular/core/testing';
import { FormControl, Validators } from '@angular/forms';
import { beforeEach, expect, it, vi } from 'vitest';
import { ApiService } from '@core/api';
import { PhoneNumberService } from './phone-number.service';

const api = { gqlQuery: vi.fn(), gqlMutation: vi.fn() };
let service: PhoneNumberService;

beforeEach(() => {
  vi.resetAllMocks();
  TestBed.configureTestingModule({ providers: [{ provide: ApiService, useValue: api }] });
  service = TestBed.inject(PhoneNumberService);
});

it('marks a banned number, and only the number that was asked about', async () => {
  const field = new FormControl('0412', { nonNullable: true, validators: Validators.minLength(10) });
  api.gqlQuery.mockResolvedValue({ validatePhoneBanned: { phoneValid: true } });
  await service.markBannedNumber(field);
  expect(field.errors).toHaveProperty('minlength');
  api.gqlQuery.mockResolvedValue({ validatePhoneBanned: { phoneValid: false } });
  await service.markBannedNumber(field);
  expect(field.errors).toEqual({ bannedPhoneNumber: true });

  const asked = service.markBannedNumber(field);
  field.setValue('0412567891');
  await asked;
  expect(field.errors).toBeNull();
});

it.each([
  ['Consumer', 'updateConsumerDetails', 'clientAttributes'],
  ['Carer', 'updateWorkerDetails', 'workerAttributes'],
  [undefined, 'updateWorkerDetails', 'workerAttributes'],
])('saves the number of a %s by %s', async (accountType, operation, variable) => {
  const payload = { user: { id: '1', contactPhone: '0412567891' } };
  api.gqlMutation.mockResolvedValue({ clientUpdate: payload, workerUpdate: payload });
  const attributes = { contactPhone: '0412 567 891' };
  expect(await service.updateContactNumber(attributes, accountType)).toBe(payload.user);
  expect(api.gqlMutation).toHaveBeenCalledWith(expect.stringContaining(operation), { [variable]: attributes });
});
