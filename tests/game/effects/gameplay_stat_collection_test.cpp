#include "game/effects/gameplay_stat_collection.h"

#include <gtest/gtest.h>

#include "engine/scene/scene.h"
#include "game/effects/active_effects_component.h"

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
  EXPECT_FALSE(host.Contains(GameplayStat::Heal));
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
  void PostEffectStatChanged(const PostEffectEventArgs& change) override { values.push_back(change.NewValue); }
};

TEST(GameplayStatComponent, HearsWhatEffectsDoToItsStats) {
  Engine::GameObject& object = Engine::Scenes::Active().Add("Crate");
  HealthStats& health = object.Add<HealthStats>();

  auto effect = std::make_shared<GameplayEffect>();
  effect->Modifiers = {{.Stat = GameplayStat::Health, .PreCoefficientAdd = 5}};
  health.ParentActiveEffects()->ApplyEffect(EffectContext::Create(effect, nullptr));
  EXPECT_EQ(health[GameplayStat::Health], 105);
  EXPECT_EQ(health.values, (std::vector<float>{100, 105}));
}

}  // namespace
}  // namespace Game::GameplayEffects
