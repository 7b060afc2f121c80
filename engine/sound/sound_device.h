#pragma once

#include <cstdint>
#include <memory>
#include <vector>

#include "engine/base/vectors.h"
#include "engine/sound/synthesiser.h"

namespace Engine {

// The way to the loudspeakers. One is open at a time.
class SoundDevice {
 public:
  static std::unique_ptr<SoundDevice> OpenSpeakers();  // none on a machine without
  static std::unique_ptr<SoundDevice> OpenLoopBack();  // plays only into Listen
  ~SoundDevice();

  void SetPaused(bool paused);
  static constexpr int loopBackRate = 32000;
  std::vector<Vector2> Listen(double seconds);  // x is left, y right

 private:
  struct Handles;
  static std::unique_ptr<SoundDevice> Open(std::unique_ptr<Handles> handles, const int* wishes);
  explicit SoundDevice(std::unique_ptr<Handles> handles);

  std::unique_ptr<Handles> handles_;
  bool isPaused_ = false;
};

// Samples as the device keeps them. Any thread may make one.
class SoundBuffer {
 public:
  SoundBuffer(std::shared_ptr<SoundDevice> device, const Samples& samples);
  SoundBuffer(const SoundBuffer&) = delete;
  ~SoundBuffer();

 private:
  friend class SoundSource;
  std::shared_ptr<SoundDevice> device_;
  uint32_t name_ = 0;
};

// One play of a buffer, which must outlive it.
class SoundSource {
 public:
  SoundSource(const SoundBuffer& buffer, float pitch, bool loops);
  SoundSource(const SoundSource&) = delete;
  ~SoundSource();

  void SetGain(float gain);
  void SetDirection(Vector3 asTheListenerLooks);  // stereo has none
  void SetPlaying(bool playing);                  // it goes on where it was
  bool HasEnded() const;

 private:
  uint32_t name_ = 0;
  bool isPlaying_ = false;
};

}  // namespace Engine
