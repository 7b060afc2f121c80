/*
 * Opens loot tables and gachas on request and gives the player what comes out, drawing either here
 * or through the backend. The local commands finish within the call. The online ones start a
 * coroutine and return at once, and the wait, the failure message and the handing over all happen
 * inside it. Drawing alone gives nothing: the items reach the player through RewardContext, and
 * the popup is shown afterwards.
 */
#include "game/items/gacha/loot_commands.h"

#include "engine/base/log.h"
#include "engine/reflect/commands.h"
#include "game/core/async/more_async.h"
#include "game/core/localization/localization_manager.h"
#include "game/data/meta_data_manager_component.h"
#include "game/data/tables/draw_tables.h"
#include "game/items/gacha/gacha.h"
#include "game/items/gacha/gacha_group.h"
#include "game/items/gacha/reward_popups.h"
#include "game/items/loot/loot_tables.h"
#include "game/items/loot/reward_context.h"

namespace Game {

static const Engine::CommandList lootCommandList(&LootCommands::All);

// The arrays are static because the returned span only points at them. They are built on the first
// call, so lootCommandList can be given the function's address before they exist.
std::span<const Engine::Command> LootCommands::All() {
  static const char* const openGacha = "Open the given gacha and add items into player backpack";
  static const Engine::CommandParameter gacha[] = {
      {"gachaID", &GachaAutoComplete}, {"playerLevel"}, {"encounterLevel"}};
  static const Engine::Command commands[] = {
      Engine::CommandFor<&Debug_OpenLootTable>(
          "OpenLootTable", "Open the given loot table and add items into player backpack",
          {{"tableID", &LootTableAutoComplete}, {"playerLevel"}, {"encounterLevel"}}),
      Engine::CommandFor<&Debug_OpenGacha>("OpenGacha", openGacha, gacha),
      Engine::CommandFor<&Debug_OpenGachaOnline>("OpenGachaOnline", openGacha, gacha),
  };
  return commands;
}

// Gacha ids pass as well as those of meta loot tables. A failure is logged here, so callers just
// return.
static bool IsKnownTable(const std::string& tableID) {
  const bool isKnown = Gacha::IsGacha(tableID) || MetaData().Loot.IsMetaLootTable(tableID);
  if (!isKnown) Engine::Log::Error("The id:[{0}] cannot be found in loot tables data", tableID);
  return isKnown;
}

static void Receive(const LootList& loot, const std::vector<GachaRewardData>& gachaRewards) {
  RewardsLootParam rewards{.gachaRewardDatas = gachaRewards};
  for (const auto& [item, quantity] : loot) {
    // This filters only what the popup lists. Loot of 3 usable items and 50 of something else
    // shows the 3, yet the next step hands over both.
    if (dynamic_cast<UsableItemData*>(item)) rewards.resourcesList.AddItem(item, quantity);
  }
  RewardContext().TryAddItemIntoBackpackAndStash(loot);
  for (const GachaRewardData& reward : gachaRewards) RewardContext().TryAddItemIntoBackpackAndStash(reward.LootList);
  RewardPopups().ShowRewards(rewards);
}

void LootCommands::Debug_OpenLootTable(std::string tableID, int playerLevel, int encounterLevel) {
  if (tableID.empty() || !IsKnownTable(tableID)) return;
  // The group is held here because the draw gets only a reference to it.
  const std::shared_ptr<LootTableGroup> group = MetaData().Loot.LoadTable(tableID, playerLevel, encounterLevel);
  const LootList loot = MetaData().Loot.DrawFromLootTables(*group, playerLevel, encounterLevel);
  Receive(loot, Gacha::ExtractGachaFromLootTable(loot).GachaRewards);
}

// Stricter than IsKnownTable: the id of a plain loot table is logged and refused here.
void LootCommands::Debug_OpenGacha(std::string gachaID, int playerLevel, int encounterLevel) {
  if (gachaID.empty()) return;
  if (!Gacha::IsGacha(gachaID)) {
    Engine::Log::Error("The gacha id:[{0}] cannot be found in gachadata", gachaID);
    return;
  }
  const GachaRewardData reward = *Gacha::DrawFromGacha(gachaID, playerLevel, encounterLevel);
  RewardContext().TryAddItemIntoBackpackAndStash(reward.LootList);
  RewardPopups().ShowRewards({.LootList = reward.LootList,
                              .Title = reward.Data->TitleLocalized(),
                              .Description = reward.Data->MessageLocalized()});
}

// What the backend answers; none when it fails, which the player is told. The screens are blocked meanwhile.
template <class T>
static Engine::Task<std::optional<T>> AwaitBackend(Engine::Task<T> draw) {
  // Declared outside the try so that it stays empty after an exception, and both outcomes go on to
  // hide the wait.
  std::optional<T> answer;
  RewardPopups().ShowServerWait();
  try {
    answer = co_await draw;
  } catch (const std::exception& error) {
    Engine::Log::Error("The backend didn't draw: {0}", error.what());
  }
  // This has to come before the failure popup, which the player couldn't touch while the wait is
  // shown.
  RewardPopups().HideServerWait();
  if (!answer) {
    RewardPopups().ShowFailure(LocalizationManager::Localize("UI_Title_PurchaseFailed"),
                               LocalizationManager::Localize("UI_Store_CouldNotBeCompleted"));
  }
  co_return answer;
}

using LootAndGachas = std::pair<LootList, std::vector<GachaRewardData>>;
// The loot must be drawn first, since its boxes are what the second request opens. Both requests
// form one task, so the player sees one wait and at most one failure. If opening the boxes fails,
// the loot that was already drawn isn't handed over either.
static Engine::Task<LootAndGachas> DrawAndOpen(std::string tableID) {
  const LootList loot = co_await MetaData().Loot.DrawFromLootTablesAsync({}, tableID);
  co_return LootAndGachas(loot, co_await Gacha::ExtractGachaFromLootTableAsync({}, loot));
}

// The id is taken by value because the command that starts this coroutine returns while it may
// still be waiting, and a reference would then dangle.
static Engine::Task<> OpenLootTableOnline(std::string tableID) {
  const std::optional<LootAndGachas> opened = co_await AwaitBackend(DrawAndOpen(tableID));
  if (opened) Receive(opened->first, opened->second);
}

static Engine::Task<> OpenGachaOnline(std::string gachaID, int playerLevel, int encounterLevel) {
  const std::optional<GachaRewardData> reward =
      co_await AwaitBackend(Gacha::DrawFromGachaRemote(gachaID, playerLevel, encounterLevel));
  if (!reward) co_return;
  RewardContext().TryAddItemIntoBackpackAndStash(reward->LootList);
  // The reward is passed on whole, without reading a title from its record as the local command
  // does, because the box may be unknown here.
  RewardPopups().ShowGachaReward(*reward);
}

void LootCommands::Debug_OpenLootTableOnline(std::string tableID) {
  if (tableID.empty() || !IsKnownTable(tableID)) return;
  MoreAsync::FireAndForgetTask(OpenLootTableOnline(std::move(tableID)));
}

// Unlike Debug_OpenGacha, this doesn't check the id against the local data, so a gacha that only
// the backend knows can still be opened.
void LootCommands::Debug_OpenGachaOnline(std::string gachaID, int playerLevel, int encounterLevel) {
  if (gachaID.empty()) return;
  MoreAsync::FireAndForgetTask(OpenGachaOnline(std::move(gachaID), playerLevel, encounterLevel));
}

// Suggests only meta loot tables, although the check on the typed id accepts gachas too.
std::vector<std::string> LootCommands::LootTableAutoComplete() {
  std::vector<std::string> ids;
  for (const MetaLootTableData* row : AllRows(MetaData().Draws.MetaLootTableDatas)) ids.push_back(row->MetaID());
  return ids;
}

std::vector<std::string> LootCommands::GachaAutoComplete() {
  std::vector<std::string> ids;
  for (const GachaData* gacha : AllRows(MetaData().Draws.GachaData)) ids.push_back(gacha->ID());
  return ids;
}

}  // namespace Game
