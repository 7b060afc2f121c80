#pragma once

// The model that turns in the building screens.
namespace Game {

class HomebaseItemData;

void ShowBuildingPreview(const HomebaseItemData& building);
void ClearBuildingPreview();

}  // namespace Game
