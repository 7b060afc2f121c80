/*
 * Carries remote calls and changes of owner between an object and its copies on other peers. A
 * call finds the name tied to its method, goes out through the room's client and, if its target
 * includes the caller, runs here at once. Deliver runs a call on the receivers of that name,
 * except that a request for ownership goes to the observers instead. Without a client nothing is
 * sent, and the view counts as the player's own.
 */
#include "engine/online/rooms/network_view.h"

#include "engine/base/game_static.h"
#include "engine/base/type_name.h"
#include "engine/online/line/guarded.h"
#include "engine/online/line/wire.h"
#include "engine/online/rooms/room_client.h"
#include "engine/scene/game_object.h"

namespace Engine {

static constexpr std::string_view ownershipRequest = "$RequestOwnership";  // travels as a call of this name

NetworkView::Birth& NetworkView::NextBirth() {
  static GameStatic<Birth> birth;
  return *birth;
}

NetworkView::NetworkView() {
  // Taking the birth also empties the slot, so that the next view doesn't get the same id unless
  // it is announced anew.
  const Birth birth = std::exchange(NextBirth(), {});
  if (!birth.client) return;
  client_ = birth.client;
  id_ = birth.id;
  owner_ = birth.owner;
  // Compared is the actor who stands for the owner now and not owner_ itself, since a room object
  // falls to the master.
  isMine_ = client_->Objects().ActorFor(owner_) == client_->LocalPlayer().ActorNumber;
  client_->Objects().views_[id_] = this;
}

RoomClient* NetworkView::Client() const {
  return client_.Get();
}

const RoomPlayer* NetworkView::Owner() const {
  return client_ ? client_->FindPlayer(client_->Objects().ActorFor(owner_)) : nullptr;
}

void NetworkView::TransferOwnership(const RoomPlayer& to) {
  if (!isMine_ || !client_ || !client_->FindPlayer(to.ActorNumber)) return;
  client_->Objects().Send(Rooms::Transfer{id_, to.ActorNumber});
  client_->Objects().SetOwner(*this, to.ActorNumber, client_->LocalPlayer());
}

void NetworkView::RequestOwnership() {
  // It goes to all others, but only the peer whose view is its own acts on it in
  // HearOwnershipRequest.
  if (!isMine_) CallWith(ownershipRequest, CallTarget::Others, {});
}

std::optional<std::string> NetworkView::FindName(const std::type_info& tie) const {
  // Each method has a Tie type of its own, which identifies it here. If the object receives a
  // method under two names, the first that is still alive is used.
  const auto tied = std::ranges::find_if(
      receivers_, [&](const Entry& entry) { return entry.tie == std::type_index(tie) && entry.life.IsAlive(); });
  if (tied != receivers_.end()) return tied->signature.Name;
  Log::Error("{0} makes a remote call that nothing of it receives: {1}", Object(), TypeName(tie));
  return std::nullopt;
}

void NetworkView::CallWith(std::string_view name, CallTarget target, const std::vector<NetworkValue>& arguments) {
  CallSender self{.IsMaster = true, .IsOwner = isMine_};
  if (client_) {
    const bool isBuffered = target == CallTarget::OthersBuffered || target == CallTarget::AllBuffered;
    // Sent before the call runs here, so that calls which its receivers make in turn go out after
    // it.
    client_->Objects().Send(Rooms::Call{id_, isBuffered, std::string(name), Wire::Encode(arguments)});
    const RoomPlayer player = client_->LocalPlayer();
    self = {player.ActorNumber, player.UserId, client_->IsMaster(), isMine_};
  }
  if (target == CallTarget::All || target == CallTarget::AllBuffered) Deliver(name, arguments, self);
}

void NetworkView::WithdrawAll(std::string_view name) {
  if (client_ && isMine_) client_->Objects().Send(Rooms::Withdraw{id_, std::string(name)});
}

std::vector<NetworkView::Signature> NetworkView::ReceivedCalls() const {
  std::vector<Signature> calls;
  for (const Entry& entry : receivers_) calls.push_back(entry.signature);
  return calls;
}

void NetworkView::Deliver(std::string_view name, Values arguments, const CallSender& sender) {
  if (name == ownershipRequest) return HearOwnershipRequest(sender);
  std::vector<Entry> called;  // a receiver may add others
  std::ranges::copy_if(receivers_, std::back_inserter(called),
                       [&](const Entry& entry) { return entry.signature.Name == name; });
  if (called.empty()) Log::Warning("Nothing of {0} receives the remote call {1}.", Object(), name);
  for (const Entry& entry : called) {
    // Asked just before each one, because a receiver that ran earlier may have destroyed this one.
    if (!entry.life.IsAlive() || (entry.from == CallFrom::Owner && !sender.IsOwner)) continue;
    Guarded(name, [&] { entry.handler(arguments, sender); });
  }
}

void NetworkView::HearOwnershipRequest(const CallSender& sender) {
  const RoomPlayer* player = client_ ? client_->FindPlayer(sender.ActorNumber) : nullptr;
  if (isMine_ && player) {
    TellObservers([&](INetworkObserver& observer) { observer.OnOwnershipRequest(*this, *player); });
  }
}

void NetworkView::TellObservers(const std::function<void(INetworkObserver&)>& call) {
  const std::vector<INetworkObserver*> found = Object().GetAll<INetworkObserver>();
  // An observer may destroy another one while it is told. The Refs notice that, where plain
  // pointers would dangle.
  for (const auto& observer : std::vector<Ref<INetworkObserver>>(found.begin(), found.end())) {
    if (observer) Guarded("An observer of a network view", [&] { call(*observer); });
  }
}

}  // namespace Engine
