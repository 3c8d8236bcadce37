export const yesOrNo = [
  { name: 'Yes', value: true },
  { name: 'No', value: false },
];
