/*
 * Holds the parts of a row and shares the player's record with its giver, so presence changes made
 * in that record reach the row without another SetData.
 */
#pragma once

#include <memory>

#include "engine/ui/controls/button.h"
#include "engine/ui/graphics/image.h"
#include "engine/ui/text/text_label.h"

namespace Game {
struct PublicPlayerData;
}

namespace Game::UI {

// One player in the list of the social menu.
class FriendsListItem final : public Engine::Component {
 public:
  Engine::Ref<Engine::Image> portraitImg, FactionImg, selectedBorder, FriendIcon, TeamIcon;
  Engine::Ref<Engine::TextLabel> playerNameTxt, lvlNumberTxt, OnlineTxt;
  Engine::Ref<Engine::Button> buttonComponent;

  void SetData(std::shared_ptr<PublicPlayerData> player);
  const std::shared_ptr<PublicPlayerData>& PlayerInstance() const { return playerData_; }
  // The border itself is the selection; no flag is kept beside it.
  bool IsSelected() const { return selectedBorder->Object().IsActiveSelf(); }
  void SetIsSelected(bool selected) { selectedBorder->Object().SetActive(selected); }

 private:
  void OnFrame() override;
  void ShowPresence();

  // Null until the first SetData with a player.
  std::shared_ptr<PublicPlayerData> playerData_;
  float elapseTime_ = 0;
};

}  // namespace Game::UI
