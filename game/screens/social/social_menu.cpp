/*
 * Joins the parts of the social screen, which don't call each other. FriendsTabContent turns the
 * events of the list into calls on the details, and SocialMenu passes on taps in the team and
 * clicks on the tabs. The friends and players tabs start their list afresh when clicked, and
 * leaving the menu returns the preview character.
 */
#include "game/screens/social/social_menu.h"

#include "game/core/localization/localization_manager.h"
#include "game/network/net_manager.h"
#include "game/network/social/net_groups.h"
#include "game/presentation/sound/sound_ui_data.h"
#include "game/screens/social/player_context_menu.h"

namespace Game {

void FriendsTabContent::OnStarted() {
  PlayersList->PlayerSelected.Subscribe<&FriendsTabContent::ShowPlayerDetail>(*this);
  PlayersList->TitleChanged.Subscribe(
      *this, [this](const std::string& key) { listTitleTxt->SetText(LocalizationManager::Localize(key)); });
  PlayersList->ListSelectionCleared.Subscribe<&PlayerDetailsContainer::SetEmpty>(*PlayerDetailsContainer);
  // The rows are rebuilt before the selection is looked up: a removed friend leaves the friends'
  // list, and the details are emptied with him.
  PlayerDetailsContainer->FriendChanged.Subscribe(*this, [this] { RefreshListContent(/*clearSelection=*/false); });
  PlayerDetailsContainer->SetEmpty();
  if (auto* contextMenu = FindPlayerContextMenu()) {
    contextMenu->PlayerContextMenu->FriendChanged.Subscribe<&FriendsTabContent::ShowRelations>(*this);
  }
  // It follows each change of the team, also those that the others make.
  if (NetManager* net = FindNet()) {
    net->Groups.OnGroupInfoRetrieved.Subscribe(*this, [this](const NetGroups::Ids&) { ShowRelations(); });
  }
}

void FriendsTabContent::Setup(bool showFriendOnly) {
  PlayersList->ClearListSelection();
  PlayersList->RefreshContent(showFriendOnly);
}

void FriendsTabContent::RefreshListContent(bool clearSelection) {
  PlayersList->RefreshRows();
  clearSelection ? PlayersList->ClearListSelection() : PlayersList->ReselectCurrentListItem();
}

// Unlike RefreshListContent this doesn't select anew, so the details keep their player, even one
// chosen from the team, and just their buttons change.
void FriendsTabContent::ShowRelations() {
  PlayersList->RefreshRows();
  PlayerDetailsContainer->refreshButtons();
}

void FriendsTabContent::TopTeamMember_OnSelected(Player player) {
  // Clearing empties the details through ListSelectionCleared, so it must come before the new
  // player is shown.
  PlayersList->ClearListSelection();
  ShowPlayerDetail(std::move(player));
}

namespace UI {

void SocialMenu::OnCreated() {
  btn_arrow_left->ButtonClickSnd = btn_arrow_right->ButtonClickSnd = SoundUIData::ARROW_BUTTON_SND;
  btn_arrow_left->ButtonComponent()->Clicked.Subscribe(*this, [this] { StepThroughTabs(-1); });
  btn_arrow_right->ButtonComponent()->Clicked.Subscribe(*this, [this] { StepThroughTabs(1); });
  TeamMemberContainer->MemberSelected.Subscribe<&SocialMenu::OnTeamSelect>(*this);
}

void SocialMenu::OnPush(const MenuArgument& param) {
  ShowVitals = true;
  Menu::OnPush(param);
  TeamMemberContainer->Setup();
}

void SocialMenu::OnPop() {
  Menu::OnPop();
  FriendsTabContent->PlayerDetailsContainer->GiveBackCharacter();
}

void SocialMenu::OnTabClicked(const std::string& category) {
  Menu::OnTabClicked(category);
  if (category == ToText(TabsType::SocialMenu_Friends)) FriendsTabContent->Setup(/*showFriendOnly=*/true);
  if (category == ToText(TabsType::SocialMenu_Players)) FriendsTabContent->Setup(/*showFriendOnly=*/false);
}

void SocialMenu::OnTeamSelect(std::shared_ptr<PublicPlayerData> player) {
  FriendsTabContent->TopTeamMember_OnSelected(std::move(player));
}

void SocialMenu::StepThroughTabs(int step) {
  const int count = MenuTabs->TotalCount();
  // Adding count keeps the sum from going below zero. With 3 tabs, left from 0 gives (0 - 1 + 3) %
  // 3 = 2, and right from 2 gives (2 + 1 + 3) % 3 = 0.
  MenuTabs->SelectTab((MenuTabs->SelectedIndex + step + count) % count);
}

}  // namespace UI
}  // namespace Game
