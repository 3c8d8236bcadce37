export type EventProperties = Record<string, unknown>;

export interface ClickProperties extends EventProperties {
  object_type: string;
  object_target: string;
}
