#include "engine/sound/sound_device.h"

#define AL_ALEXT_PROTOTYPES
#include <AL/al.h>
#include <AL/alc.h>
#include <AL/alext.h>
#include <fcntl.h>
#include <sys/mman.h>
#include <unistd.h>

#include "engine/base/text.h"

namespace Engine {

struct SoundDevice::Handles {
  explicit Handles(ALCdevice* opened) : device(opened) {}
  Handles(const Handles&) = delete;
  ~Handles() {
    alcMakeContextCurrent(nullptr);
    if (context) alcDestroyContext(context);
    if (device) alcCloseDevice(device);
  }

  ALCdevice* device;
  ALCcontext* context = nullptr;
};

// By itself, the library forbids the desktop to take the sound to another device: it would be silent for good as soon
// as the first one goes away. It reads a player's own file in place of this one.
static void LetSoundMoveBetweenDevices() {
  static const int file = memfd_create("sound", MFD_CLOEXEC);
  dprintf(file, "[pulse]\nallow-moves = true\n");
  setenv("ALSOFT_CONF", Format("/proc/{0}/fd/{1}", getpid(), file).c_str(), /*replace=*/false);
}

// Each of the system's sound libraries that finds no device would say so in many lines.
static ALCdevice* OpenUsualDeviceQuietly() {
  LetSoundMoveBetweenDevices();
  const int errors = dup(STDERR_FILENO), nowhere = open("/dev/null", O_WRONLY);
  if (errors >= 0) dup2(nowhere, STDERR_FILENO);
  ALCdevice* device = alcOpenDevice(nullptr);
  dup2(errors, STDERR_FILENO);
  close(nowhere);
  close(errors);
  return device;
}

std::unique_ptr<SoundDevice> SoundDevice::OpenSpeakers() {
  return Open(std::make_unique<Handles>(OpenUsualDeviceQuietly()), nullptr);
}

std::unique_ptr<SoundDevice> SoundDevice::OpenLoopBack() {
  const ALCint wishes[] = {
      ALC_FORMAT_CHANNELS_SOFT, ALC_STEREO_SOFT, ALC_FORMAT_TYPE_SOFT, ALC_FLOAT_SOFT, ALC_FREQUENCY, loopBackRate, 0};
  return Open(std::make_unique<Handles>(alcLoopbackOpenDeviceSOFT(nullptr)), wishes);
}

std::unique_ptr<SoundDevice> SoundDevice::Open(std::unique_ptr<Handles> handles, const int* wishes) {
  if (handles->device) handles->context = alcCreateContext(handles->device, wishes);
  if (!handles->context || !alcMakeContextCurrent(handles->context)) return nullptr;
  alDistanceModel(AL_NONE);  // distance is part of a source's gain
  return std::unique_ptr<SoundDevice>(new SoundDevice(std::move(handles)));
}

SoundDevice::SoundDevice(std::unique_ptr<Handles> handles) : handles_(std::move(handles)) {}
SoundDevice::~SoundDevice() = default;

void SoundDevice::SetPaused(bool paused) {
  if (std::exchange(isPaused_, paused) == paused) return;
  paused ? alcDevicePauseSOFT(handles_->device) : alcDeviceResumeSOFT(handles_->device);
}

std::vector<Vector2> SoundDevice::Listen(double seconds) {
  std::vector<Vector2> heard(static_cast<size_t>(seconds * loopBackRate));
  alcRenderSamplesSOFT(handles_->device, heard.data(), static_cast<ALCsizei>(heard.size()));
  return heard;
}

SoundBuffer::SoundBuffer(std::shared_ptr<SoundDevice> device, const Samples& samples) : device_(std::move(device)) {
  alGenBuffers(1, &name_);
  alBufferData(name_, samples.Format.Channels == 1 ? AL_FORMAT_MONO16 : AL_FORMAT_STEREO16, samples.Values.data(),
               static_cast<ALsizei>(samples.Values.size() * sizeof(int16_t)), samples.Format.Rate);
}

SoundBuffer::~SoundBuffer() {
  alDeleteBuffers(1, &name_);
}

SoundSource::SoundSource(const SoundBuffer& buffer, float pitch, bool loops) {
  alGenSources(1, &name_);
  alSourcei(name_, AL_BUFFER, static_cast<ALint>(buffer.name_));
  alSourcef(name_, AL_PITCH, pitch);
  alSourcei(name_, AL_LOOPING, loops);
  alSourcei(name_, AL_DIRECT_CHANNELS_SOFT, AL_TRUE);
  // The last is the finest; the usual one leaves a hiss above high notes.
  alSourcei(name_, AL_SOURCE_RESAMPLER_SOFT, alGetInteger(AL_NUM_RESAMPLERS_SOFT) - 1);
}

SoundSource::~SoundSource() {
  alDeleteSources(1, &name_);
}

void SoundSource::SetGain(float gain) {
  alSourcef(name_, AL_GAIN, gain);
}

void SoundSource::SetDirection(Vector3 asTheListenerLooks) {
  alSource3f(name_, AL_POSITION, asTheListenerLooks.x, asTheListenerLooks.y, -asTheListenerLooks.z);  // right-handed
}

void SoundSource::SetPlaying(bool playing) {
  if (std::exchange(isPlaying_, playing) == playing) return;
  playing ? alSourcePlay(name_) : alSourcePause(name_);
}

bool SoundSource::HasEnded() const {
  ALint state = AL_STOPPED;
  alGetSourcei(name_, AL_SOURCE_STATE, &state);
  return state == AL_STOPPED;
}

}  // namespace Engine
