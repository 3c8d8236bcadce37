/** Puts a value into the screen's own list of what is chosen, or takes it out. */
export function choose<Value>(chosen: Value[], value: Value, isChosen: boolean): void {
  const place = chosen.indexOf(value);
  if (isChosen && place < 0) chosen.push(value);
  if (!isChosen && place >= 0) chosen.splice(place, 1);
}
