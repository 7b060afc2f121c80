/*
 * Builds the looping sounds of places out of synthesised notes and noise. Steady lays a bed of
 * filtered noise, Scattered strews copies of a short sound over the length of the loop, and the
 * public functions add such layers, balance them with Times and close the loop with Looped. Within
 * a function the same length goes to the layers and to Looped, so that they fit.
 */
#include "content/sounds/ambience.h"

#include "content/sounds/instruments.h"
#include "engine/base/random.h"

namespace Game::Sounds {

// So many times in all, each somewhere in its share of the time, from somewhere, a little higher or lower.
static Score Scattered(const Score& sound, int count, float seconds, float pitchSpread) {
  // The count is the seed, so a score comes out the same on every run. Two calls with the same
  // count also draw the same series of chances.
  Engine::Random chance(static_cast<uint64_t>(count));
  Score score;
  for (int turn = 0; turn < count; ++turn) {
    // Each copy has a share of seconds / count. With 4 in 29 seconds that is 7.25, so the second
    // copy starts between 7.25 and 13.05. Stopping at 0.8 keeps starts out of the last fifth of a
    // share.
    const float time = (static_cast<float>(turn) + chance.Fraction(0, 0.8f)) * seconds / static_cast<float>(count);
    const float pitch = 1 + chance.Fraction(-pitchSpread, pitchSpread), gain = chance.Fraction(0.35f, 1);
    score += sound.At(time).Pitched(pitch).Times(gain).Panned(chance.Fraction(-0.8f, 0.8f));
  }
  return score;
}

// Noise without a gap, on both sides.
static Score Steady(Tone::Filter filter, float seconds) {
  // Each side lasts 2 seconds longer than the loop, which gives its fades of 1.4 seconds room to
  // overlap at the seam.
  const Score side{
      {.Wave = Waveform::Noise, .Seconds = seconds + 2, .Attack = 1.4f, .Release = 1.4f, .Through = filter}};
  // The second side starts half a loop later, so the seams of the two never fall together: in Wind
  // they are 14.5 seconds apart.
  return side.Panned(-0.9f) + side.Panned(0.9f).At(seconds / 2);
}

Score Wind() {
  constexpr float seconds = 29;
  return (Steady(Tone::Around(260, 1, 0.8f), seconds) + Scattered(Whoosh(380, 1.7f, 7), 4, seconds, 0.3f).Times(0.7f) +
          Scattered(Whoosh(800, 0.55f, 9), 3, seconds, 0.2f).Times(0.4f))
      .Looped(seconds);
}

Score Birds() {
  constexpr float seconds = 43;
  const Score chirp{{.Pitch = 2700, .Glide = 1.45f, .Seconds = 0.09f, .Attack = 0.02f, .Release = 0.05f}};
  const Score whistle{
      {.Pitch = 2500, .Glide = 0.85f, .Seconds = 0.3f, .Attack = 0.06f, .Release = 0.2f, .Vibrato = {22, 0.02f}}};
  const Score trill{{.Pitch = 3600,
                     .Glide = 0.9f,
                     .Seconds = 0.6f,
                     .Attack = 0.2f,
                     .Release = 0.3f,
                     .Vibrato = {19, 0.08f},
                     .Tremolo = {19, 0.9f}}};
  return (Scattered(chirp.Repeated(3, 0.14f), 8, seconds, 0.15f) +
          Scattered(whistle + whistle.Pitched(0.84f).At(0.36f), 5, seconds, 0.1f) +
          Scattered(trill, 3, seconds, 0.1f).Times(0.4f))
      .InRoom(0.6f)
      .Looped(seconds);
}

Score Crickets() {
  constexpr float seconds = 19;
  const Score chirp{{.Pitch = 4100, .Seconds = 0.16f, .Attack = 0.03f, .Release = 0.06f, .Tremolo = {32, 1}}};
  // The fifth chirp starts 4 * 0.38 = 1.52 seconds after the first, while a share is about 1.73,
  // so neighbouring groups can run into each other.
  return Scattered(chirp.Repeated(5, 0.38f), 11, seconds, 0.06f).InRoom(0.4f).Looped(seconds);
}

Score Bog() {
  constexpr float seconds = 31;
  const Score croak{{.Wave = Waveform::Saw,
                     .Pitch = 95,
                     .Glide = 1.2f,
                     .Seconds = 0.22f,
                     .Attack = 0.04f,
                     .Release = 0.1f,
                     .Through = Tone::Around(620, 1.3f, 4),
                     .Tremolo = {28, 0.9f}}};
  return (Scattered(croak.Repeated(2, 0.32f), 9, seconds, 0.25f) +
          Scattered(Bubble(260), 17, seconds, 0.4f).Times(0.6f))
      .InRoom(0.5f)
      .Looped(seconds);
}

Score Rain() {
  constexpr float seconds = 13;
  // 120 bubbles in 13 seconds are about nine a second; at 0.06 they only roughen the noise.
  return (Steady(Tone::Around(2200, 1, 0.5f), seconds) + Scattered(Bubble(1500), 120, seconds, 0.5f).Times(0.06f))
      .Looped(seconds);
}

Score Cave() {
  constexpr float seconds = 23;
  return (Steady(Tone::Around(130), seconds) + Scattered(Bubble(950), 9, seconds, 0.3f).Times(0.25f))
      .InRoom(1)
      .Looped(seconds);
}

Score Campfire() {
  constexpr float seconds = 17;
  // The short, high crackles come about five times a second, and the 13 lower ones stand out
  // between them.
  return (Steady(Tone::Around(180), seconds).Times(0.6f) +
          Scattered(Crunch(2600, 0.02f), 90, seconds, 0.5f).Times(0.5f) +
          Scattered(Crunch(1200, 0.05f), 13, seconds, 0.3f))
      .Looped(seconds);
}

Score Heartbeat() {
  const Score beat = Thud(105, 0.2f) + Thud(280, 0.16f);  // the second for small loudspeakers
  // The second beat is lower and softer. A loop of 0.85 seconds makes about 70 heartbeats a
  // minute.
  return (beat + beat.Pitched(0.85f).At(0.24f).Times(0.7f)).Looped(0.85f);
}

}  // namespace Game::Sounds
