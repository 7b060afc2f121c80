/*
 * Sends numbered requests over one line and matches the answers to them by number. The line is
 * opened by the first Send, and again by the next one after it was given up. Listen looks for
 * arrivals once a frame; TakeArrivals turns them into a list of calls, and only then do the
 * handlers run, so they may send again.
 */
#include "engine/online/backend/backend_client.h"

#include "engine/async/waits.h"
#include "engine/base/log.h"
#include "engine/online/backend/envelopes.h"
#include "engine/online/line/guarded.h"

namespace Engine {

void BackendClient::Send(std::string_view operation, Wire::Bytes request, AnswerReader read, ErrorHandler onError) {
  if (!line_) line_ = OpenLine(OnlineService::Backend);
  pending_[++lastNumber_] = {std::move(read), std::move(onError), line_->Seconds() + timeoutSeconds};
  line_->Send(
      Wire::Encode(Backend::RequestEnvelope{lastNumber_, title_, ticket_, std::string(operation), std::move(request)}));
  if (!isListening_) (void)Listen();
}

// Also while nothing is asked: a line that has broken meanwhile must not fail the next request.
Task<> BackendClient::Listen() {
  const LifeWatch life(this);
  isListening_ = true;
  while (line_) {
    co_await NextFrame{};
    for (const auto& call : TakeArrivals()) {
      if (call) Guarded("An answer of the backend", call);
      // A handler may have destroyed the client, so no member may be touched before this check.
      if (!life.IsAlive()) co_return;
    }
  }
  isListening_ = false;
}

BackendClient::Calls BackendClient::TakeArrivals() {
  Calls calls;
  ILine::Arrivals arrivals = line_->Receive();
  try {
    for (const Wire::Bytes& message : arrivals.Messages) TakeAnswer(message, calls);
  } catch (const Wire::Malformed& error) {
    arrivals.End = Format("The server's answer can't be read. {0}", error.what());
  }
  // Numbers rise and the time limit is the same for all, so the first entry is the one due
  // earliest. One late answer gives up the whole line.
  if (!arrivals.End && !pending_.empty() && pending_.begin()->second.due <= line_->Seconds()) {
    arrivals.End = "The server doesn't answer.";
  }
  if (arrivals.End) GiveUpLine(*arrivals.End, calls);
  return calls;
}

void BackendClient::TakeAnswer(Wire::ByteSpan message, Calls& calls) {
  const auto envelope = Wire::Decode<Backend::AnswerEnvelope>(message);
  const auto asked = pending_.find(envelope.Number);
  if (asked == pending_.end()) return;
  if (envelope.Error.Code == Backend::ErrorCode::None) {
    // If reading throws, the request is still pending and gets its error from GiveUpLine.
    calls.push_back(asked->second.read(envelope.Answer));
  } else if (asked->second.onError) {
    calls.emplace_back(std::bind_front(asked->second.onError, envelope.Error));
  }
  pending_.erase(asked);
}

void BackendClient::GiveUpLine(const std::string& reason, Calls& calls) {
  line_.reset();
  using enum Backend::ErrorCode;
  const Backend::Error error{reason == serverIsOlder ? ServerIsOlder : ConnectionError, reason};
  // Emptied before any handler runs, so what a handler sends anew is not mixed with the failed
  // requests.
  for (const auto& [number, asked] : std::exchange(pending_, {})) {
    if (asked.onError) calls.emplace_back(std::bind_front(asked.onError, error));
  }
}

}  // namespace Engine
