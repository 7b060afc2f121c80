/*
 * Fills a row with a player's portrait, faction, name, level, friend and team marks and presence.
 * SetData writes them all when the row gets a player. After that OnFrame writes just the presence
 * again, about once a second, from the record that the row shares.
 */
#include "game/screens/social/friends_list_item.h"

#include "engine/base/colors.h"
#include "engine/base/log.h"
#include "engine/scene/frame_loop.h"
#include "game/core/localization/localization_manager.h"
#include "game/data/meta_data_manager_component.h"
#include "game/data/records/characters/faction_data.h"
#include "game/data/tables/world_map_tables.h"
#include "game/network/players/public_player_data.h"
#include "game/screens/social/other_players.h"
#include "game/ui/look/image_util.h"
#include "game/ui/look/optional_parts.h"
#include "game/worldmap/players/player_label.h"

namespace Game::UI {

void FriendsListItem::SetData(std::shared_ptr<PublicPlayerData> player) {
  // Without data the row keeps showing the player it had.
  if (!player) return Engine::Log::Warning("FriendsListItem.SetData() - Given playerinstance's data was null!");
  playerData_ = std::move(player);
  ImageUtil::Show(portraitImg, PlayerLabel::PortraitOf(*playerData_));
  const FactionData* faction = MetaData().WorldMap.GetFaction(playerData_->Faction);
  // An unknown faction hides the background, so none is left from the player before.
  ShowPart(FactionImg, faction != nullptr);
  if (faction) ImageUtil::Show(FactionImg, faction->FriendBackground());

  playerNameTxt->SetText(playerData_->Name);
  lvlNumberTxt->SetText(LocalizationManager::LocalizeWithVar("UI_BaseLvl_x", playerData_->ShownLevel()));
  ShowPart(FriendIcon, OtherPlayers::IsFriend(*playerData_));
  ShowPart(TeamIcon, OtherPlayers::IsInTeam(*playerData_));
  ShowPresence();
}

// Who is online is written into the records without a word.
void FriendsListItem::OnFrame() {
  elapseTime_ += Engine::Time::Delta();
  if (playerData_ && elapseTime_ >= 1) ShowPresence();
}

// Needs playerData_. Setting the time back here makes a full second pass after SetData, too.
void FriendsListItem::ShowPresence() {
  elapseTime_ = 0;
  OnlineTxt->Color = Engine::Rgb(playerData_->IsOnline ? 0xE9B400 : 0xFFFFFF);
  const Engine::DateTime lastOnline{Engine::TimeSpan(playerData_->LastOnlineTimestamp)};
  OnlineTxt->SetText(OtherPlayers::Presence(playerData_->IsOnline, lastOnline));
}

}  // namespace Game::UI
