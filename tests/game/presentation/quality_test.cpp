/*
 * Tests how a quality level is chosen: from memory and processor, from the name of the graphics
 * device, or from profiles that map device names to levels. The fixture rewrites the device's name
 * and lets the quality manager choose again. Results are read from the manager and from the render
 * settings and detail groups it drives.
 */
#include "engine/device/device_facts.h"
#include "engine/device/screen.h"
#include "engine/render/drawing/render_quality.h"
#include "engine/render/renderers/detail_group.h"
#include "game/presentation/quality/quality_manager.h"
#include "shipped_game.h"

namespace Game {
namespace {

using enum QualityLevel;

class DeviceQuality : public ShippedGame {
 protected:
  // Changes the name alone in a copy of the current facts, so memory and processor stay as they
  // were. The replaced facts remain in force for later calls.
  QualityLevel ChosenFor(std::string graphicsName) {
    Engine::DeviceFacts facts = Engine::DeviceFacts::Get();
    facts.GraphicsName = std::move(graphicsName);
    Engine::DeviceFacts::Replace(facts);
    quality.ChooseForDevice();
    return quality.Quality();
  }

  QualityManager& quality = Quality();
};

TEST(QualityOfHardware, GoesByMemoryAndProcessor) {
  // The rows sit on the edges of the steps. At 3072 the processor decides: 1999 gives VERY_LOW,
  // 2000 LOW and 2361 MEDIUM. At 8192 and 8193 even a processor of 0 gives HIGH and VERY_HIGH.
  for (const auto [memory, processor, level] : {std::tuple(3072, 1999, VERY_LOW),
                                                {3072, 2000, LOW},
                                                {3072, 2361, MEDIUM},
                                                {3073, 1000, LOW},
                                                {3585, 2360, MEDIUM},
                                                {4096, 2361, HIGH},
                                                {8192, 0, HIGH},
                                                {8193, 0, VERY_HIGH}}) {
    EXPECT_EQ(QualityManager::QualityForHardware(memory, processor), level) << memory << ", " << processor;
  }
}

TEST_F(DeviceQuality, AMachineWithoutAGraphicsCardGetsWhatItCanHold) {
  EXPECT_EQ(ChosenFor("Some Card 9000"), HIGH);
  EXPECT_EQ(Engine::RenderQuality::Current().Samples, 4);
  // A software renderer gets a lower level than a card with the same memory and processor, and
  // loses its multisampling.
  EXPECT_EQ(ChosenFor("llvmpipe (LLVM 19.1.7, 256 bits)"), MEDIUM);
  EXPECT_EQ(Engine::RenderQuality::Current().Samples, 0);
  EXPECT_EQ(Engine::Screen::TargetFrameRate(), 60);
  EXPECT_EQ(quality.GetQualityByGPUName("SoftPipe 2"), VERY_LOW);
}

TEST_F(DeviceQuality, TheNearestProfileOfTheBackendDecides) {
  ChosenFor("Card 100");
  // The default is only kept for later: the level stays at HIGH here.
  quality.FetchQualityData("4", /*isDefaultQuality=*/true);
  EXPECT_EQ(quality.Quality(), HIGH);
  Engine::GameObject& tree = Engine::Scenes::Active().Add("Tree");
  const auto& details = tree.Add<Engine::DetailGroup>();
  tree.Add<LODByQuality>();

  // The current device is "Card 100", and case does not matter. In the first row 101 is the
  // nearest number, so its 1 gives LOW. In the second the exact name wins over 101, and a number
  // in quotes counts too. A value that is no number gives VERY_LOW. In the last two rows, with a
  // name that does not fit and a level out of range, the default set above applies.
  for (const auto [profiles, level] : {std::pair(R"({"CARD 101": 1, "card 102": 5, "Card 222": 2})", LOW),
                                       {R"({"Card 101": 1, "card 100": "5"})", ULTRA},
                                       {R"({"Card 100": "best"})", VERY_LOW},
                                       {R"({"Card 100 five": 1})", VERY_HIGH},
                                       {R"({"Card 100": 6})", VERY_HIGH}}) {
    quality.FetchQualityData(Engine::ParseJson(profiles), /*isDefaultQuality=*/false);
    EXPECT_EQ(quality.Quality(), level) << profiles;
    EXPECT_EQ(details.ForcedLevel, level <= LOW ? 1 : 0);
  }
}

}  // namespace
}  // namespace Game
