/*
 * Turns a score into 16-bit samples. Each tone is rendered alone, as an oscillator through a
 * filter under a moving level, and then added to one buffer of floats per channel at its starting
 * time. Echo comes next, then the folding of a loop, so that the echo of the end sounds on into
 * the beginning. The gain comes last because it is measured on the finished mix. Nothing is kept
 * between calls.
 */
#include "engine/sound/synthesiser.h"

#include <algorithm>
#include <array>
#include <cmath>
#include <numbers>

#include "engine/base/random.h"
#include "engine/sound/reverberation.h"

namespace Engine {
namespace {

constexpr float halfTurn = std::numbers::pi_v<float>;
constexpr size_t samplesInABlock = 16;  // pitch, level and filter are worked out once for so many
constexpr float highestPeak = 0.89f;
constexpr float loudnessWindowSeconds = 0.1f;

using SampleChannels = std::vector<std::vector<float>>;

float SmoothRamp(float part) {
  part = std::clamp(part, 0.0f, 1.0f);
  // The slope is 0 at both ends, so a ramp joins what is around it without a corner. A quarter of
  // the way gives 0.15625.
  return part * part * (3 - 2 * part);
}

float WobbleAt(Tone::Wobble wobble, float time) {
  // A factor around 1: a depth of 0.1 swings between 0.9 and 1.1.
  return wobble.Depth == 0 ? 1 : 1 + wobble.Depth * std::sin(2 * halfTurn * wobble.Rate * time);
}

// It begins and ends at 0, so that nothing clicks.
float LevelOf(const Tone& tone, float time) {
  // An attack of 0 still gets a ramp of a millisecond, which also avoids a division by zero.
  constexpr float shortestRamp = 0.001f, dyingAway = 5;
  // With a release the tone stays level until its final fade. Without one it dies away from the
  // attack on and fades over its last quarter: with no attack and 2 seconds, the body is down to
  // exp(-2.5), about 0.08, after 1 second, and the fade begins at 1.5.
  const bool isHeld = tone.Release > 0;
  const float fall = isHeld ? tone.Release : tone.Seconds / 4;
  const float body = isHeld ? 1 : std::exp(-dyingAway * std::max(0.0f, time - tone.Attack) / tone.Seconds);
  return tone.Gain * body * SmoothRamp(time / std::max(tone.Attack, shortestRamp)) *
         SmoothRamp((tone.Seconds - time) / fall) * WobbleAt(tone.Tremolo, time);
}

class Oscillator {
 public:
  Oscillator(Waveform wave, uint64_t seed) : wave_(wave), noise_(seed) {}

  float Next(float turnsASample) {
    phase_ += turnsASample;
    // Taking off one turn is enough, since Render lets no step of half a turn or more through.
    if (phase_ >= 1) phase_ -= 1;
    switch (wave_) {
      case Waveform::Sine:
        return std::sin(2 * halfTurn * phase_);
      case Waveform::Triangle:
        return 4 * std::abs(phase_ - 0.5f) - 1;
      case Waveform::Saw:
        return 2 * phase_ - 1 - RoundedEdge(turnsASample);
      case Waveform::Noise:
        return static_cast<float>(static_cast<int32_t>(noise_.Next())) / 0x1p31f;
    }
    return 0;
  }

 private:
  // A sharp edge has overtones that samples can't hold: they would come back as a whistle.
  float RoundedEdge(float step) const {
    // Saw subtracts this, which bends the jump from 1 to -1 so that it passes through 0, over one
    // step on either side. With a step of 0.1 and a phase of 0.05, -0.9 becomes -0.65.
    if (phase_ < step) return -(1 - phase_ / step) * (1 - phase_ / step);
    if (phase_ > 1 - step) return (1 + (phase_ - 1) / step) * (1 + (phase_ - 1) / step);
    return 0;
  }

  Waveform wave_;
  Random noise_;
  float phase_ = 0;
};

// A state-variable filter, which stays calm while its pitch glides.
class ToneFilter {
 public:
  ToneFilter(const Tone::Filter& filter, float rate) : filter_(filter), rate_(rate), damping_(1 / filter.Resonance) {}

  // Must run before the first Pass, as the factors start at 0. Render calls it once for each block
  // that sounds.
  void Tune(float part) {
    if (filter_.Kind == Tone::Filter::Passes::All) return;
    // The limit of 0.45 keeps the tangent away from its pole at half the sample rate. A glide of 2
    // ends an octave higher.
    gain_ = std::tan(halfTurn * std::min(filter_.Pitch * std::pow(filter_.Glide, part) / rate_, 0.45f));
    scale_ = 1 / (1 + gain_ * (gain_ + damping_));
  }

  float Pass(float sample) {
    if (filter_.Kind == Tone::Filter::Passes::All) return sample;
    const float band = scale_ * (band_ + gain_ * (sample - low_));
    const float low = low_ + gain_ * band;
    // Both fields carry the filter's memory to the next sample, so they change only after band and
    // low are worked out.
    band_ = 2 * band - band_;
    low_ = 2 * low - low_;
    if (filter_.Kind == Tone::Filter::Passes::Low) return low;
    return filter_.Kind == Tone::Filter::Passes::Band ? band : sample - damping_ * band - low;
  }

 private:
  Tone::Filter filter_;
  float rate_, damping_;
  float gain_ = 0, scale_ = 0, band_ = 0, low_ = 0;
};

std::vector<float> Render(const Tone& tone, float rate, uint64_t seed) {
  std::vector<float> samples(static_cast<size_t>(tone.Seconds * rate));
  Oscillator oscillator(tone.Wave, seed);
  ToneFilter filter(tone.Through, rate);
  float level = 0;
  for (size_t first = 0; first < samples.size(); first += samplesInABlock) {
    const size_t end = std::min(first + samplesInABlock, samples.size());
    // Values are taken at the block's end, and the level climbs there in equal steps from where
    // the last block left it. Going from 0 to 0.8 in 16 samples adds 0.05 each time.
    const float time = static_cast<float>(end) / rate;
    const float turns = tone.Pitch * std::pow(tone.Glide, time / tone.Seconds) * WobbleAt(tone.Vibrato, time) / rate;
    // The block stays silent, and oscillator and level wait as they are until the pitch comes down
    // again.
    if (turns >= 0.5f) continue;  // too high to be held by these samples
    const float change = (LevelOf(tone, time) - level) / static_cast<float>(end - first);
    filter.Tune(time / tone.Seconds);
    for (size_t place = first; place < end; ++place) {
      samples[place] = filter.Pass(oscillator.Next(turns)) * (level += change);
    }
  }
  return samples;
}

void AddTone(SampleChannels& channels, const Tone& tone, float rate, uint64_t seed) {
  const std::vector<float> samples = Render(tone, rate, seed);
  // Pan from -1 to 1 becomes an angle from 0 to a quarter turn, so the squares of both shares add
  // up to 1. In the middle each side gets about 0.71; a single channel takes the tone whole.
  const float angle = (tone.Pan + 1) * halfTurn / 4;
  const std::array<float, 2> shares{channels.size() == 1 ? 1 : std::cos(angle), std::sin(angle)};
  const auto first = static_cast<size_t>(std::max(0.0f, tone.At) * rate);
  for (size_t side = 0; side < channels.size(); ++side) {
    std::vector<float>& channel = channels[side];
    channel.resize(std::max(channel.size(), first + samples.size()));
    for (size_t place = 0; place < samples.size(); ++place) channel[first + place] += samples[place] * shares[side];
  }
}

void WrapAround(std::vector<float>& channel, size_t length) {
  // A tail longer than the loop goes round more than once: with a length of 100, sample 250 is
  // added to sample 50. What is shorter than the loop is filled up with silence.
  for (size_t place = length; place < channel.size(); ++place) channel[place % length] += channel[place];
  channel.resize(length);
}

float GainFor(const SampleChannels& channels, float loudness, float rate) {
  const auto window = static_cast<size_t>(loudnessWindowSeconds * rate);
  double mostEnergy = 0;
  float peak = 0;
  for (const std::vector<float>& channel : channels) {
    double energy = 0;
    for (size_t place = 0; place < channel.size(); ++place) {
      energy += channel[place] * channel[place];
      // A running sum: the sample that leaves the window is taken off again. The loudest window of
      // either channel decides.
      if (place >= window) energy -= channel[place - window] * channel[place - window];
      mostEnergy = std::max(mostEnergy, energy);
      peak = std::max(peak, std::abs(channel[place]));
    }
  }
  // Silence or an empty score ends here, before the divisions by level and peak.
  if (mostEnergy == 0) return 0;
  const auto level = static_cast<float>(std::sqrt(mostEnergy / static_cast<double>(window)));
  // At -20 decibels the aim is 0.1, so a level of 0.05 asks for a gain of 2; a peak of 0.6 allows
  // only about 1.48, which then counts.
  return std::min(std::pow(10.0f, loudness / 20) / level, highestPeak / peak);
}

}  // namespace

Samples Synthesise(const Score& score, float loudness, SampleFormat format) {
  const auto rate = static_cast<float>(format.Rate);
  SampleChannels channels(static_cast<size_t>(format.Channels));
  for (size_t number = 0; number < score.Tones.size(); ++number) AddTone(channels, score.Tones[number], rate, number);
  for (size_t side = 0; side < channels.size(); ++side) {
    if (score.Echo > 0) AddReverberation(channels[side], rate, score.Echo, side);
    if (score.LoopSeconds > 0) WrapAround(channels[side], static_cast<size_t>(score.LoopSeconds * rate));
  }

  // One gain for all channels keeps their balance. With peaks held to 0.89, no value goes beyond
  // about 29163, so it fits 16 bits.
  const float gain = GainFor(channels, loudness, rate) * INT16_MAX;
  Samples samples{format, {}};
  samples.Values.reserve(channels.size() * channels[0].size());
  for (size_t place = 0; place < channels[0].size(); ++place) {
    for (const auto& channel : channels) {
      samples.Values.push_back(static_cast<int16_t>(std::lrint(channel[place] * gain)));
    }
  }
  return samples;
}

}  // namespace Engine
