/*
 * Adds a room to a sound with eight parallel delay lines, the walls, whose dulled output is fed
 * back into them. Their sum passes through four short scattering stages in a row, which blur the
 * single echoes into a dense tail. The result is mixed into the lengthened dry samples.
 */
#include "engine/sound/reverberation.h"

#include <cmath>

namespace Engine {

// Delays without a common measure, so that their echoes never fall together.
static constexpr float wallSeconds[] = {0.0297f, 0.0371f, 0.0411f, 0.0437f, 0.0533f, 0.0619f, 0.0683f, 0.0779f};
static constexpr float scatterSeconds[] = {0.0126f, 0.0077f, 0.0051f, 0.0017f};
static constexpr float wallBrightness = 0.45f;
static constexpr float inaudible = 1e-12f;  // keeps what dies away from the tiny numbers that processors are slow with

static void AddEchoesOfWall(const std::vector<float>& dry, std::vector<float>& wet, size_t delay, float feedback) {
  std::vector<float> line(delay);
  // Evens out the power: more feedback means more repeats, which would otherwise make a long ring
  // louder as well.
  const float share = std::sqrt(1 - feedback * feedback);
  float dulled = 0;
  for (size_t place = 0, slot = 0; place < dry.size(); ++place, slot = slot + 1 == delay ? 0 : slot + 1) {
    dulled += (line[slot] - dulled) * wallBrightness;
    wet[place] += dulled * share;
    line[slot] = dry[place] + dulled * feedback + inaudible;
  }
}

// Passes all frequencies equally loud and only spreads them in time: a single 1 becomes -0.5, then
// 0.75 and 0.375, each a delay apart. The delay must be at least one sample.
static void Scatter(std::vector<float>& samples, size_t delay) {
  std::vector<float> line(delay);
  for (size_t place = 0, slot = 0; place < samples.size(); ++place, slot = slot + 1 == delay ? 0 : slot + 1) {
    const float delayed = line[slot];
    line[slot] = samples[place] + delayed / 2;
    samples[place] = delayed - line[slot] / 2;
  }
}

void AddReverberation(std::vector<float>& samples, float rate, float echo, size_t side) {
  const float ringSeconds = 0.3f + 2.5f * echo;  // until a thousandth is left
  const float size = rate * (1 + 0.037f * static_cast<float>(side));
  samples.resize(samples.size() + static_cast<size_t>(ringSeconds * rate));
  std::vector<float> wet(samples.size());
  for (const float seconds : wallSeconds) {
    // The feedback is chosen so that every wall fades equally fast. An echo of 0.28 rings for 1
    // second; the wall of 0.0297 seconds keeps 0.81 per round, which after some 34 rounds is a
    // thousandth.
    AddEchoesOfWall(samples, wet, static_cast<size_t>(seconds * size), std::pow(0.001f, seconds / ringSeconds));
  }
  for (const float seconds : scatterSeconds) Scatter(wet, static_cast<size_t>(seconds * size));
  const float share = echo / std::sqrt(static_cast<float>(std::size(wallSeconds)));
  for (size_t place = 0; place < samples.size(); ++place) samples[place] += wet[place] * share;
}

}  // namespace Engine
