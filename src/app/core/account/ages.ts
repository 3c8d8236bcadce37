/** What a sign-up gives in place of an age: it asks only whether the person is an adult. */
export const placeholderAges = { child: 1, adult: 199 };

/** Nobody reads a placeholder as an age. */
export const isKnownAge = (age: unknown): age is number => typeof age === 'number' && age > 1 && age < 150;
