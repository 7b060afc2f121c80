/*
 * Connects the player's profile to the portrait's widgets: name, level ring and health bar.
 * Experience events move the ring, and gear events lead to a new max health and a redrawn bar.
 * Health itself is not watched here: whoever changes it calls UpdateHealthbar. Gear events are
 * registered for in Show and given up in Hide, while the fades change only the opacity.
 */
#include "game/hud/vitals/vitals.h"

#include "engine/animation/tweens.h"
#include "engine/ui/ui_tweens.h"
#include "game/characters/character/main_character.h"
#include "game/core/services.h"
#include "game/effects/active_effects_container.h"
#include "game/items/inventories/equipped_gear_inventory.h"
#include "game/items/usable_item_instance.h"
#include "game/network/players/public_player_data.h"
#include "game/profile/map/player_outing.h"
#include "game/profile/player/player_experience.h"
#include "game/profile/player/player_identity.h"
#include "game/profile/player/player_instance.h"
#include "game/profile/player_profile_component.h"
#include "game/profile/stock/player_inventories.h"
#include "game/ui/hub/ui_manager.h"
#include "game/ui/look/optional_parts.h"
#include "game/ui/look/show_group.h"

namespace Game {

// The two amounts together make up the whole level: 30 gained and 70 still needed give 0.3. When
// both are zero the share is 0, not a division by zero.
static float ShareOfLevel(float currentXP, float neededXP) {
  return currentXP + neededXP > 0 ? currentXP / (currentXP + neededXP) : 0;
}

static float ShareOfLevel(const PlayerExperience& experience) {
  return ShareOfLevel(static_cast<float>(experience.CurrentXP()), static_cast<float>(experience.XPNeededToLevelUp()));
}

// None without a hub, or when the hub's widget is of another class.
Vitals* FindPlayerVitals() {
  const UIManager* hub = FindHub();
  return hub ? dynamic_cast<Vitals*>(hub->Vitals.Get()) : nullptr;
}

Vitals& PlayerVitals() {
  return Existing(FindPlayerVitals());
}

void Vitals::OnStarted() {
  if (!FindProfile()) return;
  PlayerExperience& experience = Profile().Experience;
  experience.OnXPGained.Subscribe<&Vitals::OnXPGained>(*this);
  experience.OnPlayerLevelUp.Subscribe<&Vitals::OnPlayerLevelUp>(*this);
  ShowLevel(experience.PlayerLevel(), ShareOfLevel(experience));
}

void Vitals::ShowName() const {
  WritePart(playerName, ShownName(FindProfile() ? Profile().Identity.PlayerName() : ""));
}

// Fill and delta get the same share, so no new experience stands out.
void Vitals::ShowLevel(int level, float share) {
  XpCircle->SetLevelValue(level);
  XpCircle->ProgressBar->SetFillAmount(share);
  XpCircle->ProgressBar->SetDeltaAmount(share);
}

// The delta jumps ahead at once and the fill follows after DelayForXp. Each gain restarts the
// wait, so several in a row are caught up in one move. The target is read when the wait ends, so a
// level gained in between is respected.
void Vitals::OnXPGained(int) {
  RadialProgressBar& ring = *XpCircle->ProgressBar;
  ring.SetDeltaAmount(ShareOfLevel(Profile().Experience));
  Engine::Tweens::Kill(ring);
  Engine::Tweens::After(ring, DelayForXp, [&ring] { ring.SetFillAmountAnimated(ring.DeltaAmount()); });
}

void Vitals::OnPlayerLevelUp(const PlayerLevelupEventArgs& levelUp) {
  ShowLevel(levelUp.PlayerLevel, ShareOfLevel(static_cast<float>(levelUp.CurrentXP), levelUp.XPNeededToLevelUp));
  UpdateHealthbar(/*maxChanged=*/true);
}

void Vitals::UpdateHealthbar(bool maxChanged, bool showPreview, float bonusDifference, bool showDamage) {
  if (!FindProfile() || !healthBar) return;
  const float max = Profile().Outing.PlayerMaxHealthWithPerks(), percent = Profile().Outing.PlayerHealthPercent;
  const bool previews = showPreview && bonusDifference != 0;
  healthBar->SetShowPreview(previews);
  // Without a max there is no share to draw, but the preview has been switched on or off already.
  if (max <= 0) return;

  const float shownMax = previews ? max + bonusDifference : max;
  healthBar->UpdateHealthPercent(percent, showDamage);
  healthBar->UpdateHealthCount(shownMax * percent, shownMax);
  if (previews) {
    // Goes first, because UpdatePerksPercent takes its colour from it.
    healthBar->BonusDifference = bonusDifference;
    // The strip is the difference as a share of the larger max. With a max of 100, a bonus of 25
    // gives 1 - 100/125 = 0.2, and a loss of 20 gives 1 - 80/100 = 0.2.
    healthBar->UpdatePerksPercent(1 - std::min(max, shownMax) / std::max(max, shownMax));
  }
  // Separators are rebuilt, with their animation, only on request. Those drawn for a preview
  // therefore stay until the next call with maxChanged.
  if (maxChanged) healthBar->UpdateBarContainer(shownMax);
}

// At the map he has no character that would wear it.
static float MeasureHealthInGear() {
  using namespace GameplayEffects;
  const auto stats = std::make_shared<GameplayStatCollection>();
  for (auto stat = static_cast<size_t>(GameplayStat::Health); stat < gameplayStatCount; ++stat) {
    stats->CreateStat(static_cast<GameplayStat>(stat), 0);
  }
  stats->InitializeStat(GameplayStat::HealthMax, Profile().Outing.PlayerMaxHealth);
  ActiveEffectsContainer body("Gear");
  body.AddStats(stats);
  const auto worn = Profile().Inventories.EquippedGears->GetEquippedGears();
  for (const auto& gear : worn) gear->ApplyGameplayEffectToOwner(body, nullptr);
  const float health = (*stats)[GameplayStat::HealthMax];
  // The gear outlives this local body, so its effects must be taken off before the body goes, and
  // after the result is read.
  for (const auto& gear : worn) gear->RemoveGameplayEffectFromOwner();
  return health;
}

// With a main character in the scene, the max already stored in the outing is used as it is.
void Vitals::ShowHealthInGear() {
  if (!FindMainCharacter()) Profile().Outing.SetPlayerMaxHealthWithPerks(MeasureHealthInGear());
  UpdateHealthbar(/*maxChanged=*/true);
}

void Vitals::Show() {
  ShowGroup(*canvasGroup, true);
  ShowName();
  Event::PlayerGearEventDispatcher::Register(*this);
}

void Vitals::Hide() {
  ShowGroup(*canvasGroup, false);
  Event::PlayerGearEventDispatcher::Unregister(*this);
}

void Vitals::FadeIn(float duration) {
  Engine::UiTweens::Fade(*canvasGroup, 1, {.Seconds = duration});
  // Brings the bar up to date, separators included, as it comes back into view.
  UpdateHealthbar(/*maxChanged=*/true);
}

void Vitals::FadeOut(float duration) {
  Engine::UiTweens::Fade(*canvasGroup, 0, {.Seconds = duration});
}

void Vitals::OpenEmojiList() {
  UIManager& hub = Hub();
  if (!Menus().IsTopKey(UIManager::SocialMenu)) return hub.OpenEmojiList();
  if (hub.PlayerContextMenuContainer) hub.PlayerContextMenuContainer->OpenForOwnGroup(*portrait);
}

}  // namespace Game
