#include <map>

#include <gtest/gtest.h>

#include "engine/assets/catalogue.h"
#include "engine/base/text.h"
#include "engine/device/assets.h"
#include "engine/scene/scene.h"
#include "engine/sound/sound.h"

using namespace Engine;

namespace {

TEST(ShippedSounds, EveryEventThatATableNamesIsKnown) {
  std::map<std::string, std::string> events;  // and a table that names it
  for (const auto& [table, text] : Assets::All("tables")) {
    for (const std::string_view word : Split(text, '"')) {
      if (word.starts_with("Play_")) events.emplace(word, table);
    }
  }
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
    EXPECT_EQ(score.LoopSeconds > 0, cue->Level != nullptr) << event;
    EXPECT_LT(score.Seconds(), score.LoopSeconds > 0 ? score.LoopSeconds * 2 : 3) << event;
  }
}

TEST(ShippedSounds, OnePieceOfMusicSuitsEachSituation) {
  GameObject& listener = Scenes::Active().Add("Listener");
  for (const auto& [state, piece] : {std::pair("Splash", "Road"),
                                     {"Homebase", "Hearth"},
                                     {"Gameplay", "Wilds"},
                                     {"Action", "Fight"},
                                     {"Miniboss", "Siege"},
                                     {"NoMiniboss", "Fight"},
                                     {"Death", ""},
                                     {"Base_Defense", "Siege"}}) {
    Sound::Post(std::string("Set_Parameters_") + state, listener);
    std::string playing;
    for (const std::string& event : Catalogue::Addresses<SoundCue>()) {
      if (event.starts_with("Music/") && Catalogue::Find<SoundCue>(event)->Level() > 0) playing += event.substr(6);
    }
    EXPECT_EQ(playing, piece) << state;
  }
}

}  // namespace
