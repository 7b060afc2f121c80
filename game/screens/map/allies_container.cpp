/*
 * Fills the list of players who can come along to an encounter and hands the choice to the
 * encounter's panel. Show takes the candidates from the profile and subscribes to the list, whose
 * callbacks then look players up by row index in filteredList_, so that vector has to match the
 * count given to the list. A search filters a copy of candidates_, which itself stays whole for
 * the next search. The choice is kept in the parent menu, where ShowRows reads it to mark the
 * right row again.
 */
#include "game/screens/map/allies_container.h"

#include "engine/base/colors.h"
#include "engine/base/log.h"
#include "engine/base/text.h"
#include "engine/ui/controls/input_field.h"
#include "engine/ui/graphics/image.h"
#include "engine/ui/text/text_label.h"
#include "game/network/players/public_player_data.h"
#include "game/profile/map/fake_player_instance.h"
#include "game/profile/map/player_people.h"
#include "game/profile/player_profile_component.h"
#include "game/screens/map/encounter_panel.h"
#include "game/screens/map/map_explore_menu.h"
#include "game/screens/social/other_players.h"
#include "game/ui/look/image_util.h"

namespace Game {

void AlliesListItem::SetData(const std::shared_ptr<FakePlayerInstance>& playerInstance) {
  // Without data the row keeps whatever it showed before.
  if (!playerInstance || !playerInstance->Data()) {
    return Engine::Log::Warning("AlliesListItem.SetData() - Given playerinstance's data was null!");
  }
  const PublicPlayerData& player = *playerInstance->Data();
  ImageUtil::Show(portraitImg, player.Image);
  playerNameTxt->SetText(player.Name);
  lvlNumberTxt->SetText(Engine::ToText(playerInstance->Level));
  clanNameTxt->SetText(player.GuildName);

  const bool isOnline = playerInstance->Online();
  messageTxt->SetText(OtherPlayers::Presence(isOnline, playerInstance->LastOnlineTimestamp));
  messageTxt->Color = Engine::Rgb(isOnline ? 0xE9B400 : 0xFFFFFF);
}

bool AlliesListItem::IsSelected() const {
  return selectedImg->IsActiveSelf();
}

void AlliesListItem::SetIsSelected(bool selected) {
  selectedImg->SetActive(selected);
}

void AlliesContainer::Show(MapExploreMenu& parentMenu) {
  // Hiding first clears the subscriptions, so that showing twice in a row doesn't run the handlers
  // twice.
  Hide();
  parentMenu_ = parentMenu;
  candidates_ = Profile().People.OrderedPlayers();
  alliesList->OnItemData.Subscribe<&AlliesContainer::OnItemData>(*this);
  alliesList->OnItemSelect.Subscribe<&AlliesContainer::OnItemSelect>(*this);
  alliesList->OnItemDeselect.Subscribe<&AlliesContainer::OnItemDeselect>(*this);
  alliesList->DeselectWhenSelected = true;
  Object().SetActive(true);
  // The rows come last: one asked for before the handlers are subscribed would stay unfilled.
  ShowRows(candidates_);
}

void AlliesContainer::Hide() {
  Object().SetActive(false);
  alliesList->OnItemData.Clear();
  alliesList->OnItemSelect.Clear();
  alliesList->OnItemDeselect.Clear();
}

void AlliesContainer::SearchButton_TouchTap() {
  const std::string wanted = Engine::ToLower(inputFieldTxt->Text());
  Players found = candidates_;
  // A player without data can't be matched and drops out. Both sides are in lower case, so "ANN"
  // finds "Joanna". An empty field is found at the start of every name and brings back all who
  // have data.
  std::erase_if(found, [&](const auto& player) {
    return !player->Data() || Engine::ToLower(player->Data()->Name).find(wanted) == std::string::npos;
  });
  ShowRows(std::move(found));
}

// The mark follows the chosen player, whose row a search moves.
void AlliesContainer::ShowRows(Players players) {
  filteredList_ = std::move(players);
  // The new list has to be in place before this, because OnItemData reads it by row index.
  alliesList->SetTotalCount(static_cast<int>(filteredList_.size()));
  if (!parentMenu_) return;
  const auto chosen = std::ranges::find(filteredList_, parentMenu_->selectedAlliesPlayerInstance);
  // A player in third place gives index 2. If the search has left the chosen one out, no index is
  // set.
  if (chosen != filteredList_.end()) alliesList->SetSelectedIndex(static_cast<int>(chosen - filteredList_.begin()));
}

static void MarkAlly(const ListEventData& row, bool selected) {
  if (auto* item = row.Cell ? row.Cell->Get<AlliesListItem>() : nullptr) item->SetIsSelected(selected);
}

void AlliesContainer::OnItemData(const ListEventData& row) {
  // A cell that is used again could still carry the mark of another player, so the mark goes off
  // before the data comes in.
  MarkAlly(row, false);
  row.Cell->Get<AlliesListItem>()->SetData(filteredList_.at(static_cast<size_t>(row.ItemIndex)));
}

void AlliesContainer::OnItemSelect(const ListEventData& row) {
  MarkAlly(row, true);
  if (!parentMenu_) return;
  parentMenu_->EncounterPanel->AddPlayerToSelectedSlot(filteredList_.at(static_cast<size_t>(row.ItemIndex)));
}

void AlliesContainer::OnItemDeselect(const ListEventData& row) {
  MarkAlly(row, false);
  if (parentMenu_) parentMenu_->EncounterPanel->RemovePlayerFromSelectedSlot();
}

}  // namespace Game
