/*
 * Names the two keys of the version file; existing files are read by them, so they must not
 * change.
 */
#include "game/profile/save/version_component.h"

#include "engine/reflect/description.h"

namespace Game {

static const Engine::Described<VersionComponent> versionComponentClass("Game.VersionComponent");

void VersionComponent::Describe(Engine::ClassDescription<VersionComponent>& about) {
  about.Field<&VersionComponent::MajorVersion>("MajorVersion").Field<&VersionComponent::MinorVersion>("MinorVersion");
}

}  // namespace Game
