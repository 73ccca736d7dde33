export interface Question {
  question: string;
  text?: string;
  /** Shown in this order, with numbers. */
  steps?: readonly string[];
  points?: readonly string[];
}

/** What payers ask. English in both languages of the app. */
export const QUESTIONS: readonly Question[] = [
  {
    question: 'How do I register?',
    steps: [
      'Open the receipt portal and tap Register.',
      'Enter your mobile number and the code that you receive on it.',
      'Choose a QPIN and a security question, and accept the terms.',
      'Fill in your personal details and submit them. You can sign in at once.',
    ],
  },
  {
    question: 'Why should I register?',
    text: 'You can pay without it, but registered users save time:',
    points: [
      'Your name and address are filled in for you.',
      'All your past payments are listed in one place.',
      'A payment that you make often can be repeated with a new amount.',
      'Your challans can be downloaded whenever you need them.',
    ],
  },
  {
    question: 'Can I pay without registering?',
    text: 'Yes. Choose to pay without registration, and confirm your mobile number with the code that is sent to it. Then fill in the payment as everybody does.',
  },
  {
    question: 'What is the QPIN?',
    text: 'The QPIN is the 4-digit number with which you sign in to the receipt portal in this app. You choose it when you register. Never tell it to anybody; the department will not ask you for it.',
  },
  {
    question: 'How do I change my QPIN?',
    steps: ['Sign in to the receipt portal and open your profile.', 'Enter the new QPIN twice and save your profile.'],
  },
  {
    question: 'I forgot my QPIN. What can I do?',
    steps: [
      'Tap "Forgot QPIN?" on the sign-in page and enter your mobile number and the code that you receive on it.',
      'Answer your security question and choose a new QPIN.',
    ],
  },
  {
    question: 'How do I make a payment?',
    steps: [
      'Open the receipt portal and tap Make Payment.',
      'Sign in, or choose to pay without registration.',
      'Enter the name, mobile number and address of the person for whom you pay.',
      'Choose the department that receives the money.',
      'Choose the service that you pay for, and fill in what the department asks for.',
      'Choose the head of account and enter the amount.',
      'Check everything on the review page. It cannot be changed after that.',
      'Choose the mode of payment, and the bank or payment gateway.',
      'Note the Government Reference Number (GRN), and pay on the page of the bank.',
      'Wait until you are back in the app, and download your challan.',
    ],
  },
  {
    question: 'How can I pay?',
    points: [
      'Internet banking',
      'Debit card',
      'Credit card',
      'UPI or wallet',
      'Over the counter of an authorised bank',
    ],
  },
  {
    question: 'Does a payment cost anything extra?',
    text: 'The department charges nothing for it. Your bank or the payment gateway may add a fee, which depends on the mode of payment. It is shown to you before you confirm the payment.',
  },
  {
    question: 'Can I pay for several services at once?',
    text: 'Yes, for up to six services in one transaction, also of different departments, where this is offered. You pay the total once, and each service gets a GRN and a challan of its own.',
  },
  {
    question: 'Can I change a challan after I have paid?',
    points: [
      'No. A paid challan cannot be changed in the portal.',
      'If something in it is wrong, apply to the department that received the money, with a copy of the challan.',
    ],
  },
  {
    question: 'How do I check whether my payment went through?',
    text: 'Open GRN Status in the receipt portal and enter your GRN. If you do not have it, Challan Search finds the payment by other details, such as the bank, the amount and the date. If the money has left your account, check here before you pay again.',
  },
  {
    question: 'Where do I get my challan?',
    text: 'Open GRN Status, enter your GRN and download the challan as a PDF. After a payment over the counter it is ready in two to three working days.',
  },
  {
    question: 'How do I find the right service or head of account?',
    text: 'Choose the department first. The list then holds only its services, and for each service only the heads of account that belong to it. If you are still not sure, ask the office that wants the payment from you.',
  },
  {
    question: 'On which devices does the app run?',
    text: 'On Android phones and iPhones with an internet connection. The receipt portal also opens in the browser of a computer.',
  },
  {
    question: 'How do I get my money back?',
    points: [
      'If a payment failed but the money left your account, your bank returns it to the same account within 7 to 14 working days.',
      'If you paid twice or too much, apply for a refund to the department that received the money. The portal itself cannot refund it.',
    ],
  },
];
