#pragma once

#include <functional>
#include <map>
#include <optional>
#include <string>
#include <vector>

#include "engine/scene/component.h"

namespace Game {

struct GroupInvitation;
namespace Network {
class NetManagerInviteMessage;
}

// Tells the player when another calls him to a battle or into a team, and what has become of his own invitations. One
// popup follows the other: nothing that others send takes the place of a question while he is about to answer it.
// Anybody may ask, from as many accounts as he likes. So friends come first, strangers don't interrupt a fight, and a
// "no" gives peace for a while. A global component: it goes on over changes of scene.
class InvitationPopups final : public Engine::Component {
 private:
  struct News {
    std::string PlayerID;
    std::string TitleKey;
    std::string TextKey;  // of a text with a place for his name
    std::function<void(bool accepted)> Answer = {};
    bool IsCall = false;     // to a battle, which doesn't wait
    bool IsWayBack = false;  // into a fight that is his: no other player has asked, so none can keep him from it
    double Came = 0;
  };
  enum class Nearness { Stranger, InTheRoom, Friend };  // or in the team

  void OnCreated() override;
  void OnFrame() override;

  void OnInviteReceived(const Network::NetManagerInviteMessage& invitation);
  void OnGroupInviteReceived(const GroupInvitation& invitation);
  void OnGroupInviteAccepted(const std::string& playerID);
  void OnGroupInviteDeclined(const std::string& playerID);
  void OnGroupInviteExpired(const std::string& playerID);
  void OnRemovedFromTeam(const std::string& playerID);

  static bool IsNameKnown(const News& news);
  static Nearness NearnessOf(const News& news);
  void Queue(News news);
  std::vector<News>::iterator FindWaiting(const News& like);
  static bool IsOver(const News& news);
  static bool Disturbs(const News& news);    // a fight
  double PeaceFrom(const News& news) const;  // until when
  void AskAgainIfUnanswered();
  void Show(const News& news);
  void Answer(const News& question, bool accepted);
  void GivePeace(const News& refused);

  std::vector<News> waiting_;  // for a name, the end of a fight or of peace, or the popup before; the nearest first
  std::map<std::string, double> peaceFrom_;  // until when, by player
  double peaceFromOthers_ = 0;               // but friends
  std::optional<News> asked_;                // the question on the screen, until it is answered
};

}  // namespace Game
