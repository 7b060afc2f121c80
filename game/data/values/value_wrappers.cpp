/*
 * Describes three small value types to the reflection system, giving each a type name and its
 * fields their names, and writes a duration as text.
 */
#include "engine/base/text.h"
#include "engine/reflect/description.h"
#include "game/data/values/key_value_text.h"
#include "game/data/values/resource_path.h"
#include "game/data/values/timer_duration.h"

namespace Game {

static const Engine::Described<ResourcePath> path("Game.ResourcePath");
static const Engine::Described<TimerDuration> duration("Game.TimerDuration");
static const Engine::Described<KeyValueText> keyValueText("Game.KeyValueText");

// The quoted name is the member in the saved form, so changing it would no longer match data
// already saved.
void ResourcePath::Describe(Engine::ClassDescription<ResourcePath>& about) {
  about.Field<&ResourcePath::stringValue>("stringValue");
}

void TimerDuration::Describe(Engine::ClassDescription<TimerDuration>& about) {
  about.Field<&TimerDuration::Value>("Value");
}

void KeyValueText::Describe(Engine::ClassDescription<KeyValueText>& about) {
  about.Field<&KeyValueText::Key>("Key").Field<&KeyValueText::Value>("Value");
}

// Gives the bare number of seconds: 90 becomes "90", not minutes and seconds.
std::string ToText(TimerDuration duration) {
  return Engine::ToText(duration.Value);
}

}  // namespace Game
