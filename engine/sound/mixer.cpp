/*
 * Turns posted events into voices and follows these in every frame, in unscaled time. Play only
 * notes a voice; Step orders the recording when it is first needed, begins the source once the
 * buffer is there, and drops voices that are over. A cue with a Level is a bed: its voice stays
 * for good, and its loudness follows that function. Recordings live in a map, whose elements keep
 * their addresses, so voices and tasks can point at them.
 */
#include "engine/sound/mixer.h"

#include "engine/assets/catalogue.h"
#include "engine/async/worker.h"
#include "engine/base/game_static.h"
#include "engine/base/log.h"
#include "engine/scene/frame_loop.h"
#include "engine/scene/frame_system.h"
#include "engine/sound/sound.h"

namespace Engine {

static constexpr size_t mostVoices = 64;
static constexpr int mostVoicesOfACue = 6;
static constexpr float latestStartSeconds = 0.5f;  // after that a sound would no longer belong to its cause
static constexpr float muteSeconds = 0.1f;
// Everything is heard as if it lay so much further ahead: else a step beside the listener would be in one ear alone.
static constexpr float stageDepth = 6;
static constexpr int afterTheCameras = 100;

static GameStatic<std::unique_ptr<Mixer>> openMixer;
static void StepMixer() {
  if (Mixer* mixer = Mixer::Current()) mixer->Step(Time::UnscaledDelta());
}
static const FrameSystem mixerSystem(FramePhase::Effects, &StepMixer, afterTheCameras);

void Mixer::Open(std::unique_ptr<SoundDevice> device) {
  if (device) *openMixer = std::make_unique<Mixer>(std::move(device));
}

Mixer* Mixer::Current() {
  return openMixer->get();
}

// Without a listener this is the zero vector, so Nearness is 1 and everything is heard in full.
static Vector3 AsTheListenerLooks(Vector3 position) {
  const SoundListener* listener = SoundListener::Current();
  if (!listener) return {0, 0, 0};
  const Transform& ears = listener->Object().Transform;
  return glm::inverse(ears.Rotation()) * (position - ears.Position());
}

static bool CanBegin(const SoundCue& cue) {
  const SoundListener* listener = SoundListener::Current();
  return cue.Reach <= 0 || !listener || !listener->IsAway;
}

static float Nearness(const SoundCue& cue, Vector3 position) {
  if (cue.Reach <= 0) return 1;
  // With a Reach of 20 this is 1 at the listener, 0.84 at a distance of 5, 0.5 at 10 and 0 from 20
  // on.
  return 1 - glm::smoothstep(0.0f, cue.Reach, glm::length(AsTheListenerLooks(position)));
}

void Mixer::Play(std::string_view event, GameObject& object) {
  Recording& recording = RecordingOf(event);
  const Vector3 position = object.Transform.Position();
  if (!recording.cue || !CanBegin(*recording.cue) || Nearness(*recording.cue, position) <= 0) return;
  if (!HasRoomFor(recording)) return;
  Voice& voice = voices_.emplace_back();
  voice.recording = &recording;
  voice.object = object;
  voice.position = position;
}

Mixer::Recording& Mixer::RecordingOf(std::string_view event) {
  if (const auto known = recordings_.find(event); known != recordings_.end()) return known->second;
  // An unknown event is kept as well, without a cue, so that its warning is logged once and not at
  // each Play.
  Recording& recording = recordings_[std::string(event)];
  recording.cue = Catalogue::Find<SoundCue>(event);
  if (!recording.cue) Log::Warning("There is no sound for the event {0}.", event);
  return recording;
}

// The same sound twice in one frame would only be twice as loud.
bool Mixer::HasRoomFor(const Recording& recording) const {
  int alike = 0;
  for (const Voice& voice : voices_) {
    if (voice.recording != &recording) continue;
    // A bed has one voice at most. For others, age stays 0 until a step adds time to it, which
    // marks those posted since.
    if (recording.cue->Level || voice.age == 0) return false;
    ++alike;
  }
  // Beds are let in even when the voices are used up, though they count towards the 64 for
  // everything else.
  return recording.cue->Level || (alike < mostVoicesOfACue && voices_.size() < mostVoices);
}

Task<> Mixer::Make(Recording* recording) {
  // Stays set after a failure, so a sound that can't be made isn't tried again in every frame; its
  // waiting voices run out as late.
  recording->isOrdered = true;
  ++beingMade_;
  try {
    // Even to copy a piece of music would take longer than a frame.
    recording->buffer = co_await RunElsewhere([cue = *recording->cue, device = device_] {
      const SampleFormat format{.Channels = cue.Reach > 0 ? 1 : 2};
      return std::make_shared<SoundBuffer>(device, Synthesise(cue.Compose(), cue.Loudness, format));
    });
  } catch (const OperationCanceled&) {
    throw;  // the game ends
  } catch (...) {
    Log::Error("A sound could not be made: {0}", CaughtErrorText());
  }
  --beingMade_;
}

void Mixer::Step(float seconds) {
  voices_.remove_if([&](Voice& voice) { return !Follow(voice, seconds); });
}

// False when it is over.
bool Mixer::Follow(Voice& voice, float seconds) {
  Recording& recording = *voice.recording;
  const SoundCue& cue = *recording.cue;
  const bool isBed = cue.Level != nullptr, isMuted = Sound::IsMuted(cue.Group);
  const float wanted = isMuted ? 0 : isBed ? std::clamp(cue.Level(), 0.0f, 1.0f) : 1;
  const bool isLate = !isBed && voice.age > latestStartSeconds;
  voice.age += seconds;
  if (voice.object) voice.position = voice.object->Transform.Position();

  if (!voice.source) {
    // A single sound that is muted or late before it has begun is dropped; a bed waits until it is
    // wanted.
    if (wanted == 0 || isLate) return isBed;
    if (!recording.isOrdered) (void)Make(&recording);
    if (!recording.buffer) return true;
    voice.source.emplace(*recording.buffer, 1 + random_.Fraction(-cue.PitchSpread, cue.PitchSpread), isBed);
    voice.level = isBed ? 0 : 1;
  }
  // The most the level may change in this step. At 0.05 seconds a bed with a fade of 2 moves by
  // 0.025, but when muted by 0.5, so it is silent after two steps.
  const float most = seconds / (isMuted || !isBed ? muteSeconds : cue.FadeSeconds);
  const float before = std::exchange(voice.level, std::clamp(wanted, voice.level - most, voice.level + most));
  voice.source->SetGain(voice.level * Nearness(cue, voice.position));
  if (cue.Reach > 0) voice.source->SetDirection(AsTheListenerLooks(voice.position) + forward * stageDepth);
  // A bed pauses one step after its level reached 0, so that the end of the fade is still played.
  // Single sounds run on while muted and end in time.
  voice.source->SetPlaying(!isBed || before > 0 || voice.level > 0);
  return isBed || !voice.source->HasEnded();
}

}  // namespace Engine
