#include "app/play/repeatable_run.h"

#include "app/play/arguments.h"
#include "engine/base/random.h"
#include "engine/device/device_facts.h"

namespace App {

// A Wednesday morning, days away from the end of a week or a season.
static Engine::DateTime UsualStart() {
  return Engine::DateOf(2026, 1, 7, 9);
}

std::optional<FrameClock> ChooseClock(const Arguments& arguments) {
  if (!arguments.HasOwnTime()) return std::nullopt;
  return FrameClock(arguments.Date.value_or(arguments.Seed ? UsualStart() : Engine::DeviceClock::Utc()));
}

// With the seed alone, a later start on the same data folder would make the same identifiers again.
static uint64_t SeedOfThisStart(uint64_t seed) {
  const auto start = static_cast<uint64_t>(Engine::DeviceClock::Utc().time_since_epoch().count());
  Engine::Random mixer(seed);
  const uint64_t high = mixer.Next();
  return (high << 32 | mixer.Next()) + start;
}

// The quality follows from the memory, and what there is to see from the quality.
static void PretendUsualMachine() {
  Engine::DeviceFacts facts = Engine::DeviceFacts::Get();
  facts.SystemMemory = 16384;
  Engine::DeviceFacts::Replace(std::move(facts));
}

void MakeRepeatable(const Arguments& arguments) {
  if (!arguments.Seed) return;
  Engine::Random::SeedNext(arguments.HasOwnTime() ? SeedOfThisStart(*arguments.Seed) : *arguments.Seed);
  if (arguments.IsHeadless) PretendUsualMachine();
}

}  // namespace App
