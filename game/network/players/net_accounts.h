#pragma once

#include "engine/online/rooms/room_records.h"
#include "game/network/client/net_area.h"

namespace Game {

class NetRecords;

// The player's account and those of others: names, the search, who is online, and push messages.
class NetAccounts : public NetArea {
 public:
  NetAccounts(NetConnection& connection, NetRecords& records) : NetArea(connection), records_(records) {}

  Engine::Event<bool> OnSetNickname;  // whether the backend took it
  void SetNickname(const std::string& nickname);

  // With the text that was searched for. After a success the player is in the directory.
  Engine::Event<const std::string&> OnSearchSucceeded;
  Engine::Event<const std::string&> OnSearchFailed;
  void GetAccountInfo(const std::string& searchString, bool searchById);  // what is no name is tried as an identifier

  const std::vector<Engine::FriendInfo>& FriendList() const { return friendList_; }
  bool IsFriendOnline(const std::string& friendId) const;
  void SetFriendList(const std::vector<Engine::FriendInfo>& friendList);  // as the room service has answered

  Engine::Event<> OnBackendABGroupFetched;  // after a failure too
  void GetABGroup();
  const std::string& ABGroup() const { return abGroup_; }
  void FetchPlayerCommonData();
  bool IsDeveloper() const { return isDeveloper_; }

  void ConfigurePushNotes();  // asks for permission, once the player has come far enough

  Engine::Task<> StartPushMessages();
  void RegisterPushToken();  // once both it and the login are there
  void CheckDisplayName();

 private:
  void FetchFoundPlayer(const std::string& searchString, const std::string& playerId);
  void OnTokenReceived(const std::string& token) { pushMessageToken_ = token; }

  NetRecords& records_;
  std::vector<Engine::FriendInfo> friendList_;
  std::string abGroup_;
  bool isDeveloper_ = false;
  std::string pushMessageToken_;
  bool tokenSent_ = false;
};

}  // namespace Game
