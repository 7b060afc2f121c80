// The commands for time, the save file, experience and buildings.
#include "engine/base/find.h"
#include "engine/reflect/commands.h"
#include "game/core/dates/calendar.h"
#include "game/data/cells/value_cells.h"
#include "game/data/meta_data_manager_component.h"
#include "game/data/records/items/category_data.h"
#include "game/data/tables/building_tables.h"
#include "game/data/tables/price_tables.h"
#include "game/debug/commands/suggestions.h"
#include "game/debug/console/debug_menu_component.h"
#include "game/profile/buildings/homebase_item_instance.h"
#include "game/profile/buildings/player_construction.h"
#include "game/profile/buildings/player_homebase.h"
#include "game/profile/clock/server_clock.h"
#include "game/profile/player/player_experience.h"
#include "game/profile/player_profile_component.h"
#include "game/profile/save/player_save.h"
#include "game/profile/store/player_shop.h"

namespace Game {
namespace {

// A day that the later month lacks becomes its last.
Engine::DateTime MonthsLater(Engine::DateTime time, std::chrono::months months) {
  // Only the date is moved. The difference in whole days is added to the time at the end, so the
  // time of day stays as it was.
  const std::chrono::year_month_day date = CalendarDay(time);
  // Adding months keeps the number of the day, even where the new month has no such day. ok()
  // finds that out.
  std::chrono::year_month_day later = date + months;
  // From 31 January of a common year, one month gives 31 February, which becomes 28 February, and
  // 28 days are added. From 29 February, 12 months lead to 28 February of the next year, 365 days
  // on.
  if (!later.ok()) later = later.year() / later.month() / std::chrono::last;
  return time + (std::chrono::sys_days(later) - std::chrono::sys_days(date));
}

void Debug_SkipTime(std::string unit, int amount) {
  // Read once, so the unit is added to a single moment. A unit that matches none of the lines
  // below leaves the clock alone.
  const Engine::DateTime now = ServerClock::GetServerTime();
  if (unit == "seconds") ServerClock::SkipServerTime(now + std::chrono::seconds(amount));
  if (unit == "minutes") ServerClock::SkipServerTime(now + std::chrono::minutes(amount));
  if (unit == "hours") ServerClock::SkipServerTime(now + std::chrono::hours(amount));
  if (unit == "days") ServerClock::SkipServerTime(now + std::chrono::days(amount));
  // "mounths" is the spelling that TimeCategoryAutoComplete offers. The two must be changed
  // together, or the suggestion would do nothing.
  if (unit == "mounths") ServerClock::SkipServerTime(MonthsLater(now, std::chrono::months(amount)));
  // Years turn into months without rounding, 2 into 24, so the rule for a missing last day covers
  // 29 February here too.
  if (unit == "years") ServerClock::SkipServerTime(MonthsLater(now, std::chrono::years(amount)));
}

Suggestions TimeCategoryAutoComplete() {
  return {"seconds", "minutes", "hours", "days", "mounths", "years"};
}

void Debug_SkipTimerHCCost(std::string time) {
  // Only works out the price and logs it; no timer is skipped and nothing is paid.
  const int cost = MetaData().Prices.SkipTimerHCCost(StringToTimerDurationConverter::ConvertDurationToSec(time));
  Engine::Log::Information("Skipt cost {0} HC for a timer of {1}", cost, time);
}

Suggestions SkipTimerHCCostAutoComplete() {
  return {"1s", "10s", "30s", "1m", "10m", "30m", "1h", "10h", "20h", "1d", "4d", "1w", "5w", "10w"};
}

void Debug_ResetLastTimeWatchedAd() {
  // Sets the time to the present moment of the server's clock, not to an empty value, so the last
  // ad counts as watched just now.
  Profile().Shop.LastTimeWatchedAd = ServerClock::GetServerTime();
}

void Debug_SaveProfile() {
  // Nothing is written by this function itself; the saving is left to the profile.
  Profile().MarkProfileAsChanged(-1);
}

void Debug_PrintSaveFile() {
  // Information takes a pattern with places such as {0} as its first argument. The save file is
  // text with braces of its own, so it goes through Write.
  Engine::Log::Write(Engine::LogLevel::Information, Profile().Save.GetSaveAsString());
}

void Debug_AddXP(int amount) {
  Profile().Experience.AddXP(amount);
}

void Debug_UpgradeSelectedBuilding() {
  // The menu holds the building weakly, so the lock may come back empty when it is gone or none
  // was selected.
  const auto building = DebugMenuComponent::SelectedBuilding().lock();
  // Turns away an empty pointer as well as a building that isn't among the player's own, since
  // neither is in the list.
  if (std::ranges::count(Profile().Homebase.Buildings, building) == 0) return;
  Profile().Construction.Force_UpgradeBuilding(building, /*instant=*/true);
  // The selection is cleared once it has been used, so a second call needs a new one. The local
  // pointer keeps the building alive for the log line that follows.
  DebugMenuComponent::SelectedBuilding().reset();
  Engine::Log::Information("[Debug Cheats] - Upgrade selected building:{0} at level:{1}", building->ID(),
                           building->Level());
}

void Debug_UpgradePlayerBuilding(std::string buildingSubCategoryID, int level) {
  const auto building = Engine::FirstOrNone(Profile().Homebase.Buildings, [&](const auto& any) {
    // Upper and lower case don't matter. Buildings without a subcategory are skipped, which is why
    // the code below can use it without a test. Of several buildings that match, the first is
    // upgraded.
    return any->SubCategory() && Engine::ToLower(any->SubCategory()->ID()) == Engine::ToLower(buildingSubCategoryID);
  });
  if (!building) return;
  // A negative level stands for the next one: with the building at level 3, -1 becomes 4. Zero is
  // looked up as it is.
  if (level < 0) level = building->Level() + 1;
  // A level with no record, such as one above the highest, gives null, and the building stays
  // unchanged.
  if (HomebaseItemData* record = MetaData().Buildings.GetBuildingBySubCategory(building->SubCategory(), level)) {
    Profile().Construction.Force_UpgradeBuilding(building, /*instant=*/true, record);
  }
}

std::span<const Engine::Command> ProgressCommands() {
  using Engine::CommandFor;
  // The buildings' subcategories are gathered in a lambda, so they are those the player has when
  // hints are asked for, not when the table was first built.
  static const Engine::Command commands[] = {
      CommandFor<&Debug_SkipTime>("SkipTime", "skip current time",
                                  {{"subCategory", &TimeCategoryAutoComplete}, {"amount"}}),
      CommandFor<&Debug_SkipTimerHCCost>("SkipTimerHCCost", "", {{"time", &SkipTimerHCCostAutoComplete}}),
      CommandFor<&Debug_ResetLastTimeWatchedAd>("ResetLastTimeWatchedAd"),
      CommandFor<&Debug_SaveProfile>("saveprofile", "Force the profile to save right now."),
      CommandFor<&Debug_PrintSaveFile>("PrintSaveFile", "Print the save file in log"),
      CommandFor<&Debug_AddXP>("AddXP", "", {{"amt"}}),
      CommandFor<&Debug_UpgradeSelectedBuilding>("UpgradeSelectedBuilding", "Upgrade selected building"),
      CommandFor<&Debug_UpgradePlayerBuilding>(
          "UpgradePlayerbuilding", "Upgrade a building that a player has",
          {{"buildingSubCategoryID", [] { return SuggestSubCategories(Profile().Homebase.Buildings); }}, {"level"}}),
  };
  return commands;
}

const Engine::CommandList progressCommandList(&ProgressCommands);

}  // namespace
}  // namespace Game
