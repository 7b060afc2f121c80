/*
 * Posts sounds by name for animation events and graph actions, and keeps an object turned like a
 * chosen source or the main camera. The names go straight to the sound engine, so the short names
 * of the interface are not translated here.
 */
#include "game/presentation/sound/sound_sources.h"

#include "engine/animation/animation_event.h"
#include "engine/reflect/description.h"
#include "engine/render/cameras/camera.h"
#include "engine/sound/sound.h"
#include "game/presentation/sound/sound_manager.h"

namespace Game {

static const Engine::AnimationEventReceiver<&AnimatorSoundEvent::OnAnimSoundEvent> animatorSoundEvent(
    "OnAnimSoundEvent");
static const Engine::Described<PlayOrStopSound> playOrStopSoundClass("Game.PlayOrStopSound");

void AnimatorSoundEvent::OnAnimSoundEvent(std::string name) {
  Engine::Sound::Post(name, Object());
}

void PlayOrStopSound::Describe(Engine::ClassDescription<PlayOrStopSound>& about) {
  about.Base<Engine::ActionTask>()
      .Field<&PlayOrStopSound::soundName>("soundName")
      .Field<&PlayOrStopSound::objectToPlaySound>("objectToPlaySound")
      .Field<&PlayOrStopSound::playInListener>("playInListener");
}

void PlayOrStopSound::OnExecute() {
  const SoundManager* sound = FindGameSound();
  // The listener is taken only from the sound manager. If that or the chosen object is absent,
  // nothing sounds, but the action still ends.
  const auto place = !playInListener ? objectToPlaySound.Get() : sound ? sound->listener : nullptr;
  if (place) Engine::Sound::Post(soundName, *place);
  EndAction();
}

void ListenerOrientation::OnFrame() {
  const Engine::Camera* camera = Engine::Camera::Main();
  // A set source goes before the camera; with neither, the last rotation stays.
  const Engine::GameObject* source = RotationSource ? RotationSource.Get() : camera ? &camera->Object() : nullptr;
  if (source) Object().Transform.SetRotation(source->Transform.Rotation());
}

}  // namespace Game
