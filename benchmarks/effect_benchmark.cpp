/*
 * Watches what gameplay effects cost in two ways. One counts the allocations in a tick of many
 * hosts whose effects are already in place, with a limit of zero. The other times an effect that
 * is applied and removed at once against the same done to a map entry. Both take hosts with three
 * stats and effects that change health from the two helpers at the top.
 */
#include <map>

#include "allocations.h"
#include "comparison.h"
#include "game/effects/active_effects_container.h"

namespace {

using namespace Game::GameplayEffects;

std::shared_ptr<GameplayEffect> HealthEffect(GameplayEffectDurationPolicy policy) {
  auto effect = std::make_shared<GameplayEffect>();
  effect->DurationPolicy = policy;
  effect->Modifiers = {{.Stat = GameplayStat::Health, .PreCoefficientAdd = 10},
                       {.Stat = GameplayStat::HealthMax, .PreCoefficientAdd = 10}};
  return effect;
}

std::unique_ptr<ActiveEffectsContainer> HostWithStats() {
  auto host = std::make_unique<ActiveEffectsContainer>("Host");
  const auto stats = std::make_shared<GameplayStatCollection>();
  for (const auto stat : {GameplayStat::Health, GameplayStat::HealthMax, GameplayStat::DamageToApply}) {
    stats->CreateStat(stat, 100);
  }
  host->AddStats(stats);
  return host;
}

// As many as a crowded level holds. Of the timed effects, half act every second.
void TickHosts(benchmark::State& state) {
  const auto lasting = HealthEffect(GameplayEffectDurationPolicy::Infinite);
  const auto timed = HealthEffect(GameplayEffectDurationPolicy::HasDuration);
  // A billion seconds, so that no timed effect runs out during the ticks. It is set before the
  // copy below, which takes it over.
  timed->Duration = 1e9f;
  const auto periodic = std::make_shared<GameplayEffect>(*timed);
  periodic->Period = 1;

  std::vector<std::unique_ptr<ActiveEffectsContainer>> hosts;
  for (int i = 0; i < 200; ++i) {
    hosts.push_back(HostWithStats());
    for (int j = 0; j < 10; ++j) {
      // For each host, j from 0 to 4 gives five lasting effects, 5 to 7 three timed ones, and 8
      // and 9 two periodic ones.
      hosts.back()->ApplyEffect(EffectContext::Create(j < 5 ? lasting : j < 8 ? timed : periodic, nullptr));
    }
  }
  const auto tick = [&] {
    for (const auto& host : hosts) host->UpdateWithTimeDelta(0.02f);
  };
  // A hundred ticks of 0.02 make two seconds, longer than the period of one second, so what is
  // allocated only at the start stays out of the count.
  for (int i = 0; i < 100; ++i) tick();

  const int64_t before = CountAllocations();
  for (auto _ : state) tick();
  Report(state, static_cast<double>(CountAllocations() - before) / static_cast<double>(state.iterations()),
         /*limit=*/0);
}
BENCHMARK(TickHosts)->Name("allocations in a tick of 200 hosts with 10 effects each");

void ApplyAndRemove(benchmark::State& state) {
  const auto host = HostWithStats();
  const auto effect = HealthEffect(GameplayEffectDurationPolicy::Infinite);
  for (int i = 0; i < 10; ++i) host->ApplyEffect(EffectContext::Create(effect, nullptr));
  std::map<int, int> map;
  // The keys are the even numbers from 0 to 18, so 7 is always new and lands among them.
  for (int i = 0; i < 10; ++i) map[i * 2] = i;

  constexpr int turns = 1'000;
  Compare(
      state, 20,
      [&] {
        // Each effect is removed before the next comes, so the host goes back to its ten after
        // every turn.
        for (int i = 0; i < turns; ++i) host->RemoveEffect(host->ApplyEffect(EffectContext::Create(effect, nullptr)));
      },
      [&] {
        for (int i = 0; i < turns; ++i) {
          map.emplace(7, i);
          // Without this the compiler might drop an insertion that is undone right away.
          benchmark::ClobberMemory();
          map.erase(7);
        }
      });
}
BENCHMARK(ApplyAndRemove)->Name("an effect applied and removed, against an entry of a std::map");

}  // namespace
