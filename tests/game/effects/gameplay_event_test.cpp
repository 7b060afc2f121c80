/*
 * Raises gameplay events on an object and checks which table row they use, whether they get
 * through and who hears of them. The fixture registers the tags and ships two rows, one of them
 * with a tag requirement and cues. An event looks up its row by tag, has the requirements compared
 * with the tags of the object, and then reaches the handlers on the object and below it.
 */
#include "game/effects/events/gameplay_event.h"

#include <gtest/gtest.h>

#include "game/data/table_fixture.h"
#include "game/data/tables/effect_tables.h"
#include "game/effects/active_effects_component.h"
#include "game/effects/events/gameplay_event_data.h"
#include "game/effects/events/generic_gameplay_event_handler.h"
#include "game/effects/tags/gameplay_tags.h"

namespace Game::GameplayEffects {
namespace {

// Records the ID of the row that was used, which can differ from the tag that was raised.
struct Handler : Engine::Component, IGameplayEventHandler {
  std::vector<std::string> events;
  void OnGameplayEvent(Engine::GameObject*, const GameplayEventData& event) override { events.push_back(event.ID()); }
};
struct Tagged : Engine::Component, IGameplayTagProvider {
  GameplayTagCollection tags;
  const GameplayTagCollection& GetGameplayTags() const override { return tags; }
};

struct GameplayEvents : TableFixture {
  Engine::GameObject& hero = Engine::Scenes::Active().Add("Hero");

  GameplayEvents() {
    for (const char* tag : {"Event.Broken", "Event.Broken.Axe", "Status.Dead"}) {
      GameplayTags::RegisterTag(tag);
    }
    Ship("GameplayEvents", R"([
      {"ID": "Event.Broken", "TagRequirements": "ignore:Status.Dead", "GameplayCueTags": "Cue.Audio,Cue.Visual"},
      {"ID": "Event.Broken.Axe"}])");
    metaData_->Effects.gameplayEventData = Initialized().GetTable<GameplayEventData>("GameplayEvents");
  }
  void Raise(std::string_view tag) { GameplayEvent::Raise(hero, nullptr, GameplayTag(tag)); }
};

TEST_F(GameplayEvents, TakeTheRowOfTheirTagOrOneAbove) {
  Raise("Event.Broken");  // nobody handles it
  Handler& handler = hero.AddChild("Mind").Add<Handler>();
  // Axe has a row of its own, Bow falls back to the row of Event.Broken, and Other finds none on
  // its way up, so the handler isn't called for it.
  for (const char* tag : {"Event.Broken.Axe", "Event.Broken.Bow", "Event.Other"}) Raise(tag);
  EXPECT_EQ(handler.events, (std::vector<std::string>{"Event.Broken.Axe", "Event.Broken"}));
}

TEST_F(GameplayEvents, NeedTheTagsThatTheirRowAsksFor) {
  Handler& handler = hero.Add<Handler>();
  Tagged& tagged = hero.Add<Tagged>();
  tagged.tags.AddTag(GameplayTag("Status.Dead"));
  Raise("Event.Broken");
  // Gets through while the hero is dead: the row for Axe has no requirements and doesn't take over
  // those of the row above it.
  Raise("Event.Broken.Axe");
  tagged.tags.Clear();
  Raise("Event.Broken");
  EXPECT_EQ(handler.events, (std::vector<std::string>{"Event.Broken.Axe", "Event.Broken"}));
}

// The list is static so that it shows the order of calls across several listeners. It outlives a
// test and has to be cleared before use.
struct CueListener : GameplayCueHandlerComponent {
  static inline std::vector<std::string> calls;
  std::string name;
  void OnTagApplied(const GameplayTag& tag, float, float) override { calls.push_back(name + "+" + tag.Name()); }
  void OnTagUpdated(const GameplayTag&, float, float) override {}
  void OnTagRemoved(const GameplayTag& tag) override { calls.push_back(name + "-" + tag.Name()); }
};

TEST_F(GameplayEvents, PlayTheirCuesOnObjectsWithoutEffects) {
  CueListener::calls.clear();
  hero.Add<GenericGameplayEventHandler>();
  hero.Add<CueListener>().name = "a";
  hero.AddChild("Below").Add<CueListener>().name = "b";
  Raise("Event.Broken");
  // An event has no duration, so a cue is removed right after it was applied. The hero's own
  // listener gets both cues before the one on the child.
  EXPECT_EQ(CueListener::calls,
            (std::vector<std::string>{"a+Cue.Audio", "a-Cue.Audio", "a+Cue.Visual", "a-Cue.Visual", "b+Cue.Audio",
                                      "b-Cue.Audio", "b+Cue.Visual", "b-Cue.Visual"}));
}

}  // namespace
}  // namespace Game::GameplayEffects
