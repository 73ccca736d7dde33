// Scrolls an inbox of 1,000 requests to its end and back on a slow phone, and prints how smooth that was.
import { signInAt } from '../../e2e/signed-in';
import { SLOWED, openPhone } from './slow-phone';

const { sandbox, page, slowDown, swipe, close } = await openPhone();
await signInAt(page, { state: sandbox.control.state }, 'DIR100', 'HDAA');
await page.getByRole('button', { name: /^Inbox/ }).click();
await page.getByRole('listitem').first().waitFor();

const list = page.locator('app-notification .list');
/**
 * Reaching the edge by scroll position is not enough: the first or last card must also hold the
 * expected text, so a list whose cards are not drawn yet doesn't count as arrived. The one pixel
 * of tolerance allows for fractional scroll positions.
 */
const position = () =>
  list.evaluate((element) => {
    const { scrollTop, scrollHeight, clientHeight } = element;
    const cards = element.querySelector('app-inbox-cards')!;
    return {
      atTop: scrollTop <= 0 && cards.firstElementChild!.textContent.includes('Casual Leave from 04/01/2027'),
      atEnd:
        scrollTop + clientHeight >= scrollHeight - 1 && cards.lastElementChild!.textContent.includes('Leave, 1000'),
    };
  });
await position(); // what the browser's driver does at its first call is none of the app's

const frames = await slowDown();
/**
 * The counter stays in the page and looks once per frame, without a call from the driver. The
 * collection is live, so its length follows the cards as they come and go.
 */
const mostCards = await page.evaluateHandle(() => {
  const cards = document.querySelector('app-inbox-cards')!.getElementsByTagName('button');
  const most = {
    cards: 0,
    count() {
      most.cards = Math.max(most.cards, cards.length);
      requestAnimationFrame(most.count);
    },
  };
  most.count();
  return most;
});

async function swipeUntil(end: 'atTop' | 'atEnd'): Promise<void> {
  // A negative distance scrolls towards the end. The position is read again after each swipe, so
  // the number of swipes adapts to the length of the list.
  while (!(await position())[end]) await swipe(end === 'atEnd' ? -4000 : 4000);
}

/**
 * The time includes the position checks between the swipes.
 */
const started = Date.now();
await swipeUntil('atEnd');
await swipeUntil('atTop');
const seconds = (Date.now() - started) / 1000;

console.log(`Inbox of 1,000 requests, scrolled to its end and back, processor slowed ${SLOWED} times:
${await frames()}
  most cards held        ${(await mostCards.jsonValue()).cards}
  time                   ${seconds.toFixed(1)} s`);

await close();
