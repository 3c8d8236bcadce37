import { createActionGroup, createFeature, createReducer, on, props } from '@ngrx/store';

export type FeatureFlagAttributes = Record<string, unknown>;
export type FeatureFlags = Record<string, boolean>;

interface FeatureFlagRecord {
  enabled: boolean;
  /** Those of the caller for whom it was fetched. */
  attributes: FeatureFlagAttributes;
  /** Milliseconds since 1970. */
  expiry: number;
}

interface FeatureFlagState {
  flags: Record<string, FeatureFlagRecord>;
  /** The requests on their way, by the hash of their question. */
  requests: Record<string, true>;
}

/** What an action knows of the request that it belongs to. */
interface Question {
  trigger: string;
  attributes: FeatureFlagAttributes;
  featureFlagKeysHash: string;
}

const lifeMs = 5 * 60_000;
const failureLifeMs = 30_000;

export const featureFlagActions = createActionGroup({
  source: 'FeatureFlag',
  events: {
    initState: props<{ trigger: string }>(),
    resetState: props<{ trigger: string }>(),
    fetchFeatureFlags: props<Question & { featureKeys: string[] }>(),
    setFeatureFlags: (answer: Question & { featureFlags: FeatureFlags }) => ({
      ...answer,
      expiry: Date.now() + lifeMs,
    }),
    setFailedFeatureFlags: (failure: Question & { featureKeys: string[] }) => ({
      ...failure,
      expiry: Date.now() + failureLifeMs,
    }),
  },
});

const initialState: FeatureFlagState = { flags: {}, requests: {} };

export const featureFlagFeature = createFeature({
  name: 'FeatureFlag',
  reducer: createReducer(
    initialState,
    on(featureFlagActions.resetState, () => initialState),
    on(featureFlagActions.fetchFeatureFlags, (state, { featureFlagKeysHash }) => ({
      ...state,
      requests: { ...state.requests, [featureFlagKeysHash]: true as const },
    })),
    on(featureFlagActions.setFeatureFlags, (state, { featureFlags, ...answer }) => keep(state, featureFlags, answer)),
    on(featureFlagActions.setFailedFeatureFlags, (state, { featureKeys, ...failure }) =>
      keep(state, allOff(featureKeys), failure),
    ),
  ),
});

export const allOff = (keys: string[]): FeatureFlags => Object.fromEntries(keys.map(key => [key, false]));

function keep(
  { flags, requests }: FeatureFlagState,
  answer: FeatureFlags,
  { attributes, expiry, featureFlagKeysHash }: Question & { expiry: number },
): FeatureFlagState {
  const records = Object.entries(answer).map(([key, enabled]) => [key, { enabled, attributes, expiry }]);
  const { [featureFlagKeysHash]: _answered, ...others } = requests;
  return { flags: { ...flags, ...Object.fromEntries(records) }, requests: others };
}
