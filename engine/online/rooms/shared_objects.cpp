/*
 * Makes, tracks and removes this device's copies of the room's objects, in a map from view id to
 * view. An object made here is announced to the service and then built; one made by another player
 * comes in through Hear and is built by the same method. RoomClient passes the room's news on and
 * has SendStates called each frame in a room with a line. Owner 0 is the room, for which the first
 * player in the client's list acts, so that list must be up to date before ownership is worked
 * out.
 */
#include "engine/online/rooms/shared_objects.h"

#include "engine/assets/catalogue.h"
#include "engine/base/find.h"
#include "engine/base/log.h"
#include "engine/base/temporarily.h"
#include "engine/online/line/wire.h"
#include "engine/online/rooms/network_view.h"
#include "engine/online/rooms/room_client.h"
#include "engine/scene/frame_loop.h"
#include "engine/scene/scene.h"

namespace Engine {

static constexpr double secondsBetweenStates = 0.1;

namespace {
// Breaks off the making of an object from within its template; Build catches it.
struct NoView : std::exception {};
}  // namespace

GameObject* SharedObjects::Instantiate(std::string_view templateAddress, Vector3 position, Quaternion rotation) {
  return Share(templateAddress, client_.localActor_, position, rotation);
}

GameObject* SharedObjects::InstantiateRoomObject(std::string_view templateAddress, Vector3 position,
                                                 Quaternion rotation) {
  return client_.IsMaster() ? Share(templateAddress, Rooms::theRoom, position, rotation) : nullptr;
}

GameObject* SharedObjects::Share(std::string_view templateAddress, int owner, Vector3 position, Quaternion rotation) {
  // Offline mode is enough by itself; Send then drops the messages.
  if (!client_.IsInRoom() && !client_.IsOfflineMode()) return nullptr;
  const Rooms::Create creation{NextViewId(), owner, std::string(templateAddress), position, rotation};
  Send(creation);  // before the calls that the object makes while it comes to life
  NetworkView* view = Build(creation);
  // The creation has been announced already, so a failed one is taken back.
  if (!view) Send(Rooms::Destroy{creation.ViewId});
  return view ? &view->Object() : nullptr;
}

int SharedObjects::NextViewId() {
  for (int tries = 0; tries < Rooms::viewsPerActor; ++tries) {
    // Runs from 1 to 9999 and round again: 0 gives 1, 9998 gives 9999, and 9999 gives 1.
    lastViewNumber_ = lastViewNumber_ % (Rooms::viewsPerActor - 1) + 1;
    // Actor 3 gets 30001 to 39999. The remainder keeps the highest id at 1,999,999,999, within 32
    // bits.
    const int id = client_.localActor_ % Rooms::actorsPerRoom * Rooms::viewsPerActor + lastViewNumber_;
    // An id stays taken as long as the map has an entry for it, even if the copy is gone.
    if (!views_.contains(id)) return id;
  }
  throw std::length_error("The player has made too many objects in this room.");
}

NetworkView* SharedObjects::Build(const Rooms::Create& creation) {
  const auto from = Catalogue::Find<Template>(creation.Template);
  if (!from) {
    Log::Error("There is no template {0} to share.", creation.Template);
    return nullptr;
  }
  // Nothing of a template that isn't made for a room may come to life: a peer can name any.
  const auto checked = Template::Unlisted(creation.Template, [&](GameObject& root) {
    from->Build(root);
    // Nothing here fills views_, so the view must have entered itself under this id while the root
    // was built.
    if (!FindView(creation.ViewId)) throw NoView();
  });
  // Has to be in place before Instantiate, since this is how the new view learns its client, id
  // and owner.
  const Temporarily birth(NetworkView::NextBirth(), NetworkView::Birth{&client_, creation.ViewId, creation.Owner});
  try {
    Engine::Instantiate(*checked, creation.Position, creation.Rotation);
  } catch (const NoView&) {
    Log::Error("The template {0} has no NetworkView.", creation.Template);
  }
  // Empty after NoView. It is held as a Ref because an observer may destroy the object, and the
  // result is then null.
  const Ref<NetworkView> view = FindView(creation.ViewId);
  if (view) view->TellObservers([&](INetworkObserver& observer) { observer.OnNetworkInstantiate(*view); });
  return view.Get();
}

void SharedObjects::Destroy(NetworkView& view) {
  if (!view.IsMine()) return;
  // Asked before Remove, which clears client_. A view that was removed before is thus not
  // announced again.
  if (view.client_) Send(Rooms::Destroy{view.id_});
  Remove(view);
}

void SharedObjects::DestroyAll() {
  for (NetworkView* view : Views()) view->IsMine() ? Destroy(*view) : Remove(*view);
}

void SharedObjects::Remove(NetworkView& view) {
  // A view without a client has left the map already, and its id may belong to another by now.
  if (view.client_) views_.erase(view.id_);
  view.client_ = nullptr;
  Engine::Destroy(view.Object());
}

void SharedObjects::Forget() {
  // Views gives a list of its own, so Remove can erase from the map meanwhile. The clear after it
  // drops the entries whose view is gone, which Views leaves out.
  for (NetworkView* view : Views()) Remove(*view);
  views_.clear();
}

std::vector<NetworkView*> SharedObjects::Views() const {
  std::vector<NetworkView*> living;
  for (const auto& [id, view] : views_) {
    if (view) living.push_back(view.Get());
  }
  return living;
}

NetworkView* SharedObjects::FindView(int viewId) const {
  return ValueOrNone(views_, viewId).Get();
}

int SharedObjects::ActorFor(int owner) const {
  // With players 2 and 5, owner 0 gives 2 and owner 5 gives 5. With no players, 0 stays 0.
  return owner == Rooms::theRoom && !client_.players_.empty() ? client_.players_.front().ActorNumber : owner;
}

void SharedObjects::SetOwner(NetworkView& view, int owner, RoomPlayer previous) {
  view.owner_ = owner;
  // A stored answer, so it must be set anew when the master changes, even if the owner stays 0.
  view.isMine_ = ActorFor(owner) == client_.localActor_;
  // A view that master 2 hands to the room is still in the hands of 2, so nobody is told.
  if (ActorFor(owner) == previous.ActorNumber) return;
  view.TellObservers([&](INetworkObserver& observer) { observer.OnOwnershipTransferred(view, previous); });
}

void SharedObjects::Send(const Rooms::Request& request) {
  if (client_.IsInRoom()) client_.Send(request);
}

void SharedObjects::Hear(const Rooms::Create& news) {
  // A length of 0.995 passes and 1.02 doesn't; neither does NaN, for which the comparison is
  // false.
  const bool isRotation = std::abs(glm::length(news.Rotation) - 1) < 0.01f;
  if (FindView(news.ViewId) || !IsPlace(news.Position) || !isRotation) return;
  if (!Admits || Admits(news)) Build(news);
}

void SharedObjects::Hear(const Rooms::Destroy& news) {
  if (NetworkView* view = FindView(news.ViewId)) Remove(*view);
  // Remove has erased a living view; this clears the entry of one whose copy was already gone.
  views_.erase(news.ViewId);
}

void SharedObjects::Hear(const Rooms::Transfer& news) {
  NetworkView* view = FindView(news.ViewId);
  // An owner who can't be found is passed on as an empty player with number 0.
  if (view) SetOwner(*view, news.Owner, view->Owner() ? *view->Owner() : RoomPlayer{});
}

void SharedObjects::Hear(const Rooms::State& news) {
  NetworkView* view = FindView(news.ViewId);
  if (!view || view->IsMine()) return;
  // All observers of the object read from this one stream in turn, so each must take just what its
  // counterpart wrote.
  StateStream stream(Wire::Decode<std::vector<NetworkValue>>(news.Values));
  for (INetworkObserver* observer : view->Object().GetAll<INetworkObserver>()) observer->OnSerializeState(stream);
}

void SharedObjects::Hear(const Rooms::Called& news) {
  NetworkView* view = FindView(news.Call.ViewId);
  if (view) view->Deliver(news.Call.Name, Wire::Decode<std::vector<NetworkValue>>(news.Call.Arguments), news.Sender);
}

// The room has destroyed what he made himself; what he had from others goes to the room.
void SharedObjects::OnPlayerLeft(const RoomPlayer& player, bool wasMaster) {
  // A copy, as observers told by SetOwner may make or destroy objects.
  for (const auto& [id, view] : std::map(views_)) {
    if (!view) continue;
    // The room's own objects change hands too when the master goes: their owner stays 0, but the
    // next player now acts for it.
    const bool wasHis = view->owner_ == player.ActorNumber || (wasMaster && view->owner_ == Rooms::theRoom);
    if (wasHis) SetOwner(*view, Rooms::theRoom, player);
  }
}

void SharedObjects::SendStates() {
  if (client_.players_.size() < 2 || Time::UnscaledNow() < nextStatesAt_) return;
  // Due at 10.00 and run at 10.02, the next is at 10.10, so small delays don't add up. Run at
  // 12.00 after a pause, it is at 12.05, so missed rounds aren't made up for.
  nextStatesAt_ = std::max(nextStatesAt_, Time::UnscaledNow() - secondsBetweenStates / 2) + secondsBetweenStates;
  for (NetworkView* view : Views()) {
    if (!view->IsStreaming || !view->IsMine() || !view->IsActive()) continue;
    StateStream stream;
    view->TellObservers([&](INetworkObserver& observer) { observer.OnSerializeState(stream); });
    // Sent only if an observer wrote something.
    if (stream.Left() > 0) Send(Rooms::State{view->id_, Wire::Encode(stream.Values())});
  }
}

}  // namespace Engine
