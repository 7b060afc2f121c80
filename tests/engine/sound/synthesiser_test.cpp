/*
 * Checks the synthesiser by measuring the values it returns: pitch by counting zero crossings,
 * loudness by the root mean square, and clicks by the largest jump between neighbours. Melodies
 * are checked one stage earlier, as the list of tones they are turned into.
 */
#include "engine/sound/synthesiser.h"

#include <gtest/gtest.h>

using namespace Engine;

namespace {

std::vector<int16_t> ValuesOf(const Score& score, float loudness = -12) {
  return Synthesise(score, loudness, {.Rate = 8000}).Values;
}

int LargestStep(const std::vector<int16_t>& values) {
  // Begins with the jump from the last value to the first, which is heard when a sound loops. The
  // values must not be empty.
  int largest = std::abs(values.back() - values.front());
  for (size_t place = 1; place < values.size(); ++place) {
    largest = std::max(largest, std::abs(values[place] - values[place - 1]));
  }
  return largest;
}

int TurnsIn(const std::vector<int16_t>& values) {
  int turns = 0;
  // Counts rises through zero, one per cycle, so a second of sound gives its frequency in hertz.
  for (size_t place = 1; place < values.size(); ++place) turns += values[place - 1] < 0 && values[place] >= 0;
  return turns;
}

TEST(Melody, PlacesHoldsAndJoinsNotes) {
  const Score score = Melody("A4 - . | C#5+Bb2", 0.5f,
                             [](float pitch, float seconds) { return Score{{.Pitch = pitch, .Seconds = seconds}}; });
  std::vector<std::tuple<long, float, float>> tones;
  for (const Tone& tone : score.Tones) tones.emplace_back(std::lround(tone.Pitch), tone.At, tone.Seconds);
  // A beat lasts 0.5 seconds. "-" holds A4 for a second one, "." is a rest and "|" takes no time,
  // so the chord comes at 1.5 seconds.
  EXPECT_EQ(tones, (decltype(tones){{440, 0, 1}, {554, 1.5, 0.5}, {117, 1.5, 0.5}}));
  for (const char* wrong : {"", "H4", "A", "A#", "A44"}) EXPECT_THROW(PitchOf(wrong), std::invalid_argument) << wrong;
}

TEST(Synthesiser, HasThePitchAndTheLoudnessThatWereAskedFor) {
  for (const Waveform wave : {Waveform::Sine, Waveform::Triangle, Waveform::Saw}) {
    const auto values = ValuesOf({{.Wave = wave, .Pitch = 200, .Seconds = 1, .Gain = 50, .Release = 0.01f}}, -20);
    EXPECT_NEAR(TurnsIn(values), 200, 1);
    double energy = 0;
    for (const double value : values) energy += value * value;
    // -20 decibels are a tenth of full scale. The Gain of 50 must not show, because the loudness
    // asked for decides.
    EXPECT_NEAR(std::sqrt(energy / 8000) / INT16_MAX, 0.1, 0.002);
  }
  // Glide is a factor: the pitch climbs from 100 to 400 by equal ratios, which makes 300 / ln 4 =
  // 216 cycles.
  EXPECT_NEAR(TurnsIn(ValuesOf({{.Pitch = 100, .Glide = 4, .Seconds = 1, .Release = 0.01f}})), 216, 2);
}

TEST(Synthesiser, FiltersShapeNoise) {
  const auto turnsThrough = [](Tone::Filter filter) {
    return TurnsIn(ValuesOf({{.Wave = Waveform::Noise, .Seconds = 1, .Through = filter}}));
  };
  EXPECT_LT(turnsThrough(Tone::Below(200)), 300);
  EXPECT_NEAR(turnsThrough(Tone::Around(1000, 1, 8)), 1000, 100);
  EXPECT_GT(turnsThrough(Tone::Above(3000)), 3000);
}

TEST(Synthesiser, NeverClipsAndNeverClicks) {
  const Score hum{{.Wave = Waveform::Triangle, .Pitch = 53, .Seconds = 0.5f, .Attack = 0.02f}};
  for (const Score& score : {hum, hum.InRoom(0.3f), hum.Repeated(2, 0.2f).InRoom(0.3f).Looped(0.31f)}) {
    const auto values = ValuesOf(score, 0);
    // Full loudness is asked for, but the peak is held at 0.89 of the range, about 1 decibel below
    // its end.
    EXPECT_NEAR(std::max<int>(std::ranges::max(values), -std::ranges::min(values)), 0.89 * INT16_MAX, 2);
    EXPECT_LT(LargestStep(values), 2000) << "also from its end to its beginning";
  }
  // A quarter of a second at 8000 values per second. The loop sets the length, though the tone
  // itself lasts longer.
  EXPECT_EQ(ValuesOf(hum.Looped(0.25f)).size(), 2000u);
  EXPECT_TRUE(ValuesOf({}).empty());
}

}  // namespace
