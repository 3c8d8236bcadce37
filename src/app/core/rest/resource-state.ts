import { DestroyRef, inject, signal } from '@angular/core';
import { Subject } from 'rxjs';

export interface ResourceConfiguration {
  resource: string;
  /** The path begins with the kind of account: "workers" or "clients". */
  acctScoped?: boolean;
  namespace?: string;
  parentResource?: string;
  parentResourceId?: string | number;
  paginated?: boolean;
  /** Such as "api/v1". */
  apiVersion?: string;
}

/** What a list's answer says about the whole list. */
export interface ListMeta {
  total: number;
  per_page?: number;
  [member: string]: unknown;
}

/** The base of services that stand for one REST resource: its path, its paging and its flags. */
export class ResourceState {
  readonly resource: string;
  readonly acctScoped: boolean;
  readonly namespace?: string;
  readonly parentResource?: string;
  readonly parentResourceId?: string | number;
  readonly paginated: boolean;
  readonly apiVersion?: string;

  readonly counters = new Map<string, number>();
  pageSize = 20;
  /** Null while nobody can tell yet. */
  readonly nextPageAvailable = signal<boolean | null>(true);
  meta?: ListMeta | null;
  optionalParams: Record<string, unknown> | null = null;
  readonly retrieving = signal(false);
  /** The list is empty, and its screen may say so. */
  readonly showCleanSlate = signal(false);
  readonly unsubscribe = new Subject<void>();
  readonly notification = new Subject<unknown>();

  constructor(configuration: ResourceConfiguration) {
    this.resource = configuration.resource;
    this.acctScoped = configuration.acctScoped ?? false;
    this.namespace = configuration.namespace;
    this.parentResource = configuration.parentResource;
    this.parentResourceId = configuration.parentResourceId;
    this.paginated = configuration.paginated ?? false;
    this.apiVersion = configuration.apiVersion;
    if (this.paginated) this.resetPage();
    inject(DestroyRef).onDestroy(() => {
      this.unsubscribe.next();
      this.unsubscribe.complete();
    });
  }

  resourceRepresentation(): string {
    return this.namespaceString() + this.parentResourceString() + this.resource;
  }

  getParams(): Record<string, unknown> | null {
    return this.optionalParams;
  }

  setParams(params: Record<string, unknown> | null): void {
    this.optionalParams = params;
  }

  retrieveStarted(): void {
    this.retrieving.set(true);
  }

  retrieveStopped(): void {
    this.retrieving.set(false);
  }

  nextPage(): Promise<void> {
    return Promise.resolve();
  }

  incrementPage(): void {
    this.incrementCounter('page');
  }

  resetPage(): void {
    this.setCounter('page', 1);
    this.nextPageAvailable.set(null);
  }

  setCounter(name = 'default', value = 1): number {
    this.counters.set(name, value);
    return value;
  }

  getCounter(name = 'default'): number {
    return this.counters.get(name) ?? this.setCounter(name);
  }

  incrementCounter(name = 'default'): number {
    return this.setCounter(name, this.getCounter(name) + 1);
  }

  namespaceString(): string {
    return this.namespace ? `${this.namespace}/` : '';
  }

  parentResourceString(): string {
    return this.parentResource ? `${this.parentResource}/${encodeURIComponent(this.parentResourceId ?? '')}/` : '';
  }
}
