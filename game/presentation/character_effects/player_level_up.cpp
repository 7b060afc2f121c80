/*
 * Keeps one instance of the effect under its object and replays it, with a sound, at each level-up
 * that the profile reports.
 */
#include "game/presentation/character_effects/player_level_up.h"

#include "engine/render/particles/particle_system.h"
#include "game/characters/character/character_component.h"
#include "game/presentation/sound/sound_manager.h"
#include "game/profile/player/player_experience.h"
#include "game/profile/player_profile_component.h"

namespace Game {

void PlayerLevelUp::OnStarted() {
  if (levelUpPrefab) {
    effect_ = Engine::Instantiate(*levelUpPrefab, &Object());
    effect_->Transform.SetLocalPosition(Engine::up);
  }
  if (!FindProfile()) return;
  Profile().Experience.OnPlayerLevelUp.Subscribe(*this, [this](const auto&) { Celebrate(); });
}

void PlayerLevelUp::Destroy() {
  if (FindProfile()) Profile().Experience.OnPlayerLevelUp.Unsubscribe(*this);
}

void PlayerLevelUp::Celebrate() const {
  // The event comes from the profile and not from a character, so copies of other players hear it
  // too and have to be sorted out here. An object without a character passes.
  if (const auto* character = Object().Get<CharacterComponent>(); character && !character->IsMine()) return;
  PlaySound(LevelUpSound, Object());
  if (auto* particles = effect_ ? effect_->Get<Engine::ParticleSystem>() : nullptr) particles->Play();
}

}  // namespace Game
