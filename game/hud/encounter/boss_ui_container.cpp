/*
 * Shows the boss's name, level and health. A boss that is already in the scene is taken at once;
 * otherwise the container hides and waits for one to start. Both ways lead to Init, which binds it
 * to that boss's stats and health, fills in what is known so far and reveals it.
 */
#include "game/hud/encounter/boss_ui_container.h"

#include "engine/animation/animator.h"
#include "engine/base/text.h"
#include "engine/scene/scene.h"
#include "game/characters/bosses/boss_component.h"
#include "game/characters/character/character_stats_component.h"
#include "game/characters/health/health_component.h"
#include "game/data/records/characters/character_data.h"

namespace Game {

void BossUiContainer::OnStarted() {
  if (auto* boss = Engine::Scenes::FindFirst<BossComponent>()) return Init(*boss);
  UiContainer->SetActive(false);
  BossComponent::OnStart().Subscribe<&BossUiContainer::Init>(*this);
}

void BossUiContainer::Init(BossComponent& boss) {
  // Only the first boss is followed; one that starts later doesn't replace it.
  BossComponent::OnStart().Unsubscribe<&BossUiContainer::Init>(*this);
  bossComponent_ = boss;
  boss.CharacterStats->OnStatsChanged.Subscribe<&BossUiContainer::OnStatsChanged>(*this);
  boss.Health()->HealthChangedEvent.Subscribe<&BossUiContainer::OnHealthChanged>(*this);

  // It is mostly prepared before the HUD comes, and a friend may have hurt it.
  OnStatsChanged();
  if (boss.Health()->Max() > 0) BossHealthBar->SetAmount(boss.Health()->HealthRatio());
  UiContainer->SetActive(true);
  myAnimator->Play("Reveal");
}

void BossUiContainer::OnStatsChanged() {
  // Without data there is no name to show yet, and the labels wait for the next change.
  if (!bossComponent_->Data()) return;
  BossLevelTxt->SetText(Engine::ToText(bossComponent_->CharacterStats->Level()));
  BossNameTxt->SetText(bossComponent_->Data()->Name());
}

void BossUiContainer::OnHealthChanged(HealthComponent& health, const HealthChangedEventArgs& change) {
  // 250 of 1000 fills a quarter; a maximum of 0 counts as empty instead of being divided by.
  const float share = health.Max() > 0 ? change.NewHealth / health.Max() : 0;
  BossHealthBar->FillDuration = change.IsRevived() ? 5 : 0;
  BossHealthBar->SetAmount(share);
  if (change.IsRevived()) myAnimator->Play("Revive");
  if (share <= 0) myAnimator->Play("Die");
}

}  // namespace Game
