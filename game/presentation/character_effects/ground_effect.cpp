/*
 * Prepares a character's ground effect in a fixed order: choose the address, attach the listener,
 * then load the prefab in the background. Handlers can therefore run while the prefab is still
 * null.
 */
#include "game/presentation/character_effects/ground_effect.h"

#include "game/characters/character/character_component.h"
#include "game/core/async/more_async.h"
#include "game/loading/asset_loader.h"
#include "game/presentation/lighting_manager.h"
#include "game/profile/map/player_outing.h"
#include "game/profile/player_profile_component.h"
#include "game/weapons/visuals/visual_character_loader_component.h"

namespace Game {

void GroundEffect::Init() {
  // Has to come before character_ is replaced, as it unsubscribes from the earlier one.
  OnStop();
  character_ = Object().Get<CharacterComponent>();
  if (!character_) return;
  lightingManager_ = Engine::Scenes::FindFirst<LightingManager>();
  Listen();
  MoreAsync::FireAndForgetTask(LoadVFX());
}

void GroundEffect::InitWithFSM() {
  if (FindProfile()) InitializeFor(Profile().Outing.CurrentEncounter());
}

void GroundEffect::InitializeFor(Encounter encounter) {
  if (!encounter) return;
  VFXTemplate = TemplateOf(*encounter).value_or(VFXTemplate);
  Init();
}

Engine::Task<> GroundEffect::LoadVFX() {
  // A copy, because Init may run again during the wait. If A is still loading when B is chosen,
  // A's result is dropped, even if it arrives last.
  const std::string address = VFXTemplate;
  std::shared_ptr<const Engine::Template> found;
  if (!address.empty()) found = co_await AssetLoader::GetAsync<Engine::Template>(address);
  if (address != VFXTemplate) co_return;  // another one was chosen meanwhile
  prefabVFX_ = found;
  OnLoaded();
}

bool GroundEffect::IsOutside() const {
  return lightingManager_ && !lightingManager_->isInside;
}

VisualAnchorsComponent* GroundEffect::Anchors() const {
  return character_ && character_->VisualCharacter() ? character_->VisualCharacter()->Anchors.Get() : nullptr;
}

}  // namespace Game
