/*
 * Takes the game's sound calls, keeps what they set and reports them through Called. States,
 * parameters, muted groups and listeners lie in one shared record, while switches lie in a
 * component on their object. A posted event runs the action that the catalogue has under its name,
 * or else goes to the mixer if there is one. The setters store before they tell, so a handler that
 * asks already gets the new value.
 */
#include "engine/sound/sound.h"

#include <map>
#include <set>

#include "engine/assets/catalogue.h"
#include "engine/base/game_static.h"
#include "engine/base/temporarily.h"
#include "engine/base/text.h"
#include "engine/scene/game_object.h"
#include "engine/sound/mixer.h"

namespace Engine {
namespace {

using SoundChoices = std::map<uint32_t, uint32_t>;  // the value of each group

bool IsChosen(const SoundChoices& choices, SoundId group, SoundId value) {
  // A group that was never set matches nothing. The setters refuse the number 0, so asking for 0
  // finds nothing either.
  const auto found = choices.find(group.Number());
  return found != choices.end() && found->second == value.Number();
}

struct SoundSwitches : Component {
  SoundChoices Choices;
};

struct SoundState {
  SoundChoices states;
  std::map<std::string, float, std::less<>> parameters;
  std::set<SoundGroup> muted;
  std::vector<Ref<SoundListener>> listeners;
  Event<const SoundCall&> called;
  bool isInAction = false;

  void Tell(const SoundCall& call) const {
    if (!isInAction) called.Raise(call);
  }
};
GameStatic<SoundState> soundState;

}  // namespace

// Keeps only a view of the name, so the text must live for as long as Text may be called.
SoundId::SoundId(std::string_view name) : name_(name) {
  if (name.empty()) return;
  number_ = 2166136261;  // FNV-1
  for (const char letter : name) {
    // Multiplies first, then mixes in the letter. Only A to Z are folded to lower case: "A" and
    // "a" both give 0x050C5D7E.
    number_ = number_ * 16777619 ^ static_cast<uint8_t>(letter >= 'A' && letter <= 'Z' ? letter - 'A' + 'a' : letter);
  }
}

std::string SoundId::Text() const {
  if (!name_.empty()) return std::string(name_);
  char digits[sizeof "0x00000000"];
  std::snprintf(digits, sizeof digits, "0x%08X", number_);
  return digits;
}

void Sound::Post(std::string_view event, GameObject& object) {
  if (event.empty()) return;
  if (const auto action = Catalogue::Find<SoundAction>(event)) {
    // Lasts to the end of this block: what the action sets or posts is not told, but the posted
    // event itself is, once the action has run.
    const Temporarily inAction(soundState->isInAction, true);
    action->Run(object);
  } else if (Mixer* mixer = Mixer::Current()) {
    mixer->Play(event, object);
  }
  soundState->Tell({SoundCall::Kind::Event, std::string(event), "", object});
}

void Sound::SetSwitch(SoundId group, SoundId value, GameObject& object) {
  if (group.Number() == 0 || value.Number() == 0) return;
  // The component comes with the first switch. IsSwitch adds none and answers false without it.
  auto* switches = object.Get<SoundSwitches>();
  (switches ? *switches : object.Add<SoundSwitches>()).Choices[group.Number()] = value.Number();
  soundState->Tell({SoundCall::Kind::Switch, group.Text(), value.Text(), object});
}

void Sound::SetState(SoundId group, SoundId value) {
  if (group.Number() == 0 || value.Number() == 0) return;
  soundState->states[group.Number()] = value.Number();
  soundState->Tell({SoundCall::Kind::State, group.Text(), value.Text()});
}

void Sound::SetParameter(std::string_view name, float value) {
  if (name.empty()) return;
  soundState->parameters[std::string(name)] = value;
  soundState->Tell({SoundCall::Kind::Parameter, std::string(name), ToText(value)});
}

Event<const SoundCall&>& Sound::Called() {
  return soundState->called;
}

bool Sound::IsSwitch(SoundId group, SoundId value, const GameObject& object) {
  const auto* switches = object.Get<SoundSwitches>();
  return switches && IsChosen(switches->Choices, group, value);
}

bool Sound::IsState(SoundId group, SoundId value) {
  return IsChosen(soundState->states, group, value);
}

float Sound::Parameter(std::string_view name, float otherwise) {
  const auto found = soundState->parameters.find(name);
  return found == soundState->parameters.end() ? otherwise : found->second;
}

bool Sound::IsMuted(SoundGroup group) {
  return soundState->muted.contains(group);
}

void Sound::SetMuted(SoundGroup group, bool muted) {
  if (muted) {
    soundState->muted.insert(group);
  } else {
    soundState->muted.erase(group);
  }
}

SoundListener* SoundListener::Current() {
  return soundState->listeners.empty() ? nullptr : soundState->listeners.back().Get();
}
void SoundListener::OnEnabled() {
  soundState->listeners.emplace_back(this);
}
void SoundListener::OnDisabled() {
  // Takes it out wherever it stands: if A, B and C were enabled in turn and C goes, B counts
  // again.
  std::erase(soundState->listeners, this);
}

}  // namespace Engine
