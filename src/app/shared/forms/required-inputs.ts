import { isSignal, type OnInit } from '@angular/core';

type ClassWith<Name extends string> = abstract new (...args: never[]) => Record<Name, unknown> & Partial<OnInit>;

/** Reports on the console when a component starts without one of the inputs that it can't do without. */
export function RequiredInputs<Name extends string>(names: readonly Name[]) {
  return (target: ClassWith<Name>): void => {
    const { ngOnInit } = target.prototype as Partial<OnInit>;
    target.prototype.ngOnInit = function (this: Record<Name, unknown>) {
      for (const name of names) {
        const value = this[name];
        if (!(isSignal(value) ? value() : value)) console.error(`Property "${name}" is required`);
      }
      ngOnInit?.call(this);
    };
  };
}
