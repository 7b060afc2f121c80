/*
 * Five looping pieces are composed from text. Figured spells chords out as notes, Melody plays
 * such text on an instrument, and the layers are added up, put in a room and looped. Song and
 * Battle hold the two arrangements, WildsMusic lays out its own, and the other public functions
 * supply just chords, tune and tempo. The length of a verse is reckoned from the number of chords
 * and never from the tune, so a tune needs as many bars as there are chords, or it drifts from its
 * accompaniment.
 */
#include "content/sounds/music.h"

#include "content/sounds/instruments.h"
#include "engine/base/random.h"
#include "engine/base/text.h"

namespace Game::Sounds {
namespace {

// A chord is the numbers' notes in a figure: "0 1 2 1" with "D3 A3 F4" is "D3 A3 F4 A3".
using Chords = std::vector<const char*>;

// Goes through the whole figure once for each chord. The figure "1+2+3" over "D3 A3 D4 F4 A4"
// gives "A3+D4+F4", since digits count from zero and any other sign is copied as it stands.
std::string Figured(const Chords& chords, std::string_view figure) {
  std::string notes;
  for (const char* chord : chords) {
    const std::vector<std::string_view> members = Engine::Split(chord, ' ');
    for (const char sign : figure) {
      // A digit beyond the chord's last note makes at() throw std::out_of_range; the five-note
      // chords below allow 0 to 4. The view of sign lasts only for this turn of the loop, which is
      // enough as it is appended at once.
      notes += sign >= '0' && sign <= '9' ? members.at(static_cast<size_t>(sign - '0')) : std::string_view(&sign, 1);
    }
    // Keeps the last note of one chord apart from the first of the next: without it "A4" and "F2"
    // would run together as "A4F2".
    notes += ' ';
  }
  return notes;
}

// No hand strikes two notes alike.
Engine::Instrument ByHand(Score (*instrument)(float, float)) {
  // The random source lives inside the lambda and moves on with each note, hence mutable. Each
  // instrument made here starts from the same 1, so its unevenness does not depend on what else is
  // played.
  return [instrument, chance = Engine::Random(1)](float pitch, float seconds) mutable {
    // Loudness is drawn first and the delay second. Notes come up to 12 milliseconds late but
    // never early, so none can start before the piece does.
    const Score note = instrument(pitch, seconds).Times(chance.Fraction(0.7f, 1));
    return note.At(chance.Fraction(0, 0.012f));
  };
}

// A tune over a harp and strings, in two verses: the second is left to the bells, so that the ear can rest.
Score Song(const Chords& chords, std::string_view figure, std::string_view tune, float beat, int beatsInABar) {
  // With a beat of 0.75, three beats and sixteen chords, a bar is 2.25 seconds, a verse 36 and the
  // loop 72.
  const float bar = beat * static_cast<float>(beatsInABar), verse = bar * static_cast<float>(chords.size());
  // The harp plays two signs to the beat, so a figure needs twice as many signs as the bar has
  // beats: six for three beats, eight for four. The strings and the bass take one step for a whole
  // bar.
  const Score ground = Melody(Figured(chords, figure), beat / 2, ByHand(Harp)).Times(0.5f).Panned(-0.25f) +
                       Melody(Figured(chords, "1+2+3"), bar, Strings).Times(0.2f) +
                       Melody(Figured(chords, "0"), bar, Bass).Times(0.3f);
  // The flute has the first verse, and the same tune returns on bells a verse later. The loop's
  // length must match the two repeats of the ground.
  return (ground.Repeated(2, verse) + Melody(tune, beat, ByHand(Flute)).Times(0.55f).Panned(0.2f) +
          Melody(tune, beat, ByHand(Bell)).Times(0.5f).Panned(0.35f).At(verse))
      .InRoom(0.6f)
      .Looped(2 * verse);
}

// Five notes each, from low to high. The figures rely on the order: 0 is what the bass plays, and
// 1 to 3 are the strings' chord.
constexpr const char* gMajor = "G2 D3 B3 D4 G4";
constexpr const char* cMajor = "C3 G3 C4 E4 G4";
constexpr const char* dMajor = "D3 A3 D4 F#4 A4";
constexpr const char* eMinor = "E2 E3 B3 E4 G4";
constexpr const char* aMinor = "A2 E3 C4 E4 A4";
constexpr const char* dMinor = "D3 A3 D4 F4 A4";
constexpr const char* fMajor = "F2 F3 C4 F4 A4";
constexpr const char* bFlatMajor = "Bb2 F3 D4 F4 Bb4";

Score Battle(const Chords& chords, std::string_view drums, std::string_view tune, float beat) {
  const float bar = 4 * beat, verse = bar * static_cast<float>(chords.size());
  const auto bars = static_cast<int>(chords.size());
  // Half a beat late, so the shaker falls between the beats: four times a bar, 32 times in eight
  // bars.
  const Score shaker = Rustle(5000, 0.07f).Times(0.12f).Panned(0.4f).At(beat / 2).Repeated(4 * bars, beat);
  // The drum text is one bar of sixteen quarter beats, repeated for each chord; its uneven touch
  // is drawn once and comes back in every bar. The bass and marimba figures have eight half beats,
  // which fill the same four beats.
  const Score ground =
      Melody(drums, beat / 4, ByHand(Drum)).Times(0.55f).Repeated(bars, bar) + shaker +
      Melody(Figured(chords, "0 0 1 0 0 1 0 1"), beat / 2, ByHand(Bass)).Times(0.55f) +
      Melody(Figured(chords, "2 . 3 4 . 3 2 3"), beat / 2, ByHand(Marimba)).Times(0.3f).Panned(-0.35f) +
      Melody(Figured(chords, "1+2+3"), bar, Strings).Times(0.22f);
  // The ground plays alone first, then under the horn, then under the flute an octave up. With
  // eight chords and a beat of 0.48 a verse is 15.36 seconds and the loop 46.08.
  return (ground.Repeated(3, verse) + Melody(tune, beat, Horn).Times(0.42f).Panned(0.2f).At(verse) +
          Melody(tune, beat, Flute).Pitched(2).Times(0.25f).At(2 * verse))
      .InRoom(0.35f)
      .Looped(3 * verse);
}

}  // namespace

Score RoadMusic() {
  return Song({dMinor, fMajor, cMajor, gMajor, dMinor, fMajor, cMajor, aMinor, fMajor, cMajor, gMajor, dMinor, fMajor,
               gMajor, aMinor, dMinor},
              "0 1 2 3 4 2",
              "D5 - E5 | F5 - A5 | G5 - E5 | D5 - - | D5 - E5 | F5 - C5 | E5 - D5 | A4 - - | "
              "A5 - C6 | G5 - E5 | G5 A5 B5 | A5 - - | F5 - A5 | G5 - D5 | E5 - C5 | D5 - -",
              0.75f, 3);
}

Score HearthMusic() {
  return Song({gMajor, cMajor, gMajor, dMajor, eMinor, cMajor, dMajor, gMajor, cMajor, gMajor, aMinor, eMinor, cMajor,
               gMajor, dMajor, gMajor},
              "0 1 2 3 4 . 3 2",
              "B4 - D5 - | E5 - - D5 | B4 - G4 B4 | A4 - - . | G4 - B4 D5 | E5 - G5 E5 | D5 - A4 B4 | G4 - - . | "
              "E5 - G5 - | D5 - - B4 | C5 - E5 C5 | B4 - - . | G4 A4 C5 E5 | D5 - B4 G4 | A4 - - B4 | G4 - - .",
              0.75f, 4);
}

// Mostly air, so that the land is heard.
Score WildsMusic() {
  constexpr float bar = 5;
  // Sixteen chords of five seconds make a loop of 80. The tune has four signs to the bar and the
  // harp eight, so their steps are 1.25 and 0.625 seconds.
  const Chords chords = {aMinor, fMajor, cMajor, gMajor, aMinor, dMinor, fMajor, eMinor,
                         aMinor, cMajor, dMinor, aMinor, fMajor, cMajor, gMajor, eMinor};
  const char* tune =
      ". . . . | . . . . | . . E5 G5 | D5 - - . | . . . . | . . A4 D5 | C5 - A4 - | B4 - - . | "
      ". . . . | . . . . | . . F5 E5 | C5 - - . | . . A4 C5 | E5 - G5 - | D5 - - . | . . . .";
  return (Melody(Figured(chords, "1+2+3"), bar, Strings).Times(0.25f) +
          Melody(Figured(chords, "1 . 3 4 . . 2 ."), bar / 8, ByHand(Harp)).Times(0.45f).Panned(-0.3f) +
          Melody(tune, bar / 4, ByHand(Flute)).Times(0.3f).Panned(0.3f))
      .InRoom(0.8f)
      .Looped(bar * static_cast<float>(chords.size()));
}

Score FightMusic() {
  return Battle(
      {aMinor, aMinor, fMajor, gMajor, aMinor, cMajor, dMinor, eMinor}, "A1 . . . E2 . . A1 . . A1 . E2 . . .",
      "A3 - - E4 | C4 - B3 A3 | C4 - - F4 | D4 - - . | E4 - - A4 | G4 - E4 C4 | D4 - F4 D4 | E4 - - .", 0.48f);
}

Score SiegeMusic() {
  return Battle({dMinor, dMinor, bFlatMajor, cMajor, dMinor, fMajor, bFlatMajor, aMinor},
                "D2 . . D2 A2 . D2 . D2 . . D2 A2 . A2 A2",
                "D4 - D4 F4 | A4 - G4 F4 | F4 - - D4 | E4 - C4 - | D4 - F4 A4 | C5 - A4 F4 | Bb4 - F4 D4 | E4 - - .",
                0.43f);
}

}  // namespace Game::Sounds
