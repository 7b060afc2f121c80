/*
 * Turns what happens in a level into calls on the sound manager. The camera part checks each frame
 * whether aggressive enemies are in view, the zone swaps the sound data of the lighting when the
 * main character crosses it, and the foot part plays a step for each foot event of the animator.
 */
#include "game/presentation/sound/level_sounds.h"

#include "engine/render/cameras/camera.h"
#include "game/characters/animation/character_animator_component.h"
#include "game/characters/character/character_component.h"
#include "game/characters/targeting/targetable_manager_component.h"
#include "game/data/records/characters/character_data.h"
#include "game/presentation/lighting_manager.h"
#include "game/presentation/sound/sound_manager.h"

namespace Game {

static bool SeesAny(const Engine::Camera& camera, const TargetQuery& targets) {
  for (const ITargetable* target : targets) {
    const Engine::Vector3 point = camera.WorldToViewport(target->Position());
    // A negative z lies behind the camera, where x and y could still seem to fit. The picture
    // spans 0 to 1 without its edges, so a target at (0.5, 1.2, 8) is out of view.
    if (point.z >= 0 && point.x > 0 && point.x < 1 && point.y > 0 && point.y < 1) return true;
  }
  return false;
}

bool ActionMusicCamera::CanPlayActionMusic() const {
  const auto* targets = FindTargetables();
  return targets && camera && SeesAny(*camera, targets->GetEnemyHaveAggro());
}

bool ActionMusicCamera::WaitBeforeStopActionMusic() const {
  const auto* targets = FindTargetables();
  return targets && camera && SeesAny(*camera, targets->GetTargetsOfClasses(TargetClass::Enemy));
}

void ActionMusicCamera::OnFrame() {
  if (CanPlayActionMusic() == isInAction_) return;
  isInAction_ = !isInAction_;
  // Ends a Toggle that is still waiting. Otherwise an enemy who returns within the delay would
  // have his music switched off by the older routine.
  StopRoutines();
  (void)StartRoutine(Toggle(isInAction_));
}

Engine::Routine ActionMusicCamera::Toggle(bool play) {
  // Looked at once, before the wait: enemies who leave during the delay do not shorten it. With no
  // enemy in view the music stops at once.
  if (!play && WaitBeforeStopActionMusic()) co_await Engine::Seconds{delayStopMusicAction};
  if (SoundManager* sound = FindGameSound()) sound->UpdateActionMusic(play);
}

// None unless it is the main character who has crossed.
static LightingManager* LightingHeardBy(const Engine::Contact& contact) {
  const auto* character = contact.Other.Get<CharacterComponent>();
  const SoundManager* sound = FindGameSound();
  return character && character->IsMainCharacter() && sound ? sound->LightManager.Get() : nullptr;
}

static void SoundLike(LightingManager& lighting, std::shared_ptr<SoundData> place) {
  // Must come before the update, which reads the sound data back from the lighting.
  lighting.SetSoundData(std::move(place));
  GameSound().UpdateSound(&lighting);
}

void ChangeMaterialSoundZone::OnContactBegan(const Engine::Contact& contact) {
  LightingManager* lighting = LightingHeardBy(contact);
  if (!lighting || !zoneSoundData) return;
  // Taken before the zone's own data replaces it. This overwrites an exit sound that was set by
  // hand, which therefore counts only when restoreOnExit is off.
  if (restoreOnExit) exitSoundData = lighting->SoundData();
  SoundLike(*lighting, zoneSoundData);
}

void ChangeMaterialSoundZone::OnContactEnded(const Engine::Contact& contact) {
  LightingManager* lighting = LightingHeardBy(contact);
  if (lighting && exitSoundData) SoundLike(*lighting, exitSoundData);
}

void FootSFX::OnCreated() {
  character_ = Object().Get<CharacterComponent>();
  character_->CharacterLoaded.Subscribe<&FootSFX::Init>(*this);
}

void FootSFX::Init() {
  // Listens for one load only, so that a later one does not subscribe to the foot events again.
  character_->CharacterLoaded.Unsubscribe<&FootSFX::Init>(*this);
  CharacterAnimatorComponent* animator = character_->CharacterAnimator();
  if (!animator) return;
  animator->OnFootEvent.Subscribe(*this, [this](Foot) {
    if (const CharacterData* data = character_->Data()) PlaySound(data->SFX_FootStep(), Object());
  });
}

void FootSFX::OnStop() {
  if (CharacterAnimatorComponent* animator = character_->CharacterAnimator()) animator->OnFootEvent.Unsubscribe(*this);
}

}  // namespace Game
