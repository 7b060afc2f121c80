/*
 * Checks the shipped sounds without listening to them. Names from the tables are looked up in the
 * catalogue, cues are composed into scores and measured, and some are synthesised and filtered to
 * compare how much of them a small loudspeaker would give. The last test posts the states of the
 * game and reads from the levels of the music cues which piece would play.
 */
#include <array>
#include <map>
#include <numbers>
#include <numeric>

#include <gtest/gtest.h>

#include "engine/assets/catalogue.h"
#include "engine/base/text.h"
#include "engine/device/assets.h"
#include "engine/scene/scene.h"
#include "engine/sound/sound.h"
#include "engine/sound/synthesiser.h"

using namespace Engine;

namespace {

TEST(ShippedSounds, EveryEventThatATableNamesIsKnown) {
  std::map<std::string, std::string> events;  // and a table that names it
  for (const auto& [table, text] : Assets::All("tables")) {
    // Splitting at the quotes makes each quoted text a word of its own. For an event in several
    // tables, emplace keeps the first.
    for (const std::string_view word : Split(text, '"')) {
      if (word.starts_with("Play_")) events.emplace(word, table);
    }
  }
  // If no tables were found, the loop below would pass without checking anything.
  EXPECT_GT(events.size(), 100u);
  for (const auto& [event, table] : events) {
    const bool isKnown = Catalogue::Find<SoundCue>(event) || Catalogue::Find<SoundAction>(event);
    if (!isKnown) ADD_FAILURE() << "Table \"" << table << "\": there is no sound for \"" << event << "\"";
  }
}

TEST(ShippedSounds, EveryCueComposesAndOnlyBedsGoRound) {
  for (const std::string& event : Catalogue::Addresses<SoundCue>()) {
    const auto cue = Catalogue::Find<SoundCue>(event);
    const Score score = cue->Compose();
    EXPECT_FALSE(score.Tones.empty()) << event;
    // A cue has a level exactly when it loops. A loop must be shorter than two rounds of itself,
    // any other sound shorter than 3 seconds.
    EXPECT_EQ(score.LoopSeconds > 0, cue->Level != nullptr) << event;
    EXPECT_LT(score.Seconds(), score.LoopSeconds > 0 ? score.LoopSeconds * 2 : 3) << event;
  }
}

// The energy of its loudest tenth of a second, where hardly anything below 200 hertz is heard.
float HeardOnSmallLoudspeakers(const std::string& event) {
  constexpr int poles = 4;
  const auto cue = Catalogue::Find<SoundCue>(event);
  const Samples sound = Synthesise(cue->Compose(), cue->Loudness, {.Channels = 1});
  const auto rate = static_cast<float>(sound.Format.Rate);
  // This is the share that a simple low-pass at 170 hertz keeps per sample; at a rate of 44100 it
  // would be about 0.976.
  const float kept = 1 / (1 + 2 * std::numbers::pi_v<float> * 170 / rate);
  std::array<float, poles> low{};
  std::vector<float> energy;
  for (const int16_t value : sound.Values) {
    float sample = static_cast<float>(value) / INT16_MAX;
    // The bass is updated first and then taken away from the sample. Each of the four passes works
    // on what the one before has left, which makes the cut steeper.
    for (float& bass : low) sample -= bass += (1 - kept) * (sample - bass);
    energy.push_back(sample * sample);
  }
  const auto window = static_cast<ptrdiff_t>(rate / 10);
  // A sound shorter than the window is filled up with silence, or the first sum would run past its
  // end.
  energy.resize(std::max(energy.size(), static_cast<size_t>(window)));
  float most = 0, now = std::accumulate(energy.begin(), energy.begin() + window, 0.f);
  for (auto end = energy.begin() + window; end != energy.end(); ++end) {
    most = std::max(most, now);
    // The window moves on by one sample: the new one is added, the oldest taken out. The last sum
    // is compared after the loop.
    now += *end - *(end - window);
  }
  return std::max(most, now);
}

TEST(ShippedSounds, SmallLoudspeakersLoseNothingThatMattersInAFight) {
  const float miss =
      std::max(HeardOnSmallLoudspeakers("Play_attack_blade"), HeardOnSmallLoudspeakers("Play_attack_punch"));
  for (const char* blow : {"Play_strike", "Play_attack_knotfist", "Play_attack_stomp"}) {
    EXPECT_GT(HeardOnSmallLoudspeakers(blow), miss) << blow;
  }
  // A quarter of the energy is half the amplitude.
  EXPECT_GT(HeardOnSmallLoudspeakers("Ambience/Heartbeat"), miss / 4);
}

TEST(ShippedSounds, OfALongListOfRewardsEachIsHeard) {
  constexpr float eachAfterSeconds = 0.125f;
  constexpr int mostOfAKind = 6;
  // Six rewards take 6 * 0.125 = 0.75 seconds, so the first sound is over before a seventh starts.
  EXPECT_LT(Catalogue::Find<SoundCue>("Play_ui_loot_win")->Compose().Seconds(), eachAfterSeconds * mostOfAKind);
}

TEST(ShippedSounds, OnePieceOfMusicSuitsEachSituation) {
  GameObject& listener = Scenes::Active().Add("Listener");
  for (const auto& [state, piece] : {std::pair("Splash", "Road"),
                                     {"Homebase", "Hearth"},
                                     {"Gameplay", "Wilds"},
                                     {"Action", "Fight"},
                                     {"Miniboss", "Siege"},
                                     {"NoMiniboss", "Fight"},
                                     {"Boss", "Siege"},
                                     {"NoAction", "Wilds"},
                                     {"Death", ""},
                                     {"Base_Defense", "Siege"}}) {
    // The states are posted one after another, so each row starts from what the rows above have
    // left.
    Sound::Post(std::string("Set_Parameters_") + state, listener);
    std::string playing;
    for (const std::string& event : Catalogue::Addresses<SoundCue>()) {
      // Names are strung together, so two pieces at once would give "RoadHearth" and fail, and
      // silence gives an empty text.
      if (event.starts_with("Music/") && Catalogue::Find<SoundCue>(event)->Level() > 0) playing += event.substr(6);
    }
    EXPECT_EQ(playing, piece) << state;
  }
}

}  // namespace
