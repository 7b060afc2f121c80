#pragma once

#include <deque>
#include <functional>
#include <string>

#include "engine/scene/component.h"

namespace Game {

struct GroupInvitation;
namespace Network {
class NetManagerInviteMessage;
}

// Tells the player when another calls him to a battle or into a team, and what has become of his own invitations. One
// popup follows the other: nothing that others send takes the place of a question while he is about to answer it.
class InvitationPopups final : public Engine::Component {
 private:
  struct News {
    std::string PlayerID;
    std::string TitleKey;
    std::string TextKey;  // of a text with a place for his name
    std::function<void(bool accepted)> Answer = {};
  };

  void OnCreated() override;
  void OnFrame() override;

  void OnInviteReceived(const Network::NetManagerInviteMessage& invitation);
  void OnGroupInviteReceived(const GroupInvitation& invitation);
  void OnGroupInviteAccepted(const std::string& playerID);
  void OnGroupInviteDeclined(const std::string& playerID);
  void OnRemovedFromTeam(const std::string& playerID);

  static bool IsNameKnown(const News& news);
  void Queue(News news);
  std::deque<News>::iterator FindWaiting(const News& like);
  void Show(const News& news);
  void Answer(const News& question, bool accepted);

  std::deque<News> waiting_;  // for the player's name, or for the popup before them
  bool handledInvite_ = false;
};

}  // namespace Game
