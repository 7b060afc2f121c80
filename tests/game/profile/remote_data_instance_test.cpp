/*
 * Checks which row of game data a map region listens to, by changing rows after the region was
 * given another one or none, and what it still answers once its row has been destroyed.
 */
#include "game/data/tables/world_map_tables.h"
#include "game/profile/map/map_region_instance.h"
#include "player_state_fixture.h"

namespace Game {
namespace {

using RowWatcher = PlayerStateFixture;

TEST_F(RowWatcher, WatchesOnlyTheRowThatItWasGivenLast) {
  MapRegionData& first = *Data().WorldMap.GetRegionData("Alderfold");
  MapRegionData& second = *Data().WorldMap.GetRegionData("Rimeheath");
  MapRegionInstance region(first);
  region.AssignData(&second);
  first.TriggerDataChanged();
  EXPECT_FALSE(region.HasChanged());
  second.TriggerDataChanged();
  EXPECT_TRUE(region.HasChanged());

  region.ResetChangeStatus();
  // Null ends the watching but does not take the row away: Data still answers with the last one.
  region.AssignData(nullptr);
  second.TriggerDataChanged();
  EXPECT_FALSE(region.HasChanged());
  EXPECT_EQ(region.Data(), &second);
}

TEST_F(RowWatcher, OutlivesARowThatGoesAndKeepsOneOfItsOwn) {
  auto row = std::make_shared<MapRegionData>();
  row->SetID("Mirage");
  MapRegionInstance borrowing(*row);
  auto owning = std::make_unique<MapRegionInstance>();
  // The exchange empties row, so the test itself keeps no reference. The reset below is then what
  // ends the row, and the borrowing region has to notice it.
  owning->AssignData(std::exchange(row, nullptr));
  EXPECT_FALSE(borrowing.IsInvalid());
  owning.reset();
  EXPECT_TRUE(borrowing.IsInvalid());
  EXPECT_EQ(borrowing.DataID(), "Mirage");
}

}  // namespace
}  // namespace Game
