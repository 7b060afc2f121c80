/*
 * Runs the lines of a realtime service, from greeting to departure. The first message starts the
 * token check, whose answer admits the member or closes his outbox; later messages are charged and
 * handed to OnMessage. One mutex guards the members and is held around each hook.
 */
#include "server/realtime/realtime_service.h"

#include "engine/base/find.h"

namespace Server {

static constexpr size_t longestVersion = 64;

class RealtimeService::Session final : public ISession, public std::enable_shared_from_this<Session> {
 public:
  Session(RealtimeService& service, std::shared_ptr<Engine::Outbox> outbox)
      : service_(service), member_{"", "", std::move(outbox)} {}

  ~Session() override {
    const std::lock_guard lock(service_.mutex_);
    service_.Dismiss(member_);
  }

  void Receive(std::span<const uint8_t> message) override {
    // The flag is set before decoding, so a second message is never taken for a greeting. Greet
    // runs without the lock: the check may answer at once on this thread, and OnChecked locks the
    // mutex itself.
    if (!std::exchange(hasGreeted_, true)) return Greet(Engine::Wire::Decode<Engine::Greeting>(message));
    const std::lock_guard lock(service_.mutex_);
    if (!IsAdmitted()) throw std::runtime_error("The line has no player.");
    service_.Charge(member_, static_cast<double>(message.size()) + service_.weightOfMessage_);
    service_.OnMessage(member_, message);
  }

  bool KnowsItsPlayer() const override {
    const std::lock_guard lock(service_.mutex_);
    return IsAdmitted();
  }

 private:
  // Compares the address, not the name: a session that was replaced by a newer one of the same
  // user no longer counts as admitted.
  bool IsAdmitted() const { return service_.FindMember(member_.UserId) == &member_; }

  void Greet(const Engine::Greeting& greeting) {
    member_.UserId = greeting.Authentication.UserName;
    member_.Version = greeting.Version.substr(0, longestVersion);
    // Holds the session weakly, so a pending check doesn't keep a closed line alive.
    service_.check_(greeting, [known = weak_from_this()](bool isValid) {
      if (const std::shared_ptr<Session> self = known.lock()) self->OnChecked(isValid);
    });
  }

  void OnChecked(bool isValid) {
    const std::lock_guard lock(service_.mutex_);
    if (isValid) return service_.Admit(member_);
    service_.OnTurnedAway(*member_.Outbox);
    member_.Outbox->Close("The token isn't valid.");
  }

  RealtimeService& service_;
  Member member_;
  bool hasGreeted_ = false;
};

std::shared_ptr<ISession> RealtimeService::Open(std::shared_ptr<Engine::Outbox> outbox) {
  return std::make_shared<Session>(*this, std::move(outbox));
}

const Member* RealtimeService::FindMember(const std::string& userId) const {
  return Engine::ValueOrNone(members_, userId);
}

void RealtimeService::Charge(const Member& member, double bytes) {
  if (allowances_.Take(member.UserId, member.Outbox->Budget()->Address(), bytes)) return;
  throw std::runtime_error("The player sends too much.");
}

void RealtimeService::Admit(const Member& member) {
  if (const Member* earlier = FindMember(member.UserId)) {
    earlier->Outbox->Close("The player has connected again.");
    // Must come before the new entry is made, or Dismiss would find another member there and skip
    // OnDeparted.
    Dismiss(*earlier);
  }
  members_[member.UserId] = &member;
  OnArrived(member);
}

void RealtimeService::Dismiss(const Member& member) {
  // A replaced session gets here again from its destructor, and one that was never admitted gets
  // here too. Neither may remove the present member of that name.
  if (FindMember(member.UserId) != &member) return;
  members_.erase(member.UserId);
  OnDeparted(member);
}

}  // namespace Server
