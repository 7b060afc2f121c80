#pragma once

#include <cstdint>
#include <string>
#include <string_view>

#include "engine/scene/component.h"
#include "engine/sound/sound_cue.h"

namespace Engine {

// A state, a switch or one of their groups: by its name in any case, or by the number that stands for it.
class SoundId {
 public:
  SoundId(uint32_t number) : number_(number) {}
  SoundId(std::string_view name);
  SoundId(const char* name) : SoundId(std::string_view(name)) {}
  SoundId(const std::string& name) : SoundId(std::string_view(name)) {}

  uint32_t Number() const { return number_; }  // 0 for the empty name
  std::string Text() const;                    // the name, or "0x0000002A"

 private:
  uint32_t number_ = 0;
  std::string_view name_;
};

// One call that the game has made.
struct SoundCall {
  enum class Kind { Event, Switch, State, Parameter };

  Kind What;
  std::string Name;
  std::string Value{};
  Ref<GameObject> Object{};
};

// The game knows sounds only by the names of events; what they play is content. An empty name does nothing. All of it
// works without a device, in silence.
class Sound {
 public:
  static void Post(std::string_view event, GameObject& object);
  static void SetSwitch(SoundId group, SoundId value, GameObject& object);
  static void SetState(SoundId group, SoundId value);
  static void SetParameter(std::string_view name, float value);
  // Hears each of those calls, in their order; not what content's actions make of them.
  static Event<const SoundCall&>& Called();

  // For content.
  static bool IsSwitch(SoundId group, SoundId value, const GameObject& object);
  static bool IsState(SoundId group, SoundId value);
  static float Parameter(std::string_view name, float otherwise = 0);
  static bool IsMuted(SoundGroup group);
  static void SetMuted(SoundGroup group, bool muted);
};

// Sounds with a reach are heard from its place and the way it looks. The one that was enabled last counts; without one,
// all are near.
class SoundListener : public Component {
 public:
  bool IsAway = false;  // from the place: what has a reach doesn't begin to sound

  static SoundListener* Current();

 private:
  void OnEnabled() override;
  void OnDisabled() override;
};

}  // namespace Engine
