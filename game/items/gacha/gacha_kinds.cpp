/*
 * Registers the chance-only kind and the set of kinds with reflection, and maps a gacha type to
 * the object of that kind. The objects are members of the set, so a pointer that Find returns is
 * good only as long as the set itself.
 */
#include "game/items/gacha/gacha_kinds.h"

#include "engine/reflect/description.h"

namespace Game {

static const Engine::Described<GachaDefault> gachaDefault("Game.GachaDefault");
static const Engine::Described<GachaKinds> gachaKinds("Game.GachaKinds");

void GachaDefault::Describe(Engine::ClassDescription<GachaDefault>& about) {
  about.SavesOnlyMarked();
}

void GachaKinds::Describe(Engine::ClassDescription<GachaKinds>& about) {
  about.SavesOnlyMarked();
  about.Field<&GachaKinds::GachaDefault>("GachaDefault").Saved();
  about.Field<&GachaKinds::GachaBox>("GachaBox").Saved();
  about.Field<&GachaKinds::GachaGuaranteed>("GachaGuaranteed").Saved();
  about.Field<&GachaKinds::GachaGuaranteedReset>("GachaGuaranteedReset").Saved();
}

GachaBase* GachaKinds::Find(GachaType type) {
  switch (type) {
    case GachaType::Default:
      return &GachaDefault;
    case GachaType::Box:
      return &GachaBox;
    case GachaType::Guaranteed:
      return &GachaGuaranteed;
    case GachaType::GuaranteedReset:
      return &GachaGuaranteedReset;
  }
  // The switch has no default case, so a compiler can warn when a new type is added without its
  // own case.
  return nullptr;
}

}  // namespace Game
