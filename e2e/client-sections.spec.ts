import type { Page, Route } from '@playwright/test';
import { type User, Users } from '../sandbox/accounts/users.ts';
import { Conversations } from '../sandbox/chat/conversations.ts';
import { Contacts } from '../sandbox/contacts/records.ts';
import type { World } from '../sandbox/world.ts';
import { expect, open, press, pressPhoneBack, takeBreath, test } from './test.ts';

const failed = 'Unable to perform action. Please try again later';
const field = (page: Page, name: string) => page.getByRole('textbox', { name, exact: true });
const heading = (page: Page, name: string) => page.getByRole('heading', { name, exact: true, level: 2 });
/**
 * Looks the record up at each call, so that a check after a save reads what the world holds by
 * then.
 */
const clientOf = (world: World): User => world.get(Users).named('starting-client@example.com');

const tick = (page: Page, name: string) => page.getByRole('checkbox', { name, exact: true }).click();

async function answer(page: Page, text: string, button = 'Ok'): Promise<void> {
  const alert = page.getByRole('alertdialog').filter({ hasText: text });
  await alert.getByRole('button', { name: button, exact: true }).click();
  await expect(alert).toHaveCount(0);
}

/** The app asks for parts of a client's record under many names, and for its own account under another. */
async function onNextRead(page: Page, query: string, answer: (route: Route) => Promise<void>): Promise<void> {
  // The route stays in place for the rest of the test, and this flag makes it act once.
  // Playwright's `times` wouldn't do, since it would be used up by whichever request to this
  // address comes first.
  let isDue = true;
  await page.route('**/graphql', route => {
    // The brace right after the name keeps longer names out: 'about' doesn't match a query called
    // 'aboutMore'.
    if (!isDue || !route.request().postData()?.includes(`query ${query}{`)) return route.fallback();
    // Cleared before the answer starts, so that a second read during a slow answer passes straight
    // through.
    isDue = false;
    return answer(route);
  });
}

test('what a client has told about a person survives failing loads and saves', async ({
  page,
  sandbox: { world },
  signIn,
  expectAccessible,
}) => {
  const [ruth] = clientOf(world).participants;
  Object.assign(ruth!, {
    aboutSocialNeeds: 'Loves cricket',
    interests: ['Music'],
    culturalBackgrounds: ['Asian', 'Indian', 'Greek'],
  });
  const person = () => clientOf(world).participants[0]!;
  await signIn('starting-client@example.com');
  await page.waitForURL(/home/);
  await open(page, '/client-account/about');
  await expect(heading(page, 'About Ruth')).toBeVisible();
  await expectAccessible();

  // Only one read fails, yet both presses of 'Next' are refused until 'Try again' loads the page.
  // Otherwise an empty form could replace 'Loves cricket'.
  await onNextRead(page, 'about', route => route.fulfill({ status: 500, body: '{}' }));
  await press(page, 'Next');
  await answer(page, failed);
  await press(page, 'Next');
  await answer(page, failed);
  expect(person().aboutSocialNeeds).toBe('Loves cricket');
  await expectAccessible();
  await press(page, 'Try again');
  const about = field(page, 'What’s important for support workers to know about Ruth?');
  await expect(about).toHaveValue('Loves cricket');
  await expectAccessible();
  await about.fill('Loves cricket and tea');
  // The save itself fails here, so the typed text must stay in the field to be sent again.
  world.failNext('clientUpdate', new Error('down'));
  await press(page, 'Next');
  await answer(page, failed);
  await expect(about).toHaveValue('Loves cricket and tea');
  // Now the save succeeds and a load for the next step fails. The new text is therefore stored,
  // while a further 'Next' on the unloaded step must leave the interests at 'Music'.
  world.failNext('services', new Error('down'));
  await press(page, 'Next');
  await answer(page, failed);
  expect(person().aboutSocialNeeds).toBe('Loves cricket and tea');
  await press(page, 'Next');
  await answer(page, failed);
  expect(person().interests).toEqual(['Music']);
  // The page shows what it held before until the answer comes, and must not take back what is typed.
  await onNextRead(page, 'about', async route => {
    await page.waitForTimeout(1000);
    await route.fallback();
  });
  await press(page, 'Back');
  await about.click();
  // Puts the cursor at the end, so that the typing adds to the text: 'Loves cricket and tea'
  // becomes 'Loves cricket and tea, too'.
  await about.press('End');
  await about.pressSequentially(', too');
  // Once the bar is gone the late answer has arrived, and only then does the next save prove that
  // it didn't undo the typing.
  await expect(page.getByRole('progressbar', { name: 'Loading' })).toHaveCount(0);
  await press(page, 'Next');
  await expect(page.getByText('2 of 4')).toBeVisible();
  expect(person().aboutSocialNeeds).toBe('Loves cricket and tea, too');
  await tick(page, 'Cooking');
  await expectAccessible();
  await press(page, 'Next');
  await expect(heading(page, 'Languages')).toBeVisible();
  // 'Cooking' was ticked last but is stored first, so the order isn't that of the clicks.
  expect(person().interests).toEqual(['Cooking', 'Music']);
  await tick(page, 'Greek');
  await press(page, 'Next');

  await expect(heading(page, 'Cultural background')).toBeVisible();
  await tick(page, 'Australian');
  await press(page, 'Next');
  await expect(page.getByRole('checkbox', { name: 'Indian' })).toBeChecked();
  // The background takes two pages and is saved after the second; until then 'Australian' exists
  // only in the form.
  expect(person().culturalBackgrounds).toEqual(['Asian', 'Indian', 'Greek']);
  await tick(page, 'Chinese');
  await press(page, 'Next');
  await expect(page).toHaveURL(/supportneeds-details$/);
  expect(person().firstLanguages).toEqual(['Greek']);
  // The three stored values stay and two join them in between: 'Australian' goes to the front and
  // 'Chinese' between 'Asian' and 'Indian'.
  expect(person().culturalBackgrounds).toEqual(['Australian', 'Asian', 'Chinese', 'Indian', 'Greek']);
});

test('a client tells which support is needed, and about the house', async ({
  page,
  sandbox: { world },
  signIn,
  expectAccessible,
}) => {
  const client = clientOf(world);
  await signIn(client.email);
  await page.waitForURL(/home/);
  await open(page, '/client-account/supportneeds-details');
  await press(page, 'Next');
  await tick(page, 'Physical / Mobility');
  await expectAccessible();
  await press(page, 'Next');
  await field(page, 'How to support Ruth?').fill('Breakfast at eight');
  await press(page, 'Next');
  await field(page, 'Medication name').fill('Metformin');
  await press(page, 'Add another medication');
  // Both rows have a field of the same name, so the second is taken by its index, counted from
  // zero. Deleting the first row then removes Metformin and must leave Aspirin.
  await field(page, 'Medication name').nth(1).fill('Aspirin');
  await expectAccessible();
  await page.getByRole('button', { name: 'Delete medication' }).first().click();
  await press(page, 'Next');
  await expect(heading(page, 'Documents')).toBeVisible();
  // The wait begins before the click and is awaited after it; begun later, it could miss the
  // event.
  const choosing = page.waitForEvent('filechooser');
  await page.getByRole('button', { name: 'Upload document' }).first().click();
  const file = { name: 'plan.pdf', mimeType: 'application/pdf', buffer: Buffer.from('%PDF-1.4') };
  await (await choosing).setFiles(file);
  await answer(page, 'File uploaded');
  await expect(page.getByText('plan.pdf')).toBeVisible();
  // It is stored: there is nothing to discard.
  await press(page, 'Back');
  await expect(heading(page, 'Medication')).toBeVisible();
  await press(page, 'Next');
  await expect(page.getByText('plan.pdf')).toBeVisible();
  await press(page, 'Next');
  const { medicalConcerns, instructionsForCarer, medicationJson } = clientOf(world).participants[0]!;
  // The label 'Physical / Mobility' is stored as the code 'PhysicalMobility'.
  expect([medicalConcerns, instructionsForCarer]).toEqual([['PhysicalMobility'], 'Breakfast at eight']);
  expect(medicationJson?.map(({ medication }) => medication)).toEqual(['Aspirin']);

  await expect(heading(page, 'Household details')).toBeVisible();
  await press(page, 'Next');
  const equipment = page.locator('zelvo-input', { hasText: 'Is the required support equipment available?' });
  await equipment.getByText('Yes').click();
  await field(page, 'Equipment list').fill('Hoist');
  await expectAccessible();
  // Matched exactly, because a text is otherwise found anywhere inside others and in either case.
  // Answering 'No' after a list was typed must also empty it: 'Hoist' is stored as ''.
  await equipment.getByText('No', { exact: true }).click();
  await press(page, 'Next');
  await field(page, 'Add instructions in case of emergency').fill('The key is next door');
  await press(page, 'Next');
  await tick(page, 'Cat');
  await press(page, 'Save');
  await answer(page, 'Profile updated.');
  await expect(page).toHaveURL(/client-account$/);
  expect(clientOf(world).client).toMatchObject({
    householdEquipment: false,
    equipmentList: '',
    emergencyInstructions: 'The key is next door',
    householdCat: true,
  });
  // A box that nobody ticked isn't stored as false; the record has no such property at all.
  expect(clientOf(world).client).not.toHaveProperty('householdDog');
});

test('a client’s person gets somebody who manages the account, and takes over again', async ({
  page,
  sandbox: { world },
  signIn,
  expectAccessible,
}) => {
  const mara = () => world.get(Users).named('client@example.com');
  await signIn(mara().email);
  await page.waitForURL(/home/);
  await open(page, '/client-account/personal-details');
  await expect(page.getByText('3 sections to complete.')).toBeVisible();
  await press(page, 'Next');
  await expect(heading(page, 'Mara’s personal details')).toBeVisible();
  await expectAccessible();
  // A single letter is refused as a last name, whereas the apostrophe and hyphen of "O'Hara-Kemp"
  // are accepted.
  await field(page, 'Last name').fill('K');
  await press(page, 'Next');
  await answer(page, 'Please fill in highlighted fields');
  await expect(page.getByText('Provide a last name.')).toBeVisible();
  await expectAccessible();
  await field(page, 'Last name').fill("O'Hara-Kemp");
  // Adding a person saves the form first. Two failures in a row must not add a step each, so the
  // count is still '1 of 3' afterwards and becomes '2 of 4' when it works.
  for (let times = 0; times < 2; times++) {
    world.failNext('clientUpdate', new Error('down'));
    await press(page, 'Add person to manage this account');
    await answer(page, failed);
  }
  await expect(page.getByText('1 of 3')).toBeVisible();
  await press(page, 'Add person to manage this account');

  await expect(heading(page, 'The person managing this account personal details')).toBeVisible();
  await expect(page.getByText('2 of 4')).toBeVisible();
  // Roles are looked up among what is shown, so this waits until one page's field is left; with
  // two, the `fill` below would fail as ambiguous.
  await expect(field(page, 'First name')).toHaveCount(1);
  await field(page, 'First name').fill('Karen');
  await field(page, 'Last name').fill('Kemp');
  await field(page, 'Contact phone').fill('0491570156');
  await press(page, 'Next');
  await answer(page, 'Please fill in highlighted fields');
  await expect(page.getByText('Select a relationship')).toBeVisible();
  await expect(page.getByText('Select a birth date')).toBeVisible();
  await expectAccessible();
  expect(mara().client?.participantRelationship).toBe('Self');
  // Writes to the world directly, as if the managing person had been stored elsewhere. The page
  // learns of it by going back and forward. `client` is copied first because the update is given
  // the whole object.
  world.get(Users).update(mara(), {
    firstName: 'Karen',
    client: { ...mara().client!, participantRelationship: 'ImmediateFamily' },
  });

  await press(page, 'Back');
  await press(page, 'Next');
  await expect(heading(page, 'Karen’s personal details')).toBeVisible();
  await press(page, 'Remove this person');
  await answer(page, 'By removing this person, Mara will manage this account.', 'REMOVE');
  await expect(heading(page, 'Person removed')).toBeVisible();
  await expectAccessible();
  // The account's own name had become Karen's; removing her gives it back to Mara, with the last
  // name saved earlier. The steps drop to three again.
  expect(mara()).toMatchObject({ firstName: 'Mara', lastName: "O'Hara-Kemp", primaryEmergencyContact: false });
  await press(page, 'Next');
  await expect(page.getByText('2 of 3')).toBeVisible();
  await expect(field(page, 'Address')).toHaveValue('70 Station Street');
  await press(page, 'Next');
  await page.getByText('Yes, and it does involve restrictive practices').click();
  await expect(page.getByRole('heading', { name: "We aren't able to provide services" })).toBeVisible();
  await expectAccessible();
  // The notice informs but doesn't block: once it is closed, 'Next' leads on to the contacts.
  await press(page, 'Ok, got it');
  await press(page, 'Next');
  await expect(page).toHaveURL(/client-account\/contacts$/);
});

test('a daughter sets her mother’s account up', async ({ page, sandbox: { world }, signIn, expectAccessible }) => {
  const kerry = clientOf(world);
  await signIn(kerry.email);
  await page.waitForURL(/home/);
  await open(page, '/client-account/personal-details');
  await press(page, 'Next');
  await field(page, 'Date of birth').click();
  // The class is part of the selector so that the date isn't set before the picker has finished
  // its own setup.
  const calendar = page.locator('ion-datetime.datetime-ready');
  // A value set from a script isn't a choice by the user, so the change event is sent by hand for
  // the form to take note. The field shows 'Sep 03, 1944', while the record keeps '1944-09-03'.
  await calendar.evaluate((picker: HTMLElement & { value?: string }) => {
    picker.value = '1944-09-03';
    picker.dispatchEvent(new CustomEvent('ionChange'));
  });
  await press(page, 'Done');
  await expect(field(page, 'Date of birth')).toHaveValue('Sep 03, 1944');
  await field(page, 'Contact Phone').fill('0298765401');
  await press(page, 'Next');
  await expect(heading(page, 'Kerry’s personal details')).toBeVisible();
  await press(page, 'Next');

  await expect(heading(page, 'Where will the support take place?')).toBeVisible();
  await field(page, 'Address').fill('4 Glebe Point Road');
  // The field that opens the modal and the search inside it share a role, so both are looked up
  // within their own element.
  const suburb = page.locator('app-suburb-selector-modal-input').getByRole('searchbox');
  await suburb.click();
  await page.locator('ion-modal').getByRole('searchbox').fill('parra');
  await page.getByText('Parramatta NSW 2150').click();
  await expect(suburb).toHaveValue('Parramatta NSW 2150');
  await expectAccessible();
  await press(page, 'Next');

  await expect(heading(page, 'My contacts')).toBeVisible();
  await press(page, 'Next');
  await page.locator('ion-select:visible').click();
  await page.getByRole('radio', { name: 'Friend / Neighbour' }).click();
  await press(page, 'Done');
  await field(page, 'Full name').fill('Dot Paterson');
  await field(page, 'Contact Phone').fill('0298765403');
  await press(page, 'Next');
  // The contact is complete, but the list needs at least one emergency contact, so the switch
  // decides whether it is accepted.
  await answer(page, 'You must have at least 1 emergency contact listed.');
  await page.getByRole('switch', { name: 'Add as an emergency contact' }).click();
  await press(page, 'Next');
  await expect(page).toHaveURL(/payment-details$/);

  // The one line chosen in the modal is stored as three values, with 'NSW' written out.
  expect(clientOf(world)).toMatchObject({ suburb: 'Parramatta', state: 'New South Wales', postcode: '2150' });
  expect(clientOf(world).participants[0]).toMatchObject({ birthDate: '1944-09-03', contactPhone: '0298765401' });
  // An array has to match in length too, so the refused attempt left no second contact.
  expect(world.get(Contacts).of.get(kerry.id)).toMatchObject([{ name: 'Dot Paterson', emergency: true }]);
});

test('a contact whose deletion fails stays', async ({ page, sandbox: { world }, signIn, expectAccessible }) => {
  const contacts = () => world.get(Contacts).of.get(world.get(Users).named('client@example.com').id)!;
  const names = () => contacts().map(({ name }) => name);
  // Fills a new contact but doesn't save it; the caller decides whether to press 'Next' or leave.
  const addFriend = async (name: string) => {
    await press(page, 'Add another contact');
    await page.locator('ion-select:visible').click();
    await page.getByRole('radio', { name: 'Friend / Neighbour' }).click();
    await press(page, 'Done');
    await field(page, 'Full name').fill(name);
    await field(page, 'Contact Phone').fill('0298765403');
  };
  // Set in the world, past the form's check, to have a stored number that the form refuses. The
  // same digits without brackets and spaces, 0298765401, are accepted.
  contacts()[0]!.phone = '(02) 9876 5401';
  await signIn('client@example.com');
  await page.waitForURL(/home/);
  await open(page, '/client-account/contacts');
  await expectAccessible();
  await page.getByRole('button', { name: 'Contact - Michael Kemp' }).click();
  await expect(page.getByText('2 of 3')).toBeVisible();
  // 'Next' on the second contact checks the others as well and goes back to the first, where the
  // fault is. Michael's own page has none.
  await press(page, 'Next');
  await answer(page, 'Please fill in highlighted fields');
  await expect(page.getByText('1 of 3')).toBeVisible();
  await expect(page.getByText('Provide a valid phone number.')).toBeVisible();
  await field(page, 'Contact Phone').fill('0298765401');
  await press(page, 'Next');
  await expect(page.getByText('2 of 3')).toBeVisible();
  await expectAccessible();
  world.failNext('clientUpdate', new Error('down'));
  await press(page, 'Delete Contact');
  await answer(page, 'Are you sure you want to delete this contact?', 'DELETE');
  await answer(page, failed);
  await press(page, 'Next');
  await expect(heading(page, 'Contact 3')).toBeVisible();
  expect(names()).toEqual(['Karen Kemp', 'Michael Kemp', 'Dot Paterson']);

  await press(page, 'Add another contact');
  await expect(heading(page, 'Add a contact 4')).toBeVisible();
  // Written in small letters, the name is still recognised as that of the person who receives
  // support.
  await field(page, 'Full name').fill('mara kemp');
  await press(page, 'Next');
  await answer(page, 'Please fill in highlighted fields');
  await expect(page.getByText('Can’t be the person receiving support.')).toBeVisible();
  // The fourth contact isn't valid, so going back drops it and the count returns to three.
  await press(page, 'Back');
  await expect(page.getByText('3 of 3')).toBeVisible();

  // A finished one waits for the others, until the person leaves all of them.
  await addFriend('Bob Hale');
  await takeBreath(page);
  // Bob is complete, so this time he is still counted: '3 of 4'. The small 'back' button leaves
  // the contacts altogether, and on return there are three, because he was not saved.
  await press(page, 'Back');
  await expect(page.getByText('3 of 4')).toBeVisible();
  await page.getByRole('button', { name: 'back', exact: true }).click();
  await page.getByRole('button', { name: 'Contact - Dot Paterson' }).click();
  await expect(page.getByText('3 of 3')).toBeVisible();
  await press(page, 'Delete Contact');
  await answer(page, 'Are you sure you want to delete this contact?', 'DELETE');
  await expect(page.getByText('2 section(s) to complete.')).toBeVisible();
  expect(names()).toEqual(['Karen Kemp', 'Michael Kemp']);

  await page.getByRole('button', { name: 'Contact - Michael Kemp' }).click();
  await addFriend('Bob Hale');
  // Stays true through the updates whose answers are lost, until another request about contacts
  // has been broken too.
  let isBroken = true;
  await page.route('**/graphql', async route => {
    const question = route.request().postData() ?? '';
    if (!isBroken || !question.includes('contactsAttributes')) return route.fallback();
    // An update is really sent and carried out, and only its answer is lost. The next request with
    // `contactsAttributes` that isn't an update is broken before it is sent, so the app can't find
    // out at once that Bob was stored.
    if (question.includes('clientUpdate')) await route.fetch();
    else isBroken = false;
    await route.abort(); // he is there, though nobody says so
  });
  await press(page, 'Next');
  await answer(page, failed);
  // He is already stored as 'Bob Hale'. The next save must rename that contact instead of adding a
  // second one, so the final list has 'Bob Hales' once, followed by Dan.
  await field(page, 'Full name').fill('Bob Hales');
  await addFriend('Dan Dale');
  await press(page, 'Next');
  await expect(page).toHaveURL(/payment-details$/);
  expect(names()).toEqual(['Karen Kemp', 'Michael Kemp', 'Bob Hales', 'Dan Dale']);
});

test.describe('on a phone', () => {
  test.use({ phone: 'android' });

  test('a message takes no words from the page below, and a late answer leads nobody away from it', async ({
    page,
    sandbox: { world },
    signIn,
  }) => {
    const mara = () => world.get(Users).named('client@example.com');
    // Takes the person to another page by way of a pushed message while the form below holds
    // unsaved text.
    const lookElsewhere = async () => {
      const actions = [{ title: 'See my sessions', color: 'orange-500', internal_link: '/event-list' }];
      const payload = JSON.stringify({ kind: 'generic', item: { title: 'News', message: 'Sessions moved', actions } });
      // The function runs in the browser and can't see the test's variables, so the payload is
      // handed over as an argument.
      await page.evaluate(payload => window.phone.push({ title: 'News', payload }), payload);
      await press(page, 'See my sessions');
      await expect(page).toHaveURL(/event-list$/);
    };
    await signIn(mara().email);
    await page.waitForURL(/home/);
    await open(page, '/client-account/about/support-information');
    await field(page, 'What’s important for support workers to know about Mara?').fill('Loves the sea');
    await lookElsewhere();
    // Back on the form, 'Next' is pressed without typing again, so the save proves that the text
    // was kept.
    await pressPhoneBack(page);
    await press(page, 'Next');
    await expect(heading(page, 'Interests and hobbies')).toBeVisible();
    expect(mara().participants[0]!.aboutSocialNeeds).toBe('Loves the sea');

    world.get(Users).update(mara(), { client: { ...mara().client!, participantRelationship: 'ImmediateFamily' } });
    await open(page, '/client-account/personal-details/person-managing-account');
    await press(page, 'Remove this person');
    // The promise's function runs at once, so `answer` is the resolver by the time it is used.
    // Within this test the name hides the helper for dialogs.
    let answer = () => {};
    const isAwaited = new Promise<void>(resolve => (answer = resolve));
    await page.route('**/graphql', async route => {
      // Holds back the update only; other requests must pass, or the conversation opened meanwhile
      // couldn't load.
      if (route.request().postData()?.includes('clientUpdate')) await isAwaited;
      await route.fallback();
    });
    // Begun before the click so that the response can't be missed. It comes only after `answer()`,
    // so awaiting it earlier would hang the test.
    const removing = page.waitForResponse(response => !!response.request().postData()?.includes('clientUpdate'));
    await page.getByRole('alertdialog').getByRole('button', { name: 'REMOVE' }).click();
    const conversations = world.get(Conversations);
    const chat = conversations.between(mara(), world.get(Users).named('worker@example.com'))!;
    const { url } = conversations.channelOf(chat);
    await page.evaluate(url => window.phone.link(`https://${location.host}/conversation/${url}`), url);
    await expect(page.getByRole('heading', { name: 'Ana T.', level: 1 })).toBeVisible();
    answer();
    await removing;
    // The response has arrived, but the app may still act on it. The pause gives it time to leave
    // the conversation wrongly, which the next check would show.
    await takeBreath(page);
    await expect(page).toHaveURL(/conversation/);
    await pressPhoneBack(page);
    // The heading has no name in it any more, so the removal did take effect although the person
    // was elsewhere when the answer came.
    await expect(heading(page, 'The person managing this account personal details')).toBeVisible();
  });
});

test('who presses "Next" before the steps of the personal details are known misses none', async ({
  page,
  sandbox: { world },
  signIn,
}) => {
  const tess = world.get(Users).named('tess.byrne@example.com');
  await signIn(tess.email);
  await page.waitForURL(/home/);
  // Holds the answer for three seconds, so that 'Next' is pressed while the steps are still
  // unknown. The press must lead to Owen's details, not past them.
  await onNextRead(page, 'personalDetails', async route => {
    await page.waitForTimeout(3000);
    await route.fallback();
  });
  await open(page, '/client-account/personal-details');
  await press(page, 'Next');
  await expect(heading(page, 'Owen’s personal details')).toBeVisible();
  await onNextRead(page, 'supportTakePlace', async route => {
    await page.waitForTimeout(2000);
    await route.fallback();
  });
  // `goto` loads the whole app again, so the steps learned above are gone and the second case also
  // starts without them. Here the step at stake is the behaviour support plan.
  await page.goto('/client-account/personal-details/support-take-place');
  await press(page, 'Next');
  await expect(heading(page, 'Behaviour support plan')).toBeVisible();
  await page.unrouteAll({ behavior: 'wait' }); // the app didn't wait for the late answers
});
