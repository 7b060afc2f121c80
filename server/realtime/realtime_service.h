#pragma once

#include <functional>
#include <map>
#include <mutex>

#include "engine/online/line/authentication.h"
#include "engine/online/line/wire.h"
#include "server/transport/allowances.h"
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

// What rooms and chat have in common: a line begins with a greeting, a player has one line (a newer one replaces it),
// and who sends more than he may loses it. The hooks run one at a time.
class RealtimeService {
 public:
  struct Limits {  // of one player, in bytes
    Allowance Needed, Beyond;
    double PerMessage;  // beside its bytes: others get it with its sender
  };
  RealtimeService(TokenCheck check, SecondsClock clock, Limits limits)
      : check_(std::move(check)),
        weightOfMessage_(limits.PerMessage),
        allowances_(limits.Needed, limits.Beyond, clock) {}
  virtual ~RealtimeService() = default;

  std::shared_ptr<ISession> Open(std::shared_ptr<Engine::Outbox> outbox);

 protected:
  const Member* FindMember(const std::string& userId) const;
  void Charge(const Member& member, double bytes);  // throws when he has sent too much

 private:
  class Session;

  virtual void OnArrived(const Member& member) = 0;
  virtual void OnTurnedAway(Engine::Outbox&) {}
  virtual void OnMessage(const Member& member, Engine::Wire::ByteSpan message) = 0;  // what it throws ends the line
  virtual void OnDeparted(const Member& member) = 0;

  void Admit(const Member& member);
  void Dismiss(const Member& member);

  TokenCheck check_;
  double weightOfMessage_;
  PlayerAllowances allowances_;
  std::mutex mutex_;
  std::map<std::string, const Member*> members_;
};

}  // namespace Server
