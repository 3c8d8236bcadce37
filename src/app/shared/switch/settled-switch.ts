/**
 * For `(ionChange)` of a switch whose change may be refused. The kit's switch moves as soon as it is pressed, and tells of
 * what is put back, too: once the change is through, it shows what holds.
 */
export function settledSwitch(isOn: () => boolean, change: (isOn: boolean) => Promise<unknown>) {
  let isChanging = false;
  return async ({ target: toggle }: { target: HTMLIonToggleElement }): Promise<void> => {
    if (!isChanging && toggle.checked !== isOn()) {
      isChanging = true;
      await change(toggle.checked);
      isChanging = false;
    }
    toggle.checked = isOn();
  };
}
