/*
 * Defines how SavedProfile maps to the save file and repairs what a file has brought. Describe
 * ties each key to a member inside one of the parts, so the object is nested while the file is
 * mostly one flat list of keys. After the fields are filled, DropWhatIsUnusable removes entries
 * that the rest of the game could not work with, so that Restore gets lists it can walk without
 * testing for null.
 */
#include "game/profile/save/saved_profile.h"

#include "engine/base/log.h"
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

// Nothing uses this variable by name; it is there for its constructor, which ties the class to the
// name given here.
static const Engine::Described<SavedProfile> savedProfileClass("Game.SavedProfile");

// The keys of the file, in its order.
void SavedProfile::Describe(Engine::ClassDescription<SavedProfile>& about) {
  using Saved = SavedProfile;
  // The first pointer picks the part, the second the member in it: Quests.lastTrackedQuestID
  // stands in the file as plain "lastTrackedQuestID". Members can be renamed or moved to another
  // part freely, but a changed key no longer finds its value in existing saves.
  about.Field<&Saved::Quests, &SavedQuests::lastTrackedQuestID>("lastTrackedQuestID");
  about.Field<&Saved::Stock, &SavedStock::CollectedItemsIds>("CollectedItemsIds");
  about.Field<&Saved::Map, &SavedMap::WorldMapPosition>("WorldMapPosition");
  about.Field<&Saved::Quests, &SavedQuests::FTUELevelStarted>("FTUELevelStarted");
  about.Field<&Saved::People, &SavedPeople::Friends>("Friends");
  about.Field<&Saved::Identity, &SavedIdentity::ProfileImage>("ProfileImage");
  about.Field<&Saved::Identity, &SavedIdentity::ImageOnMap>("ImageOnMap");
  about.Field<&Saved::Outing, &SavedOuting::PlayerHealthPercent>("PlayerHealthPercent");
  about.Field<&Saved::Outing, &SavedOuting::PlayerMaxHealth>("PlayerMaxHealth");
  // Key and member differ here, as in several lines below; the key is what has to stay.
  about.Field<&Saved::Outing, &SavedOuting::playerMaxHealthWithPerks_>("playerMaxHealthWithPerks");
  about.Field<&Saved::People, &SavedPeople::OpenPrivateMessages>("OpenPrivateMessages");
  about.Field<&Saved::People, &SavedPeople::CurrentChannel>("CurrentChannel");
  about.Field<&Saved::Experience, &SavedExperience::totalXPGained_>("totalXPGained");
  about.Field<&Saved::Experience, &SavedExperience::currentXP_>("currentXP");
  about.Field<&Saved::Draws, &SavedDraws::seed>("seed");
  about.Field<&Saved::Identity, &SavedIdentity::IsUnderage>("IsUnderage");
  about.Field<&Saved::Identity, &SavedIdentity::SawAgeGate>("SawAgeGate");
  // SavedProfileConverter leaves this key out when the text is empty, as it does with
  // FactionSeasonID and HomeBaseRegionID. A file without it leaves the member as a new profile has
  // it.
  about.Field<&Saved::Outing, &SavedOuting::currentSpecificEncounter_>("m_CurrentSpecificEncounter");
  about.Field<&Saved::Clock, &SavedClock::lastServerTime_>("_lastServerTime");
  about.Field<&Saved::Homebase, &SavedHomebase::Buildings>("Buildings");
  about.Field<&Saved::Crafting, &SavedCrafting::NewCraftingItemsIDs>("NewCraftingItemsIDs");
  about.Field<&Saved::Shop, &SavedShop::LastTimeWatchedAd>("LastTimeWatchedAd");
  about.Field<&Saved::Shop, &SavedShop::LastTimeGotFreePack>("LastTimeGotFreePack");
  about.Field<&Saved::Shop, &SavedShop::LastTimeSawOffer>("LastTimeSawOffer");
  about.Field<&Saved::Shop, &SavedShop::LimitedPurchaseCount>("LimitedPurchaseCount");
  about.Field<&Saved::Shop, &SavedShop::TimeLimitedPurchases>("TimeLimitedPurchases");
  about.Field<&Saved::Identity, &SavedIdentity::FactionID>("FactionID");
  about.Field<&Saved::Identity, &SavedIdentity::FactionSeasonID>("FactionSeasonID");
  about.Field<&Saved::Identity, &SavedIdentity::FactionWeight>("FactionWeight").Replaced();
  about.Field<&Saved::Quests, &SavedQuests::Grimoire>("Grimoire");
  about.Field<&Saved::Quests, &SavedQuests::IsFTUECompleted>("IsFTUECompleted");
  about.Field<&Saved::Quests, &SavedQuests::IsOnboardingCompleted>("IsOnboardingCompleted");
  about.Field<&Saved::Quests, &SavedQuests::CanAccessNews>("CanAccessNews");
  about.Field<&Saved::Quests, &SavedQuests::CanAccessSeason>("CanAccessSeason");
  about.Field<&Saved::Quests, &SavedQuests::DailyPoolTimer>("DailyPoolTimer");
  about.Field<&Saved::Quests, &SavedQuests::WeeklyPoolTimer>("WeeklyPoolTimer");
  about.Field<&Saved::Inventories, &SavedInventories::Stash>("m_Stash");
  about.Field<&Saved::Inventories, &SavedInventories::Backpack>("m_Backpack");
  about.Field<&Saved::Resources, &SavedResources::Currencies>("Currencies");
  about.Field<&Saved::Inventories, &SavedInventories::EquippedWeapons>("EquippedWeapons");
  about.Field<&Saved::Inventories, &SavedInventories::EquippedGears>("EquippedGears");
  about.Field<&Saved::Inbox, &SavedInbox::InboxServerMessages>("InboxServerMessages");
  about.Field<&Saved::Inbox, &SavedInbox::InboxInventoryMessages>("InboxInventoryMessages");
  about.Field<&Saved::Stock, &SavedStock::IsStarterPackRedeem>("IsStarterPackRedeem");
  // Can hold more than the running profile's own lost inventory, as SaveToStorage adds what was
  // gathered for recoveries that haven't started.
  about.Field<&Saved::Inventories, &SavedInventories::lostInventory>("lostInventory");
  about.Field<&Saved::Shop, &SavedShop::Stores>("Stores");
  about.Field<&Saved::Shop, &SavedShop::Store>("Store");
  about.Field<&Saved::Crafting, &SavedCrafting::Blueprints>("Blueprints");
  about.Field<&Saved::Map, &SavedMap::BasePosition>("BasePosition");
  about.Field<&Saved::Map, &SavedMap::HomeBaseRegionID>("HomeBaseRegionID");
  about.Field<&Saved::Map, &SavedMap::Regions>("Regions");
  about.Field<&Saved::Places, &SavedPlaces::Encounters>("Encounters");
  about.Field<&Saved::People, &SavedPeople::Players>("Players");
  // The spelling is part of the file's format and must stay as it is.
  about.Field<&Saved::Map, &SavedMap::IsBackpackTransfered>("IsBackpackTransfered");
  about.Field<&Saved::Map, &SavedMap::CurrentWorldmap>("CurrentWorldmap");
  about.Field<&Saved::Places, &SavedPlaces::EncounterResetTime>("EncounterResetTime");
  about.Field<&Saved::Identity, &SavedIdentity::Player>("Player");
  // Takes no key, unlike the lines around it, since it stands for a group of fields and not for a
  // single one.
  about.Fields<&Saved::Draws, &SavedDraws::Gachas>();
  about.Field<&Saved::Draws, &SavedDraws::LootTablesGuaranteed>("LootTablesGuaranteed");
  about.Field<&Saved::Shop, &SavedShop::UntakenUses>("UntakenUses");
  // The key is not the member's name, so a search for "Fights" alone in a save can mislead.
  about.Field<&Saved::Outing, &SavedOuting::Fights>("SharedFights");
  about.Field<&Saved::Places, &SavedPlaces::EventChests>("EventChests");
  about.Field<&Saved::People, &SavedPeople::InvitedToGroup>("InvitedToGroup");
  about.Field<&Saved::People, &SavedPeople::UnreadLetters>("UnreadLetters");
  about.Field<&Saved::Quests, &SavedQuests::IsTrackedByChoice>("IsTrackedByChoice");
  // Lies directly in SavedProfile, so one pointer is enough. It stays empty when the file has no
  // such key, and LoadFromStorage then takes the save as this device's own.
  about.Field<&Saved::Account>("Account");
  // Runs on reading only, once the fields above have their values.
  about.AfterLoad<&SavedProfile::DropWhatIsUnusable>();
}

void SavedProfile::DropWhatIsUnusable(const Engine::Value&) {
  // Takes any number of lists and erases the null pointers from each in turn. This has to come
  // first, as the steps below follow the pointers without a test.
  const auto dropNulls = [](auto&... lists) { (std::erase(lists, nullptr), ...); };
  dropNulls(Homebase.Buildings, Crafting.Blueprints, Inventories.Stash, Inventories.Backpack, Quests.Grimoire,
            Inbox.InboxServerMessages, Inbox.InboxInventoryMessages, Shop.Store, Map.Regions, Places.Encounters,
            People.Players);
  // Only the offers are dropped; a store whose list ends up empty keeps its entry in the map.
  for (auto& [id, offers] : Shop.Stores) dropNulls(offers);
  // The messages themselves can't be null any more, but their gifts are lists of their own and may
  // still hold nulls.
  for (const auto& message : Inbox.InboxServerMessages) dropNulls(message->GiftItem);
  const auto dropUnknown = [](const char* what, auto& list) {
    // An entry whose Data() is null refers to a row that the tables don't have. Of a null, a known
    // and an unknown building, the null went above, the unknown one goes here with a count of 1 in
    // the log, and one building is left.
    const size_t count = std::erase_if(list, [](const auto& entry) { return !entry->Data(); });
    if (count > 0) Engine::Log::Error("{0} {1} have no row in the tables and are left out", count, what);
  };
  dropUnknown("blueprints", Crafting.Blueprints);
  dropUnknown("buildings", Homebase.Buildings);
  // The list is emptied first and each item goes back in through Keep, so that Keep's own rules
  // decide what stays. Looping over the list itself would change it while it is being walked.
  for (auto& item : std::exchange(Inbox.InboxInventoryMessages, {})) Inbox.Keep(std::move(item));
  People.BoundRecords();
  // Afterwards there are four weights whatever the file held: two are filled up with two default
  // values, and of six the last two are cut off.
  Identity.FactionWeight.resize(4);
}

}  // namespace Game
