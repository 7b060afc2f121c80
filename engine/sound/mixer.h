#pragma once

#include <list>
#include <map>
#include <optional>

#include "engine/base/random.h"
#include "engine/scene/game_object.h"
#include "engine/sound/sound_cue.h"
#include "engine/sound/sound_device.h"

namespace Engine {

// Plays the cues that are posted. Each is synthesised on another thread when it is first wanted, and then kept.
class Mixer : public TaskOwner {
 public:
  static void Open(std::unique_ptr<SoundDevice> device);  // until the game ends; without a device there is no mixer
  static Mixer* Current();
  explicit Mixer(std::unique_ptr<SoundDevice> device) : device_(std::move(device)) {}

  SoundDevice& Device() const { return *device_; }
  void Play(std::string_view event, GameObject& object);
  void Step(float seconds);
  bool IsSynthesising() const { return beingMade_ > 0; }

 private:
  struct Recording {
    std::shared_ptr<const SoundCue> cue;  // none for an event that content doesn't know
    bool isOrdered = false;
    std::shared_ptr<SoundBuffer> buffer;
  };
  struct Voice {
    Recording* recording = nullptr;
    Ref<GameObject> object;
    Vector3 position{0, 0, 0};  // where the object was last
    float age = 0;
    float level = 0;
    std::optional<SoundSource> source;
  };

  Recording& RecordingOf(std::string_view event);
  bool HasRoomFor(const Recording& recording) const;
  Task<> Make(Recording* recording);
  bool Follow(Voice& voice, float seconds);

  std::shared_ptr<SoundDevice> device_;
  std::map<std::string, Recording, std::less<>> recordings_;
  std::list<Voice> voices_;
  Random random_{0};  // its own: what is heard must not change what happens
  int beingMade_ = 0;
};

}  // namespace Engine
