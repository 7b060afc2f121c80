#pragma once

#include "game/network/client/net_area.h"
#include "game/network/social/net_manager_message.h"

namespace Game {

class EncounterData;
class NetLiveContent;
class NetRooms;

// Invitations to play an encounter together, and the way into it.
class NetEncounters : public NetArea {
 public:
  NetEncounters(NetConnection& connection, NetRooms& rooms, NetLiveContent& liveContent)
      : NetArea(connection), rooms_(rooms), liveContent_(liveContent) {}

  // Waiting: for content. The template of the object that such an encounter is made on, which goes as soon as its level
  // stands. A bare one does.
  std::string EncounterPrefab;
  Engine::Ref<Engine::GameObject> EncounterParent;  // the object below which that is made

  bool InGame() const;          // in the room of a level or of a visited base
  void JoinOrCreateGameRoom();  // leaves the present room; outside of one, loads the target scene

  void SendInvite(const std::string& invitedBackendID, const std::string& dataID, const std::string& shellToLoad);

  // The last invitation waits for one of the two answers.
  Engine::Event<const std::string&> OnInviteReceived;  // with the inviter
  void JoinTargetBackendSession();
  void RefuseInvite();

  // Both do nothing unless an invitation waits.
  Engine::Task<> CreateNetworkEncounter(std::string encounterID, std::string shellToLoad);
  Engine::Task<> CreateNetworkEncounter(bool fromInvite);
  EncounterData* FindEncounterDataWithID(const std::string& encounterID) const;  // in the tables, else in a live event

  void HandleInvite(const Network::NetManagerInviteMessage& invite);

 private:
  NetRooms& rooms_;
  NetLiveContent& liveContent_;
  bool gameRoomMode_ = false;
  std::string targetBackendID_;  // the inviter
  std::optional<Network::NetManagerInviteMessage> targetInviteMessage_;
  std::string encounterID_;
  std::string shellToLoad_;
};

}  // namespace Game
