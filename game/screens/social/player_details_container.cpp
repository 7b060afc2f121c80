/*
 * Shows one chosen player: who he is, what he carries and what can be done with him. Setup takes
 * the player and redraws everything, and the directory's fetch event runs it again when newer data
 * arrives. The equipment is also put on the shared preview character, so the owner must call
 * GiveBackCharacter at the end, or that character keeps the other's things. The click handlers act
 * on the selected player and depend on refreshButtons to keep them out of reach while there is
 * none.
 */
#include "game/screens/social/player_details_container.h"

#include <algorithm>

#include "engine/base/find.h"
#include "engine/scene/scene.h"
#include "game/core/async/more_async.h"
#include "game/core/localization/localization_manager.h"
#include "game/data/cells/color_cell.h"
#include "game/data/meta_data_manager_component.h"
#include "game/data/player_facts.h"
#include "game/data/records/characters/faction_data.h"
#include "game/data/tables/encounter_tables.h"
#include "game/data/tables/world_map_tables.h"
#include "game/items/inventories/equipped_gear_inventory.h"
#include "game/items/kinds/gear_instance.h"
#include "game/network/net_manager.h"
#include "game/network/players/player_manager.h"
#include "game/network/social/chat_manager.h"
#include "game/network/social/net_groups.h"
#include "game/profile/equipment/player_equipment.h"
#include "game/profile/map/encounter_instance.h"
#include "game/profile/map/player_people.h"
#include "game/profile/map/player_places.h"
#include "game/profile/map/player_routes.h"
#include "game/profile/player/player_identity.h"
#include "game/profile/player_profile_component.h"
#include "game/profile/stock/player_inventories.h"
#include "game/screens/chat/chat_interface.h"
#include "game/ui/hub/ui_manager.h"
#include "game/ui/look/optional_parts.h"
#include "game/ui/toasts/notification_manager.h"
#include "game/weapons/gear/character_gear_preview_component.h"
#include "game/weapons/previews/preview_weapon_manager_component.h"

namespace Game {

void PlayerDetailsContainer::OnCreated() {
  using Self = PlayerDetailsContainer;
  AddToTeamButton->ButtonComponent()->Clicked.Subscribe<&Self::addToTeam_OnClick>(*this);
  RemoveFromTeamButton->ButtonComponent()->Clicked.Subscribe<&Self::RemoveFromTeam_OnClick>(*this);
  AddFriendButton->ButtonComponent()->Clicked.Subscribe<&Self::AddToFriendList>(*this);
  RemoveFriendButton->ButtonComponent()->Clicked.Subscribe<&Self::RemoveFromFriendList>(*this);
  PrivateChatButton->ButtonComponent()->Clicked.Subscribe<&Self::OnPrivateChatClick>(*this);
  VisitBaseButton->ButtonComponent()->Clicked.Subscribe<&Self::VisitPlayerBase>(*this);
  if (PlayerManager* directory = FindPlayerDirectory()) {
    // The match is by pointer, not by id, so the directory has to fill in the very instance that
    // is selected here. It must also set LastUpdated before this event, as Setup would otherwise
    // ask for the player again.
    directory->OnPlayerFetched.Subscribe(*this, [this](const Player& player) {
      if (player == selectedPlayerInstance_) Setup(player);
    });
  }
}

// What is known is drawn at once; a player whose LastUpdated still has its default value is then
// fetched. The instance is stored first because the steps below read it. With none they empty the
// view, but the preview character stays borrowed until GiveBackCharacter.
void PlayerDetailsContainer::Setup(Player player) {
  selectedPlayerInstance_ = std::move(player);
  ShowPart(Content, selectedPlayerInstance_ != nullptr);
  ShowPart(NobodyChosen, !selectedPlayerInstance_);
  ShowInformation();
  ShowEquipment();
  refreshButtons();
  const bool isForgotten = selectedPlayerInstance_ && selectedPlayerInstance_->LastUpdated == Engine::DateTime();
  if (isForgotten && FindPlayerDirectory()) PlayerDirectory().FetchPublicUserdata(selectedPlayerInstance_->BackendID);
}

void PlayerDetailsContainer::ShowInformation() {
  ShowPart(PlayerInfoContainer, selectedPlayerInstance_ != nullptr);
  if (!selectedPlayerInstance_) return;
  playerNameTxt->SetText(selectedPlayerInstance_->Name);
  PlayerLevelTxt->SetText(selectedPlayerInstance_->ShownLevel());
  const FactionData* faction = MetaData().WorldMap.GetFaction(selectedPlayerInstance_->Faction);
  ShowPart(playerFaction, faction != nullptr);
  if (!faction) return;
  playerFaction->SetText(faction->Name());
  playerFaction->Color = ToColor(faction->Color());
}

void PlayerDetailsContainer::ShowEquipment() {
  const auto read = selectedPlayerInstance_ ? OtherPlayers::EquipmentOf(*selectedPlayerInstance_) : std::nullopt;
  // Replaced before FillSlots, since the slots refer to items that equipment_ owns. No player and
  // no equipment to be had end alike: empty slots, and EmptyChar in place of the character.
  equipment_ = read.value_or(OtherPlayers::Equipment());
  FillSlots();
  ShowPart(Character, read.has_value());
  ShowPart(EmptyChar, !read);
  if (!read) return;
  hasBorrowedCharacter_ = true;
  Dress(equipment_, selectedPlayerInstance_->Image);
}

void PlayerDetailsContainer::FillSlots() {
  const auto fill = [](InventorySlot& slot, UsableItemInstance* item) {
    if (item) slot.Item->SetupData(static_cast<IInventoryItem&>(*item));
    slot.SetItemIsDisplayed(item != nullptr);
    ShowPart(slot.Icon, !item);
  };
  // Weapons go by position: with one weapon carried, place 1 is past the end and the secondary
  // slot is emptied.
  const auto weapon = [this](size_t place) {
    return place < equipment_.Weapons.size() ? equipment_.Weapons[place].get() : nullptr;
  };
  // Gear goes by its own kind of slot, not by its position in the list. Of two items for the same
  // place the first is shown.
  const auto wornAt = [this](int place) -> UsableItemInstance* {
    for (const auto& item : equipment_.Gear) {
      const auto* gear = dynamic_cast<const GearInstance*>(item.get());
      if (gear && EquippedGearInventory::GetGearSlot(gear->GearSlot()) == place) return item.get();
    }
    return nullptr;
  };
  fill(*MainWeapon, weapon(0));
  fill(*SecondaryWeapon, weapon(1));
  fill(*HeadGear, wornAt(EquippedGearInventory::headSlot));
  fill(*ChestGear, wornAt(EquippedGearInventory::torsoSlot));
  fill(*LegGear, wornAt(EquippedGearInventory::legSlot));
}

// Serves the other player's things and, from GiveBackCharacter, the player's own. A preview
// component that the scene lacks is skipped. The looks are taken in a task that isn't awaited, so
// they may change later than the gear.
void PlayerDetailsContainer::Dress(const OtherPlayers::Equipment& equipment, const std::string& portrait) {
  if (auto* gear = Engine::Scenes::FindFirst<CharacterGearPreviewComponent>()) {
    gear->SetEquipedGear(equipment.Gear);
    MoreAsync::FireAndForgetTask(gear->TakeLooks(portrait));
  }
  if (auto* hand = Engine::Scenes::FindFirst<PreviewWeaponManagerComponent>()) hand->SetEquipedWeap(equipment.Weapons);
}

void PlayerDetailsContainer::GiveBackCharacter() {
  // The flag is cleared as it is read, so a second call does nothing, nor does a call when nobody
  // was dressed.
  if (std::exchange(hasBorrowedCharacter_, false)) {
    Dress({Profile().Equipment.GetEquippedWeapons(),
           Profile().Inventories.GetPlayerEquippedInventoryGears()->GetEquippedGears()},
          Profile().Identity.ProfileImage);
  }
}

// A base that isn't on the map yet will have the level of the visitor's own.
static ResourceList CostOfVisit(const PublicPlayerData& player) {
  // A player's base is the encounter whose id is his BackendID. Without one the price goes by HQ
  // level, at least 1: level 0 is priced as 1, level 7 as 7.
  const auto base = Engine::FirstOrNone(Profile().Places.Encounters, player.BackendID, &EncounterInstance::EncounterID);
  return base ? base->GetExplorationCost() : MetaData().Encounters.GetExploreCost(std::max(1, PlayerFacts().HQLevel()));
}

// The handlers below use the selected player without a check, so no button may be both shown and
// enabled without one. With none, the add buttons show but are disabled, and the remove buttons
// are hidden because isFriend and isInTeam are false. The team buttons also need a NetManager, as
// their handlers call Net().
void PlayerDetailsContainer::refreshButtons() {
  const PublicPlayerData* player = selectedPlayerInstance_.get();
  const NetManager* net = FindNet();
  const bool isFriend = player && OtherPlayers::IsFriend(*player);
  const bool isInTeam = player && OtherPlayers::IsInTeam(*player);
  ShowPart(AddFriendButton, !isFriend);
  ShowPart(RemoveFriendButton, isFriend);
  ShowPart(AddToTeamButton, !isInTeam);
  ShowPart(RemoveFromTeamButton, isInTeam);
  RemoveFromTeamButton->SetIsEnable(net && net->Groups.IsLeader());
  AddFriendButton->SetIsEnable(player != nullptr);
  VisitBaseButton->SetIsEnable(player != nullptr);
  VisitBaseButton->SetCost(player ? CostOfVisit(*player) : ResourceList());
  AddToTeamButton->SetIsEnable(player && net && !net->Groups.IsGroupMemberLimitReached());
  PrivateChatButton->SetIsEnable(player && FindChat() && FindChatWindow());
}

void PlayerDetailsContainer::addToTeam_OnClick() {
  Net().Groups.InviteMember(selectedPlayerInstance_->BackendID);
  // This tells of the invitation, not of a join: the team buttons swap once IsInTeam holds for the
  // player.
  Hub().notificationManager->addNotificationMessage(
      LocalizationManager::LocalizeWithVar("UI_Team_Invited", selectedPlayerInstance_->Name));
  refreshButtons();
}

void PlayerDetailsContainer::RemoveFromTeam_OnClick() {
  Net().Groups.RemoveGroupMember(selectedPlayerInstance_->BackendID);
  refreshButtons();
}

void PlayerDetailsContainer::AddToFriendList() {
  Profile().People.AddFriend(selectedPlayerInstance_->BackendID);
  // The buttons aren't refreshed here. FriendsTabContent answers by rebuilding the rows and
  // selecting anew, which ends in Setup. That reads the friends again, so the change must come
  // first.
  FriendChanged.Raise();
}

void PlayerDetailsContainer::RemoveFromFriendList() {
  Profile().People.RemoveFriend(selectedPlayerInstance_->BackendID);
  // A removed friend drops out of the friends' list, which can leave no selected player by the
  // time this returns, so nothing after it should use him.
  FriendChanged.Raise();
}

void PlayerDetailsContainer::OnPrivateChatClick() {
  ChatWindow().ShowPrivateChat(selectedPlayerInstance_->BackendID);
  Menus().Pop();
}

void PlayerDetailsContainer::VisitPlayerBase() {
  Profile().Routes.VisitPlayerBase(selectedPlayerInstance_->BackendID);
}

}  // namespace Game
