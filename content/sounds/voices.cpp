// Who cries out, and how. Every throat has every cry.

#include "content/sounds/instruments.h"

namespace Game::Sounds {
namespace {

// What stays the same for one creature. Pitch is in hertz, and slowness stretches each of its
// cries.
struct Throat {
  const char* name;
  float pitch;
  float mouth;  // the pitch that rings most: low in a large one
  float rasp;
  float slowness;
};
constexpr Throat throats[] = {
    {"player", 150, 650, 0.1f, 0.7f},     {"tollman", 115, 560, 0.2f, 0.8f},
    {"stillwalker", 88, 430, 0.5f, 1.3f}, {"frailstillwalker", 120, 520, 0.7f, 1.2f},
    {"thornback", 70, 340, 0.9f, 0.7f},   {"cinderling", 310, 1300, 0.8f, 0.6f},
    {"oldknot", 46, 230, 0.7f, 1.8f},
};

// Height multiplies the throat's pitch and seconds is multiplied by its slowness: the idle cry of
// oldknot is 46 * 0.95 = 43.7 hertz and lasts 0.8 * 1.8 = 1.44 seconds.
struct Cry {
  const char* name;
  float height, glide, seconds, loudness;
};
constexpr Cry cries[] = {
    {"idle", 0.95f, 0.88f, 0.8f, -29}, {"spawn", 0.8f, 1.35f, 0.8f, -23}, {"aggro", 1.15f, 1.3f, 0.55f, -20},
    {"hurt", 1.45f, 0.7f, 0.26f, -20}, {"death", 1.3f, 0.45f, 0.9f, -19},
};

Score CryOut(const Throat& throat, const Cry& cry) {
  const float seconds = cry.seconds * throat.slowness;
  Tone cords{.Wave = Waveform::Saw,
             .Pitch = throat.pitch * cry.height,
             .Glide = cry.glide,
             .Seconds = seconds,
             .Attack = seconds / 8,
             .Release = seconds * 0.7f,
             .Through = Tone::Around(throat.mouth, cry.glide, 3),
             .Vibrato = {7, 0.025f},
             .Tremolo = {27, throat.rasp * 0.7f}};
  // Both start as copies of the finished cords, so they share length, glide and envelope. The
  // vowel moves the filter to 2.1 times the mouth's pitch, 1365 hertz for the player; the breath
  // swaps the saw for noise, as loud as the throat is raspy.
  Tone vowel = cords, breath = cords;
  vowel.Through.Pitch *= 2.1f;
  vowel.Gain = 0.6f;
  breath.Wave = Waveform::Noise;
  breath.Gain = throat.rasp;
  return {cords, vowel, breath};
}

// Seven throats with five cries each give 35 cues, named like "Play_player_idle". A new row in
// either table is picked up here.
[[maybe_unused]] const bool areVoicesAdded = [] {
  for (const Throat& throat : throats) {
    for (const Cry& cry : cries) {
      AddCue(std::string("Play_") + throat.name + "_" + cry.name,
             {.Compose = [throat, cry] { return CryOut(throat, cry); },
              .Loudness = cry.loudness,
              .Reach = 30,
              .PitchSpread = 0.08f});
    }
  }
  return true;
}();

}  // namespace
}  // namespace Game::Sounds
