// What the framework alone takes: the measure beside which the app's start is printed.
import { ChangeDetectionStrategy, Component } from '@angular/core';
import { bootstrapApplication } from '@angular/platform-browser';

@Component({ selector: 'app-root', template: '<p>Empty</p>', changeDetection: ChangeDetectionStrategy.OnPush })
class EmptyComponent {}

void bootstrapApplication(EmptyComponent);
