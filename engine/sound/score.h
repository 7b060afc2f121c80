#pragma once

#include <functional>
#include <initializer_list>
#include <string_view>
#include <vector>

namespace Engine {

enum class Waveform { Sine, Triangle, Saw, Noise };

// The least that can be heard: one wave that swells and dies away. Pitches are hertz, times seconds.
struct Tone {
  struct Filter {
    enum class Passes { All, Low, Band, High };
    Passes Kind = Passes::All;
    float Pitch = 1000;
    float Glide = 1;
    float Resonance = 0.7f;
  };
  static constexpr Filter Below(float pitch, float glide = 1) { return {Filter::Passes::Low, pitch, glide}; }
  static constexpr Filter Above(float pitch, float glide = 1) { return {Filter::Passes::High, pitch, glide}; }
  static constexpr Filter Around(float pitch, float glide = 1, float resonance = 1.5f) {
    return {Filter::Passes::Band, pitch, glide, resonance};
  }
  struct Wobble {
    float Rate = 0;
    float Depth = 0;  // as a part of what wobbles
  };

  Waveform Wave = Waveform::Sine;
  float Pitch = 440;
  float Glide = 1;  // the pitch at the end, as a multiple
  float Seconds = 0.2f;
  float Gain = 1;
  float Attack = 0.003f;
  float Release = 0;  // with one it is held until then; without, it is struck and dies away all along
  Filter Through{};
  Wobble Vibrato{};
  Wobble Tremolo{};
  float Pan = 0;  // from -1, left, to 1; only in stereo
  float At = 0;
};

// The description of a sound: tones in time. Scores are put together from smaller ones.
//
//   const Score knock = {{.Pitch = 180, .Glide = 0.6f}, {.Wave = Waveform::Noise, .Seconds = 0.03f}};
//   const Score twice = knock + knock.At(0.15f).Times(0.5f);
struct Score {
  Score() = default;
  Score(std::initializer_list<Tone> tones) : Tones(tones) {}

  std::vector<Tone> Tones;
  float Echo = 0;         // how much of a room is heard with it, up to about 1
  float LoopSeconds = 0;  // of one that is played round and round: what rings beyond is heard at its beginning

  // Each answers a changed copy.
  Score At(float seconds) const;
  Score Times(float gain) const;
  Score Pitched(float factor) const;
  Score Panned(float pan) const;
  Score InRoom(float echo) const;
  Score Looped(float seconds) const;
  Score Repeated(int count, float everySeconds) const;

  Score& operator+=(const Score& other);
  friend Score operator+(Score score, const Score& other) { return std::move(score += other); }

  float Seconds() const;  // until its last tone has ended
};

float PitchOf(std::string_view note);  // "A4" is 440; also "F#3", "Bb2". Throws std::invalid_argument.

using Instrument = std::function<Score(float pitch, float seconds)>;
// A word for each step: a note, a chord ("D3+A3"), "-" to hold on, or "." to rest. Bar lines "|" are for the eye.
Score Melody(std::string_view notes, float stepSeconds, const Instrument& instrument);

}  // namespace Engine
