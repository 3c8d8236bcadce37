import { createActionGroup, createFeature, createReducer, emptyProps, on, props } from '@ngrx/store';

interface SoftBanState {
  /** The status was set at least once since the last reset. */
  loaded: boolean;
  loading: boolean;
  hasActiveSoftBan: boolean;
  /** The routes on which the person has seen the notice. */
  modalShownRoutes: string[];
}

const initialState: SoftBanState = { loaded: false, loading: false, hasActiveSoftBan: false, modalShownRoutes: [] };

/** `trigger` names the sender. */
export const softBanActions = createActionGroup({
  source: 'SoftBanFeature',
  events: {
    'Init State': emptyProps(),
    'Reset State': props<{ trigger: string }>(),
    'Get Status': props<{ trigger: string }>(),
    'Set Status': props<{ trigger: string; status: boolean }>(),
    'Add Modal Shown Route': props<{ trigger: string; route: string }>(),
  },
});

export const softBanFeature = createFeature({
  name: 'SoftBanFeature',
  reducer: createReducer(
    initialState,
    on(softBanActions.resetState, () => initialState),
    on(softBanActions.getStatus, state => ({ ...state, loading: true })),
    on(softBanActions.setStatus, (state, { status }) => ({
      ...state,
      loaded: true,
      loading: false,
      hasActiveSoftBan: status,
    })),
    on(softBanActions.addModalShownRoute, (state, { route }) => ({
      ...state,
      modalShownRoutes: [...new Set([...state.modalShownRoutes, route])],
    })),
  ),
});
