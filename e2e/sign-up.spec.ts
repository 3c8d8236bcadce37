import type { Page } from '@playwright/test';
import { Users } from '../sandbox/accounts/users.ts';
import { Invitations } from '../sandbox/invitations/invitations.ts';
import type { World } from '../sandbox/world.ts';
import { expect, field, home, login, open, openLogin, press, test } from './test.ts';

const phoneCheck = /\/mandatory-phone-verification$/;

const bodies = ({ calls }: World) =>
  calls.filter(({ name }) => name === '/users').map(({ input }) => (input as { user: Record<string, unknown> }).user);

/** Answers one question after the other, each by the option's name. */
async function choose(page: Page, ...options: string[]): Promise<void> {
  for (const option of options) {
    await page.getByRole('radio', { name: option, exact: true }).click();
    await press(page, 'Continue');
  }
}

async function chooseSuburb(page: Page): Promise<void> {
  await page.getByRole('searchbox').click();
  await page.locator('ion-modal').getByRole('searchbox').fill('frem');
  await page.getByText('Fremantle WA 6160').click();
  await expect(page.locator('ion-modal')).toHaveCount(0);
  await press(page, 'Continue');
}

const person = {
  'First Name': 'Joan ', // as keyboards that complete words leave it
  'Last Name': 'O’Hara',
  'Mobile number': '0412 345 999',
  Email: 'Joan@New.example',
};

async function fillDetails(page: Page, details: Partial<typeof person> = {}): Promise<void> {
  // First, since the kit scrolls a field into view after it got the focus, and a press on what moves is lost.
  await page.getByText('Source', { exact: true }).click();
  await page.getByRole('radio', { name: 'Case Manager' }).click();
  await press(page, 'Done');
  await expect(page.locator('ion-alert')).toHaveCount(0);
  for (const [name, value] of Object.entries({ ...person, ...details })) await field(page, name).fill(value);
  await field(page, 'Password').fill('Correct horse 1');
  await press(page, 'Continue'); // while the password is still being checked
}

async function dismissFailure(page: Page): Promise<void> {
  const alert = page.getByRole('alertdialog').filter({ hasText: 'Unable to perform action. Please try again later' });
  await alert.getByRole('button', { name: 'Ok' }).click();
  await expect(alert).toBeHidden();
}

async function createAccount(page: Page): Promise<void> {
  await page.getByRole('checkbox', { name: /sensitive information/ }).click();
  await press(page, 'Create account');
}

test('a client signs up for herself, whatever gets in the way, and invites a worker', async ({
  page,
  sandbox,
  expectAccessible,
}) => {
  const { world } = sandbox;
  const alert = page.getByRole('alertdialog');
  await page.clock.install();
  await page.goto('/login');
  await page.getByRole('button', { name: 'I am looking for support' }).dblclick();
  await press(page, 'Continue');
  await expect(page.getByText('Please select an option')).toBeVisible();
  await expect(page.getByRole('radio', { name: 'Myself' })).toBeFocused();
  await expect.poll(() => world.analytics.filter(({ event }) => event === 'application_progress')).toHaveLength(1);
  await expectAccessible();
  await choose(page, 'Myself');
  await expect(page.getByText('Are you 18 years or over?')).toBeFocused(); // so that screen readers say it
  await choose(page, 'Yes, I am 18 years or over');
  await press(page, 'Continue');
  await expect(page.getByText('Please select a suburb')).toBeVisible();
  await expectAccessible();
  await chooseSuburb(page);
  await choose(page, 'Aged care', 'Home Care Package', 'No');
  await expect(page.getByText('Get a free 15-minute welcome call with Quillby')).toBeVisible();
  await expectAccessible();
  await choose(page, 'I want a call from Quillby');
  await press(page, 'Continue');
  await expect(page.getByText('Select at least one service category')).toBeVisible();
  await expectAccessible();
  await page.getByRole('checkbox', { name: /^Nursing/ }).click();
  await page.getByRole('checkbox', { name: /^Daily living/ }).click();
  await press(page, 'Continue');
  await choose(page, 'After 4 weeks', '6 - 10 hours');

  await press(page, 'Continue');
  for (const text of ['Input a first name', 'Input a valid phone number', "Referral source can't be blank"]) {
    await expect(page.getByText(text)).toBeVisible();
  }
  await expectAccessible();
  await field(page, 'Password').fill('short');
  await expect(page.getByText('Your password is too short')).toBeVisible();
  await fillDetails(page, { 'Mobile number': '0491570006' });
  await expect(page.getByText('This phone number is banned from using Zelvo')).toBeVisible();
  await field(page, 'Mobile number').fill('0412 345 999');
  world.failNext('validatePhoneBanned', new Error('Out of order')); // on leaving the field
  world.failNext('validatePhoneBanned', new Error('Out of order')); // on moving on
  await press(page, 'Continue');
  await dismissFailure(page);
  await expect(page).toHaveURL(/details$/);
  await press(page, 'Continue');

  await expect(page.getByText('Fremantle WA 6160')).toBeVisible();
  await page.setViewportSize({ width: 390, height: 560 }); // the box lies below what a small phone shows
  await press(page, 'Create account');
  await expect(page.getByText('In order to use Zelvo, you must check this box.')).toBeInViewport();
  await expectAccessible();
  // The answer about the first code comes after that about the second.
  world.delayNext('/api/v1/vouchers/validate_voucher', 1500);
  const code = field(page, 'Referral code (optional)');
  const asked = page.waitForRequest(/voucher_code=WELCOME$/);
  const late = page.waitForResponse(/voucher_code=WELCOME$/);
  await code.fill('WELCOME');
  await asked;
  await expect(page.getByText('Referral code is not valid.')).toBeHidden(); // nobody knows yet
  await code.fill('WELCOME50');
  await expect(page.getByText('Complete your account to receive your $50 credit.')).toBeVisible();
  await late;
  await expect(page.getByText('Complete your account to receive your $50 credit.')).toBeVisible();
  world.delayNext('/api/v1/vouchers/validate_voucher', 2500);
  await code.fill('WELCOME51');
  await expect(page.getByText('Complete your account to receive your $50 credit.')).toBeHidden({ timeout: 2000 });
  await expect(page.getByText('Referral code is not valid. Please update or delete.')).toBeVisible();
  await createAccount(page);
  expect(bodies(world)).toEqual([]);
  world.delayNext('/api/v1/vouchers/validate_voucher', 1000);
  world.failNext('/users', { status: 500 });
  await code.fill('WELCOME50 ');
  await press(page, 'Create account'); // while the code is still being checked
  await expect(page.getByText('Loading...')).toBeVisible();
  await dismissFailure(page);
  await expect(page.getByText('Complete your account to receive your $50 credit.')).toBeVisible();
  expect(bodies(world)).toHaveLength(1);
  world.delayNext('/users', 500);
  await page.getByRole('button', { name: 'Create account' }).dblclick();

  await expect(page.getByText('$50 credited to your account')).toBeVisible();
  const [, body, ...others] = bodies(world);
  expect(others).toEqual([]);
  expect(body).toEqual({
    account_type: 'Consumer',
    contact_phone: '0412 345 999',
    email: 'joan@new.example',
    first_name: 'Joan',
    last_name: "O'Hara",
    password: 'Correct horse 1',
    found_us: 'CaseManager',
    postcode: '6160',
    address_line_2: 'Fremantle',
    opt_in_marketing: false,
    consent_to_collect_sensitive_information: true,
    voucher_code: 'WELCOME50',
    consumer_profile_attributes: {
      participant_relationship: 'Self',
      participants_attributes: [],
      type_of_care: 'Aged Care',
      current_funding_source: 'Home Care Package',
      self_managed_home_care_provider: false,
      request_call_from_quillby: true,
      services_required: ['Social', 'Nurse'],
      intent_to_start_receiving_support: 'later_than_four_weeks',
      estimated_weekly_support_hour: 'med',
      funding_source_id: 4,
      age_of_receiver: 199,
    },
  });

  await press(page, 'Invite a support worker');
  await expect(alert).toContainText('Some form fields are incomplete');
  await alert.getByRole('button', { name: 'Ok' }).click();
  await expect(page.getByText("Last name can't be blank")).toBeVisible();
  await expectAccessible();
  await field(page, 'First name').fill('Vera');
  await field(page, 'Last name').fill('Stone');
  await field(page, 'Email').fill('restricted-worker@example.com');
  await page.clock.fastForward(500); // the button takes one press in that time
  await press(page, 'Invite a support worker');
  await expect(alert).toContainText('This worker is currently unavailable. Please try again later.');
  await alert.getByRole('button', { name: 'Ok' }).click();
  await field(page, 'Email').fill('vera@new.example');
  await page.clock.fastForward(500);
  await press(page, 'Invite a support worker');
  await expect(page.getByRole('heading', { name: 'Invite sent' })).toBeVisible();
  expect(world.get(Invitations).all.at(-1)).toMatchObject({ email: 'vera@new.example', client: { firstName: 'Joan' } });
  await page.clock.fastForward(10_000);
  await expect(page).toHaveURL(phoneCheck);
  expect(world.get(Users).named('joan@new.example').contactPhone).toBe('0412345999');
});

test('support for a child is asked for by a guardian or by a family member', async ({ page, sandbox }) => {
  const rest = async () => {
    await chooseSuburb(page);
    await expect(page.getByText('What type of support are you seeking?')).toBeVisible();
    await expect(page.getByRole('radio', { name: 'Aged care' })).toHaveCount(0);
    await choose(page, 'Disability support', 'NDIS Funding', 'Plan-managed');
    await page.getByRole('checkbox', { name: /^Personal care/ }).click();
    await press(page, 'Continue');
  };
  const enterName = async (first: string) => {
    await field(page, 'First Name').fill(first);
    await field(page, 'Last Name').fill('Kemp');
    await press(page, 'Continue');
  };
  await page.goto('/register/consumer/who');
  await choose(page, 'Myself', 'No, my guardian will be the account holder');
  await enterName('Tim');
  await rest();

  // On second thoughts it is after an operation, and the aunt who signs up.
  for (let steps = 0; steps < 8; steps++) {
    const address = page.url();
    await press(page, 'back');
    await expect(page).not.toHaveURL(address);
  }
  await expect(page).toHaveURL(/who$/);
  await choose(page, 'Friend / Family member');
  await expect(field(page, 'First Name')).toHaveValue('');
  await enterName('Tom');
  await expect(page.getByText('Are they 18 years old or over?')).toBeVisible();
  await expect(page.getByRole('radio', { checked: true })).toHaveCount(0);
  await choose(page, 'No, they are not yet 18 years old');
  await press(page, 'Continue');
  await choose(page, 'Post surgery', 'Immediately', 'Unsure at this stage');
  await fillDetails(page);
  await expect(page.getByText('I am assisting someone else to sign up')).toBeVisible();
  await createAccount(page);
  await press(page, 'Skip for now');
  await expect(page).toHaveURL(phoneCheck);
  expect(bodies(sandbox.world)[0]!['consumer_profile_attributes']).toEqual({
    participant_relationship: 'ExtendedFamily',
    participants_attributes: [{ first_name: 'Tom', last_name: 'Kemp' }],
    type_of_care: 'Post-Surgery',
    current_funding_source: 'Other',
    services_required: ['Personal'],
    intent_to_start_receiving_support: 'immediately',
    estimated_weekly_support_hour: 'unsure',
    funding_source_id: 7,
    age_of_receiver: 1,
  });
  const complete = () => sandbox.world.analytics.find(({ event }) => event === 'application_complete');
  await expect.poll(complete).toMatchObject({ properties: { who: 'friend_family', payment_type: 'Other' } });
});

test('a client corrects the address of another account, and is let in though the invitation fails', async ({
  page,
  sandbox,
}) => {
  await page.goto('/register/consumer/who');
  await choose(page, 'Myself', 'Yes, I am 18 years or over');
  await chooseSuburb(page);
  await choose(page, 'Post surgery', 'Immediately', '1 - 5 hours');
  await fillDetails(page, { Email: 'client@example.com' });
  await createAccount(page);
  const headings = page.getByRole('heading', { level: 2 });
  await expect(headings).toHaveText(['Please check your email for further instructions']);
  await press(page, 'back');
  await expect(page).toHaveURL(/preview$/);
  await expect(page.getByRole('checkbox', { checked: true })).toHaveCount(0);
  await press(page, 'back');
  await field(page, 'Email').fill('joan@new.example');
  await press(page, 'Continue');
  await createAccount(page);

  await field(page, 'First name').fill('Vera');
  await field(page, 'Last name').fill('Stone');
  await field(page, 'Email').fill('vera@new.example');
  sandbox.world.failNext('/api/v1/workers/invitations', { status: 500 });
  await press(page, 'Invite a support worker');
  await page.getByRole('alertdialog').getByRole('button', { name: 'Ok' }).click();
  await press(page, 'back'); // the sign-up is closed to her by now
  await expect(page).toHaveURL(phoneCheck);
});

test('a coordinator goes on in the web app', async ({ page }) => {
  await page.goto('/register/consumer/who');
  await choose(page, 'My client');
  await expect(page).toHaveURL(login);
  const opened = await page.evaluate(() => window.phone.opened);
  expect(opened).toEqual([expect.stringMatching(/^http:\/\/web\..+\/coordinators\/register$/)]);
});

test('a worker signs up, and says why while the home tab opens', async ({ page, sandbox, expectAccessible }) => {
  const { world } = sandbox;
  const signUp = async (email: string) => {
    await chooseSuburb(page);
    await choose(page, '11-25 hours of work per week', "I'm not sure");
    await fillDetails(page, { Email: email });
    await expect(page.getByText('will not be an employee of Zelvo')).toBeVisible();
    await createAccount(page);
  };
  world.flags.set('activation_sp_expectation_management', true);
  await page.clock.install();
  await openLogin(page);
  await press(page, 'Become a support worker');
  await expectAccessible();
  await press(page, 'Continue sign up');
  await signUp('worker@example.com');
  await expect(page.getByRole('heading', { name: 'Please check your email for further instructions' })).toBeVisible();
  await page.clock.fastForward(6000);
  expect(world.calls.filter(({ name }) => name.endsWith('sign_in'))).toEqual([]);

  await page.goto('/register/worker/worker-type');
  await expectAccessible();
  await press(page, 'Continue');
  await signUp('ana@new.example');
  await expect(page.getByRole('heading', { name: 'Sit back and relax, we’re creating your account' })).toBeVisible();
  await expectAccessible();
  await page.clock.fastForward(5000);
  await expect(page).toHaveURL(home);
  const dialog = page.locator('ion-modal');
  await dialog.getByRole('button', { name: 'Continue' }).click();
  await expect(dialog.getByText('Please select an option')).toBeVisible();
  await expectAccessible();
  await dialog.getByRole('radio', { name: 'Be my own boss' }).click();
  await dialog.getByRole('button', { name: 'Continue' }).click();
  await expect(dialog.getByText('One more question.')).toBeVisible();
  await expect(dialog.getByRole('radio')).toHaveCount(4);
  await dialog.getByRole('radio', { name: 'Maximize my earnings' }).click();
  await dialog.getByRole('button', { name: 'Continue' }).click();
  await expect(dialog).toHaveCount(0);
  expect(bodies(world).at(-1)).toMatchObject({
    account_type: 'Carer',
    carer_profile_attributes: { target_work_amount: 'low', intent_to_start_working: 'unknown' },
  });

  // The sign-up is for visitors.
  await page.goto('/register/worker/worker-type');
  await expect(page).toHaveURL(home);
});

test('a new worker whose sign-in fails is told so, and starts at the login screen without the answers', async ({
  page,
  sandbox,
}) => {
  await page.clock.install();
  await page.goto('/register/worker/worker-type');
  await press(page, 'Continue');
  await chooseSuburb(page);
  await choose(page, '1-10 hours of work per week', 'Immediately');
  await fillDetails(page);
  await createAccount(page);
  await expect(page.getByRole('heading', { name: 'Sit back and relax' })).toBeVisible();
  sandbox.world.failNext('/api/ionic_authentication/sign_in', { status: 500 });
  await page.clock.fastForward(5000);
  await page.getByRole('alertdialog').getByRole('button', { name: 'Ok' }).click();
  await expect(page).toHaveURL(login);
  await press(page, 'Become a support worker');
  await press(page, 'Continue');
  await expect(page.getByRole('searchbox')).toHaveValue('');

  // A page in the middle has no answers to go on from after a reload.
  await page.reload();
  await expect(page).toHaveURL(login);
});

test('maintenance in the middle leads back to the same page, with what was typed; later on every way back leads home', async ({
  page,
  sandbox,
}) => {
  await page.goto('/login');
  await press(page, 'Become a support worker');
  await press(page, 'Continue');
  await chooseSuburb(page);
  await choose(page, '1-10 hours of work per week', 'Immediately');
  await fillDetails(page);
  await page.getByRole('checkbox', { name: /sensitive information/ }).click();
  for (let time = 0; time < 2; time++) {
    sandbox.world.failNext('/users', { status: 503 });
    await press(page, 'Create account');
    await page.getByRole('alertdialog').getByRole('button', { name: 'Ok' }).click();
    await expect(page).toHaveURL(/maintenance-downtime$/);
    await page.evaluate(() => window.phone.resume());
    await expect(page).toHaveURL(/preview$/);
  }
  await press(page, 'Create account');
  await expect(page.getByRole('heading', { name: 'Sit back and relax' })).toBeVisible();
  await page.goBack();
  await expect(page).toHaveURL(home);
  await expect(page.getByRole('radio', { name: 'Be my own boss' })).toBeVisible();
  await expect.poll(() => sandbox.world.analytics.filter(({ event }) => event === 'login')).toHaveLength(1);
});

test('whoever goes back as far as the login keeps the answers of the sign-up, and the login nothing', async ({
  page,
}) => {
  await page.goto('/login');
  await page.getByLabel('Email').fill('joan@new.example');
  await page.getByLabel('Password', { exact: true }).fill('Correct horse 1');
  await press(page, 'Become a support worker');
  await press(page, 'Continue');
  await chooseSuburb(page);
  await choose(page, '1-10 hours of work per week', 'Immediately');
  await fillDetails(page);
  await expect(page).toHaveURL(/preview$/);
  await open(page, '/login');
  await expect(page.getByLabel('Email')).toHaveCount(1); // the page before slides away
  await expect(page.getByLabel('Email')).toHaveValue('');
  await expect(page.getByLabel('Password', { exact: true })).toHaveValue('');
  await press(page, 'Become a support worker');
  await press(page, 'Continue');
  await expect(page.getByRole('searchbox')).toHaveValue('Fremantle WA 6160');
  await press(page, 'Continue');
  await expect(page.getByRole('radio', { name: '1-10 hours of work per week' })).toBeChecked();
});

test('the first press on "Show" counts, though the password stands low on the page', async ({ page }) => {
  await page.goto('/register/worker/worker-type');
  await press(page, 'Continue');
  await open(page, '/register/worker/details');
  const look = page.getByRole('button', { name: 'Show/hide' });
  await look.tap();
  await expect(look).toHaveText('Hide');
});
