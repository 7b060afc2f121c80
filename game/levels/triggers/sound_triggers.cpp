/*
 * Plays a sound or switches miniboss music when a fitting character enters the collider, and
 * offers the music switch to behaviour graphs as well. The components keep a flag of having fired;
 * the graph task has none and acts at each execution.
 */
#include "game/levels/triggers/sound_triggers.h"

#include "engine/graph/graph_task.h"
#include "engine/reflect/described.h"
#include "engine/scene/contact.h"
#include "game/characters/character/character_component.h"
#include "game/presentation/sound/sound_manager.h"

namespace Game {

void TriggerSoundPlayer::OnContactBegan(const Engine::Contact& contact) {
  const auto* character = contact.Other.Get<CharacterComponent>();
  // Tested before the flag is set, so another character doesn't use up the single play.
  if (!character || character->TargetClass != TargetClass::Player || soundEvent.empty()) return;
  if (std::exchange(soundAlreadyPlayer_, true) && canBePlayedOnlyOnce) return;
  const SoundManager* sound = FindGameSound();
  // Without a sound manager or a listener it falls back to this object.
  PlaySound(soundEvent, PlayOnListener && sound && sound->listener ? *sound->listener : Object());
}

void TriggerMinibossSoundComponent::OnContactBegan(const Engine::Contact& contact) {
  const auto* character = contact.Other.Get<CharacterComponent>();
  // A visit while there is no sound manager leaves the flag unset, so a later one still works.
  if (!character || !character->IsMainCharacter() || !FindGameSound()) return;
  if (!std::exchange(isAlreadyTriggered_, true)) GameSound().UpdateMinibossMusic(play, minibossID);
}

// The same for a behaviour graph. It doesn't end by itself.
class TriggerMinibossSound final : public Engine::ActionTask {
 public:
  static void Describe(Engine::ClassDescription<TriggerMinibossSound>& about) {
    about.Base<Engine::ActionTask>()
        .Field<&TriggerMinibossSound::minibossID_>("minibossID")
        .Field<&TriggerMinibossSound::play_>("play");
  }

 private:
  void OnExecute() override {
    if (SoundManager* sound = FindGameSound()) sound->UpdateMinibossMusic(play_, minibossID_);
  }

  float minibossID_ = 0.5f;
  bool play_ = true;
};

static const Engine::Described<TriggerMinibossSound> triggerMinibossSoundClass("Game.TriggerMinibossSound");

}  // namespace Game
