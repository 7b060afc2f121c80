#pragma once

#include <vector>

#include "game/network/client/net_area.h"
#include "game/network/social/net_manager_message.h"

namespace Game {

class EncounterData;
class NetGroups;
class NetLiveContent;
class NetRooms;

// Invitations to play an encounter together, and the way into it.
class NetEncounters : public NetArea {
 public:
  NetEncounters(NetConnection& connection, NetRooms& rooms, NetLiveContent& liveContent, const NetGroups& groups)
      : NetArea(connection), rooms_(rooms), liveContent_(liveContent), groups_(groups) {}

  // Waiting: for content. The template of the object that such an encounter is made on, which goes as soon as its level
  // stands. A bare one does.
  std::string EncounterPrefab;
  Engine::Ref<Engine::GameObject> EncounterParent;  // the object below which that is made

  bool InGame() const;          // in the room of a level or of a visited base
  void JoinOrCreateGameRoom();  // leaves the present room; outside of one, loads the target scene

  static constexpr int secondsOfACall = 240;  // after which there is hardly a fight to join
  // Whoever has been called by one of his group answers that first. If he goes there, he calls nobody.
  void SendInvite(const std::string& invitedBackendID, const std::string& dataID, const std::string& shellToLoad);

  // An answer names the invitation that was asked about: others may have come since.
  using Invitation = Network::NetManagerInviteMessage;
  Engine::Event<const Invitation&> OnInviteReceived;
  // Only once he knows that somebody is there does the player leave where he is. Does nothing while it enters another.
  void JoinTargetBackendSession(const Invitation& invitation);
  void RefuseInvite(const Invitation& invitation);
  // For who has lost his line in the fight of the target room. Once the line is back, it is as if those who play on
  // there had called him.
  Engine::Task<> AwaitCallBack(std::string dataID, std::string shellToLoad);
  void AwaitCallBackAfterRestart();  // the same, for whose game has ended in a fight

  // Whoever of the team was thrown out of this battle has helped to win it, and hears of that when he is back.
  void TellOfWin() const;
  static constexpr std::string_view openingOfWin = "Won_";
  static void HandleWin(const std::string& sender, std::string_view message);

  // Does nothing unless the last invitation still waits for its answer.
  Engine::Task<> CreateNetworkEncounter(std::string encounterID, std::string shellToLoad);
  EncounterData* FindEncounterDataWithID(const std::string& encounterID) const;  // in the tables, else in a live event

  void HandleInvite(const Invitation& invitation);

 private:
  Engine::Task<> Call(std::string invitedID, std::string dataID, std::string shellToLoad);
  bool IsAboutToFollowAFriend() const;
  bool FollowsAnother(const Invitation& call);
  void NoteAnswerTo(const Invitation& invitation);
  Engine::Task<> Join(std::vector<Invitation> calls);
  Engine::Task<bool> Enter(EncounterData* data, std::string shellToLoad, bool joining);

  NetRooms& rooms_;
  NetLiveContent& liveContent_;
  const NetGroups& groups_;
  bool gameRoomMode_ = false;
  bool isEntering_ = false;
  std::string waitingInviter_;  // the last one, until he has his answer
  double waitingSince_ = 0;
  std::vector<Invitation> calls_;  // that the group has made at one moment, his own too; the first counts
};

}  // namespace Game
