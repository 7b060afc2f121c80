/*
 * Drives the sound manager with a player and a place, and reads what it asked of the sound engine
 * as one line of text. The calls gather in one recorder that Heard() empties, so an expected line
 * holds just what happened since the last reading.
 */
#include "game/presentation/sound/sound_manager.h"

#include "game/presentation/lighting_data.h"
#include "game/presentation/lighting_manager.h"
#include "shipped_game.h"
#include "sound_calls.h"

namespace Game {
namespace {

class SoundFront : public ShippedGame {
 protected:
  std::string Heard() {
    const std::string all = Engine::Join(std::exchange(calls.lines, {}), " ");
    return Engine::Replace(Engine::Replace(all, "Set_Parameters_", ""), " on Listener", "");
  }

  SoundManager& sound = GameSound();
  Engine::GameObject& player = Engine::Scenes::Active().Add("Player");
  LightingManager& place = Engine::Scenes::Active().Add("Sun").Add<LightingManager>();
  SoundCalls calls;
};

TEST_F(SoundFront, FollowsThePlace) {
  place.lightingData = std::make_shared<LightingData>();
  place.SetSoundData(std::make_shared<SoundData>());
  *place.SoundData() = {.dayTime = DayTime::Dusk, .interior = Interior::Cave, .size = InteriorSize::Large};
  sound.SetPlayer(&player);
  sound.UpdateSound(&place);
  // Dusk is heard as Day, and the large cave shows up twice, as the place and as the room.
  EXPECT_EQ(Heard(), "Gameplay Day Tundra Indoor Cave_big Room=Interior_big Clear_Weather materialForest on Player");

  *place.SoundData() = {.gameState = GameState::BaseDefense, .Biome = BiomeTypeSound::None};
  sound.UpdateActionMusic(true);
  sound.DeathStateActivation();
  // The assignment replaced the whole struct, so the interior is back at its default and the
  // outdoor words return. Base_Defense stays unheard after the death until the player is set anew.
  EXPECT_EQ(Heard(), "Action NoAction Death Day Outdoor Room=Exterior Clear_Weather");

  sound.SetPlayer(nullptr);
  sound.SetPlayer(&player);
  sound.UpdateSound(nullptr);
  EXPECT_EQ(Heard(), "materialForest on Player Base_Defense Day Outdoor Room=Exterior Clear_Weather");
}

TEST_F(SoundFront, KnowsTheInterfaceByShortNamesAndListensAtThePlayer) {
  PlayUISound(SoundUIData::BUTTON_CLICK_SND);
  // Neither this nor the unknown name below leaves a trace in the expected line.
  PlayUISound(SoundUIData::NO_SND);
  PlayUISound("Unknown");
  sound.PlaySFX("Play_footstep", /*isUISFX=*/false);
  EXPECT_EQ(Heard(), "Play_ui_select_item Play_footstep on Global");

  player.Transform.SetPosition({5, 0, 7});
  sound.SetPlayer(&player);
  Engine::FrameLoop::Step(0.02);
  EXPECT_EQ(Engine::SoundListener::Current()->Object().Transform.Position(), Engine::Vector3(5, 0, 7));
}

}  // namespace
}  // namespace Game
