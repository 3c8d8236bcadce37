type Plain = string | number | boolean | null | undefined;
/** A type of which the document reads nothing is generated as a record whose every field is impossible. */
type Read<Union> = Union extends unknown ? (string extends keyof Union ? object : Union) : never;
type AnyKey<Union> = Union extends unknown ? keyof Union : never;
type AnyValue<Union, Key> = Union extends unknown ? (Key extends keyof Union ? Union[Key] : never) : never;
type Members<Union, CommonKey extends keyof Union = keyof Union> = {
  [Key in CommonKey]: Flat<Union[Key]>;
} & { [Key in Exclude<AnyKey<Union>, CommonKey>]?: Flat<AnyValue<Union, Key>> };

/**
 * What a document reads through inline fragments, as one record: a field that only some of the types have is absent on
 * the others. So a client's `profile.typeOfCare` can be read without asking whose profile it is.
 */
export type Flat<Data> = unknown extends Data
  ? Data
  : | Extract<Data, Plain>
    | ([Exclude<Data, Plain>] extends [never]
        ? never
        : [Exclude<Data, Plain>] extends [unknown[]]
          ? Flat<Exclude<Data, Plain>[number]>[]
          : Members<Read<Exclude<Data, Plain>>>);
