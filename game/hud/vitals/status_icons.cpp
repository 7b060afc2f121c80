/*
 * Keeps one icon for each picture path, so that effects with the same picture share it.
 */
#include "game/hud/vitals/status_icons.h"

#include "engine/ui/graphics/image.h"
#include "game/ui/look/image_util.h"
#include "game/ui/look/motion_scaling.h"

namespace Game {

Engine::GameObject* StatusIcons::AddOrFind(const std::string& iconPath) {
  if (iconPath.empty()) return nullptr;
  // A new path gets an empty entry here, and the reference lets the new icon be stored in it
  // below.
  Engine::Ref<Engine::GameObject>& icon = iconStatusActive_[iconPath];
  if (icon) return icon.Get();
  icon = Engine::Instantiate(*GameplayEffectPrefab, &Object());
  ImageUtil::Show(icon->FindChild("Picture")->Get<Engine::Image>(), iconPath);
  return icon.Get();
}

void StatusIcons::Remove(const std::string& iconPath) {
  // The entry goes before the icon has shrunk away, so an effect that returns meanwhile gets a
  // fresh icon, not the vanishing one.
  const auto entry = iconStatusActive_.extract(iconPath);
  if (!entry || !entry.mapped()) return;
  Engine::GameObject& icon = *entry.mapped();
  icon.IsActive() ? icon.Get<MotionScaling>()->Disappear() : Engine::Destroy(icon);  // a hidden one can't shrink
}

}  // namespace Game
