/*
 * Keeps the state of one room and passes on what its players do. Each request is checked against
 * the sender's actor number and the ownership of objects, then applied and told to the others.
 * Objects and buffered calls stay for newcomers, and their weight is counted in keptBytes_. When
 * the share can't hold that weight, Keep drops repeated calls and then, if that isn't enough,
 * expels the actors for whom most is kept.
 */
#include "server/realtime/room.h"

#include <algorithm>

namespace Server {

using Engine::Wire::Encode;

static constexpr int32_t mostPlayersInRoom = 64;
static constexpr size_t mostKeptBytes = Engine::largestFrameToGame * 3 / 4;  // a newcomer gets all of it at once
static constexpr size_t weightOfKeptThing = 128;                             // beside its bytes

static size_t WeightOf(const Rooms::Create& creation) {
  return weightOfKeptThing + creation.Template.size();
}

static size_t WeightOf(const std::string& callName, const Engine::Wire::Bytes& news) {
  return weightOfKeptThing + callName.size() + news.size();
}

Room::Room(std::string name, Engine::RoomOptions options, std::shared_ptr<Engine::MemoryBudget> budget)
    : name_(std::move(name)), options_(options), share_(mostKeptBytes, std::move(budget)) {
  // A limit of 0, a negative one or one above 64 becomes 64.
  if (options_.MaxPlayers < 1 || options_.MaxPlayers > mostPlayersInRoom) options_.MaxPlayers = mostPlayersInRoom;
}

bool Room::HasPlace() const {
  // Actor numbers are never given twice, so a room with free seats still closes once the numbers
  // run out.
  return std::ssize(seats_) < options_.MaxPlayers && lastActor_ + 1 < Rooms::actorsPerRoom;
}

std::vector<std::string> Room::Players() const {
  std::vector<std::string> players;
  for (const Seat& seat : seats_) players.push_back(seat.member->UserId);
  return players;
}

void Room::Add(const Member& member) {
  seats_.push_back({&member, ++lastActor_});
  Rooms::Entered entered{name_, lastActor_ == 1, lastActor_};
  for (const Seat& seat : seats_) entered.Players.push_back({seat.actor, seat.member->UserId, seat.member->UserId});
  // The newcomer sits down last, so the back of the list is himself. He must have his own number
  // and the players before the history, which speaks of them.
  TellOthers(&member, Rooms::PlayerEntered{entered.Players.back()});
  member.Outbox->Push(Encode<Rooms::News>(entered));
  TellHistory(member);
}

void Room::TellHistory(const Member& newcomer) const {
  std::vector<const Object*> objects;
  for (const auto& [id, object] : objects_) objects.push_back(&object);
  // The map is ordered by view id, but newcomers get the objects in the order in which they were
  // made. The calls follow, since they refer to objects.
  std::ranges::sort(objects, {}, &Object::age);
  for (const Object* object : objects) newcomer.Outbox->Push(Encode<Rooms::News>(object->creation));
  for (const BufferedCall& call : bufferedCalls_) newcomer.Outbox->Push(call.news);
}

// What he had from others goes to the room. The others conclude that from his leaving.
void Room::Remove(const Member& member) {
  // Must be asked while he still has his seat.
  const int32_t actor = ActorOf(member);
  std::erase_if(seats_, [&](const Seat& seat) { return seat.member == &member; });
  std::vector<int32_t> going;
  for (auto& [id, object] : objects_) {
    if (object.creation.Owner != actor) continue;
    // Say actor 2 made A and B, gave B to actor 3 and got C from him. When 2 leaves, A is
    // destroyed, B stays with 3 and C falls to the room.
    if (object.maker == actor) going.push_back(id);
    object.creation.Owner = Rooms::theRoom;
  }
  DestroyForAll(going);
  TellOthers(nullptr, Rooms::PlayerLeft{actor});
}

void Room::Handle(const Member& from, const Rooms::Create& request) {
  const int32_t actor = ActorOf(from);
  const Object object{request, request.Owner, ++objectsMade_};
  // The view id must lie in the sender's own range: were viewsPerActor 1000, actor 3 could use
  // 3000 to 3999. He may name himself as owner, or the room if he is the master.
  if (request.ViewId / Rooms::viewsPerActor != actor || objects_.contains(request.ViewId) || !Owns(actor, object)) {
    return;
  }
  objects_.emplace(request.ViewId, object);
  TellOthers(&from, request);
  // Comes last, since it may destroy the new object again. The others must have heard of it by
  // then.
  Keep(WeightOf(request));
}

void Room::Handle(const Member& from, const Rooms::Destroy& request) {
  if (!FindOwn(from, request.ViewId)) return;
  Forget(request.ViewId);
  TellOthers(&from, request);
}

// The one that it was meant for may have left meanwhile: then it goes to the room, and the sender must hear of it too.
void Room::Handle(const Member& from, const Rooms::Transfer& request) {
  Object* object = FindOwn(from, request.ViewId);
  if (!object) return;
  const bool isHere = std::ranges::count(seats_, request.Owner, &Seat::actor) > 0;
  object->creation.Owner = isHere ? request.Owner : Rooms::theRoom;
  TellOthers(isHere ? &from : nullptr, Rooms::Transfer{request.ViewId, object->creation.Owner});
}

void Room::Handle(const Member& from, const Rooms::State& request) {
  if (!FindOwn(from, request.ViewId)) return;
  // Encoded once for all. States aren't kept, so a newcomer gets none from the history.
  const Engine::Wire::Bytes news = Encode<Rooms::News>(request);
  for (const Seat& seat : seats_) {
    if (seat.member != &from) seat.member->Outbox->PushUnlessBehind(news);
  }
}

void Room::Handle(const Member& from, const Rooms::Call& request) {
  const auto object = objects_.find(request.ViewId);
  if (object == objects_.end()) return;
  const int32_t actor = ActorOf(from);
  // Anyone in the room may call on any object, not just its owner. The room itself fills in who
  // calls, and a buffered call keeps these flags as they were then, even if the master changes
  // later.
  const Engine::CallSender sender{actor, from.UserId, actor == seats_.front().actor, Owns(actor, object->second)};
  const Engine::Wire::Bytes news = Encode<Rooms::News>(Rooms::Called{sender, request});
  TellOthers(&from, news);
  if (!request.IsBuffered) return;
  // The list holds the calls of all objects in order of arrival. Its iterators stay valid when
  // other calls are erased, so each object can keep places in it by name.
  object->second.calls[request.Name].push_back(
      bufferedCalls_.insert(bufferedCalls_.end(), {actor, request.Name, news}));
  Keep(WeightOf(request.Name, news));
}

void Room::Handle(const Member& from, const Rooms::Withdraw& request) {
  Object* object = FindOwn(from, request.ViewId);
  if (!object) return;
  // Takes the calls of this name on the object, whoever made them. If there are none, the
  // extracted node is empty.
  if (const auto withdrawn = object->calls.extract(request.Name)) Forget(withdrawn.mapped());
  share_.Shrink(keptBytes_);
}

int32_t Room::ActorOf(const Member& member) const {
  // Only for a member who has a seat.
  return std::ranges::find(seats_, &member, &Seat::member)->actor;
}

bool Room::Owns(int32_t actor, const Object& object) const {
  // The room's objects are the master's. If seats 1, 4 and 5 lose 1, actor 4 owns them from then
  // on, without any change to the objects. There must be a seat left.
  return actor == (object.creation.Owner == Rooms::theRoom ? seats_.front().actor : object.creation.Owner);
}

Room::Object* Room::FindOwn(const Member& member, int32_t viewId) {
  const auto found = objects_.find(viewId);
  return found != objects_.end() && Owns(ActorOf(member), found->second) ? &found->second : nullptr;
}

void Room::DestroyForAll(const std::vector<int32_t>& viewIds) {
  for (const int32_t id : viewIds) {
    Forget(id);
    TellOthers(nullptr, Rooms::Destroy{id});
  }
}

void Room::Forget(int32_t viewId) {
  const Object object = std::move(objects_.extract(viewId).mapped());
  // Subtracts just what Keep has added: the weight depends on the template, not on the owner, who
  // may have changed.
  keptBytes_ -= WeightOf(object.creation);
  for (const auto& [name, calls] : object.calls) Forget(calls);
  share_.Shrink(keptBytes_);
}

void Room::Forget(const CallPlaces& calls) {
  for (const auto& call : calls) {
    // Leaves the object's own index alone. So callers take the places out of it first, or they
    // would point to erased calls.
    keptBytes_ -= WeightOf(call->name, call->news);
    bufferedCalls_.erase(call);
  }
}

void Room::ForgetCalls(Object& object, const std::function<bool(const BufferedCall&, bool isLatest)>& isGoing) {
  // Empties the index and builds it anew from the calls that stay. A name with none left gets no
  // entry.
  for (auto& [name, calls] : std::exchange(object.calls, {})) {
    CallPlaces going;
    for (const auto& call : calls) (isGoing(*call, call == calls.back()) ? going : object.calls[name]).push_back(call);
    Forget(going);
  }
}

// A long stay fills a room with calls that tell the same thing anew, such as what is in a backpack. Rather than end
// the stay, the room then keeps only the latest of each name.
void Room::ForgetRepeatedCalls() {
  for (auto& [id, object] : objects_) {
    ForgetCalls(object, [](const BufferedCall&, bool isLatest) { return !isLatest; });
  }
}

// Making room goes through all that is kept, so it frees a good part at once.
void Room::Keep(size_t bytes) {
  keptBytes_ += bytes;
  if (share_.Resize(keptBytes_)) return;
  // If 1000 bytes are kept, the goal is 750. Should dropping repeated calls leave 900, actors with
  // at least 150 between them must go.
  const size_t wanted = keptBytes_ * 3 / 4;
  ForgetRepeatedCalls();
  if (keptBytes_ > wanted) Expel(Greediest(keptBytes_ - wanted));
  share_.Shrink(keptBytes_);
}

// The fewest actors, present or gone, for whom so much is kept.
std::set<int32_t> Room::Greediest(size_t bytes) const {
  std::map<int32_t, size_t> keptFor;
  // An object counts for the actor whose range its id is in, even if another owns it now.
  for (const auto& [id, object] : objects_) keptFor[id / Rooms::viewsPerActor] += WeightOf(object.creation);
  for (const BufferedCall& call : bufferedCalls_) keptFor[call.actor] += WeightOf(call.name, call.news);
  std::vector<std::pair<int32_t, size_t>> ranking(keptFor.begin(), keptFor.end());
  std::ranges::sort(ranking, std::greater(), &std::pair<int32_t, size_t>::second);

  std::set<int32_t> actors;
  for (const auto& [actor, kept] : ranking) {
    if (bytes > 0) actors.insert(actor);
    // To free 500 from actors with 300, 250 and 50, the first leaves 200 to find and the second 0,
    // so the third is spared. The minimum keeps the unsigned number from wrapping.
    bytes -= std::min(bytes, kept);
  }
  return actors;
}

void Room::Expel(const std::set<int32_t>& actors) {
  for (const Seat& seat : seats_) {
    if (actors.contains(seat.actor)) seat.member->Outbox->Close("The room can't keep more.");
  }
  std::vector<int32_t> going;
  for (auto& [id, object] : objects_) {
    if (actors.contains(id / Rooms::viewsPerActor)) going.push_back(id);
    ForgetCalls(object, [&](const BufferedCall& call, bool) { return actors.contains(call.actor); });
  }
  // Waits until the loop is over, since it erases from the map that the loop walks.
  DestroyForAll(going);
}

void Room::TellOthers(const Member* except, Engine::Wire::ByteSpan news) const {
  // With a null exception, everybody hears it.
  for (const Seat& seat : seats_) {
    if (seat.member != except) seat.member->Outbox->Push(news);
  }
}

void Room::TellOthers(const Member* except, const Rooms::News& news) const {
  TellOthers(except, Engine::Wire::ByteSpan(Encode(news)));
}

}  // namespace Server
