/*
 * Checks how stat collections find stats in the collections attached to them, and how a stat
 * component on an object follows the effects applied there. A lookup goes through the attached
 * collections in order of attachment, one level deep, and writes go to the collection that has the
 * stat. The component tests reach an effects container through ParentActiveEffects() and watch the
 * value change and return.
 */
#include "game/effects/stats/gameplay_stat_collection.h"

#include <gtest/gtest.h>

#include "engine/scene/frame_loop.h"
#include "engine/scene/scene.h"
#include "game/effects/active_effects_container.h"
#include "game/effects/stats/gameplay_stat_component.h"

namespace Game::GameplayEffects {
namespace {

TEST(GameplayStatCollection, FindsWhatIsAttachedButNotWhatHangsBehindIt) {
  GameplayStatCollection host;
  const auto health = std::make_shared<GameplayStatCollection>(), armor = std::make_shared<GameplayStatCollection>();
  const auto behind = std::make_shared<GameplayStatCollection>();
  health->CreateStat(GameplayStat::Health, 10);
  armor->CreateStat(GameplayStat::Health, 20);
  armor->CreateStat(GameplayStat::Range, 30);
  behind->CreateStat(GameplayStat::Heal, 40);
  health->AddStatCollection(behind);
  host.AddStatCollection(health);
  host.AddStatCollection(armor);

  EXPECT_EQ(host[GameplayStat::Health], 10);  // the first one attached
  EXPECT_EQ(host[GameplayStat::Range], 30);
  // Heal is in a collection attached to health, not to the host, so it is out of reach.
  EXPECT_FALSE(host.Contains(GameplayStat::Heal));
  // Writes through the host into health, which comes first; the 20 in armor stays and shows up
  // once health is removed.
  host.InitializeStat(GameplayStat::Health, 5, 7);
  EXPECT_EQ((*health)[GameplayStat::Health].Base, 5);
  EXPECT_EQ((*health)[GameplayStat::Health], 7);
  host.RemoveStatCollection(*health);
  EXPECT_EQ(host[GameplayStat::Health], 20);

  EXPECT_THROW(host[GameplayStat::Heal], std::out_of_range);
  EXPECT_THROW(armor->CreateStat(GameplayStat::Range, 1), std::invalid_argument);
}

struct HealthStats : GameplayStatComponent {
  HealthStats() { CreateStat(GameplayStat::Health, 100); }
  std::vector<float> values;

 private:
  // Collects the reported values in order, so a test sees how often it was called as well as the
  // result.
  void PostEffectStatChanged(const PostEffectEventArgs& change) override { values.push_back(change.NewValue); }
};

std::shared_ptr<GameplayEffect> HealthEffect(GameplayEffectDurationPolicy policy) {
  auto effect = std::make_shared<GameplayEffect>();
  effect->DurationPolicy = policy;
  // No operation is named; the default adds, so 100 becomes 105.
  effect->Modifiers = {{.Stat = GameplayStat::Health, .PreCoefficientAdd = 5}};
  return effect;
}

TEST(GameplayStatComponent, HearsWhatEffectsDoToItsStats) {
  HealthStats& health = Engine::Scenes::Active().Add("Crate").Add<HealthStats>();
  const auto effect = HealthEffect(GameplayEffectDurationPolicy::Infinite);
  health.ParentActiveEffects()->ApplyEffect(EffectContext::Create(effect, nullptr));
  EXPECT_EQ(health[GameplayStat::Health], 105);
  // The list begins with 100, so the component is also told the value it had before the effect.
  EXPECT_EQ(health.values, (std::vector<float>{100, 105}));
}

TEST(GameplayStatComponent, IsRidOfPassingEffectsInTime) {
  HealthStats& health = Engine::Scenes::Active().Add("Crate").Add<HealthStats>();
  const auto effect = HealthEffect(GameplayEffectDurationPolicy::HasDuration);
  effect->Duration = 1;
  health.ParentActiveEffects()->ApplyEffect(EffectContext::Create(effect, nullptr));
  Engine::FrameLoop::StepThrough(0.5);
  EXPECT_EQ(health[GameplayStat::Health], 105);
  // The two steps add up to the duration of 1, and reaching it is enough to end the effect. No
  // test code removes it; running the frames does.
  Engine::FrameLoop::StepThrough(0.5);
  EXPECT_EQ(health[GameplayStat::Health], 100);
}

}  // namespace
}  // namespace Game::GameplayEffects
