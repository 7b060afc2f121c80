/*
 * Looks up the two roots by their tags and keeps each in a static of its own, which the templates
 * in the header then ask for components.
 */
#include "game/homebase/scene/components_accessors.h"

#include "engine/base/game_static.h"
#include "engine/scene/scene.h"

namespace Game {

static Engine::GameStatic<Engine::Ref<Engine::GameObject>> knownHomebaseRoot, knownWorldMapRoot;

static const Engine::GameObject* RememberedRoot(Engine::Ref<Engine::GameObject>& known, std::string_view tag) {
  // Only a success is kept: while nothing is found, each call searches again.
  if (!known) known = Engine::Scenes::FindTagged(tag);
  return known.Get();
}

const Engine::GameObject* HomebaseComponentsAccessor::Root() {
  return RememberedRoot(*knownHomebaseRoot, "Homebase");
}

const Engine::GameObject* WorldMapComponentsAccessor::Root() {
  return RememberedRoot(*knownWorldMapRoot, "WorldMap");
}

}  // namespace Game
