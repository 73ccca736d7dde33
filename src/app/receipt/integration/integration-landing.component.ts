import { ChangeDetectionStrategy, Component } from '@angular/core';

/** Where department portals may lead a browser to while they are tried out: nothing is there. */
@Component({ selector: 'app-integration-landing', template: '', changeDetection: ChangeDetectionStrategy.OnPush })
export class P2IntegrationLandingComponent {}
