import { ChangeDetectionStrategy, Component } from '@angular/core';

@Component({ selector: 'app-language', template: '', changeDetection: ChangeDetectionStrategy.OnPush })
export class LanguageComponent {}
