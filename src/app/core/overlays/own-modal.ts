import { ElementRef, inject, type InputSignalWithTransform } from '@angular/core';

/** Closes the modal that holds a component. Its type tells whoever opens the modal what it ends with. */
export interface CloseModal<Result = unknown> {
  (data?: Result): Promise<boolean>;
}

/**
 * Made once as a field: closes the modal that holds this component, whatever lies over it. A dialog with a result makes the
 * field public and names the type, `readonly closeModal = injectCloseOwnModal<Rate>()`, and `overlays.modal` gives it.
 */
export function injectCloseOwnModal<Result = unknown>(): CloseModal<Result> {
  const host = inject<ElementRef<HTMLElement>>(ElementRef).nativeElement;
  return async data => (await host.closest('ion-modal')?.dismiss(data)) ?? false;
}

/** What a dialog ends with. */
export type ResultOf<Dialog> = Dialog extends { closeModal: CloseModal<infer Result> } ? Result : unknown;

/** What a dialog takes: its inputs. A component that is known at run time only takes anything. */
export type InputsOf<Dialog> = unknown extends Dialog
  ? object
  : { [Name in keyof Dialog as Named<Dialog[Name], Name>]?: ReadAndWritten<Dialog[Name]>[1] };

type ReadAndWritten<Field> =
  Field extends InputSignalWithTransform<infer Read, infer Written> ? [Read, Written] : never;
type Named<Field, Name> = [ReadAndWritten<Field>] extends [never] ? never : Name;
