import { ChangeDetectionStrategy, Component } from '@angular/core';

@Component({ selector: 'app-landing', template: '', changeDetection: ChangeDetectionStrategy.OnPush })
export class LandingComponent {}
