/*
 * Writes the profile to the backend as named texts and reads some of them back. Saving runs from
 * SaveProfile through a public and a private group into WriteRecords, and a second public group
 * follows once the first has been accepted. Loading runs from LoadProfile to
 * OnProfileRecordsFetched, which applies the records one by one to the live profile. The first
 * answer sets didLoadFromBackend_, and from then on loading does nothing.
 */
#include "game/network/players/net_records.h"

#include "engine/base/log.h"
#include "game/core/log/slog.h"
#include "game/items/inventories/category_inventory.h"
#include "game/items/inventories/equipped_gear_inventory.h"
#include "game/items/inventories/equipped_weapon_inventory.h"
#include "game/items/kinds/weapon_instance.h"
#include "game/network/client/timestamp_text.h"
#include "game/network/players/network_objects.h"
#include "game/profile/buildings/homebase_item_instance.h"
#include "game/profile/buildings/player_homebase.h"
#include "game/profile/clock/server_clock.h"
#include "game/profile/equipment/player_equipment.h"
#include "game/profile/map/encounter_instance.h"
#include "game/profile/map/player_places.h"
#include "game/profile/player/player_experience.h"
#include "game/profile/player/player_identity.h"
#include "game/profile/player_profile_component.h"
#include "game/profile/quest_book/player_quests.h"
#include "game/profile/quests/quest_instance.h"
#include "game/profile/stock/player_inventories.h"

namespace Game {

void NetRecords::SaveProfile(const PlayerProfileComponent& playerProfile, bool force) {
  const Engine::DateTime now = Engine::DeviceClock::Utc();
  // With a save at 12:00:00, an unforced one at 12:00:03 is skipped and one at 12:00:05 goes
  // through. The first comparison is for a clock that was set back: at 11:00:00 savedAt_ lies in
  // the future, and without the test saving would stop for an hour.
  const bool wasJustSaved = savedAt_ <= now && now < savedAt_ + std::chrono::seconds(maxSaveInterval);
  // Forcing skips the interval, not the need for a login.
  if (!connection_.ConnectedToBackend() || (!force && wasJustSaved)) return;
  SavePublicData(playerProfile);
  SavePrivateData(playerProfile);
  // Counts from the sending, not from the backend's answer. A call that was turned away above
  // doesn't move it.
  savedAt_ = now;
}

void NetRecords::SavePublicData(const PlayerProfileComponent& playerProfile) {
  Backend::Texts records{{"Name", playerProfile.Identity.PlayerName()},
                         {"Faction", playerProfile.Identity.FactionID},
                         {"Season", playerProfile.Identity.FactionSeasonID},
                         {"Level", Engine::ToText(playerProfile.Homebase.HQLevel())},
                         {"Base", SerializeNetworkObject(playerProfile.Homebase.Buildings)},
                         {"Weapons", SerializeNetworkObject(playerProfile.Inventories.EquippedWeapons)},
                         {"Gear", SerializeNetworkObject(playerProfile.Inventories.EquippedGears)},
                         {"Tools", SerializeNetworkObject(playerProfile.Equipment.GetEquippedTools())},
                         {"PlayerLevel", Engine::ToText(playerProfile.Experience.PlayerLevel())}};
  // The profile may be gone when the answer comes, so a Ref is captured and tested. The second
  // group is built at that moment, from the values the profile has by then.
  WriteRecords(std::move(records), Backend::Permission::Public, [this, profile = Engine::Ref(&playerProfile)](auto) {
    if (profile) SavePublicData2(*profile);
  });
}

void NetRecords::SavePublicData2(const PlayerProfileComponent& playerProfile) {
  // PlayerManager::UpdateOrAddPlayer in other players' games reads this as milliseconds and caps
  // it at the server's time, so it has to come from the server's clock too.
  WriteRecords({{"LastOnline", TimestampText(ServerClock::GetServerTimestamp())},
                {"Image", playerProfile.Identity.ProfileImage},
                {"ImageOnMap", playerProfile.Identity.ImageOnMap}},
               Backend::Permission::Public);
}

void NetRecords::SavePrivateData(const PlayerProfileComponent& playerProfile) {
  WriteRecords({{"Backpack", SerializeNetworkObject(playerProfile.Inventories.Backpack)},
                {"Stash", SerializeNetworkObject(playerProfile.Inventories.Stash)},
                {"Encounters", SerializeNetworkObject(playerProfile.Places.Encounters)},
                {"Quest", SerializeNetworkObject(playerProfile.Quests.Grimoire)}},
               Backend::Permission::Private);
}

void NetRecords::WriteRecords(Backend::Texts records, Backend::Permission permission,
                              std::function<void(const Backend::Done&)> onWritten) {
  for (auto& [name, content] : records) {  // a tester can build more than the backend takes
    // A public text that is too long is emptied, so that the other records of the same request
    // still get through. One of exactly longestPublicRecord passes, one more character empties it.
    // Private texts are sent at whatever length they have.
    if (permission == Backend::Permission::Public && std::ssize(content) > Backend::longestPublicRecord)
      content.clear();
  }
  // A refused write puts the whole connection into its error state, whichever record was the
  // cause.
  connection_.Send(Backend::UpdateUserData{std::move(records), permission}, std::move(onWritten),
                   [this](const Backend::Error& error) {
                     Engine::Log::Error("NetManager: {0}", error.Report());
                     connection_.EnterErrorState();
                   });
}

void NetRecords::LoadProfile() {
  // The switch governs loading; SaveProfile doesn't look at it.
  if (!SaveToBackend) return SLog::Log(LogCat::Backend, "Loading from the backend is disabled.");
  if (didLoadFromBackend_) return;  // the device is ahead by now
  connection_.Send(Backend::GetUserData{connection_.BackendID()},
                   std::bind_front(&NetRecords::OnProfileRecordsFetched, this),
                   connection_.Logging("Got error retrieving user data: "));
}

void NetRecords::OnProfileRecordsFetched(const std::optional<Backend::Texts>& records) {
  // Set before the content is looked at, so an answer without records, or with unreadable ones,
  // also counts as the load of this run. A request that fails doesn't get here, and a later call
  // may try again.
  didLoadFromBackend_ = true;
  if (!records) return Engine::Log::Warning("Missing fields in profile!");
  for (const auto& [key, value] : *records) {
    // Each record takes effect at once and nothing is rolled back. If "Faction" is applied and
    // "Base" then can't be read, the new faction stays, the records after it are skipped and
    // OnSaveLoaded isn't raised. An unreadable "Stash" is passed over, and the loop goes on.
    try {
      ApplyRecord(Profile(), key, value);
    } catch (const Engine::JsonError& error) {
      Engine::Log::Error("NetManager: The record {0} can't be read: {1}", key, error.what());
      if (key != "Stash") return;
    }
  }
  OnSaveLoaded.Raise();
}

// Keys without a branch, such as "Quest" or "Level", are ignored, and the device's own values
// stay.
void NetRecords::ApplyRecord(PlayerProfileComponent& profile, std::string_view key, const std::string& value) const {
  if (key == "Faction") {
    profile.Identity.FactionID = value;
  } else if (key == "Name") {
    profile.Identity.ApplyChangePlayerName(value);
  } else if (key == "Season") {
    profile.Identity.FactionSeasonID = value;
  } else if (key == "Stash") {
    profile.Inventories.OnStashDeserialize(ReadList<CategoryInventory>(value));
  } else if (key == "Backpack") {
    profile.Inventories.OnBackpackDeserialize(ReadList<CategoryInventory>(value));
  } else if (key == "Encounters") {
    profile.Places.Encounters = ReadList<EncounterInstance>(value);
  } else if (key == "Base" || key == "Buildings") {
    // SavePublicData writes "Base"; "Buildings" is accepted as another key for the same list. If
    // both are there, the later one wins.
    profile.Homebase.Buildings = ReadList<HomebaseItemInstance>(value);
  }
}

template <class T>
std::vector<std::shared_ptr<T>> NetRecords::ReadList(const std::string& record) const {
  auto list = DeserializeNetworkObject<std::vector<std::shared_ptr<T>>>(record);
  // Code that walks the profile's lists follows the pointers, so empty ones are taken out here. A
  // text that doesn't fit throws before this, and OnProfileRecordsFetched catches it.
  std::erase(list, nullptr);
  return list;
}

}  // namespace Game
