/*
 * Builds scores out of smaller ones and reads melodies from text. The changing methods work on a
 * copy, so a score can be used again in several places. Joining goes through +=, which puts the
 * tones side by side without moving them; whoever wants them one after another shifts them with At
 * first.
 */
#include "engine/sound/score.h"

#include <algorithm>
#include <cmath>

#include "engine/base/text.h"

namespace Engine {

template <class Change>
static Score WithEachTone(Score score, Change change) {
  std::ranges::for_each(score.Tones, change);
  return score;
}

Score Score::At(float seconds) const {
  return WithEachTone(*this, [seconds](Tone& tone) { tone.At += seconds; });
}
Score Score::Times(float gain) const {
  return WithEachTone(*this, [gain](Tone& tone) { tone.Gain *= gain; });
}
Score Score::Pitched(float factor) const {
  return WithEachTone(*this, [factor](Tone& tone) {
    tone.Pitch *= factor;
    // The filter moves along with the tone, or a higher copy would sound duller.
    tone.Through.Pitch *= factor;
  });
}
Score Score::Panned(float pan) const {
  return WithEachTone(*this, [pan](Tone& tone) { tone.Pan = std::clamp(tone.Pan + pan, -1.0f, 1.0f); });
}

Score Score::InRoom(float echo) const {
  Score score = *this;
  score.Echo = echo;
  return score;
}

Score Score::Looped(float seconds) const {
  Score score = *this;
  score.LoopSeconds = seconds;
  return score;
}

Score Score::Repeated(int count, float everySeconds) const {
  // Begins empty, so tones and echo are carried over by += but LoopSeconds isn't.
  Score score;
  for (int turn = 0; turn < count; ++turn) score += At(static_cast<float>(turn) * everySeconds);
  return score;
}

Score& Score::operator+=(const Score& other) {
  Tones.insert(Tones.end(), other.Tones.begin(), other.Tones.end());
  // The larger room wins; adding would let the echo grow with every part.
  Echo = std::max(Echo, other.Echo);
  return *this;
}

float Score::Seconds() const {
  float end = 0;
  for (const Tone& tone : Tones) end = std::max(end, tone.At + tone.Seconds);
  return end;
}

float PitchOf(std::string_view note) {
  // The index of a letter is its half steps above C, with blanks for the black keys: C is 0, A is
  // 9. "Bb2" gives 11 - 1 = 10, which is 23 half steps below A4, or about 116.5 hertz.
  constexpr std::string_view halfSteps = "C D EF G A B";
  const std::string_view sign = note.size() == 3 ? note.substr(1, 1) : "";
  const bool isNote = (note.size() == 2 || sign == "#" || sign == "b") && note.front() >= 'A' && note.front() <= 'G' &&
                      note.back() >= '0' && note.back() <= '8';
  if (!isNote) throw std::invalid_argument(Format("{0} is no note.", note));
  const int inOctave = static_cast<int>(halfSteps.find(note.front())) + (sign == "#") - (sign == "b");
  const int aboveA4 = inOctave - 9 + 12 * (note.back() - '4');
  return 440 * std::exp2(static_cast<float>(aboveA4) / 12);
}

Score Melody(std::string_view notes, float stepSeconds, const Instrument& instrument) {
  std::vector<std::string_view> steps = Split(notes, ' ');
  // Bar lines go before the steps are counted, so they take no time.
  std::erase_if(steps, [](std::string_view word) { return word.empty() || word == "|"; });
  Score score;
  for (auto step = steps.begin(); step != steps.end(); ++step) {
    if (*step == "-" || *step == ".") continue;
    // A note lasts until the next word that isn't "-". At 0.25 seconds a step, "A4 - . C4" holds
    // A4 for 0.5 from 0 on, and C4 begins at 0.75.
    const auto end = std::find_if(step + 1, steps.end(), [](std::string_view word) { return word != "-"; });
    for (const std::string_view note : Split(*step, '+')) {
      score += instrument(PitchOf(note), static_cast<float>(end - step) * stepSeconds)
                   .At(static_cast<float>(step - steps.begin()) * stepSeconds);
    }
  }
  return score;
}

}  // namespace Engine
