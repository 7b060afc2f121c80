/*
 * Each frame, finds the selected encounter on the world map and shows its distance from the base
 * and its debug text on a plate. It keeps no state, so the plate goes in the first frame in which
 * the option, the cheats or the selection is missing.
 */
#include "game/debug/console/encounter_overlay.h"

#include "engine/base/text.h"
#include "engine/scene/scene.h"
#include "engine/ui/text/text_label.h"
#include "game/network/client/net_configuration.h"
#include "game/network/net_manager.h"
#include "game/profile/cheat_flags.h"
#include "game/profile/map/encounter_instance.h"
#include "game/ui/look/ui_binder_component.h"
#include "game/worldmap/encounters/encounter_component.h"
#include "game/worldmap/world_map_component.h"

namespace Game {

static bool IsWanted() {
  const NetManager* net = FindNet();
  return Cheats().ShowEncounterInfo && net && net->Configuration.CheatsEnabled();
}

void EncounterOverlay::OnFrame() {
  const auto* map = IsWanted() ? Engine::Scenes::FindFirst<WorldMapComponent>() : nullptr;
  const EncounterComponent* marker = map ? map->SelectedEncounter.Get() : nullptr;
  // When this is true, map, marker and its instance are all there, and the lines below rely on it.
  const bool isShown = marker && marker->IsSelected() && marker->Instance();
  Plate->Object().SetActive(isShown);
  if (!isShown) return;

  Plate->targetObject = marker->Object();
  const float distance = map->GetDistanceFromBase(marker->Object().Transform.Position());
  Text->SetText(Engine::Format("Distance from Homebase: {0:0.00}\n{1}", distance, marker->Instance()->GetDebugInfo()));
}

}  // namespace Game
