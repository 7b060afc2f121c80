/*
 * Hurts a prop of each look until it breaks and checks its sounds and what stays in the scene,
 * then looks up everything that the lighting profiles name. The fight fixture supplies targets and
 * blows, and sounds are read as recorded lines of text.
 */
#include "content/props/looks/looks.h"

#include "engine/sound/sound_cue.h"
#include "fight_fixture.h"
#include "game/presentation/lighting_data.h"
#include "game/presentation/sound/sound_manager.h"
#include "sound_calls.h"

namespace Game {

using PropLooks = FightFixture;

TEST_F(PropLooks, EachAnswersABlowAndItsEndWithSoundsThatExistAndLeavesNothingBehind) {
  const size_t rootsBefore = Engine::Scenes::Active().Roots().size();
  SoundCalls heard;
  global_->Add<SoundManager>();
  for (const std::string& name : Props::NamesOfLooks()) {
    const TargetableComponent& prop = AddTarget(TargetClass::Enemy);
    const Props::Look look = Props::AddLook(prop.Object(), name);
    RunFrames(1);
    // Whatever sounded while the prop appeared is dropped, so the three sounds below come from the
    // two blows.
    heard.lines.clear();
    Hurt(prop, 1);
    EXPECT_TRUE(look.Object.IsActive()) << name;
    Hurt(prop, 1000);
    EXPECT_FALSE(look.Object.IsActive()) << name;

    std::erase_if(heard.lines, [](const std::string& line) { return !line.starts_with("Play_"); });
    EXPECT_EQ(heard.lines.size(), 3u) << name;
    for (const std::string& line : heard.lines) {
      // A line such as "Play_x on Sound" is cut at its first space to get the name of the cue.
      EXPECT_TRUE(Engine::Catalogue::Find<Engine::SoundCue>(line.substr(0, line.find(' ')))) << line;
    }
  }
  // Remains may take a while to go, so the count of roots is awaited.
  EXPECT_TRUE(ComesTo([&] { return Engine::Scenes::Active().Roots().size() == rootsBefore; }));
}

TEST_F(PropLooks, AllThatAProfileCarriesExists) {
  for (const std::string& name : Engine::Catalogue::Addresses<LightingData>()) {
    const auto profile = Engine::Catalogue::Find<LightingData>(name);
    EXPECT_TRUE(profile->soundData) << name;
    for (const auto& addresses : {profile->EnvironmentVFX, profile->Objects}) {
      for (const std::string& address : addresses) {
        EXPECT_TRUE(Engine::Catalogue::Find<Engine::Template>(address)) << address;
      }
    }
  }
}

}  // namespace Game
