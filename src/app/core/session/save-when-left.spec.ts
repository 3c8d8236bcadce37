import { Component } from '@angular/core';
import { TestBed } from '@angular/core/testing';
import { beforeEach, expect, it, vi } from 'vitest';
import { AuthService } from './auth.service';
import { injectSaveWhenLeft, saveOpenPages } from './save-when-left';

const save = vi.fn();
const auth = { sessionNumber: 1 };

@Component({ template: '' })
class WrittenPage {
  constructor() {
    injectSaveWhenLeft(save);
  }
}

beforeEach(() => {
  save.mockReset();
  auth.sessionNumber = 1;
  TestBed.configureTestingModule({ providers: [{ provide: AuthService, useValue: auth }] });
});

it('saves a page when it is left or loaded anew, unless the person has signed out since', () => {
  const page = TestBed.createComponent(WrittenPage).nativeElement as HTMLElement;
  const visit = (event: string) => page.dispatchEvent(new Event(event));
  visit('ionViewWillEnter');
  saveOpenPages();
  expect(save).toHaveBeenCalledTimes(1);
  visit('ionViewWillLeave');
  expect(save).toHaveBeenCalledTimes(2);
  saveOpenPages(); // one that lies below others holds nothing new
  visit('ionViewWillEnter');
  auth.sessionNumber = 2;
  saveOpenPages();
  visit('ionViewWillLeave');
  expect(save).toHaveBeenCalledTimes(2);
});
