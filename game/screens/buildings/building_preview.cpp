#include "game/screens/buildings/building_preview.h"

#include "game/core/async/more_async.h"
#include "game/data/records/buildings/homebase_item_data.h"
#include "game/data/records/items/category_definition_data.h"
#include "game/homebase/buildings/building_kind.h"
#include "game/screens/items/preview/ui_3d_display_objects.h"

namespace Game {

// The rig has no place for towers and walls: they stand where furnishings do.
void ShowBuildingPreview(const HomebaseItemData& building) {
  auto* rig = UI_3dDisplayObjects::Find();
  if (!rig) return;
  CategoryData* family =
      KindOf(&building) == BuildingKind::Decoration ? building.Category() : CategoryRoles().Furnishing();
  MoreAsync::FireAndForgetTask(rig->SpawnPrefab(building.SpawnPrefab(), family));
}

void ClearBuildingPreview() {
  if (auto* rig = UI_3dDisplayObjects::Find()) rig->ClearRT();
}

}  // namespace Game
