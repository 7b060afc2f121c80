/*
 * Sounds are built here from short tones and filtered noise: each function fills in a few Tone
 * fields, adds the resulting scores with + and shapes copies of them with Pitched, Times, At and
 * Panned. The melodic instruments share the signature of pitch and seconds, so that Melody can be
 * handed any of them, while the noises take whatever arguments suit them. Struck is the common
 * ground of the plucked and beaten sounds, and Thud is reused by Drum and Bang. AddCue and
 * AddAction sit at the other end: they put a finished description or a handler into the catalogue
 * under an event name.
 */
#include "content/sounds/instruments.h"

#include "engine/assets/catalogue.h"

namespace Game::Sounds {

// Of something that is struck: higher ones mostly die sooner.
struct Overtone {
  // Ratio multiplies the struck pitch and lasts multiplies the struck length, while gain is used
  // as it is.
  float ratio, gain, lasts;
};

// Adds one plain tone for each overtone. Harp at 220 hertz gets a second tone of 440 hertz with a
// gain of 0.4, lasting 2.4 * 0.55 = 1.32 seconds.
static Score Struck(float pitch, float seconds, std::initializer_list<Overtone> overtones) {
  Score score;
  for (const auto& [ratio, gain, lasts] : overtones) {
    score += {{.Pitch = pitch * ratio, .Seconds = seconds * lasts, .Gain = gain}};
  }
  return score;
}

// The note's length is ignored, yet the parameter must stay for Melody to accept the function: a
// harp note in a run of 0.05 second steps still rings for 2.4 seconds.
Score Harp(float pitch, float) {
  return Struck(pitch, 2.4f, {{1, 1, 1}, {2, 0.4f, 0.55f}, {3, 0.18f, 0.3f}, {4, 0.08f, 0.18f}, {5, 0.04f, 0.1f}});
}

Score Marimba(float pitch, float) {
  return Struck(pitch, 0.45f, {{1, 1, 1}, {4, 0.2f, 0.25f}, {9.9f, 0.04f, 0.08f}});
}

// The ratios 3.01 and 5.4 are not whole, so these overtones do not blend into the pitch as a
// string's would.
Score Bell(float pitch, float) {
  return Struck(pitch, 1.3f, {{1, 1, 1}, {2, 0.25f, 0.6f}, {3.01f, 0.1f, 0.35f}, {5.4f, 0.04f, 0.12f}});
}

Score Flute(float pitch, float seconds) {
  // A note is held longer than it is written, so that it runs into the next: 0.75 seconds become
  // 0.87, with a release of 0.475.
  const Tone body{.Pitch = pitch,
                  .Seconds = seconds + 0.12f,
                  .Attack = 0.07f,
                  .Release = seconds / 2 + 0.1f,
                  .Vibrato = {5, 0.004f}};
  const Score note{body};
  // The breath at the start lasts 0.25 seconds however long the note is.
  return note + note.Pitched(2).Times(0.2f) + note.Pitched(3).Times(0.07f) +
         Score{{.Wave = Waveform::Noise,
                .Seconds = 0.25f,
                .Gain = 0.1f,
                .Attack = 0.04f,
                .Through = Tone::Around(pitch * 2)}};
}

Score Horn(float pitch, float seconds) {
  const Score note{{.Wave = Waveform::Saw,
                    .Pitch = pitch,
                    .Seconds = seconds + 0.1f,
                    .Attack = 0.04f,
                    .Release = seconds / 2 + 0.08f,
                    .Through = Tone::Below(pitch * 3.5f, 0.6f),
                    .Vibrato = {5, 0.002f}}};
  // The second copy is 0.3 percent sharp and beats slowly against the first: about 1.3 times a
  // second at 440 hertz.
  return note + note.Pitched(1.003f).Times(0.4f);
}

Score Strings(float pitch, float seconds) {
  // The tone lasts 1.4 times the written length, so one chord fades while the next swells. The
  // filter's limit rises slower than the pitch: 500 hertz for a note of 100, but 950 for one of
  // 400, which keeps high notes from turning shrill.
  const Score note{{.Wave = Waveform::Saw,
                    .Pitch = pitch,
                    .Seconds = seconds * 1.4f,
                    .Gain = 0.5f,
                    .Attack = seconds * 0.4f,
                    .Release = seconds * 0.5f,
                    .Through = Tone::Below(pitch * 1.5f + 350)}};
  // Two copies, one flat and one sharp by 0.2 percent, are set on opposite sides to widen the
  // sound.
  return note.Pitched(0.998f).Panned(-0.7f) + note.Pitched(1.002f).Panned(0.7f);
}

Score Bass(float pitch, float seconds) {
  return {{.Wave = Waveform::Saw,
           .Pitch = pitch,
           .Seconds = seconds * 1.5f + 0.1f,
           .Attack = 0.008f,
           .Through = Tone::Below(pitch * 6, 0.3f)}};
}

Score Drum(float pitch, float) {
  // Both parts have fixed lengths, so the written length does not matter here either.
  return Thud(pitch * 1.3f, 0.4f) + Struck(pitch * 2.3f, 0.12f, {{1, 0.25f, 1}});
}

// Small loudspeakers have nothing below 250 hertz or so: there the overtones alone stand for the blow.
Score Thud(float pitch, float seconds) {
  const Score skin{{.Pitch = pitch, .Glide = 0.5f, .Seconds = seconds}};
  // The copies at four and six times the pitch do the work on small loudspeakers: a thud of 70
  // hertz also sounds at 280 and 420. Below 62.5 hertz the first of them would drop under 250 as
  // well.
  return skin + skin.Pitched(4).Times(0.35f) + skin.Pitched(6).Times(0.2f) +
         Score{{.Wave = Waveform::Noise, .Seconds = seconds / 2, .Gain = 2, .Through = Tone::Below(pitch * 7, 0.4f)}};
}

Score Knock(float pitch) {
  return Struck(pitch, 0.09f, {{1, 1, 1}, {2.3f, 0.45f, 0.6f}, {3.9f, 0.2f, 0.4f}}) +
         Score{{.Wave = Waveform::Noise,
                .Seconds = 0.02f,
                .Gain = 0.5f,
                .Attack = 0.001f,
                .Through = Tone::Around(pitch * 3)}};
}

Score Clink(float pitch, float seconds) {
  // The click of noise keeps its 3500 hertz and 15 milliseconds whatever the arguments are; pitch
  // and seconds shape the ringing alone.
  return Struck(pitch, seconds, {{1, 0.6f, 1}, {1.51f, 0.4f, 0.8f}, {2.76f, 0.25f, 0.5f}, {4.1f, 0.1f, 0.3f}}) +
         Score{{.Wave = Waveform::Noise,
                .Seconds = 0.015f,
                .Gain = 0.5f,
                .Attack = 0.001f,
                .Through = Tone::Around(3500)}};
}

Score Crunch(float pitch, float seconds) {
  // Each grain is half the length, and the last starts halfway, so the whole ends at seconds: for
  // 0.12 the grains start at 0, 0.024 and 0.06.
  const Score grain{{.Wave = Waveform::Noise,
                     .Seconds = seconds / 2,
                     .Gain = 1.6f,
                     .Attack = 0.002f,
                     .Through = Tone::Around(pitch, 0.7f)}};
  return grain + grain.Pitched(1.5f).At(seconds * 0.2f).Times(0.6f) +
         grain.Pitched(0.8f).At(seconds * 0.5f).Times(0.5f);
}

Score Rustle(float pitch, float seconds) {
  return {{.Wave = Waveform::Noise,
           .Seconds = seconds,
           .Attack = seconds / 4,
           .Through = Tone::Around(pitch, 0.8f),
           .Tremolo = {31, 0.5f}}};
}

Score Whoosh(float pitch, float glide, float seconds) {
  // Attack and release add up to the whole length, so the noise swells and fades with no steady
  // part between.
  return {{.Wave = Waveform::Noise,
           .Seconds = seconds,
           .Attack = seconds * 0.45f,
           .Release = seconds * 0.55f,
           .Through = Tone::Around(pitch, glide, 2)}};
}

Score Bubble(float pitch) {
  return {{.Pitch = pitch, .Glide = 2.2f, .Seconds = 0.09f, .Attack = 0.006f}};
}

Score Bang(float pitch, float seconds) {
  return Thud(pitch, seconds * 0.6f) + Score{{.Wave = Waveform::Noise,
                                              .Seconds = seconds,
                                              .Gain = 1.8f,
                                              .Attack = 0.001f,
                                              .Through = Tone::Below(pitch * 35, 0.08f)}};
}

void AddCue(std::string event, Engine::SoundCue cue) {
  // The cue is captured by value because the factory may outlive this call; each run of it makes a
  // new SoundCue from that copy.
  Engine::Asset<Engine::SoundCue>(std::move(event), [cue] { return std::make_shared<Engine::SoundCue>(cue); });
}

void AddAction(std::string event, std::function<void(Engine::GameObject& object)> action) {
  Engine::Asset<Engine::SoundAction>(std::move(event),
                                     [action] { return std::make_shared<Engine::SoundAction>(action); });
}

}  // namespace Game::Sounds
