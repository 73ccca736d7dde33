/*
 * Turns the entries of FORMS into endpoints on both servers: form definitions, lists, services,
 * saves, searches, row services and uploads. FormChecks is built from the same entries and tells
 * which forms a search or save belongs to, so paths and proofs are settled during setup, not per
 * request. A request passes `serve`, which on the vendors' server wants a session unless the entry
 * is public. Lists, services, searches and saves then go through a check before the entry's own
 * function runs. Saves with a series end in the shared `records` of the state, where the GRN
 * status, for one, looks them up.
 */
import { Endpoint, Refusal, success } from '../../endpoint';
import { Fault, PortalCall, portalEndpoint, PortalEndpointRules, RECEIPT, VENDOR } from '../portal-endpoint';
import type { PortalState } from '../state';
import { vendorOf } from '../../stamp-vendor/vendors';
import { ALL_KINDS_FORM } from './all-kinds';
import { BILL_ITEMS } from './bill-items';
import { BILL_RECORDS } from './bill-record';
import { CHALLAN_SEARCH } from './challan-search';
import { COMPLAINT_REGISTER } from './complaint-register';
import type { Definition } from './definition';
import { DEMAND_SEARCH } from './demand-search';
import { DEPARTMENT_LOGIN } from './department-login';
import { DUPLICATE_RECEIPT } from './duplicate-receipt';
import { FORBIDDEN } from './forbidden';
import { FormChecks } from './form-checks';
import { FREQUENT_HEADS } from './frequent-heads';
import { GRANT_APPLY } from './grant-apply';
import { GRN_STATUS } from './grn-status';
import { HEAD_SEARCH } from './head-search';
import { L2_PASSWORD } from './l2-password';
import { OFFICE_LISTS } from './offices';
import { OLD_DEPOSITS } from './old-deposits';
import { PAYMENT_LOOKUP } from './payments';
import { RECEIPT_RECORD_FORM } from './receipt-record';
import { RECEIPT_REGISTER } from './receipt-register';
import { RECEIPT_SEARCH } from './receipt-search';
import { nextNumber, Values } from './records';
import { RECOVERY_HEAD_RECORD } from './recovery-head-record';
import { REFUND_ACCOUNT_FORM } from './refund-account';
import { REFUND_CLAIM_FORM } from './refund-claim';
import { REFUND_SEARCH } from './refund-search';
import { STAMP_REQUISITION } from './requisition';
import { REQUISITION_HISTORY } from './requisition-history';
import { REQUISITION_PAYMENTS } from './requisition-payments';
import { SENT_FORMS } from './sent-forms';
import type { Save, ServedForm, StateService } from './served-form';
import { SERVICE_LINKS } from './service-links';
import { STAMP_REGISTER } from './stamp-register';
import { takeUpload, uploadServices } from './uploads';
import { VENDOR_LOGIN } from './vendor-login';
import { VENDOR_PROFILE } from './vendor-profile';
import { VENDOR_RECORD } from './vendor-record';
import { VENDOR_REGISTRATION } from './vendor-registration';

/** One entry for each file of forms; those that several forms use stand first. */
const FORMS: readonly ServedForm[] = [
  OFFICE_LISTS,
  PAYMENT_LOOKUP,
  COMPLAINT_REGISTER,
  BILL_ITEMS,
  BILL_RECORDS,
  GRANT_APPLY,
  DUPLICATE_RECEIPT,
  ALL_KINDS_FORM,
  FORBIDDEN,
  RECEIPT_SEARCH,
  RECEIPT_RECORD_FORM,
  RECEIPT_REGISTER,
  RECOVERY_HEAD_RECORD,
  OLD_DEPOSITS,
  REFUND_SEARCH,
  REFUND_CLAIM_FORM,
  REFUND_ACCOUNT_FORM,
  SERVICE_LINKS,
  SENT_FORMS,
  GRN_STATUS,
  CHALLAN_SEARCH,
  HEAD_SEARCH,
  FREQUENT_HEADS,
  L2_PASSWORD,
  DEPARTMENT_LOGIN,
  DEMAND_SEARCH,
  REQUISITION_PAYMENTS,
  STAMP_REQUISITION,
  REQUISITION_HISTORY,
  VENDOR_PROFILE,
  VENDOR_RECORD,
  VENDOR_LOGIN,
  VENDOR_REGISTRATION,
  STAMP_REGISTER,
];

export function formEndpoints(endpoint: Endpoint): void {
  const portal = portalEndpoint(endpoint);
  const checks = new FormChecks(FORMS);
  // Shared by the two endpoints below, so that an unknown id is refused in the same words by both.
  const definition = (id: string) => {
    const wanted = checks.definition(id);
    if (!wanted) throw new Refusal('This form does not exist.');
    return success(wanted);
  };

  serve('/api/ui/g', { method: 'GET' }, isPublicForm, ({ id: [id] }) => definition(id));
  serve<{ id?: unknown }>('/api/ui/p', {}, isPublicForm, ({ id: [id], req }) => {
    // A child form is asked for by {id: {id}}, a new record by the id of the record on screen, if any.
    const asked = req?.id;
    // `typeof null` is 'object' too, so {id: null} comes in here, yields undefined and is a Fault.
    // A missing id or a plain one, such as '17', goes past and does not change the answer.
    if (typeof asked === 'object' && (asked as { id?: unknown } | null)?.id !== id) throw new Fault('another id');
    return definition(id);
  });

  // An entry may lack lists, services or saves; the defaults make its loops run zero times.
  for (const { lists = {}, services = {}, saves = {}, isPublic } of FORMS) {
    for (const [id, list] of Object.entries(lists)) {
      serve<Values>(`/api/json/${id}`, {}, isPublic, ({ req }) => {
        refuse(checks.ofList(id, req));
        // Keys reach a list as strings: {deptId: 19} becomes {deptId: '19'}, which lists compare
        // with === or use as a key. The check before it sees the values as they were sent.
        return success(list(Object.fromEntries(Object.entries(req).map(([name, key]) => [name, String(key)]))));
      });
    }
    for (const [id, answer] of Object.entries(services)) {
      serve<Values>(`/api/json/${id}`, {}, isPublic, ({ req, state, session }) => {
        refuse(checks.ofService(id, req));
        // Unlike a list, whose result is wrapped in `success` above, a service builds its whole
        // answer itself.
        return answer(req, state.portals, session);
      });
    }
    for (const [id, save] of Object.entries(saves)) serveSave(id, save, isPublic);
  }

  // Row services take the request without a step of FormChecks, so what they demand of it they
  // test themselves, as 'pvx.deposit.return.save' does.
  for (const { searches = {}, rowServices = {}, isPublic } of FORMS) {
    for (const [id, search] of Object.entries(searches)) serveSearch(id, search, isPublic);
    for (const [id, answer] of Object.entries(rowServices)) {
      serve<Values>(`/api/json/${id}`, {}, isPublic, ({ req, state, session }) => answer(req, state.portals, session));
    }
  }

  // Holds the upload paths of public entries. A path used by a public and by another form counts
  // as open, since it is looked up by path and not by form.
  const open = uploadServices(FORMS.filter(({ isPublic }) => isPublic).flatMap(({ definitions = [] }) => definitions));
  for (const [path, field] of uploadServices(checks.definitions)) {
    serve(`/${path}`, { unwrapped: true }, open.has(path), ({ req, state, session }) =>
      takeUpload(field, req, state.portals, vendorOf(session) !== undefined),
    );
  }

  /** On both servers. Those of the vendors want to know who asks. */
  function serve<Req = never>(
    path: string,
    rules: PortalEndpointRules<Req>,
    isPublic: boolean | undefined | ((call: PortalCall<Req>) => boolean),
    handler: (call: PortalCall<Req>) => unknown,
  ): void {
    // Here `isPublic` has no effect: the handler is registered as it is.
    portal<Req>([RECEIPT], path, rules, handler);
    portal<Req>([VENDOR], path, rules, (call) => {
      // The two endpoints for definitions pass a function, because there the form is known only
      // from the call. An `isPublic` left undefined counts as not public.
      const isOpen = typeof isPublic === 'function' ? isPublic(call) : isPublic;
      if (!isOpen && !call.session) throw new Refusal('E401:Nobody is signed in.');
      return handler(call);
    });
  }

  // The first form that searchedBy returns decides the path, the proofs and the wrapping, so forms
  // that share a search must agree in these.
  function serveSearch(id: string, search: StateService, isPublic?: boolean): void {
    const [form] = checks.searchedBy(id);
    const rules = { proof: proofsOf(form), unwrapped: isBare(id, form) };
    serve<Values>(searchPath(id, form), rules, isPublic, (call) => {
      refuse(checks.ofSearch(id, call));
      return search(call.req, call.state.portals, call.session);
    });
  }

  // The order matters: check, refusal, `follows`, keeping the record, and `told` last because it
  // needs the number. Whatever `follows` changes is therefore changed only for a request that was
  // not refused.
  function serveSave(id: string, save: Save, isPublic?: boolean): void {
    const { series, numberIn = '', told, refusal, follows, handsOn } = save;
    const forms = checks.savedBy(id);
    serve<Values>(`/api/json/${id}`, { proof: proofsOf(forms[0]) }, isPublic, (call) => {
      const { req, state } = call;
      refuse(checks.ofSave(forms, req, state.portals, save));
      const msg = refusal?.(req, call);
      // Returned, not thrown: the refusal is an ordinary answer with status F.
      if (msg) return { resp: { status: 'F', msg } };
      follows?.(req, call);
      const known = String(req[numberIn] ?? '');
      // A number sent in the field `numberIn` leads `keep` to the record to replace; otherwise the
      // bare series, such as 'GRT', asks for a new number. Without a series nothing is recorded.
      const number = series ? keep(state.portals, known || series, forms[0].id, req) : '';
      const text = told(number, req, call);
      // With `handsOn` the data is what it returns and the text goes into the envelope; otherwise
      // the text itself is the data.
      return handsOn ? success(handsOn(req), { msg: text }) : success({ msg: text }, { msg: 'Saved' });
    });
  }
}

/** Under its own number, or the next one of the series. */
function keep({ records }: PortalState, series: string, form: string, values: Values): string {
  // An exact match is replaced in place: the new values are not merged with the old ones, and the
  // record keeps its position.
  const known = records.findIndex((record) => record.number === series);
  if (known >= 0) {
    records[known] = { number: series, form, values };
    return series;
  }
  // The count of numbers that begin with the series is handed to `nextNumber`; with two GRT
  // records that is 2. So records must not be removed, and no series may be the beginning of
  // another.
  const number = nextNumber(series, records.filter((record) => record.number.startsWith(series)).length);
  records.push({ number, form, values });
  return number;
}

/**
 * False for an unknown id as well, so without a session the vendors' server answers E401 before it
 * says that a form does not exist.
 */
function isPublicForm({ id: [id] }: { id: string[] }): boolean {
  return FORMS.some(({ isPublic, definitions }) => isPublic && definitions?.some((form) => form.id === id));
}

/**
 * The checks return a description of what is wrong, or undefined; this makes a Fault of it and so
 * ends the request.
 */
function refuse(fault: string | undefined): void {
  if (fault) throw new Fault(fault);
}

/**
 * Gives the field, not just a yes or no, because `isBare` reads its defaults.
 */
const throughGateway = (id: string, { fields }: Definition) => fields.find(({ action }) => action === `gtw@${id}`);

/**
 * The gateway goes before the type of the form. 'pvx.grn.status.search' belongs to a form of type
 * search and gets /api/q/r/p/, while 'pvx.deposit.list' belongs to a 'parent-search' and gets
 * /api/json/.
 */
function searchPath(id: string, form: Definition): string {
  if (throughGateway(id, form)) return `/api/json/rt/p/${id}`;
  return form.type === 'search' ? `/api/q/r/p/${id}` : `/api/json/${id}`;
}

function isBare(id: string, form: Definition): boolean {
  return throughGateway(id, form)?.defaults?.['use-default-request-formation'] === 'N';
}

/**
 * The GRN status form yields ['captcha'], the high-security password form ['code']; a form with
 * neither yields an empty list.
 */
function proofsOf({ fields }: Definition) {
  const has = (...types: string[]) => fields.some(({ type }) => types.includes(type));
  return [...(has('captcha') ? ['captcha' as const] : []), ...(has('otp', 'temp_pswd') ? ['code' as const] : [])];
}
