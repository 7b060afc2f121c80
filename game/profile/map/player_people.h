#pragma once

#include <string>

#include "engine/base/ordered_map.h"
#include "game/profile/profile_part.h"

namespace Engine {
template <class Class>
class ClassDescription;
}

namespace Game {

class FakePlayerInstance;
struct PublicPlayerData;

// By their identifiers on the backend
struct SavedPeople {
  ProfilePart::List<PublicPlayerData> Players;  // that were seen
  std::vector<std::string> Friends;
  std::vector<std::string> OpenPrivateMessages;
  std::string CurrentChannel = "General";
  Engine::OrderedMap<std::string, std::string> InvitedToGroup;  // who hasn't answered yet, with the group
  struct Letter {
    std::string Sender, Text;
    static void Describe(Engine::ClassDescription<Letter>& about);
  };
  std::vector<Letter> UnreadLetters;  // private messages, the oldest first

  // Others write their records as they like. What the player keeps of them all stays small beside what is his own: of
  // those whom nobody has asked for lately, only the names and faces.
  void BoundRecords();
};

// Other players. Those who are online come first in the ordered lists, then who was so last.
class PlayerPeople : public ProfilePart, public SavedPeople {
 public:
  using ProfilePart::ProfilePart;

  List<FakePlayerInstance> NetPlayers;  // that are drawn on the map
  std::vector<std::string> ReceivedInvites;

  List<FakePlayerInstance> OrderedPlayers() const;
  List<PublicPlayerData> OrderedPlayerData() const;
  void AddSeenPlayer(std::shared_ptr<PublicPlayerData> data);  // only while the player is logged in
  void RemoveSeenPlayer(const std::string& playerId);
  void CheckPlayerCacheSize();  // 300 stay: the friends, then whoever was asked for last
  std::shared_ptr<FakePlayerInstance> FindAndInitializeNetPlayer(std::shared_ptr<PublicPlayerData> data, bool& added);
  void SetActiveFakePlayers(bool active);
  void AddReceivedInvite(const std::string& timeStamp) { Note(ReceivedInvites, timeStamp); }
  void AddOpenPrivateMessage(const std::string& playerId) { Note(OpenPrivateMessages, playerId); }
  void KeepUnread(Letter letter);
  void NoteAsRead(const std::string& sender);
  void NoteInvitation(const std::string& playerId, const std::string& groupId);
  bool TakeInvitation(const std::string& playerId, const std::string& groupId);  // false when there is none
  bool IsFriend(const std::string& id) const;
  void AddFriend(const std::string& id);
  void RemoveFriend(std::string id);

 private:
  void Note(std::vector<std::string>& list, const std::string& text);  // once, and only the newest hundred
};

}  // namespace Game
