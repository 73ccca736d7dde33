import { AbstractControl, FormControl } from '@angular/forms';
import type { ListOption } from '../../form-engine/form/form-metadata';
import { idNumberLength, idNumberRules } from './id-number';
import { PERSONAL_FIELDS, PersonalScreen } from './personal-field-table';
import { PersonalDetails, personalForm } from './personal-form';
import { AccountEntry, registrationRecord } from './registration-record';

const choice = (val: string): ListOption => ({ key: val, val });
const errorsOf = ({ errors }: AbstractControl) => Object.keys(errors ?? {}).join();

it.each<[type: string, length: number, right: string[], wrong: string[]]>([
  ['Driving Licence', 16, ['WB12 20191234567', 'WB-1220191234567'], ['WB12 18991234567', 'wb12 20191234567']],
  ['PAN Card', 10, ['ABCDE1234F'], ['abcde1234f', 'ABCDE1234FG']],
  ['Passport', 8, ['A1234567', 'a1234567'], ['Q1234567', 'A1234560']],
  ['Voter Card', 10, ['abc1234567'], ['ab12345678']],
  ['AADHAAR', 12, ['234567890123', '2345 6789 0123'], ['134567890123', '2345 67890123']],
  ['Ration Card', 20, ['anything'], []],
])('the number of a %s', (type, length, right, wrong) => {
  const validators = idNumberRules(choice(type));
  const check = (number: string) => errorsOf(new FormControl(number, validators));
  expect(right.map(check)).toEqual(right.map(() => ''));
  expect(wrong.map(check)).toEqual(wrong.map(() => 'pattern'));
  expect(check('')).toBe('required');
  expect(idNumberLength(choice(type))).toBe(length);
});

it('a number of an ID follows its type, whether it was stored, picked or emptied', () => {
  const { govtId, cardNo } = personalForm('profile', { govtId: choice('PAN Card'), cardNo: '123' }).controls;
  expect(errorsOf(cardNo)).toBe('pattern');
  govtId.setValue(choice('Ration Card'));
  expect(errorsOf(cardNo)).toBe('');
  cardNo.setValue('');
  expect(errorsOf(cardNo)).toBe('required');
  govtId.setValue(null);
  expect(errorsOf(cardNo)).toBe('');
});

it.each<[screen: PersonalScreen, name: 'firstName' | 'email' | 'address' | 'pincode', value: string, messages: string]>(
  [
    ['registration', 'firstName', 'Anne-Marie', 'Please enter a valid first name.'],
    ['registration', 'email', 'Anne@example.org', 'Please enter a valid email.'],
    ['registration', 'email', 'anne..marie@example.org', 'Please enter a valid email.'],
    ['registration', 'address', `1, Lake Road (East) & Co. @ 'B/2'_: -`, ''],
    ['registration', 'address', '#1 Lake Road', 'Please enter a valid address.'],
    ['registration', 'address', 'a'.repeat(51), 'Must be at most 50 characters long.'],
    ['profile', 'address', `#${'a'.repeat(50)}`, ''],
    ['registration', 'pincode', '012345', 'Please enter a valid pincode.'],
    ['profile', 'pincode', '70000', 'Please enter numeric value. Must be 6 characters long.'],
  ],
)('%s, %s "%s": %s', (screen, name, value, messages) => {
  const control = personalForm(screen, { [name]: value }).controls[name];
  const field = PERSONAL_FIELDS[screen].find((row) => row.name === name)!;
  const told = field.messages!.filter(([error]) => control.hasError(error)).map(([, text]) => text);
  expect([...new Set(told)].join(' ')).toBe(messages);
  expect(control.valid).toBe(!messages);
});

it('a stored name is checked once it has been changed', () => {
  const { firstName } = personalForm('profile').controls;
  firstName.reset('রমা', { overwriteDefaultValue: true });
  firstName.updateValueAndValidity();
  expect(firstName.valid).toBe(true);
  firstName.setValue('রমা দাস');
  expect(errorsOf(firstName)).toBe('pattern');
});

it.each<[PersonalScreen, string]>([
  ['registration', 'firstName,lastName,birthDate,gender,address,pincode'],
  ['profile', 'firstName,lastName,gender,address,pincode'],
])('%s needs %s', (screen, needed) => {
  const { controls } = personalForm(screen, { state: choice('Norvale') });
  const invalid = Object.entries(controls).filter(([, control]) => control.invalid);
  expect(invalid.map(([name]) => name).join()).toBe(needed);
});

describe('the record of an account', () => {
  const personal: PersonalDetails = {
    firstName: 'Anne',
    middleName: '',
    lastName: 'Dey',
    birthDate: new Date(1990, 2, 5),
    gender: choice('Female'),
    email: '',
    address: '1 Lake Road',
    address2: '',
    state: choice('Norvale'),
    pincode: '700001',
    govtId: null,
    cardNo: '',
  };
  const entry: AccountEntry = {
    mobileNo: '9000000099',
    personal,
    keys: { state: 10, govtId: '', gender: 'F' },
    secret: 'new',
    isPin: false,
  };
  const recordOf = (more: Partial<AccountEntry>) => registrationRecord({ ...entry, ...more }, (text) => `#${text}`);

  it('is new', () => {
    const question = { id: 2, answer: ' Blue' };
    const record = recordOf({ question });
    expect(record).toEqual({
      pavexUserId: '',
      loginId: '',
      mob: '9000000099',
      emailId: '',
      userFirstName: 'Anne',
      userMiddleName: '',
      userLastName: 'Dey',
      qpin: '',
      address1: '1 Lake Road',
      address2: '',
      pin: '700001',
      istrmsaccptd: 'Y',
      secId: 2,
      secAns: '# Blue',
      isActive: 'Y',
      status: 'ACTIVE',
      deviceId: 'X12345',
      city: '',
      stateId: 10,
      dob: '05/03/1990',
      webPaswd: '#new',
      oldWebPaswd: '',
      govtId: '',
      govtIdNo: '',
      gender: 'F',
    });
    expect(Object.keys(record).join()).toBe(
      'pavexUserId,loginId,mob,emailId,userFirstName,userMiddleName,userLastName,qpin,address1,address2,pin,' +
        'istrmsaccptd,secId,secAns,isActive,status,deviceId,city,stateId,dob,webPaswd,oldWebPaswd,govtId,govtIdNo,gender',
    );
    expect(recordOf({ question, isPin: true })).toMatchObject({ qpin: '#new', webPaswd: '' });
  });

  it('changes what is stored', () => {
    const account = { id: 501, oldSecret: 'old', deleted: ['email', 'birthDate'] as const };
    const emptied = { ...personal, birthDate: null };
    const record = recordOf({ account, personal: emptied, isPin: true });
    expect(record).toMatchObject({
      pavexUserId: 501,
      emailId: '[Deleted]',
      userMiddleName: '',
      dob: '[Deleted]',
      qpin: '#new',
      oldQpin: '#old',
      webPaswd: '',
      oldWebPaswd: '',
      secId: '',
      secAns: '',
      district: '',
      istrmsaccptd: '',
      isActive: '',
      status: '',
      deviceId: '',
    });
    expect(Object.keys(record).join()).toContain('qpin,oldQpin,address1');
    expect(Object.keys(record).join()).toContain('stateId,district,dob');
    expect(recordOf({ account, secret: '' })).toMatchObject({ webPaswd: '', oldWebPaswd: '', qpin: '', oldQpin: '' });
  });
});
