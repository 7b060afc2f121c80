/*
 * Follows gameplay effects through a container, from application over ticks to removal, and checks
 * stats, tags and events on the way. Host joins a container to stats and writes each tag event
 * down as text in the order it arrives. Effect and Timed build the effects, Apply wraps each in a
 * context of its own, and UpdateWithTimeDelta moves the time by hand.
 */
#include "game/effects/active_effects_container.h"

#include <gtest/gtest.h>

#include "engine/base/text.h"
#include "engine/scene/scene.h"
#include "game/effects/events/gameplay_event_data.h"

namespace Game::GameplayEffects {
namespace {

using Policy = GameplayEffectDurationPolicy;

// A host with health of 100, that tells a story of what its listeners hear.
struct Host {
  ActiveEffectsContainer effects{"Host"};
  std::shared_ptr<GameplayStatCollection> stats = std::make_shared<GameplayStatCollection>();
  std::vector<std::string> heard;
  Engine::Referable listener;

  Host() {
    stats->CreateStat(GameplayStat::Health, 100);
    stats->CreateStat(GameplayStat::Range, 10);
    effects.AddStats(stats);
    // The handlers keep this, so a Host has to stay where it was built; a copy or a move would
    // leave them writing to the old one. The name is taken by value, as it must outlive the
    // constructor.
    const auto hear = [this](auto& event, std::string name) {
      event.Subscribe(listener, [this, name](const GameplayTagEvent& e) {
        heard.push_back(Engine::Format("{0} {1} {2}/{3}", name, e.Tag, e.Elapsed, e.Duration));
      });
    };
    hear(effects.OnTagApplied, "applied");
    hear(effects.OnTagUpdated, "updated");
    hear(effects.OnTagRemoved, "removed");
  }

  std::vector<std::string> TakeHeard() { return std::exchange(heard, {}); }
  float Health() const { return (*stats)[GameplayStat::Health].Current; }
  float HealthBase() const { return (*stats)[GameplayStat::Health].Base; }
  // Keep the result to remove the application later. It is null when the container refuses the
  // effect, as it does with a second fire in the rain.
  std::shared_ptr<EffectContext> Apply(std::shared_ptr<GameplayEffect> effect) {
    return effects.ApplyEffect(EffectContext::Create(std::move(effect), nullptr));
  }
};

std::shared_ptr<GameplayEffect> Effect(Policy policy, float addedHealth = 0, GameplayTagCollection granted = {}) {
  auto effect = std::make_shared<GameplayEffect>();
  effect->ID = "Effect";
  effect->DurationPolicy = policy;
  effect->GrantedTags = std::move(granted);
  if (addedHealth != 0) effect->Modifiers = {{.Stat = GameplayStat::Health, .PreCoefficientAdd = addedHealth}};
  return effect;
}

std::shared_ptr<GameplayEffect> Timed(float duration, GameplayTagCollection granted = {}) {
  auto effect = Effect(Policy::HasDuration, 10, std::move(granted));
  effect->Duration = duration;
  return effect;
}

const GameplayTag burning("Status.Burning");
const GameplayTag wet("Status.Wet");

TEST(ActiveEffectsContainer, ChangesBaseValuesForGoodAndCurrentValuesForAWhile) {
  Host host;
  std::vector<std::pair<float, float>> changes;
  Engine::Referable listener;
  host.effects.OnPostEffectStatChanged.Subscribe(
      listener, [&](const PostEffectEventArgs& change) { changes.push_back({change.OldValue, change.NewValue}); });

  // A lasting effect lifts the current value to 110 and leaves the base at 100, so its removal can
  // restore it. The instant one moves the base itself, to 105, and its tag is not granted.
  const auto lasting = host.Apply(Effect(Policy::Infinite, 10));
  EXPECT_EQ(host.Health(), 110);
  EXPECT_EQ(host.HealthBase(), 100);
  EXPECT_TRUE(host.effects.RemoveEffect(lasting));
  EXPECT_EQ(host.Health(), 100);

  host.Apply(Effect(Policy::Instant, 5, {burning}));
  EXPECT_EQ(host.Health(), 105);
  EXPECT_EQ(host.HealthBase(), 105);
  EXPECT_FALSE(host.effects.HasTag(burning));
  EXPECT_EQ(changes, (std::vector<std::pair<float, float>>{{100, 110}, {110, 100}, {100, 105}}));
}

TEST(ActiveEffectsContainer, EndsTimedEffectsAndTakesTheirTagsBack) {
  Host host;
  host.Apply(Timed(2, {burning}));
  EXPECT_EQ(host.TakeHeard(), std::vector<std::string>{"applied Status.Burning 0/2"});
  // Three ticks make 1.5 of 2 seconds; the fourth lands exactly on 2, which is already the end.
  // Halves are exact in a float, so no rounding blurs this.
  for (int tick = 0; tick < 3; ++tick) host.effects.UpdateWithTimeDelta(0.5f);
  EXPECT_EQ(host.Health(), 110);
  host.effects.UpdateWithTimeDelta(0.5f);
  EXPECT_EQ(host.Health(), 100);
  EXPECT_EQ(host.TakeHeard(), std::vector<std::string>{"removed Status.Burning 0/0"});
}

TEST(ActiveEffectsContainer, AppliesPeriodicEffectsEveryPeriodAndOnceMoreWhenTheyEnd) {
  for (const bool appliesAtOnce : {true, false}) {
    Host host;
    auto poison = Timed(3);
    poison->Period = 1;
    poison->ApplyPeriodicEffectOnApplication = appliesAtOnce;
    host.Apply(poison);
    EXPECT_EQ(host.HealthBase(), appliesAtOnce ? 110 : 100);
    host.effects.UpdateWithTimeDelta(2.5f);  // two periods in one tick
    EXPECT_EQ(host.HealthBase(), appliesAtOnce ? 130 : 120);
    // This tick reaches 3, where the third period and the end fall together: health grows by 10
    // once, not twice. What was added stays in the base afterwards, and nothing more comes.
    host.effects.UpdateWithTimeDelta(0.5f);
    EXPECT_EQ(host.HealthBase(), appliesAtOnce ? 140 : 130);
    host.effects.UpdateWithTimeDelta(5);
    EXPECT_EQ(host.HealthBase(), appliesAtOnce ? 140 : 130);
  }
}

TEST(ActiveEffectsContainer, StacksTimedEffectsOfOneID) {
  for (const auto policy : {GameplayEffectStackDurationPolicy::Extend, GameplayEffectStackDurationPolicy::Refresh}) {
    Host host;
    auto effect = Timed(5, {burning});
    effect->StackingType = GameplayEffectStackingType::ByTarget;
    effect->StackDurationPolicy = policy;
    host.Apply(effect);
    host.effects.UpdateWithTimeDelta(3);
    host.TakeHeard();

    const auto second = host.Apply(effect);
    // Still 110, not 120: joining a stack prolongs the effect but does not add its modifier again.
    EXPECT_EQ(host.Health(), 110);
    const bool extends = policy == GameplayEffectStackDurationPolicy::Extend;
    EXPECT_EQ(host.TakeHeard(),
              std::vector<std::string>{extends ? "updated Status.Burning 3/10" : "updated Status.Burning 0/5"});
    EXPECT_FALSE(host.effects.RemoveEffect(second));  // it is a part of the first now
    // Extend has 10 - 3 = 7 seconds left and Refresh 5 - 0 = 5. After 4.9 both still run; after
    // 7.1 both are over.
    host.effects.UpdateWithTimeDelta(4.9f);
    EXPECT_EQ(host.Health(), 110);
    host.effects.UpdateWithTimeDelta(2.2f);
    EXPECT_EQ(host.Health(), 100);
  }
}

TEST(ActiveEffectsContainer, StacksNothingOnAnEffectThatHasJustEnded) {
  Host host;
  auto shield = Timed(1);
  shield->ID = "Shield";
  shield->StackingType = GameplayEffectStackingType::ByTarget;
  Engine::Referable listener;
  // Both effects end in the same tick, and the first removal applies the shield anew while the old
  // one is at its end as well. Had the new one joined the old, it would go with it and leave 100.
  host.Apply(Timed(1));
  host.Apply(shield);
  host.effects.OnEffectRemoved.Subscribe(listener, [&](const EffectEventArgs&) {
    // Unsubscribes first, so that the removal of the second effect does not apply yet another
    // shield.
    host.effects.OnEffectRemoved.Unsubscribe(listener);
    host.Apply(shield);
  });
  host.effects.UpdateWithTimeDelta(1);
  EXPECT_EQ(host.Health(), 110);  // the new one's
}

TEST(ActiveEffectsContainer, KeepsTagsOfOthersWhenAnApplicationIsRemovedThatItDoesNotHold) {
  Host host;
  const auto first = host.Apply(Effect(Policy::Infinite, 0, {burning}));
  const auto second = host.Apply(Effect(Policy::Infinite, 0, {burning}));
  // An instant effect is not held by the container, so removing it must fail without touching the
  // two grants of burning. The tag is heard once when the first grant comes and once when the last
  // goes.
  const auto instant = host.Apply(Effect(Policy::Instant, 0, {burning}));
  EXPECT_FALSE(host.effects.RemoveEffect(instant));
  EXPECT_TRUE(host.effects.RemoveEffect(first));
  EXPECT_FALSE(host.effects.RemoveEffect(first));
  EXPECT_EQ(host.TakeHeard(), std::vector<std::string>{"applied Status.Burning 0/0"});
  EXPECT_TRUE(host.effects.RemoveEffect(std::make_shared<EffectContext>(*second)));  // a copy is the same application
  EXPECT_EQ(host.TakeHeard(), std::vector<std::string>{"removed Status.Burning 0/0"});
}

TEST(ActiveEffectsContainer, FollowsItsTagsWithMagnitudesOfTheBeginning) {
  const GameplayTagRequirements status{.RequireTags = {GameplayTag("Status")}};
  for (const bool isOfTheModifier : {true, false}) {
    Host host;
    auto effect = std::make_shared<GameplayEffect>();
    // The magnitude is Range at the time of application, 10. Range becomes 50 before the tag lets
    // the modifier in, yet health goes to 110 and not to 150.
    effect->Modifiers = {{.Stat = GameplayStat::Health, .BackingStat = GameplayStat::Range}};
    (isOfTheModifier ? effect->Modifiers[0].ApplicationTagRequirements : effect->OngoingTagRequirements) = status;
    host.Apply(effect);
    EXPECT_EQ(host.Health(), 100);
    host.stats->InitializeStat(GameplayStat::Range, 50);
    host.effects.AddLooseTag(wet);  // lies below what is required
    EXPECT_EQ(host.Health(), 110);
    host.effects.RemoveLooseTag(wet);
    EXPECT_EQ(host.Health(), 100);
    const auto rain = host.Apply(Effect(Policy::Infinite, 0, {wet}));
    EXPECT_EQ(host.Health(), 110);
    host.effects.RemoveEffect(rain);
    EXPECT_EQ(host.Health(), 100);
  }
}

TEST(ActiveEffectsContainer, AsksItsTagsWhetherAnEffectMayApplyAndTick) {
  Host host;
  auto fire = Effect(Policy::Infinite, -10, {burning});
  fire->Period = 1;
  fire->ApplicationTagRequirements.IgnoreTags.AddTag(wet);
  fire->OngoingTagRequirements.IgnoreTags.AddTag(wet);
  EXPECT_TRUE(host.Apply(fire));
  host.effects.AddLooseTag(wet);
  EXPECT_FALSE(host.Apply(fire));
  // The 90 below stem from the application itself, 100 - 10; the period that falls due here is
  // blocked by wet.
  host.effects.UpdateWithTimeDelta(1);
  EXPECT_EQ(host.Health(), 90);
  host.effects.RemoveLooseTag(wet);
  host.effects.UpdateWithTimeDelta(1);  // the period in the rain is lost
  EXPECT_EQ(host.Health(), 80);
}

TEST(ActiveEffectsContainer, LetsListenersEndAnEffectInTheMiddleOfItsApplication) {
  Host host;
  Engine::Referable listener;
  std::shared_ptr<EffectContext> added;
  // Supplies the application for the tag listener, which works because an effect is announced
  // before its tags are. The removal then strikes while burning is being granted, and wet must not
  // be left behind.
  host.effects.OnEffectAdded.Subscribe(listener, [&](const EffectEventArgs& e) { added = e.EffectSpec; });
  host.effects.OnTagApplied.Subscribe(listener, [&](const GameplayTagEvent&) { host.effects.RemoveEffect(added); });
  host.Apply(Effect(Policy::Infinite, 10, {burning, wet}));
  EXPECT_EQ(host.Health(), 100);
  EXPECT_EQ(host.effects.GetGameplayTags().Length(), 0);

  // Here the removal comes earlier still, before the effect has granted its tag. The loose burning
  // shows that the container does not take back a grant that never happened.
  host.effects.OnEffectAdded.Subscribe(
      listener, [&](const EffectEventArgs& e) { EXPECT_TRUE(host.effects.RemoveEffect(e.EffectSpec)); });
  host.effects.AddLooseTag(burning);
  host.Apply(Timed(5, {burning}));
  EXPECT_EQ(host.Health(), 100);
  EXPECT_TRUE(host.effects.HasTagExact(burning));  // which was never the effect's
}

TEST(ActiveEffectsContainer, ForgetsItsEffectsButNotTheirTagsAtOnce) {
  Host host;
  host.Apply(Effect(Policy::Infinite, 10, {burning}));
  // A full reset takes both calls: this one takes the 10 health back and leaves burning in place
  // until RemoveAllTags.
  host.effects.RemoveAllEffects();
  EXPECT_EQ(host.Health(), 100);
  EXPECT_TRUE(host.effects.HasTagExact(burning));
  host.effects.RemoveAllTags();
  EXPECT_FALSE(host.effects.HasTagExact(burning));
}

struct CueHandler : GameplayCueHandlerComponent {
  std::vector<std::string> calls;
  void OnTagApplied(const GameplayTag& tag, float, float) override { calls.push_back("+" + tag.Name()); }
  void OnTagUpdated(const GameplayTag& tag, float, float) override { calls.push_back("=" + tag.Name()); }
  void OnTagRemoved(const GameplayTag& tag) override { calls.push_back("-" + tag.Name()); }
};

TEST(ActiveEffectsContainer, PlaysTheCuesOfEventsAndAppliesTheirPassingEffects) {
  Engine::GameObject& object = Engine::Scenes::Active().Add("Hero");
  auto& handler = object.AddChild("Cues").Add<CueHandler>();
  ActiveEffectsContainer host(object);
  const auto stats = std::make_shared<GameplayStatCollection>();
  stats->CreateStat(GameplayStat::Health, 100);
  host.AddStats(stats);

  // Of the two effects just the instant one counts, 100 + 10; the infinite one would have made it
  // 111. Burning is not a cue, so the handler hears of Cue.Visual alone, put on and taken off
  // within the call.
  const GameplayEventData event("Event", {GameplayTag("Cue.Visual"), burning},
                                {Effect(Policy::Infinite, 1), Effect(Policy::Instant, 10)});
  host.OnGameplayEvent(nullptr, event);
  EXPECT_EQ(handler.calls, (std::vector<std::string>{"+Cue.Visual", "-Cue.Visual"}));
  EXPECT_EQ((*stats)[GameplayStat::Health], 110);
}

TEST(ActiveEffectsContainer, TakesBackEachGrantOfAnApplicationThatIsUsedAgain) {
  const GameplayTag wet("Status.Wet");
  const auto soaking = EffectContext::Create(Effect(Policy::Infinite, 0, GameplayTagCollection{wet}), nullptr);
  Host first, second;
  // One application is granted three times, twice in first and once in second. Each removal must
  // take back one grant of the container it is called on, or wet would remain.
  for (Host* host : {&first, &first, &second}) host->effects.ApplyEffect(soaking);
  for (Host* host : {&first, &first, &second}) host->effects.RemoveEffect(soaking);
  EXPECT_FALSE(first.effects.HasTag(wet));
  EXPECT_FALSE(second.effects.HasTag(wet));
}

}  // namespace
}  // namespace Game::GameplayEffects
