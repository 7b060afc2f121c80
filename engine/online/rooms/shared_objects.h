#pragma once

#include <functional>
#include <map>
#include <string_view>

#include "engine/base/handle.h"
#include "engine/online/rooms/room_messages.h"

namespace Engine {

class GameObject;
class NetworkView;
class RoomClient;

// The objects that every player of the room has a copy of. Each is made from a template with a NetworkView at its root.
// Copies appear as roots of the active scene; a parent that one is given is a local matter.
class SharedObjects {
 public:
  explicit SharedObjects(RoomClient& client) : client_(client) {}

  // Which of the others' objects get a copy on this device. Without it, all do.
  std::function<bool(const Rooms::Create&)> Admits;

  // The player's own; it goes when he leaves, unless he has handed it over. None outside a room, and for an unknown
  // template or one without a view.
  GameObject* Instantiate(std::string_view templateAddress, Vector3 position = {}, Quaternion rotation = noRotation);
  // The room's, which is in the hands of whoever is master. None also for everybody but the master.
  GameObject* InstantiateRoomObject(std::string_view templateAddress, Vector3 position = {},
                                    Quaternion rotation = noRotation);
  // Everywhere; for the owner only. Engine::Destroy takes away just the copy on this device.
  void Destroy(NetworkView& view);
  void DestroyAll();  // the player's own everywhere, all others here

  std::vector<NetworkView*> Views() const;  // by id
  NetworkView* FindView(int viewId) const;

 private:
  friend class NetworkView;
  friend class RoomClient;

  GameObject* Share(std::string_view templateAddress, int owner, Vector3 position, Quaternion rotation);
  int NextViewId();
  NetworkView* Build(const Rooms::Create& creation);
  void Remove(NetworkView& view);
  void SetOwner(NetworkView& view, int owner, RoomPlayer previous);
  int ActorFor(int owner) const;
  void Send(const Rooms::Request& request);

  void Hear(const Rooms::Create& news);
  void Hear(const Rooms::Destroy& news);
  void Hear(const Rooms::Transfer& news);
  void Hear(const Rooms::State& news);
  void Hear(const Rooms::Called& news);
  void OnPlayerLeft(const RoomPlayer& player, bool wasMaster);
  void SendStates();
  void Forget();

  RoomClient& client_;
  std::map<int, Ref<NetworkView>> views_;
  int lastViewNumber_ = 0;
  double nextStatesAt_ = 0;
};

}  // namespace Engine
