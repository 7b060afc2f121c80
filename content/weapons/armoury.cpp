/*
 * Builds a weapon's template as a new child of its holder and hands back the behaviour found on
 * it.
 */
#include "content/weapons/armoury.h"

#include <stdexcept>

#include "engine/assets/catalogue.h"
#include "engine/scene/scene.h"
#include "game/weapons/behaviours/weapon_component.h"

namespace Game::Armoury {

WeaponComponent& AddWeapon(Engine::GameObject& holder, std::string_view name) {
  const auto weapon = Engine::Catalogue::Find<Engine::Template>("Weapons/" + std::string(name));
  // Checked before the child is made, so an unknown name leaves the holder as it was.
  if (!weapon) throw std::invalid_argument("There is no weapon " + std::string(name) + ".");
  Engine::GameObject& object = holder.AddChild(std::string(name));
  weapon->Build(object);
  return *object.Get<WeaponComponent>();
}

}  // namespace Game::Armoury
