import { ChangeDetectionStrategy, Component } from '@angular/core';

@Component({ selector: 'app-splash', template: '', changeDetection: ChangeDetectionStrategy.OnPush })
export class SplashComponent {}
