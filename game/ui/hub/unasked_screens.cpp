#include "game/ui/hub/unasked_screens.h"

#include <algorithm>
#include <array>

#include "engine/async/waits.h"
#include "engine/base/game_static.h"
#include "engine/base/linked_list.h"
#include "game/loading/scene_changer.h"
#include "game/ui/hub/ui_manager.h"

namespace Game {
namespace {

struct Waiting : Engine::Link {};

using Line = Engine::LinkedList<Waiting>;
Engine::GameStatic<std::array<Line, static_cast<size_t>(Unasked::News) + 1>> lines;

// During a change of scene it would go with the old UI, unseen.
bool IsHudAlone() {
  if (!FindHub() || !Hub().IsLoaded || SceneChanger().IsLoading()) return false;
  return Menus().Count() <= 1 && Menus().GetActionCount() == 0 && !Hub().TopInputBlocker->IsActiveSelf();
}

bool IsNext(const Waiting& screen) {
  const auto first = std::ranges::find_if(*lines, [](const Line& line) { return !line.IsEmpty(); });
  return first->Front() == &screen;
}

}  // namespace

Engine::Task<> TurnOf(Unasked screen) {
  Waiting place;
  (*lines)[static_cast<size_t>(screen)].Add(place);
  while (!IsHudAlone() || !IsNext(place)) co_await Engine::NextFrame{};
}

}  // namespace Game
