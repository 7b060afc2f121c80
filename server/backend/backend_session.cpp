/*
 * Carries out the requests of one line in turn. Receive queues a request and starts the chain if
 * it rests; BeginNext takes the oldest, CarryOut works on it in a transaction, and Finish sends
 * the answer and begins the next. An operation that sets InFrame makes a detour: GoOnInFrame runs
 * that on the thread of the frames, then a second transaction makes the answer. The mutex guards
 * the queue and its weight, while the fields of the current request are handed along the chain.
 */
#include "server/backend/backend_session.h"

#include <cstdio>

#include "server/backend/operation.h"

namespace Server {

// What one that waits takes of memory, roughly; it also bounds how many can.
static size_t WeightOf(const Backend::RequestEnvelope& request) {
  return 1024 + request.Title.size() + request.Ticket.size() + request.Operation.size() + request.Request.size();
}

// Counts towards the work that is charged, not towards memory: a request with empty fields weighs
// 1024 while it waits and is charged 1024 + 3072 = 4096.
static constexpr size_t weightOfTransaction = 3 * 1024;

// The special types must be caught before std::exception, from which they derive. A fault that
// isn't expected is printed here, and the game learns only that the server has failed.
static Backend::AnswerEnvelope AnswerTo(std::exception_ptr error) {
  try {
    std::rethrow_exception(error);
  } catch (const ScriptError& refused) {
    return {.Answer = Engine::Wire::Encode(Backend::FunctionResult{.ScriptError = refused.what()})};
  } catch (const Refusal& refusal) {
    return {.Error = {refusal.Code, refusal.what()}};
  } catch (const Engine::Wire::Malformed& malformed) {
    return {.Error = {ErrorCode::InvalidRequest, malformed.what()}};
  } catch (const std::exception& fault) {
    std::fprintf(stderr, "A request has failed: %s\n", fault.what());  // the engine's log is for the main thread
    return {.Error = {ErrorCode::InternalError, "The server has failed."}};
  }
}

BackendSession::~BackendSession() {
  // The service keeps a bare pointer to the outbox, so it has to be taken out before the outbox
  // can go.
  if (knowsItsPlayer_) service_.RemoveLine(player_, *outbox_);
}

void BackendSession::Receive(std::span<const uint8_t> message) {
  auto request = Engine::Wire::Decode<Backend::RequestEnvelope>(message);
  {
    const std::lock_guard lock(mutex_);
    if (!share_.Resize(waitingBytes_ + WeightOf(request))) return outbox_->Close("Too many requests are waiting.");
    waitingBytes_ += WeightOf(request);
    waiting_.push_back(std::move(request));
    // If a request is being carried out already, Finish will come to this one. Otherwise this
    // thread starts the chain.
    if (std::exchange(isBusy_, true)) return;
  }
  BeginNext();
}

void BackendSession::BeginNext() {
  {
    const std::lock_guard lock(mutex_);
    // Looking at the queue and clearing the flag belong under one lock. A request that came in
    // between would see a busy session and wait for nobody.
    isBusy_ = !waiting_.empty();
    if (!isBusy_) return;
    request_ = std::move(waiting_.front());
    waiting_.pop_front();
  }
  Transact([this](Call& call) { return CarryOut(call); });
}

void BackendSession::Transact(Call::Step step) {
  // The second function holds the session alive until the transaction has ended, also when the
  // line is long gone. The first one can therefore do with a plain this.
  service_.Transact(
      [this, step = std::move(step)](Call& call) {
        answer_ = step(call);
        // Also moved when it is empty: after the second transaction this clears the old step, so
        // the request goes on to Finish.
        inFrame_ = std::move(call.InFrame);
      },
      [self = shared_from_this()](std::exception_ptr error) {
        if (error || !self->inFrame_) return self->Finish(error);
        self->service_.RunInFrame([self] { self->GoOnInFrame(); });
      });
}

Engine::Wire::Bytes BackendSession::CarryOut(Call& call) {
  const Operation& operation = Operation::Named(request_.Operation);
  call.IsFromOlderGame = isForOlderGame_;
  call.Title = isForOlderGame_ ? call.Documents.ConfigurationTitle : request_.Title;  // where nobody can do anything
  call.FilesAddress = filesAddress_;
  call.Address = outbox_->Budget()->Address();
  if (operation.NeedsTicket()) {
    Identify(call);
    Charge(call);
  }
  Engine::Wire::Bytes answer = operation.CarryOut(call, request_.Request);
  if (!operation.NeedsTicket()) Charge(call);  // a login has found out who he is
  // The first request that gets this far gives the line its player. The name is kept, since the
  // destructor must remove the line under the same one.
  if (!knowsItsPlayer_.exchange(true)) service_.AddLine(player_ = call.Player, *outbox_);
  return answer;
}

// The ticket says who asks. It counts for the game only while the game is also the title that is asked.
void BackendSession::Identify(Call& call) {
  // The database is asked only when the secret differs from the last one that was found. The end
  // of the ticket is still compared each time, so a remembered ticket runs out too.
  if (!knownTicket_ || knownSecret_ != request_.Ticket) {
    knownTicket_ = Ticket::Find(call.Database, request_.Ticket, Ticket::Purpose::Backend);
    knownSecret_ = knownTicket_ ? request_.Ticket : "";
  }
  if (!knownTicket_ || knownTicket_->End <= call.Now) {
    throw Refusal(ErrorCode::NotAuthenticated, "The ticket is unknown or has run out.");
  }
  call.Player = knownTicket_->Player;
  call.Title = call.Title == call.Documents.GameTitle ? knownTicket_->Title : call.Documents.ConfigurationTitle;
}

// The game takes a refusal for the answer, and sends again what was lost with the line.
void BackendSession::Charge(Call& call) {
  // Set before the charge, so that Finish doesn't charge the address as a stranger's as well, even
  // if this refuses.
  isStranger_ = false;
  const auto weight = static_cast<double>(WeightOf(request_) + weightOfTransaction);
  if (call.Limits.Work.Take(call.Player, call.Address, weight)) return;
  const std::string reason = "The player asks too much.";
  outbox_->Close(reason);
  throw Refusal(ErrorCode::LimitExceeded, reason);
}

// Who can't say who he is takes nothing from those who can, and keeps none of them out.
void BackendSession::ChargeStranger() {
  const auto weight = static_cast<double>(WeightOf(request_) + weightOfTransaction);
  if (!service_.Limits().StrangersWork.Take(outbox_->Budget()->Address(), weight)) {
    outbox_->Close("Nobody is known who asks so much.");
  }
}

// What the game's code throws must reach Finish, or the request would have no answer and those
// behind it would never begin.
void BackendSession::GoOnInFrame() {
  Call::Step rest;
  try {
    rest = inFrame_();
  } catch (...) {
    return Finish(std::current_exception());
  }
  Transact([this, rest](Call& call) {
    call.Title = request_.Title;
    // The second transaction has a new Call that knows no player yet. The ticket may also have run
    // out in the meantime. The work isn't charged again.
    Identify(call);
    return rest(call);
  });
}

void BackendSession::Finish(std::exception_ptr error) {
  Backend::AnswerEnvelope answer = error ? AnswerTo(error) : Backend::AnswerEnvelope{.Answer = std::move(answer_)};
  answer.Number = request_.Number;
  outbox_->Push(Engine::Wire::Encode(answer));
  // Must come before request_ is emptied, as the charge is weighed by it. The flag is set back for
  // the next request in the same step.
  if (std::exchange(isStranger_, true)) ChargeStranger();
  {
    const std::lock_guard lock(mutex_);
    // Takes off just what Receive has added, so the fields of request_ that are weighed must not
    // change while it is carried out.
    waitingBytes_ -= WeightOf(std::exchange(request_, {}));
    share_.Shrink(waitingBytes_);
  }
  BeginNext();
}

}  // namespace Server
