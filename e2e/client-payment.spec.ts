/*
 * Plays a client who sets up or changes a way to pay, in a browser, against a sandbox whose
 * `world` holds the stored records. The hook before the tests signs the client in, so a test
 * starts by writing into that client's record or by routing requests, and opens a page after that.
 * What follows is checked on both sides: the page shows the message or the next step, and the
 * record holds what was saved, or still holds the old value after a refusal.
 */
import type { Page, Route } from '@playwright/test';
import { Users } from '../sandbox/accounts/users.ts';
import { Assets } from '../sandbox/assets/assets.ts';
import { expect, home, open, press, pressPhoneBack, test } from './test.ts';

const email = 'starting-client@example.com';
const heading = (page: Page, name: string) => page.getByRole('heading', { name, exact: true, level: 2 });
/**
 * The question narrows the search to one group, because answers such as 'Yes' can occur under
 * several questions. The answer must match exactly, the question only in part.
 */
const choose = (page: Page, question: string, answer: string) =>
  page.getByRole('radiogroup', { name: question }).getByRole('radio', { name: answer, exact: true }).click();

/**
 * Waits until the dialog is gone, so that the next press meets the page and a later dialog with
 * the same text isn't taken for this one.
 */
async function dismiss(page: Page, text: string, button = 'Ok'): Promise<void> {
  const alert = page.getByRole('alertdialog').filter({ hasText: text });
  await alert.getByRole('button', { name: button }).click();
  await expect(alert).toHaveCount(0);
}

/**
 * The card form sits in an iframe, which locators of the page don't enter. The frame is looked up
 * when a step runs, so this may be called while it is still loading.
 */
async function giveCard(page: Page, number: string): Promise<void> {
  const view = page.frameLocator('iframe[title="Card details"]');
  await view.getByLabel('Card number').fill(number);
  await view.getByRole('button', { name: 'Add now' }).click();
}

/**
 * Works only for a search text with 26 matches, of which 20 are listed; the wanted name must be
 * among those 20. Waiting for both counts keeps the click off a list that is still changing.
 */
async function chooseOrganisation(page: Page, label: string, text: string, name: string): Promise<void> {
  await page.getByLabel(label).click();
  await page.getByRole('searchbox').fill(text);
  await expect(page.getByText('Showing 26 records for your search.')).toBeAttached();
  await expect(page.getByRole('listitem').filter({ hasText: text })).toHaveCount(20);
  await page.getByText(name, { exact: true }).click();
  await expect(page.getByLabel(label)).toHaveValue(name);
}

// An init script runs before the page's own scripts at each load, so it has to be registered
// before signing in opens the app.
test.beforeEach(async ({ page, signIn }) => {
  // There cards are checked.
  await page.addInitScript(() => localStorage.setItem('pretend-environment', 'production'));
  await signIn(email);
  await page.waitForURL(home);
});

test('a client pays by card after a refused one', async ({ page, sandbox: { world }, expectAccessible }) => {
  const client = world.get(Users).named(email);
  // The vendor's script fails once, then takes its time.
  let sendScript = () => {};
  // The promise hands out its resolver, so the test decides when the held script goes on.
  const script = new Promise<void>(send => (sendScript = send));
  // The newest matching route is asked first. The abort registered below therefore takes the first
  // request and, with `times: 1`, is used up; the second request reaches this handler and waits.
  await page.route('**/express-checkout.js', async route => {
    await script;
    await route.fallback();
  });
  await page.route('**/express-checkout.js', route => route.abort(), { times: 1 });
  await open(page, '/client-account');
  await expect(heading(page, 'Ruth W.')).toBeVisible();
  await expectAccessible();
  await press(page, 'Payment details incomplete');
  await expect(page.getByText('1 section(s) to complete.')).toBeVisible();
  await expectAccessible();
  await press(page, 'Next');
  await choose(page, 'How would you like to pay?', 'Credit card');
  await expectAccessible();
  await press(page, 'Next');

  await expect(heading(page, 'Add card details')).toBeVisible();
  // This asks for the script a second time, and that request hangs until `sendScript` is called.
  // 'Loading...' can be seen for certain only in between.
  await press(page, 'Try again');
  await press(page, 'Add credit card');
  await dismiss(page, 'Please select the checkbox');
  await page.getByRole('checkbox').click();
  await press(page, 'Add credit card');
  await expect(page.getByText('Loading...')).toBeVisible();
  sendScript();
  await giveCard(page, '4000 0000 0000 0002');
  await expect(page.getByText('Invalid credit card details provided.')).toBeVisible();
  // A refused card must leave no token behind, or the client would count as paying by card.
  expect(client.paymentToken).toBeUndefined();
  await expectAccessible();
  await press(page, 'Re-enter credit card');
  await giveCard(page, '4111 1111 1111 1111');
  await expect(page.getByText('Credit card details have been added')).toBeVisible();
  await press(page, 'Next');
  await expect(heading(page, 'Receipts')).toBeVisible();
  // The heading can appear before the save has reached the record, hence the polling.
  await expect.poll(() => client.paymentToken).toMatch(/^card-/);
  await expectAccessible();
  await press(page, 'Submit');
  const missing = page.getByRole('alertdialog').filter({ hasText: 'The following steps are incomplete' });
  // A list of texts demands exactly these items in this order, so it also proves that payment is
  // no longer missing.
  await expect(missing.getByRole('listitem')).toHaveText(['Personal details', 'My contacts']);
  await missing.getByRole('button', { name: 'COMPLETE NOW' }).click();
  await expect(page).toHaveURL(/\/client-account\/personal-details$/);
});

test('who paid by card changes to a plan that others manage', async ({ page, sandbox: { world } }) => {
  const client = world.get(Users).named(email);
  client.paymentToken = 'card-7';
  client.client!.paymentMethodCode = 'credit_card';
  await open(page, '/client-account/payment-details');
  await press(page, 'completed Payment Information');
  await choose(page, 'Are you using government funding to pay for this support?', 'Yes');
  await choose(page, 'What type of funding?', 'NDIS');
  // The type of plan is still unanswered, so this press must be refused.
  await press(page, 'Next');
  await dismiss(page, 'Please fill in highlighted fields');
  await choose(page, 'What type of plan?', 'Plan-managed');
  await press(page, 'Next');
  await expect(heading(page, 'How to verify your payment')).toBeVisible();
  await press(page, 'Next');
  const organisation = 'Enter your funding plan manager’s organisation';
  await chooseOrganisation(page, organisation, 'Lantern', 'Lantern Plan Managers Ballina');
  // Typing only searches: nobody's invoices go to an organisation that isn't known.
  await page.getByLabel(organisation).press('x');
  await expect(page.getByRole('searchbox')).toHaveValue('x');
  // Pressed inside the modal only, so that a back button of the page below isn't meant. Leaving
  // without a choice keeps the organisation chosen before.
  await press(page.locator('ion-modal'), 'back');
  await expect(page.locator('ion-modal')).toHaveCount(0);
  await expect(page.getByLabel(organisation)).toHaveValue('Lantern Plan Managers Ballina');
  await press(page, 'Next');
  // Eight digits are refused; with a ninth, '043011826' passes. The record keeps it as text, so
  // the leading zero survives.
  await page.getByLabel('Enter your NDIS number').fill('04301182');
  await press(page, 'Next');
  await dismiss(page, 'Please fill in highlighted fields');
  await expect(page.getByText('NDIS number should be 9 digits long')).toBeVisible();
  await page.getByLabel('Enter your NDIS number').fill('043011826');
  await press(page, 'Next');
  await expect(page.getByText('5 of 5')).toBeVisible();
  await expect(heading(page, 'Invoices')).toBeVisible();
  expect(client.client).toMatchObject({
    paymentMethodCode: 'invoice',
    fundingSourceCode: 'ndis_plan_managed',
    assignPartnerFundingOrganisation: 'Lantern Plan Managers Ballina',
    ndisNumber: '043011826',
  });
});

test('who manages an own plan proves it with a letter, and nothing is saved over a page that did not load', async ({
  page,
  sandbox: { world },
  expectAccessible,
}) => {
  const client = world.get(Users).named(email);
  Object.assign(client.client!, {
    paymentMethodCode: 'invoice',
    fundingSourceCode: 'ndis_self_managed',
    invoiceEmailsCc: ['books@example.com'],
  });
  await open(page, '/client-account/payment-details');
  await press(page, 'Upload NDIS letter');
  await expect(page.getByText('3 of 5')).toBeVisible();
  await press(page, 'Next');
  await dismiss(page, 'Please submit atleast one document');
  const letter = { name: 'letter.pdf', mimeType: 'application/pdf', buffer: Buffer.from('%PDF-1.4') };
  // `nth` counts from zero, so this is the second file input, in line with the `_2` at the end of
  // the stored asset's id.
  await page.locator('input[type=file]').nth(1).setInputFiles(letter);
  await dismiss(page, 'File uploaded');
  await expect(page.getByRole('button', { name: 'Upload relevant pages' })).toBeVisible();
  await expect(page.getByRole('button', { name: 'letter.pdf' })).toBeVisible();
  expect(world.get(Assets).all.map(({ assetId }) => assetId)).toEqual(['asset_payment_method_document_2']);
  await expectAccessible();
  await press(page, 'Next');
  await page.getByLabel('Enter your NDIS number').fill('430118262');
  // Requests to the same address differ only in their body. Those that mention `paymentInvoice`
  // fail and the others go through, so the number can still be saved while the next page can't
  // load.
  const failInvoice = (route: Route) =>
    route.request().postData()?.includes('paymentInvoice') ? route.abort() : route.fallback();
  await page.route('**/graphql', failInvoice);
  await press(page, 'Next');
  await expect(page.getByText('This page could not be loaded.')).toBeVisible();
  // A page that did not load has no recipients to send. Submitting must be refused rather than
  // replace the stored list with an empty one.
  await press(page, 'Submit');
  await dismiss(page, 'Unable to perform action. Please try again later');
  expect(client.client!.invoiceEmailsCc).toEqual(['books@example.com']);
  // `unroute` finds the handler by identity, which is why it needs a name. Going back and forward
  // then loads the page anew.
  await page.unroute('**/graphql', failInvoice);
  await press(page, 'Back');
  await press(page, 'Next');
  await expect(page.getByLabel('Main recipient’s email address')).toHaveValue('books@example.com');
});

test.describe('on a phone', () => {
  test.use({ phone: 'android' });

  test('somebody else’s account is debited once the form is signed', async ({ page, sandbox: { world } }) => {
    const client = world.get(Users).named(email);
    client.paymentToken = 'card-7';
    client.client!.paymentMethodCode = 'direct_debit';
    await open(page, '/client-account/payment-details');
    await press(page, 'Direct debit details');
    await press(page, 'Next');
    await dismiss(page, 'Please solve form error');
    await expect(page.getByText('Provide a BSB')).toBeVisible();
    await page.getByLabel('Account name').fill('K Walsh');
    await page.getByLabel('Bank name').fill('Harbour Bank');
    // Typed key by key, so that the field can filter while typing: '0-62a0001' has the digits
    // 0620001, and the first six remain, 062000.
    await page.getByLabel('BSB').pressSequentially('0-62a0001');
    await expect(page.getByLabel('BSB')).toHaveValue('062000');
    await page.getByLabel('Account number').fill('00123456');
    // Only one update fails. The same values must still be in the form, since the second press
    // sends them without refilling.
    world.failNext('clientUpdate', new Error('Out of order'));
    await press(page, 'Next');
    await dismiss(page, 'Unable to perform action. Please try again later');
    await press(page, 'Next');
    await expect(heading(page, 'Authorisation form')).toBeVisible();
    // Changing to direct debit empties the card's token as well as storing the account.
    expect(client.paymentToken).toBe('');
    expect(client.client!.bankAccountDetailsAccountNumber).toBe('00123456');
    await press(page, 'Next');
    await expect(heading(page, 'Upload authorisation form')).toBeVisible();
    await press(page, 'Next');
    await dismiss(page, 'Please upload authorization form');
    const form = { name: 'form.pdf', mimeType: 'application/pdf', buffer: Buffer.from('%PDF-1.4') };
    await page.locator('input[type=file]').setInputFiles(form);
    await dismiss(page, 'File uploaded');
    await press(page, 'Next');
    await expect(heading(page, 'Power of attorney statement (optional)')).toBeVisible();
    await press(page, 'Next');
    await expect(heading(page, 'Receipts')).toBeVisible();
    // Waits until the step before is out of sight, so that the phone's back button acts on the
    // receipts. It leads to the list of sections, not to the step before.
    await expect(heading(page, 'Power of attorney statement (optional)')).toBeHidden();
    await pressPhoneBack(page);
    await expect(page.getByText('7 section(s) to complete.')).toBeVisible();
    await expect(page.getByRole('img', { name: 'completed' })).toHaveCount(6);
  });
});
