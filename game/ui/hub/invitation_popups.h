#pragma once

#include <string>

#include "engine/scene/component.h"
#include "game/ui/popups/generic_popup_data.h"

namespace Game {

// Tells the player when another calls him to a battle or into a team, and what has become of his own invitations.
class InvitationPopups final : public Engine::Component {
 private:
  void OnCreated() override;

  void OnInviteReceived(const std::string& playerID);
  void OnGroupInviteReceived(const std::string& playerID);
  void OnGroupInviteAccepted(const std::string& playerID);
  void OnGroupInviteDeclined(const std::string& playerID);
  void OnRemovedFromTeam(const std::string& playerID);
  void OnAcceptInvite();

  // Once the player's name is known, which the text has a place for.
  void ShowAbout(const std::string& playerID, std::string_view titleKey, std::string textKey, GenericPopupData popup);

  bool handledInvite_ = false;
};

}  // namespace Game
