import { computed, signal } from '@angular/core';
import type { P2GenericFormService } from '../form-screen/p2-generic-form.service';
import { FormScope } from '../form/form-scope';

/** One child record of a form, in its accordion. */
export interface ChildStep {
  readonly scope: FormScope;
}

/** The child records of one form screen. */
export class ChildSteps {
  readonly steps = signal<readonly ChildStep[]>([]);
  readonly valid = computed(() => this.steps().every(({ scope }) => scope.valid()));

  constructor(protected readonly services: P2GenericFormService) {}
}
