#include "game/levels/exits/teleport_box.h"

#include "engine/async/waits.h"
#include "engine/physics/colliders.h"
#include "engine/scene/contact.h"
#include "game/characters/character/character_component.h"
#include "game/presentation/sound/sound_manager.h"

namespace Game {

// Other players go their own ways: one who steps out must not stop the time of who stays.
static CharacterComponent* OwnPlayer(const Engine::Contact& contact) {
  auto* character = contact.Other.Get<CharacterComponent>();
  return character && character->IsMainCharacter() ? character : nullptr;
}

void TeleportBox::OnContactBegan(const Engine::Contact& contact) {
  CharacterComponent* character = OwnPlayer(contact);
  if (!character || wasEntered) return;
  wasEntered = true;
  if (Trigger == TypeOfTrigger::GoSpawningPlace) SendToRespawnPlace(*character);
  if (Trigger == TypeOfTrigger::BackHomeBase) (void)StartRoutine(ExitTimer(*character));
}

void TeleportBox::OnContactEnded(const Engine::Contact& contact) {
  if (!OwnPlayer(contact)) return;
  wasEntered = false;
  VFXTimerManagement(/*start=*/false);
  StopRoutines();
  onCancelExit.Raise(*this);
}

void TeleportBox::SendToRespawnPlace(CharacterComponent& character) {
  if (!RespawnPlace) return;
  if (auto* arrival = RespawnPlace->Get<TeleportBox>()) arrival->wasEntered = true;  // or it would send him back
  character.TeleportCharacter(RespawnPlace->Transform.Position());
}

// "Auto" crosses it on its way from one thing to the next.
static bool IsPassing(const CharacterComponent& character) {
  return character.IsAutoplay() && !character.WayOut.IsTaken();
}

// Who falls in the box leaves only if a friend raises him.
Engine::Routine TeleportBox::ExitTimer(Engine::Ref<CharacterComponent> character) {
  while (character && IsPassing(*character)) co_await Engine::NextFrame{};
  onStartExit.Raise(*this);
  VFXTimerManagement(/*start=*/true);
  co_await Engine::Seconds(secondsToLeave);
  while (character && character->IsDead()) co_await Engine::NextFrame{};
  if (SoundManager* sound = FindGameSound()) sound->PlayExitEncounter();
  wasEntered = false;
  VFXTimerManagement(/*start=*/false);
  ComeBackToWorld.Raise();
}

void TeleportBox::DisableTeleport() {
  Box->SetEnabled(false);
  wasEntered = false;
  if (stayVFX && FillVFX) {
    stayVFX->SetActive(false);
    FillVFX->SetActive(false);
  }
  StopRoutines();
}

void TeleportBox::EnableTeleport() {
  if (Box->IsEnabled()) return;
  Box->SetEnabled(true);
  VFXTimerManagement(/*start=*/false);
}

void TeleportBox::VFXTimerManagement(bool start) {
  if (!Box->IsEnabled() || !stayVFX || !FillVFX) return;
  stayVFX->SetActive(!start);
  FillVFX->SetActive(start);
}

}  // namespace Game
