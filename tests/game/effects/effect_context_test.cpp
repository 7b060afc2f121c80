/*
 * Checks where a new effect context gets its source stats and tags from, and what a copy and a
 * clone of it keep. Small providers stand for an item and for a component of an object, and each
 * has its own stats collection, so comparing pointers tells which provider was chosen.
 */
#include "game/effects/effect_context.h"

#include <gtest/gtest.h>

#include "engine/scene/scene.h"
#include "game/effects/combatant.h"

namespace Game::GameplayEffects {
namespace {

// Each tag comes by its own way: sharp from a provider, hero from the character, fire from the
// effect, and rare is handed over directly.
const GameplayTag sharp("Sharp"), hero("Hero"), fire("DamageType.Fire"), rare("Rare");

// An item, or a component of an object.
template <class Base>
struct Provider : Base, IGameplayStatProvider, IGameplayTagProvider {
  std::shared_ptr<GameplayStatCollection> stats = std::make_shared<GameplayStatCollection>();
  GameplayTagCollection tags{sharp};
  std::shared_ptr<GameplayStatCollection> GetGameplayStats() const override { return stats; }
  const GameplayTagCollection& GetGameplayTags() const override { return tags; }
};
struct Nothing {};
struct Item : Provider<Nothing> {};
struct ContextHost : Provider<Engine::Component> {};
struct Plain : Engine::Component {};
struct Character : Engine::Component, ICombatant {
  GameplayTagCollection tags{hero};
  const GameplayTagCollection& GetCharacterTags() const override { return tags; }
};

std::shared_ptr<GameplayEffect> FireEffect() {
  auto effect = std::make_shared<GameplayEffect>();
  effect->EffectTags.AddTag(fire);
  return effect;
}

TEST(EffectContext, TakesStatsAndTagsOfItsSource) {
  Engine::GameObject& object = Engine::Scenes::Active().Add("Hero");
  object.Add<Character>();
  ContextHost& host = object.Add<ContextHost>();
  Plain& plain = object.Add<Plain>();
  Engine::GameObject& bystander = Engine::Scenes::Active().Add("Bystander");
  Item item;
  const auto given = std::make_shared<GameplayStatCollection>();
  const auto stats = [&](Engine::GameObject* instigator, Engine::Referable* causer,
                         std::shared_ptr<GameplayStatCollection> source = nullptr) {
    return EffectContext::Create(FireEffect(), instigator, causer, source)->SourceStats;
  };
  // The order of preference is stats that are given, then those of the causer, then those of the
  // instigator. A causer that is a plain component leads to the provider on its object, and one
  // without stats, like the bystander, falls back to the instigator.
  EXPECT_EQ(stats(&object, &item, given), given);
  EXPECT_EQ(stats(&object, &item), item.stats);
  EXPECT_EQ(stats(&object, nullptr), host.stats);
  EXPECT_EQ(stats(nullptr, &plain), host.stats);
  EXPECT_EQ(stats(nullptr, &object), host.stats);
  EXPECT_EQ(stats(&object, &bystander), host.stats);
  EXPECT_EQ(stats(nullptr, nullptr), nullptr);

  const auto context = EffectContext::Create(FireEffect(), &object, nullptr, nullptr, {rare, sharp});
  // sharp stands first although rare was given before it, so the provider's tags are added ahead
  // of the given ones, and the repeated sharp is dropped.
  EXPECT_TRUE(std::ranges::equal(context->SourceTags, std::vector{sharp, rare, hero, fire}));
  EXPECT_EQ(context->EffectCauser, &object);
}

TEST(EffectContext, IsTheSameApplicationAsItsCopyButNotAsItsClone) {
  EffectContext context(FireEffect());
  context.ContextTags.AddTag(rare);
  const EffectContext copy(context);
  // A copy stays equal but loses the context tags; a clone keeps them but counts as another
  // application.
  EXPECT_EQ(copy, context);
  EXPECT_EQ(copy.ContextTags.Length(), 0);

  const auto clone = context.Clone();
  EXPECT_FALSE(*clone == context);
  // A hit is told to others as a clone, and they see that it was critical.
  EXPECT_TRUE(clone->ContextTags.HasTag(rare));
}

}  // namespace
}  // namespace Game::GameplayEffects
