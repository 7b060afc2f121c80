#pragma once

#include <functional>
#include <list>
#include <set>

#include "engine/online/rooms/room_messages.h"
#include "server/realtime/realtime_service.h"

namespace Server {

namespace Rooms = Engine::Rooms;

// Its players, of whom the first is the master, and what a player who comes later must be told: the objects, then the
// buffered calls. A request that its sender has no right to is ignored; it may simply have come too late.
class Room {
 public:
  Room(std::string name, Engine::RoomOptions options,
       std::shared_ptr<Engine::MemoryBudget> budget = Engine::MemoryBudget::OfProcess());

  const std::string& Name() const { return name_; }
  bool IsEmpty() const { return seats_.empty(); }
  bool HasPlace() const;
  std::vector<std::string> Players() const;  // their user ids, the master's first
  bool IsVisible() const { return options_.IsVisible; }

  void Add(const Member& member);
  void Remove(const Member& member);

  void Handle(const Member& from, const Rooms::Create& request);
  void Handle(const Member& from, const Rooms::Destroy& request);
  void Handle(const Member& from, const Rooms::Transfer& request);
  void Handle(const Member& from, const Rooms::State& request);
  void Handle(const Member& from, const Rooms::Call& request);
  void Handle(const Member& from, const Rooms::Withdraw& request);

 private:
  struct Seat {
    const Member* member;
    int32_t actor;
  };
  struct BufferedCall {
    int32_t actor;
    std::string name;
    Engine::Wire::Bytes news;
  };
  using BufferedCalls = std::list<BufferedCall>;
  using CallPlaces = std::vector<BufferedCalls::iterator>;
  struct Object {
    Rooms::Create creation;  // with its present owner
    int32_t maker;           // with whom it goes, as long as he owns it; the room's have none
    int64_t age;
    std::map<std::string, CallPlaces> calls{};  // by name
  };

  void TellHistory(const Member& newcomer) const;
  int32_t ActorOf(const Member& member) const;
  bool Owns(int32_t actor, const Object& object) const;
  Object* FindOwn(const Member& member, int32_t viewId);
  void DestroyForAll(const std::vector<int32_t>& viewIds);
  void Forget(int32_t viewId);
  void Forget(const CallPlaces& calls);
  void ForgetCalls(Object& object, const std::function<bool(const BufferedCall&, bool isLatest)>& isGoing);
  void ForgetRepeatedCalls();
  void Keep(size_t bytes);  // may forget anything, also what was just added
  std::set<int32_t> Greediest(size_t bytes) const;
  void Expel(const std::set<int32_t>& actors);
  void TellOthers(const Member* except, Engine::Wire::ByteSpan news) const;
  void TellOthers(const Member* except, const Rooms::News& news) const;

  std::string name_;
  Engine::RoomOptions options_;
  std::vector<Seat> seats_;
  int32_t lastActor_ = 0;
  std::map<int32_t, Object> objects_;
  int64_t objectsMade_ = 0;
  BufferedCalls bufferedCalls_;
  size_t keptBytes_ = 0;
  Engine::MemoryShare share_;
};

}  // namespace Server
