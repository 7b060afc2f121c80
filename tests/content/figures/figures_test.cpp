/*
 * Plays the animated figures without a renderer and checks what the game relies on: parameters,
 * events sent by clips, the state they come to rest in and where hands and heads are. A performer
 * wraps one instantiated figure, fires triggers and steps its animator, while a log component on
 * the same object collects the events. Further tests change looks and gear. The last ones gather
 * addresses from the content folders and check that each picture exists and each piece of gear can
 * be bound to the survivor's bones.
 */
#include <filesystem>
#include <fstream>

#include <gtest/gtest.h>

#include "content/figures/figure.h"
#include "content/kit/model.h"
#include "content/kit/skeleton.h"
#include "engine/animation/animation_event.h"
#include "engine/assets/catalogue.h"
#include "engine/gpu/sprite.h"
#include "engine/render/renderers/skinned_renderer.h"
#include "engine/scene/frame_loop.h"
#include "engine/scene/scene.h"
#include "game/weapons/gear/character_gear_combiner_component.h"

namespace Game::Figures {
namespace {

using namespace Engine;

// Stands in for the game's own listeners. Being a multiset, it also counts repeats, so a test can
// demand that an event came exactly once.
class ClipEventLog : public Component {
 public:
  std::multiset<std::string> Heard;
  void Hear(std::string event) { Heard.insert(std::move(event)); }
};
// Registers the method under the function name that clips call, for as long as the program runs.
const AnimationEventReceiver<&ClipEventLog::Hear> clipEventLogReceiver("OnAnimEvent");

struct Performer {
  explicit Performer(const std::string& name)
      : Root(Instantiate(*Catalogue::Find<Template>("Figures/" + name))),
        Animator(*Root.Get<Engine::Animator>()),
        Heard(Root.Add<ClipEventLog>().Heard) {}

  // A null trigger just lets time pass. The step count is rounded because 1.4f / 0.2 comes out
  // slightly below 7, and cutting it off would lose a step.
  void Play(const char* trigger, float seconds) const {
    if (trigger) Animator.SetTrigger(trigger);
    for (long step = std::lround(seconds / 0.2); step > 0; --step) Animator.Step(0.2f);
  }
  Vector3 PlaceOf(std::string_view part) const { return Kit::PartOf(Root, part).Transform.Position(); }

  // The order of these members matters: they are initialised in it, and the other two are taken
  // from Root.
  GameObject& Root;
  Engine::Animator& Animator;
  std::multiset<std::string>& Heard;
};

// Runs once for each name in FigureNames(), which also becomes the name of the test case.
class EveryFigure : public testing::TestWithParam<std::string> {};
INSTANTIATE_TEST_SUITE_P(Figures, EveryFigure, testing::ValuesIn(FigureNames()),
                         [](const auto& figure) { return figure.param; });

TEST_P(EveryFigure, HasTheParametersAndSendsTheEventsThatTheGameWaitsFor) {
  const Performer figure(GetParam());
  for (const char* name : {"RelativeForwardSpeed",
                           "RelativeLateralSpeed",
                           "Aim",
                           "WeaponShootingID",
                           "WeaponEquippedType",
                           "WeaponReloadID",
                           "FlinchID",
                           "SpawnerID",
                           "isWalking",
                           "toAttack_End",
                           "Trapped",
                           "RopeDirection",
                           "ArmLeftRight",
                           "Walking",
                           "StopShooting",
                           "Random1",
                           "Random",
                           "ReactID",
                           "EmojisID",
                           "AnimationSpeedMultiplier",
                           "AnimationMoveSpeedMultiplier",
                           "Attack_Position_Lateral",
                           "toGather",
                           "toEmojis",
                           "toReact",
                           "toAttack",
                           "toSwitch",
                           "toEvade"}) {
    EXPECT_TRUE(figure.Animator.HasParameter(name)) << "lacks the parameter " << name;
  }

  // Each entry holds the triggers to fire one after the other and the events that must have been
  // heard by the end. Events beyond those listed are allowed.
  const std::vector<std::pair<std::vector<const char*>, std::vector<std::string>>> triggersAndEvents = {
      {{"toSpawn"}, {"spawnEnd"}},
      {{"toAggro"}, {"aggroEnd"}},
      {{"toHit"}, {"hitEnd"}},
      {{"toReload"}, {"reloadEnd"}},
      {{"toThrow"}, {"throwEnd"}},
      {{"toAttack_Start", "toAttack_End"}, {"endAttackBoss"}},
      {{"toArmReaction"}, {"ArmDestroy"}},
      {{"toBackPack", "toBackPackEnd"}, {"backpackEnd"}},
      {{"toShovel", "toShovelEnd"}, {"attachItem", "LoopShovel", "detachItem", "shovelEnd"}},
      {{"toTorch"}, {"attachItem", "detachItem", "torchEnd"}},
      {{"toRopeStart", "toRopeEnd"}, {"ropeStartEnd", "ropeEndEnd"}},
      {{"toDeath", "toRevive"}, {"reviveEnd"}},
      {{"toRevive"}, {"reviveEnd"}}};
  for (const auto& [triggers, events] : triggersAndEvents) {
    // The same figure goes through all entries, so earlier events are dropped before each one.
    figure.Heard.clear();
    for (const char* trigger : triggers) figure.Play(trigger, 1.2);
    // Two more seconds let the last clip run out, since the figure must be back in Idle before the
    // next entry begins.
    figure.Play(nullptr, 2);
    for (const std::string& event : events) {
      EXPECT_TRUE(figure.Heard.contains(event)) << triggers[0] << " lacks " << event;
    }
    EXPECT_EQ(figure.Animator.CurrentState().Name, "Idle") << "after " << triggers[0];
  }

  figure.Animator.SetBool("Walking", true);
  figure.Play(nullptr, 2.4);
  for (const char* step : {"footstep_l", "footstep_r"}) EXPECT_TRUE(figure.Heard.contains(step)) << "lacks " << step;
}

TEST(Figures, TheDeadForgetWhatTheyAreToldAndRiseUnharmed) {
  const Performer figure("Drovask");
  figure.Play("toDeath", 1.4);
  // Remembered as the place of a head lying on the ground; the triggers that follow must not move
  // it.
  const Vector3 head = figure.PlaceOf("Head");
  EXPECT_LT(head.y, 0.6);
  for (const char* trigger : {"toDeath", "toHit", "toThrow", "toBackPack"}) figure.Play(trigger, 0.4);
  EXPECT_LT(glm::distance(figure.PlaceOf("Head"), head), 0.001);

  // A trigger that was merely kept for later would fire once the figure rises.
  figure.Play("toRevive", 3);
  EXPECT_EQ(figure.Animator.CurrentState().Name, "Idle");
  // Exact equality: had any trigger given to the dead been played, its hitEnd, throwEnd or similar
  // would be in the log as well.
  EXPECT_EQ(figure.Heard, std::multiset<std::string>{"reviveEnd"});
}

TEST(Figures, ASurvivorTakesOnTheLooksOfAPlayerAlsoBelowAHat) {
  const Performer figure("Drovask");
  auto& body = *figure.Root.Get<CharacterGearCombinerComponent>();
  body.Init();
  SkinnedRenderer& head = *body.SkinnedMeshes()[0];
  (void)body.TakeLooks("2d/Portraits/Nobody");
  // An unknown portrait leaves the head as it was.
  EXPECT_EQ(head.Mesh(), Kit::MeshOf("DrovaskHead"));
  (void)body.TakeLooks("2d/Portraits/Survivor4");
  // The new head is looked at only after a frame has passed.
  FrameLoop::StepThrough(0.1);
  EXPECT_EQ(head.Mesh(), Kit::MeshOf("Survivor4Head"));

  // Under a hat the head needs another mesh, and it has to be the one of the survivor chosen above
  // rather than Drovask's.
  body.AddBodyPart(&Instantiate(*Catalogue::Find<Template>("Gear/HideCap/Brown")), &head);
  const auto shows = [](const SkinnedRenderer* part) { return part->Mesh() == Kit::MeshOf("Survivor4Wearer"); };
  EXPECT_TRUE(std::ranges::any_of(figure.Root.GetAllBelow<SkinnedRenderer>(), shows));
}

TEST(Figures, AimedWeaponsPointAheadAlsoAfterAHit) {
  const Performer figure("Drovask");
  figure.Animator.SetFloat("Aim", 1);
  for (int grip = 2; grip <= 8; ++grip) {
    figure.Animator.SetFloat("WeaponShootingID", static_cast<float>(grip));
    figure.Animator.SetFloat("WeaponEquippedType", 0);
    // The hit plays for a second with the grip already set, so the aim is measured after the
    // flinch and not before it.
    figure.Play("toHit", 1);
    EXPECT_GT(Kit::PartOf(figure.Root, "WeaponHand").Transform.Forward().z, 0.99) << grip;
  }
}

TEST(Figures, TheOldKnotSlamsWithTheChosenHand) {
  const Performer knot("OldKnot");
  // The weapon hand has to coincide with the left hand, to within a hundredth.
  EXPECT_LT(glm::distance(knot.PlaceOf("WeaponHand"), knot.PlaceOf("CHR_Prime_A_01_Hand_L")), 0.01);
  for (const float arm : {-1.f, 1.f}) {
    knot.Animator.SetFloat("ArmLeftRight", arm);
    knot.Play("toAttack_Start", 1.2);
    // The sign picks the hand: at -1 the left hand must be more than 1.5 above the right one, at 1
    // the right above the left.
    EXPECT_GT(arm * (knot.PlaceOf("CHR_Prime_A_01_Hand_R").y - knot.PlaceOf("CHR_Prime_A_01_Hand_L").y), 1.5);
    // Finishes the blow, so the next round starts from rest.
    knot.Play("toAttack", 2);
  }
}

// Each with a file that names it.
std::map<std::string, std::string> AddressesInContent(const std::string& prefix) {
  // Splits each file at its quotation marks, so the line "icon": "2d/A" gives the piece 2d/A
  // without any parsing of the format. The first file that names an address is kept, as emplace
  // ignores repeats. The folders are relative, so the tests must run from the directory that holds
  // content.
  std::map<std::string, std::string> addresses;
  for (const char* folder : {"content/tables", "content/server"}) {
    for (const auto& file : std::filesystem::recursive_directory_iterator(folder)) {
      std::ifstream text(file.path());
      for (std::string piece; file.is_regular_file() && std::getline(text, piece, '"');) {
        if (piece.starts_with(prefix)) addresses.emplace(piece, file.path());
      }
    }
  }
  // Without this, a wrong folder or prefix would give an empty list and the tests that loop over
  // it would pass unnoticed.
  EXPECT_GT(addresses.size(), 3u) << prefix;
  return addresses;
}

TEST(ShippedPictures, AreThereForAllThatTheTablesName) {
  for (const auto& [address, file] : AddressesInContent("2d/")) {
    // Adds a failure and goes on, so one run lists all missing pictures together with a file that
    // names them.
    if (!Catalogue::Find<Sprite>(address)) ADD_FAILURE() << file << ": there is no picture \"" << address << "\"";
  }
}

TEST(ShippedGear, FitsTheSurvivorsBones) {
  GameObject& survivor = Instantiate(*Catalogue::Find<Template>("Figures/Drovask"));
  for (const auto& [address, file] : AddressesInContent("Gear/")) {
    const auto part = Catalogue::Find<Template>(address);
    // Stops at a missing template, because the next line dereferences it.
    ASSERT_TRUE(part) << address;
    EXPECT_TRUE(Instantiate(*part).Get<SkinnedRenderer>()->BindTo(survivor)) << address;
  }
}

}  // namespace
}  // namespace Game::Figures
