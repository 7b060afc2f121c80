/*
 * Gives testers console commands that change the running game's profile: choosing a faction,
 * adding currency, deleting the save. The handlers keep no state of their own; they reach the
 * profile through Profile(), so one must exist before any of them runs. Currency and reset
 * commands do their work directly, while a faction change is started as a task that nobody waits
 * for. RunTest drives the save through a whole round in a fixed order.
 */
#include "game/profile/profile_commands.h"

#include "engine/base/log.h"
#include "engine/reflect/commands.h"
#include "game/core/async/more_async.h"
#include "game/data/meta_data_manager_component.h"
#include "game/data/records/characters/faction_data.h"
#include "game/data/records/items/resource_data.h"
#include "game/data/tables/resource_tables.h"
#include "game/data/tables/world_map_tables.h"
#include "game/network/net_manager.h"
#include "game/network/seasons/net_seasons.h"
#include "game/profile/player/player_identity.h"
#include "game/profile/player_profile_component.h"
#include "game/profile/save/player_save.h"
#include "game/profile/stock/player_resources.h"
#include "game/profile/stock/player_stock.h"

namespace Game {

static const Engine::CommandList profileCommandList(&ProfileCommands::All);

std::span<const Engine::Command> ProfileCommands::All() {
  // Built on the first call, so the array doesn't depend on the order in which globals of
  // different files are initialised.
  static const Engine::Command commands[] = {
      Engine::CommandFor<&Debug_SelectFaction>("SelectFaction", "Select a faction by id",
                                               {{"id", &FactionAutoComplete}}),
      Engine::CommandFor<&Debug_AddWater>("AddWater", "Add the specified number of water", {{"amount"}}),
      Engine::CommandFor<&Debug_AddHardCurrency>("AddHC", "Add the specified number of hard currency", {{"amount"}}),
      Engine::CommandFor<&Debug_ResetProfile>("ResetProfile", "Reset Profile (Delete save files)"),
  };
  return commands;
}

// Logs the faction that the profile holds after the task, not the one asked for.
static Engine::Task<> SelectFaction(const FactionData* faction) {
  co_await Profile().Identity.SetFactionTask(Profile().CancellationToken(), faction, "");
  Engine::Log::Information("New faction set to: {0}", Profile().Identity.FactionID);
}

void ProfileCommands::Debug_SelectFaction(std::string id) {
  MoreAsync::FireAndForgetTask(SelectFaction(MetaData().WorldMap.GetFaction(id)));
}

std::vector<std::string> ProfileCommands::FactionAutoComplete() {
  std::vector<std::string> ids;
  for (const FactionData* faction : MetaData().WorldMap.GetAllFactions()) ids.push_back(faction->ID());
  return ids;
}

// Answers how much the player has then.
static int GiveCurrency(ResourceData* currency, int amount) {
  // The int -2147483648 has no positive counterpart, so the sign is dropped as a double; -50 adds
  // 50.
  Profile().Stock.TryAddItemIntoBackpackAndStash(currency, Engine::ToInteger(std::abs(static_cast<double>(amount))));
  // Currencies lie in the purse, which this stash query counts too. What found no room is dropped
  // above, so the total can grow by less than the amount.
  return Profile().Resources.GetStashResourceQuantity(currency);
}

void ProfileCommands::Debug_AddWater(int amount) {
  Engine::Log::Information("New WaterAmount: {0}", GiveCurrency(MetaData().Resources.WaterCurrency, amount));
}

void ProfileCommands::Debug_AddHardCurrency(int amount) {
  Engine::Log::Information("New HardCurrencyAmount: {0}", GiveCurrency(MetaData().Resources.HardCurrency, amount));
}

void ProfileCommands::Debug_ResetProfile() {
  // The profile stays in memory, and a later save would write the file again.
  Profile().Save.DeleteProfileSave(/*disableSaving=*/true);
  if (auto* net = FindNet()) net->Seasons.ResetSeason();
  Engine::Log::Information("Profile deleted");
}

// Saving comes before loading so that there is a file to read. Deleting leaves saving on here,
// unlike Debug_ResetProfile.
void ProfileCommands::RunTest() {
  Profile().Save.UpdateVersion();
  Profile().Save.CheckVersion();
  Profile().Save.SaveToStorage();
  Profile().Save.LoadFromStorage();
  Profile().Save.DeleteProfileSave(/*disableSaving=*/false);
  TestSetFaction();
}

// The request is done with the record before it makes its pause.
void ProfileCommands::TestSetFaction() {
  FactionData faction;
  faction.SetID("UnitTest");
  faction.SetEnabled(true);
  MoreAsync::FireAndForgetTask(Profile().Identity.SetFactionTask(Profile().CancellationToken(), &faction, ""));
}

}  // namespace Game
