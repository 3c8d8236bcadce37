/** Names each field, so that none is forgotten where a record is sent, kept or read again. Any may be empty. */
export type Whole<Fields> = { [Name in keyof Required<Fields>]: Fields[Name] };
