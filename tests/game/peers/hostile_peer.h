#pragma once

#include <deque>
#include <set>

#include "engine/base/random.h"
#include "engine/online/line/line.h"
#include "engine/online/rooms/network_view.h"
#include "engine/online/rooms/room_messages.h"
#include "test_server.h"

namespace Game {

// What a hostile peer says: mostly of the right type and plausible enough to be looked at, often wild.
class WildValues {
 public:
  WildValues(Engine::Random& random, std::string ownPlayerID);

  std::vector<Engine::NetworkValue> ArgumentsOf(const Engine::NetworkView::Signature& call);
  std::vector<Engine::NetworkValue> Bent(std::vector<Engine::NetworkValue> sound);
  void Overhear(const std::vector<Engine::NetworkValue>& values);
  float Number();
  Engine::Vector3 Place();

 private:
  Engine::NetworkValue OfType(std::type_index type);
  Engine::NetworkValue OfAnyType();
  int32_t WholeNumber();
  std::string Text();
  std::string BentText(std::string text);
  Engine::CustomValue BentBytes(const Engine::NetworkValue& sound);
  Engine::CustomValue Hit();
  Engine::CustomValue Gear();

  Engine::Random& random_;
  std::string ownPlayerID_;
  std::vector<std::string> overheard_;
};

// A player with a changed game, on a bare line to the rooms. He knows all that the honest player's game does: each
// template of the catalogue, and each call that one of its views receives.
class HostilePeer {
 public:
  HostilePeer(TestServer& server, const std::string& name, Engine::Random& random);

  void Enter(const std::string& room);
  void Leave();
  bool IsIn(const std::string& room) const { return actor_ != 0 && room == room_; }
  void Create(const std::string& address, bool isWild = false);
  bool CallAllOfLatest();  // every call of what he has created last; false when that has no copy
  void DoAnything();

  std::set<std::string> CallsMade;

 private:
  void Send(const Engine::Rooms::Request& request);
  void Listen();
  void Call(const Engine::NetworkView& view, const Engine::NetworkView::Signature& call);
  void StreamState(Engine::NetworkView& view);
  Engine::NetworkView* AnyView();

  Engine::Random& random_;
  TestPlayer player_;
  WildValues values_;
  std::unique_ptr<Engine::ILine> line_;
  std::string room_;
  int32_t actor_ = 0, viewsMade_ = 0;
  std::deque<int32_t> ownViews_;
};

}  // namespace Game
