/*
 * Drives the upload component through a host, using its real file input and buttons, while the
 * asset service and the overlays are mocked. `show` renders a slot and returns the page, the
 * emitted records and helpers to pick and remove a file; `alerts` collects what the person was
 * told, and `answer` decides how a question closes. A last table checks how the filename pipe
 * shortens names.
 */
import { Component, signal, viewChild } from '@angular/core';
import { TestBed } from '@angular/core/testing';
import { playOverlays } from '@core/overlays/overlays.fixture';
import type { AlertOptions } from '@core/overlays/overlays.service';
import { UtilityService } from '@core/overlays/utility.service';
import { AssetsService } from '@core/rest/assets.service';
import { beforeEach, describe, expect, it, vi } from 'vitest';
import { type AssetDetails, FileUploadComponent } from './file-upload.component';
import { FilenamePipe } from './filename.pipe';

@Component({
  imports: [FileUploadComponent],
  template: `<app-file-upload [assetDetails]="slot()" [fileConfig]="config" />`,
})
class HostComponent {
  readonly slot = signal<AssetDetails>({ sort_value: 'care_plan' });
  readonly config = { acceptedFileTypes: 'image/*,application/pdf', maxFileSizeInMB: 10 };
  readonly upload = viewChild.required(FileUploadComponent);
}

const stored = { file_url: 'https://files.example/plan.pdf', file_name: 'plan.pdf' };
const actionFailed = 'Error: Unable to perform action. Please try again later';
/**
 * 10 × 1,048,576 = 10,485,760 bytes, the same limit that the host's 10 MB gives in the component.
 */
const limit = 10 * 1024 * 1024;

describe('FileUploadComponent', () => {
  const assets = { createOrUpdateAsset: vi.fn(), deleteAssetById: vi.fn() };
  let alerts: string[];
  let answer: string;

  beforeEach(() => {
    vi.resetAllMocks();
    alerts = [];
    answer = 'confirm';
    const overlays = {
      alert: async ({ header, message, buttons = [] }: AlertOptions) => {
        // A question, with more than one button, is noted by its header alone; a notice by header
        // and message.
        alerts.push(buttons.length > 1 ? header! : `${header}: ${message}`);
        // Read when the alert opens, so a test can change `answer` between two removals. A plain
        // object will do for `closed`, since `await` takes it as it is.
        return { closed: { role: answer } };
      },
    };
    TestBed.configureTestingModule({
      providers: [
        { provide: AssetsService, useValue: assets },
        playOverlays(overlays),
        { provide: UtilityService, useValue: {} },
      ],
    });
  });

  async function show(slot: AssetDetails) {
    const fixture = TestBed.createComponent(HostComponent);
    fixture.componentInstance.slot.set(slot);
    await fixture.whenStable();
    const page: HTMLElement = fixture.nativeElement;
    const sent: AssetDetails[] = [];
    fixture.componentInstance.upload().sendAssetDetails.subscribe(details => sent.push(details));
    return {
      page,
      sent,
      async pick(size: number) {
        const picker = page.querySelector<HTMLInputElement>('input[type=file]')!;
        const file = new File([], 'plan.pdf');
        // The file is empty and only claims its size, so no 10 MB have to be created.
        Object.defineProperty(file, 'size', { value: size });
        Object.defineProperty(picker, 'files', { value: [file], configurable: true });
        picker.dispatchEvent(new Event('change'));
        await fixture.whenStable();
      },
      async remove() {
        const button = page.querySelectorAll<HTMLElement>('ion-button')[1]!;
        // The second press comes while the first is still being handled; the alerts expected below
        // hold one question for each `remove`, not two.
        button.click();
        button.click();
        await fixture.whenStable();
      },
    };
  }

  it('uploads a file of exactly the limit into its slot and shows its name', async () => {
    assets.createOrUpdateAsset.mockResolvedValue({ data: { attributes: stored } });
    const slot: AssetDetails = { sort_value: 'care_plan', asset_number: 2 };
    const { page, pick, sent } = await show(slot);
    await pick(limit);
    expect(assets.createOrUpdateAsset).toHaveBeenCalledWith(expect.any(File), 'care_plan', 2);
    expect(alerts).toEqual(['Success: File uploaded']);
    expect(sent).toEqual([slot]);
    // The record that was handed in has itself been filled, not a copy of it.
    expect(slot).toEqual({ sort_value: 'care_plan', asset_number: 2, ...stored });
    expect(page.textContent).toContain('plan.pdf');
  });

  it('refuses a larger file before it asks the server', async () => {
    const { pick } = await show({ sort_value: 'care_plan' });
    await pick(limit + 1);
    expect(assets.createOrUpdateAsset).not.toHaveBeenCalled();
    expect(alerts).toEqual(['Error: The file you are trying to attach is too large. Files must be under 10MB.']);
  });

  // Each row gives the server's body, whether it comes as a rejection, and the alerts expected. Of
  // several details only the first is told, and the failure marked `requestEnded` is told by no
  // alert.
  it.each([
    ['errors in the answer', { errors: [{ detail: ['Not a PDF', 'Too old'] }] }, false, ['Error: Not a PDF']],
    ['a refusal', { errors: [{ detail: ['Not a PDF'] }] }, true, ['Error: Not a PDF']],
    ['a failure without details', null, true, [actionFailed]],
    ['maintenance', { requestEnded: true }, true, []],
  ])('stays empty after %s', async (_, body, rejects, expected) => {
    assets.createOrUpdateAsset.mockImplementation(() => (rejects ? Promise.reject(body) : Promise.resolve(body)));
    const { page, pick, sent } = await show({ sort_value: 'care_plan' });
    await pick(5);
    expect([alerts, sent]).toEqual([expected, []]);
    expect(page.textContent).toContain('Upload file');
  });

  it('deletes the file only after a yes, and keeps it when that fails', async () => {
    const slot = { sort_value: 'care_plan', ...stored };
    const { page, remove, sent } = await show(slot);
    answer = 'backdrop';
    await remove();
    expect(assets.deleteAssetById).not.toHaveBeenCalled();
    answer = 'confirm';
    // Takes effect for one call only: a rejection with null has no reason to tell, so the general
    // text appears.
    assets.deleteAssetById.mockRejectedValueOnce(null);
    await remove();
    expect(page.textContent).toContain('plan.pdf');
    // This answer arrives after 5 ms, so the page is polled for the change. Being truthy, it
    // counts as deleted.
    assets.deleteAssetById.mockImplementation(() => new Promise(done => setTimeout(done, 5, { message: 'gone' })));
    await remove();
    await vi.waitFor(() => expect(page.textContent).toContain('Upload file'));
    // The first removal stops at its question, the second asks and fails, the third asks and
    // succeeds.
    expect(alerts).toEqual(['Delete File', 'Delete File', actionFailed, 'Delete File', 'Success: File deleted']);
    expect(sent).toEqual([{ sort_value: 'care_plan', file_url: '', file_name: '' }]);
  });
});

// The first base name has 30 characters and is cut to 20 before '.pdf' is put back. In the third
// name the only dot comes first and starts no extension, so the whole name is cut to 20.
it.each([
  ['abcdefghijklmnopqrstuvwxyzabcd.pdf', 'abcdefghijklmnopqrst.pdf'],
  ['my.care.plan.pdf', 'my.care.plan.pdf'],
  ['.abcdefghijklmnopqrstuvwxyz', '.abcdefghijklmnopqrs'],
  ['', ''],
  [undefined, undefined],
])('shortens the name %s', (name, short) => {
  expect(new FilenamePipe().transform(name)).toBe(short);
});
