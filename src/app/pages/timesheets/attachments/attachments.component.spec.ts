import { HttpErrorResponse } from '@angular/common/http';
import { TestBed } from '@angular/core/testing';
import { playOverlays } from '@core/overlays/overlays.fixture';
import { AuthService } from '@core/session';
import { ShiftNotesService } from '../shift-notes/shift-notes.service';
import { EMPTY } from 'rxjs';
import { vi } from 'vitest';
import { AttachmentsComponent } from './attachments.component';
import { AttachmentsService } from './attachments.service';
import { AwsRekognitionService, type Verdict } from './aws-rekognition.service';

const fiveMegabytes = 5 * 1024 * 1024;
const allowed: Verdict = { ModerationLabels: [] };
const validateImage = vi.fn<() => Promise<Verdict | undefined>>();
const uploadAttachments = vi.fn<(id: string, form: FormData) => Promise<unknown>>();
const getAttachments = vi.fn();
const offerRetry = vi.fn();
/** The alerts that were shown, each with the button that the person presses. */
const alert = vi.fn<(options: { header?: string; subHeader?: string }) => { closed: Promise<{ role?: string }> }>();

beforeEach(() => {
  vi.resetAllMocks();
  validateImage.mockResolvedValue(allowed);
  alert.mockReturnValue({ closed: Promise.resolve({}) });
  const attachmentsService = { checkCredentialsExpiration: vi.fn(), readAcceptance: vi.fn() };
  TestBed.configureTestingModule({
    providers: [
      { provide: AuthService, useValue: { isUserLoggedIn$: EMPTY, userIs: (type: string) => type === 'carer' } },
      { provide: AttachmentsService, useValue: attachmentsService },
      { provide: AwsRekognitionService, useValue: { validateImage } },
      playOverlays({ alert, offerRetry }),
      { provide: ShiftNotesService, useValue: { uploadAttachments, getAttachments } },
    ],
  });
});

async function show(stored = 0) {
  const fixture = TestBed.createComponent(AttachmentsComponent);
  const photos = Array.from({ length: stored }, (_, id) => ({ id: String(id), asset: { url: 'x' } }));
  fixture.componentRef.setInput('editMode', true);
  fixture.componentRef.setInput('selectedImages', photos);
  await fixture.whenStable();
  const { componentInstance: attachments } = fixture;
  const pick = (name: string, size = 3, type = 'image/jpeg') => {
    const file = new File([new Uint8Array(size)], name, { type });
    void attachments['onUploadFiles']([file] as unknown as FileList);
  };
  const settled = async () => void (await Promise.all(attachments.getAttachments().validatedImages));
  const names = () => attachments.getAttachments().selectedImages.map(({ file, id }) => file?.name ?? id);
  return { fixture, attachments, pick, settled, names };
}

const sentNames = () =>
  uploadAttachments.mock.calls.flatMap(([, form]) => form.getAll('assets[]').map(file => (file as File).name));

it('sends a photo only when its check has ended well, however early the hours are submitted', async () => {
  const answers: ((verdict: Verdict) => void)[] = [];
  validateImage.mockImplementation(() => new Promise(answer => answers.push(answer)));
  const { attachments, pick, names } = await show(1);
  pick('good.jpg');
  pick('bad.jpg');
  const upload = attachments.upload('8101');
  await vi.waitFor(() => expect(answers).toHaveLength(2));
  expect(uploadAttachments).not.toHaveBeenCalled();
  answers[1]!({ ModerationLabels: [{}] });
  answers[0]!(allowed);
  await upload;
  expect(sentNames()).toEqual(['good.jpg']);
  expect(alert.mock.calls[0]![0]).toMatchObject({
    header: 'File not allowed under terms of use.',
    subHeader: 'Attachment not added.',
  });
  expect(names()).toEqual(['0', 'good.jpg']);
});

it.each([
  ['exactly the limit', fiveMegabytes, 1],
  ['one byte more', fiveMegabytes + 1, 0],
])('%s', async (_, size, checks) => {
  const { pick, settled } = await show();
  pick('large.jpg', size);
  await settled();
  expect(validateImage).toHaveBeenCalledTimes(checks);
  expect(alert.mock.calls.map(([{ header }]) => header)).toEqual(
    checks ? [] : ['File size is too large. Max file size 5MB.'],
  );
});

it('looks at a photo once more after a lost connection', async () => {
  validateImage.mockRejectedValueOnce(new Error('UploadTimeOut')).mockResolvedValueOnce(undefined);
  alert.mockReturnValue({ closed: Promise.resolve({ role: 'retry' }) });
  const { pick, settled, names } = await show();
  pick('a.jpg');
  await settled();
  expect(alert.mock.calls.map(([{ header, subHeader }]) => [header, subHeader])).toEqual(
    Array(2).fill(['Upload timed out.', 'Please reupload.']),
  );
  expect(validateImage).toHaveBeenCalledTimes(3);
  expect(names()).toEqual(['a.jpg']);
});

it('refuses a photo whose check fails without a word', async () => {
  validateImage.mockRejectedValueOnce(new Error(''));
  const { pick, settled, names } = await show();
  pick('a.jpg');
  await settled();
  expect(alert.mock.calls[0]![0].header).toBeTruthy();
  expect(names()).toEqual([]);
});

it('keeps what was picked when the stored photos come late, until the edit is given up', async () => {
  const { fixture, pick, settled, names } = await show();
  pick('a.jpg');
  await settled();
  fixture.componentRef.setInput('selectedImages', [{ id: '7' }]);
  await fixture.whenStable();
  expect(names()).toEqual(['7', 'a.jpg']);
  fixture.componentRef.setInput('editMode', false);
  await fixture.whenStable();
  expect(names()).toEqual(['7']);
});

it('takes ten photos with the stored ones, and only photos', async () => {
  const { pick, settled, names } = await show(9);
  pick('plan.pdf', 3, 'application/pdf');
  pick('tenth.jpg');
  pick('eleventh.jpg');
  await settled();
  expect(names()).toHaveLength(10);
  expect(names().at(-1)).toBe('tenth.jpg');
  expect(alert.mock.calls[0]![0].header).toBe('Too many files. Max 10.');
  expect(validateImage).toHaveBeenCalledOnce();
});

it('says that the upload failed, and sends the photos again when the worker wants it, now or later', async () => {
  uploadAttachments.mockRejectedValueOnce(new Error()).mockRejectedValueOnce(new Error());
  offerRetry.mockResolvedValueOnce(true).mockResolvedValueOnce(false);
  const { attachments, pick } = await show();
  pick('a.jpg');
  await attachments.upload('8101');
  expect(offerRetry).toHaveBeenCalledWith(expect.anything(), 'Error uploading attachments. Please try again later.');
  await attachments.upload('8101');
  expect(sentNames()).toEqual(['a.jpg', 'a.jpg', 'a.jpg']);
});

it.each([
  ['has arrived', 2, 0],
  ['has not', 1, 1],
])(
  'looks for a photo whose answer was lost before it asks whether to send it again: it %s',
  async (_, standing, asked) => {
    uploadAttachments.mockRejectedValue(new HttpErrorResponse({ status: 0 }));
    getAttachments.mockResolvedValue({ images: Array(standing).fill({}) });
    const { attachments, pick, settled } = await show(1);
    pick('garden.jpg');
    await settled();
    await attachments.upload('8101');
    expect(offerRetry).toHaveBeenCalledTimes(asked);
  },
);
