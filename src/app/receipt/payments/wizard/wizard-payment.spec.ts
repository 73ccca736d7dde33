/*
 * Checks that answered() stays pending while a needed request is open, and settles when that one
 * completes although the message request never does.
 */
import { Subject } from 'rxjs';
import { FormServices } from '../../../form-engine/form/form-services';
import { WizardPayment } from './wizard-payment';

it("a payment waits for what it needs of the servers, and not for the department's message", async () => {
  const payment = new WizardPayment([], {} as FormServices);
  const list = new Subject();
  payment.asking('message', new Subject().subscribe());
  payment.asking('list circle', list.subscribe());
  const goOn = vi.fn();
  const answered = payment.answered().then(goOn);
  // Lets pending microtasks run, so that a promise which had settled too early would show here.
  await Promise.resolve();
  expect(goOn).not.toHaveBeenCalled();
  list.complete();
  await answered;
  expect(goOn).toHaveBeenCalledOnce();
});
