#pragma once

#include <functional>
#include <map>

#include "engine/async/task.h"
#include "engine/base/handle.h"
#include "engine/online/backend/error.h"
#include "engine/online/backend/requests.h"
#include "engine/online/line/line.h"
#include "engine/online/line/wire.h"

namespace Engine {

// Asks the backend. Whoever needs one owns it; what is unanswered when it ends is never called back.
//
//   backend_.Send(Backend::GetStoreItems{.StoreId = "rewards"},
//                 [this](const std::vector<Backend::StoreItem>& items) { ... },
//                 [this](const Backend::Error& error) { ... });
//
// Each request ends in exactly one of its callbacks, in a later step of the frame loop, never inside Send. Either may
// be left out, and one that throws is logged. The backend carries requests out in the order in which they were sent.
class BackendClient : public virtual Referable, public TaskOwner {
 public:
  template <class Request>
  using AnswerHandler = std::function<void(const typename Request::Answer&)>;
  using ErrorHandler = std::function<void(const Backend::Error&)>;
  static constexpr double timeoutSeconds = 30;

  // For all later requests, logins too. The ticket stays that of the last login that succeeded.
  const std::string& Title() const { return title_; }
  void SetTitle(std::string title) { title_ = std::move(title); }

  template <class Request>
  void Send(const Request& request, AnswerHandler<Request> onAnswer = {}, ErrorHandler onError = {}) {
    const auto read = [this, onAnswer = std::move(onAnswer)](Wire::ByteSpan bytes) -> std::function<void()> {
      auto answer = Wire::Decode<typename Request::Answer>(bytes);
      KeepTicket(answer);
      if (!onAnswer) return {};
      return std::bind_front(onAnswer, std::move(answer));
    };
    Send(Request::name, Wire::Encode(request), read, std::move(onError));
  }

 private:
  using AnswerReader = std::function<std::function<void()>(Wire::ByteSpan)>;  // makes the call of the handler
  struct Pending {
    AnswerReader read;
    ErrorHandler onError;
    double due;
  };
  using Calls = std::vector<std::function<void()>>;

  void KeepTicket(const Backend::Login& login) { ticket_ = login.Ticket; }
  void KeepTicket(const auto&) const {}
  void Send(std::string_view operation, Wire::Bytes request, AnswerReader read, ErrorHandler onError);
  Task<> Listen();
  Calls TakeArrivals();
  void TakeAnswer(Wire::ByteSpan message, Calls& calls);
  void GiveUpLine(const std::string& reason, Calls& calls);

  std::string title_;
  std::string ticket_;
  std::unique_ptr<ILine> line_;
  std::map<uint32_t, Pending> pending_;
  uint32_t lastNumber_ = 0;
  bool isListening_ = false;
};

}  // namespace Engine
