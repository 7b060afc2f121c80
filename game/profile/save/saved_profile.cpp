#include "game/profile/save/saved_profile.h"

#include "engine/reflect/description.h"
#include "game/data/records/shops/store_data.h"
#include "game/data/records/world/world_map_data.h"
#include "game/items/blueprint_instance.h"
#include "game/items/inventories/equipped_gear_inventory.h"
#include "game/items/inventories/equipped_weapon_inventory.h"
#include "game/items/usable_item_instance.h"
#include "game/network/players/public_player_data.h"
#include "game/profile/buildings/homebase_item_instance.h"
#include "game/profile/map/encounter_instance.h"
#include "game/profile/map/map_region_instance.h"
#include "game/profile/quest_book/inbox_message_instance.h"
#include "game/profile/quests/quest_instance.h"

namespace Game {

static const Engine::Described<SavedProfile> savedProfileClass("Game.SavedProfile");

// The keys of the file, in its order.
void SavedProfile::Describe(Engine::ClassDescription<SavedProfile>& about) {
  using Saved = SavedProfile;
  about.Field<&Saved::lastTrackedQuestID>("lastTrackedQuestID");
  about.Field<&Saved::CollectedItemsIds>("CollectedItemsIds");
  about.Field<&Saved::WorldMapPosition>("WorldMapPosition");
  about.Field<&Saved::FTUELevelStarted>("FTUELevelStarted");
  about.Field<&Saved::Friends>("Friends");
  about.Field<&Saved::ProfileImage>("ProfileImage");
  about.Field<&Saved::ImageOnMap>("ImageOnMap");
  about.Field<&Saved::PlayerHealthPercent>("PlayerHealthPercent");
  about.Field<&Saved::PlayerMaxHealth>("PlayerMaxHealth");
  about.Field<&Saved::playerMaxHealthWithPerks_>("playerMaxHealthWithPerks");
  about.Field<&Saved::OpenPrivateMessages>("OpenPrivateMessages");
  about.Field<&Saved::CurrentChannel>("CurrentChannel");
  about.Field<&Saved::totalXPGained_>("totalXPGained");
  about.Field<&Saved::currentXP_>("currentXP");
  about.Field<&Saved::seed_>("seed");
  about.Field<&Saved::IsUnderage>("IsUnderage");
  about.Field<&Saved::SawAgeGate>("SawAgeGate");
  about.Field<&Saved::currentSpecificEncounter_>("m_CurrentSpecificEncounter");
  about.Field<&Saved::lastServerTime_>("_lastServerTime");
  about.Field<&Saved::Buildings>("Buildings");
  about.Field<&Saved::NewCraftingItemsIDs>("NewCraftingItemsIDs");
  about.Field<&Saved::LastTimeWatchedAd>("LastTimeWatchedAd");
  about.Field<&Saved::LastTimeGotFreePack>("LastTimeGotFreePack");
  about.Field<&Saved::LastTimeSawOffer>("LastTimeSawOffer");
  about.Field<&Saved::LimitedPurchaseCount>("LimitedPurchaseCount");
  about.Field<&Saved::TimeLimitedPurchases>("TimeLimitedPurchases");
  about.Field<&Saved::FactionID>("FactionID");
  about.Field<&Saved::FactionSeasonID>("FactionSeasonID");
  about.Field<&Saved::FactionWeight>("FactionWeight").Replaced();
  about.Field<&Saved::Grimoire>("Grimoire");
  about.Field<&Saved::IsFTUECompleted>("IsFTUECompleted");
  about.Field<&Saved::IsOnboardingCompleted>("IsOnboardingCompleted");
  about.Field<&Saved::CanAccessNews>("CanAccessNews");
  about.Field<&Saved::CanAccessSeason>("CanAccessSeason");
  about.Field<&Saved::DailyPoolTimer>("DailyPoolTimer");
  about.Field<&Saved::WeeklyPoolTimer>("WeeklyPoolTimer");
  about.Field<&Saved::Stash>("m_Stash");
  about.Field<&Saved::Backpack>("m_Backpack");
  about.Field<&Saved::Currencies>("Currencies");
  about.Field<&Saved::EquippedWeapons>("EquippedWeapons");
  about.Field<&Saved::EquippedGears>("EquippedGears");
  about.Field<&Saved::InboxServerMessages>("InboxServerMessages");
  about.Field<&Saved::InboxInventoryMessages>("InboxInventoryMessages");
  about.Field<&Saved::IsStarterPackRedeem>("IsStarterPackRedeem");
  about.Field<&Saved::lostInventory>("lostInventory");
  about.Field<&Saved::Stores>("Stores");
  about.Field<&Saved::Store>("Store");
  about.Field<&Saved::Blueprints>("Blueprints");
  about.Field<&Saved::BasePosition>("BasePosition");
  about.Field<&Saved::HomeBaseRegionID>("HomeBaseRegionID");
  about.Field<&Saved::Regions>("Regions");
  about.Field<&Saved::Encounters>("Encounters");
  about.Field<&Saved::Players>("Players");
  about.Field<&Saved::IsBackpackTransfered>("IsBackpackTransfered");
  about.Field<&Saved::CurrentWorldmap>("CurrentWorldmap");
  about.Field<&Saved::EncounterResetTime>("EncounterResetTime");
  about.Field<&Saved::Player>("Player");
  about.Fields<&Saved::gachas_>();
  about.Field<&Saved::lootTablesGuaranteed_>("LootTablesGuaranteed");
  about.Field<&Saved::UntakenUses>("UntakenUses");
}

SavedProfile::SavedProfile() : lostInventory(std::make_shared<Inventory>(/*autoResize=*/true)) {}

void SavedProfile::DropWhatIsUnusable() {
  const auto dropNulls = [](auto&... lists) { (std::erase(lists, nullptr), ...); };
  dropNulls(Buildings, Blueprints, Stash, Backpack, Grimoire, InboxServerMessages, InboxInventoryMessages, Store,
            Regions, Encounters, Players);
  for (auto& [id, offers] : Stores) dropNulls(offers);
  for (const auto& message : InboxServerMessages) dropNulls(message->GiftItem);
  std::erase_if(Blueprints, [](const auto& blueprint) { return !blueprint->Data(); });
  std::erase_if(Buildings, [](const auto& building) { return !building->Data(); });
  FactionWeight.resize(4);
}

}  // namespace Game
