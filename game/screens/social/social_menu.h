#pragma once

#include "game/screens/social/player_details_container.h"
#include "game/screens/social/players_list_component.h"
#include "game/screens/social/team_members.h"
#include "game/ui/look/character_preview_camera.h"
#include "game/ui/menus/menu.h"
#include "game/ui/tabs/tabs_base.h"

namespace Game {

// Keeps the list of players and the details beside it in step.
class FriendsTabContent final : public Engine::Component {
 public:
  using Player = std::shared_ptr<PublicPlayerData>;

  Engine::Ref<Engine::TextLabel> listTitleTxt;
  Engine::Ref<PlayersListComponent> PlayersList;
  Engine::Ref<Game::PlayerDetailsContainer> PlayerDetailsContainer;

  void Setup(bool showFriendOnly);
  void RefreshListContent(bool clearSelection);
  void TopTeamMember_OnSelected(Player player);
  void ShowPlayerDetail(Player player) { PlayerDetailsContainer->Setup(std::move(player)); }

 private:
  void OnStarted() override;
  void ShowRelations();
};

namespace UI {

// The team, the friends, and all other players who were met.
class SocialMenu final : public Menu, public ICharacterPreviewMenu {
 public:
  Engine::Ref<Game::FriendsTabContent> FriendsTabContent;
  Engine::Ref<Game::TeamMemberContainer> TeamMemberContainer;
  Engine::Ref<TabsBase> MenuTabs;
  Engine::Ref<ButtonBehaviour> btn_arrow_left, btn_arrow_right;  // to the tab beside

  void OnPush(const MenuArgument& param) override;
  void OnPop() override;
  void OnTabClicked(const std::string& category) override;
  void OnTeamSelect(std::shared_ptr<PublicPlayerData> player);
  bool ShowsCharacter() const override { return true; }

 private:
  void OnCreated() override;
  void StepThroughTabs(int step);
};

}  // namespace UI
}  // namespace Game
