#pragma once

#include <functional>
#include <map>
#include <mutex>

#include "engine/online/line/authentication.h"
#include "engine/online/line/wire.h"
#include "server/transport/session.h"

namespace Server {

// A player on a line to rooms or chat, whose token has been checked.
struct Member {
  std::string UserId;
  std::string Version;
  std::shared_ptr<Engine::Outbox> Outbox;
};

// Asks the backend. The answer may come on any thread.
using TokenCheck = std::function<void(const Engine::Greeting&, std::function<void(bool isValid)>)>;

using SecondsClock = double (*)();  // counts from any moment

// What rooms and chat have in common: a line begins with a greeting, a player has one line (a newer one replaces it),
// and who sends more than his share loses it. The hooks run one at a time.
class RealtimeService {
 public:
  struct Allowance {
    double AtOnce;  // bytes
    double PerSecond;
  };
  RealtimeService(TokenCheck check, SecondsClock clock, Allowance allowance)
      : check_(std::move(check)), clock_(clock), allowance_(allowance) {}
  virtual ~RealtimeService() = default;

  std::shared_ptr<ISession> Open(std::shared_ptr<Engine::Outbox> outbox);

 protected:
  const Member* FindMember(const std::string& userId) const;

 private:
  class Session;

  virtual void OnArrived(const Member& member) = 0;
  virtual void OnTurnedAway(Engine::Outbox&) {}
  virtual void OnMessage(const Member& member, Engine::Wire::ByteSpan message) = 0;  // what it throws ends the line
  virtual void OnDeparted(const Member& member) = 0;

  void Admit(const Member& member);
  void Dismiss(const Member& member);

  TokenCheck check_;
  SecondsClock clock_;
  Allowance allowance_;
  std::mutex mutex_;
  std::map<std::string, const Member*> members_;
};

}  // namespace Server
