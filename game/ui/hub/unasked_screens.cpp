/*
 * Lets screens that open by themselves take turns. TurnOf puts a place into the line of its kind,
 * then checks each frame that the HUD is alone and that this place is the next.
 */
#include "game/ui/hub/unasked_screens.h"

#include <algorithm>
#include <map>

#include "engine/async/waits.h"
#include "engine/base/game_static.h"
#include "engine/base/linked_list.h"
#include "game/loading/scene_changer.h"
#include "game/ui/hub/ui_manager.h"

namespace Game {
namespace {

struct Waiting : Engine::Link {};

using Line = Engine::LinkedList<Waiting>;
Engine::GameStatic<std::map<Unasked, Line>> lines;

// During a change of scene it would go with the old UI, unseen.
bool IsHudAlone() {
  // The test for a hub comes first, since all the others need one.
  if (!FindHub() || !Hub().IsLoaded || SceneChanger().IsLoading()) return false;
  const Menu* hud = Menus().Top();
  const bool isPlacingBuilding = hud && hud->FreezeVisibility;
  return Menus().Count() <= 1 && !isPlacingBuilding && Menus().GetActionCount() == 0 &&
         !Hub().TopInputBlocker->IsActiveSelf() && !IsPlayerWriting();
}

bool IsNext(const Waiting& screen) {
  // The map is sorted by the enum, so PlaceReached goes before News. A line with a place is always
  // found, because TurnOf adds its own before asking.
  const auto first = std::ranges::find_if(*lines, [](const auto& line) { return !line.second.IsEmpty(); });
  return first->second.Front() == &screen;
}

}  // namespace

bool IsPlayerWriting() {
  return Hub().ChatInterface && Hub().ChatInterface->IsWriting();
}

Engine::Task<> TurnOf(Unasked screen) {
  Waiting place;
  (*lines)[screen].Add(place);
  while (!IsHudAlone() || !IsNext(place)) co_await Engine::NextFrame{};
}

}  // namespace Game
