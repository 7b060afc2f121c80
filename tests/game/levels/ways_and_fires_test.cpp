/*
 * Tests the ways through and out of a level (exits, linked boxes, doors), how autoplay and the
 * marker use them, and also camp fires and sound triggers. LevelWays builds a shell with two exits
 * and a player at its centre; StandAt puts the player somewhere and lets time pass. Whether the
 * run has ended is read from the Outing, which drops the encounter on completion.
 */
#include "content/props/exits.h"
#include "content/props/passages.h"
#include "game/characters/controls/character_autoplay_component.h"
#include "game/levels/exits/exit_component.h"
#include "game/levels/exits/map_border_manager.h"
#include "game/levels/exits/teleport_box.h"
#include "game/levels/game_manager.h"
#include "game/levels/interaction/fires.h"
#include "game/levels/interaction/teleport_interactable_component.h"
#include "game/levels/triggers/sound_triggers.h"
#include "game/presentation/cameras/indoor_room.h"
#include "game/presentation/sound/sound_manager.h"
#include "game/profile/map/player_outing.h"
#include "game/tutorial/guide/ways.h"
#include "level_fixture.h"
#include "sound_calls.h"

namespace Game {
namespace {

class LevelWays : public LevelFixture {
 protected:
  LevelWays() {
    // Position and size of the two exits; their order gives the index in boxes_. Box 0 spans z
    // from -4 to 4 at x = 10, box 1 spans x from -4 to 4 at z = 10.
    Props::AddExits(shell_, {{{10, 0, 0}, {2, 3, 8}}, {{0, 0, 10}, {8, 3, 2}}});
    RunFrames(2);
    boxes_ = shell_.GetAllBelow<TeleportBox>();
  }

  void StandAt(Engine::Vector3 place, double seconds) {
    player_.TeleportCharacter(place);
    RunFor(seconds);
  }

  Engine::GameObject& shell_ = Engine::Scenes::Active().Add("Shell");
  PlayerComponent& player_ = SpawnPlayer();
  std::vector<TeleportBox*> boxes_;
};

TEST_F(LevelWays, TwoWholeSecondsInAnExitCompleteTheEncounter) {
  CharacterComponent& other = SpawnDummy({0, 0, 10}, TargetClass::Player);
  // Just short of two seconds: the box is filling and the other exit is shut meanwhile, but
  // nothing is completed.
  StandAt({10, 0, 0}, 1.8);
  EXPECT_TRUE(boxes_[0]->FillVFX->IsActive());
  EXPECT_FALSE(boxes_[1]->Box->IsEnabled());
  // Stepping out gives up the attempt and opens the other exit again.
  StandAt({0, 0, 0}, 2.5);
  EXPECT_TRUE(Profile().Outing.HasEncounter());
  EXPECT_TRUE(boxes_[1]->Box->IsEnabled() && boxes_[1]->stayVFX->IsActive());

  StandAt({0, 0, 10}, 1);
  // The other player leaves halfway through. The first has then stood 1 + 1.3 = 2.3 seconds, which
  // is enough only if that departure does not restart his time.
  other.Object().Transform.SetPosition({0, 0, 0});
  RunFor(1.3);
  EXPECT_FALSE(Profile().Outing.HasEncounter());
  EXPECT_TRUE(encounter_->Success);
  EXPECT_FALSE(boxes_[0]->Box->IsEnabled() || boxes_[1]->Box->IsEnabled());
}

TEST_F(LevelWays, WhoFallsInAnExitStays) {
  StandAt({10, 0, 0}, 1);
  // Falls after one of the two seconds; the three that follow must not complete the run for him.
  player_.Health()->Kill(/*forceKill=*/true);
  RunFor(3);
  EXPECT_TRUE(Profile().Outing.HasEncounter());
}

TEST_F(LevelWays, AutoCrossesAnExitOnItsWayAndLeavesOnceNothingIsLeft) {
  // The straight way to the enemy leads through the whole length of box 0, so crossing it must not
  // be taken for leaving.
  player_.TeleportCharacter({10, 0, -6});
  CharacterComponent& enemy = SpawnDummy({10, 0, 9});
  player_.autoplayCmp->SetIsAutoplay(true);
  EXPECT_TRUE(ComesTo([&] { return !enemy.Health()->AtMax(); }, 20));
  EXPECT_TRUE(Profile().Outing.HasEncounter());
  enemy.Health()->Kill(/*forceKill=*/true);
  EXPECT_TRUE(ComesTo([] { return !Profile().Outing.HasEncounter(); }, 20));
}

TEST_F(LevelWays, AutoStaysWhileTheBaseIsRaided) {
  // Replaces the run begun by the fixture. Unlike in the test before, autoplay finds no enemy here
  // and still must not walk out.
  BeginRun(/*level=*/2, "NightRaid");
  player_.autoplayCmp->SetIsAutoplay(true);
  RunFor(15);
  EXPECT_TRUE(Profile().Outing.HasEncounter() && player_.IsAutoplay());
}

TEST_F(LevelWays, ABoxThatLeadsToAnotherDoesNotBounce) {
  for (const size_t each : {0u, 1u}) {
    boxes_[each]->Trigger = TeleportBox::TypeOfTrigger::GoSpawningPlace;
    boxes_[each]->RespawnPlace = boxes_[1 - each]->Object();
  }
  StandAt({10, 0, 0}, 0.5);
  // At z = 10 the player is in box 1, whose own target is box 0; he must stay although he has just
  // arrived inside a trigger.
  EXPECT_NEAR(player_.Position().z, 10, 0.1);
}

TEST_F(LevelWays, ExitPointsLieAlongTheLongerSide) {
  // Box 0 is 8 long in z and 2 deep in x, so its five points run from z = 3 to -3 at the same x.
  const auto points = shell_.GetBelow<ExitComponent>()->PossibleExits();
  ASSERT_EQ(points.size(), 5u);
  EXPECT_LT(distance(points.front()->Transform.Position(), Engine::Vector3(9.95, 0.1, 3)), 0.01);
  EXPECT_LT(distance(points.back()->Transform.Position(), Engine::Vector3(9.95, 0.1, -3)), 0.01);
}

TEST_F(LevelWays, TheMarkersArrowLeadsRoundAnExitThatLiesBetween) {
  player_.TeleportCharacter({-8, 0, 10});
  Engine::GameObject& goal = Engine::Scenes::Active().Add("Goal");
  const auto nextStep = [&](Engine::Vector3 place) {
    goal.Transform.SetPosition(place);
    return Ways::NextStepTo(goal);
  };
  const Engine::Vector3 beside = nextStep({8, 0, 10});
  // The exit's near edge is at x = -4 and its sides are 1 off its middle. With a clearance of 1.5
  // that gives x = -5.5 and 2.5 to either side.
  EXPECT_NEAR(beside.x, -5.5, 0.1);
  EXPECT_NEAR(std::abs(beside.z - 10), 2.5, 0.1);
  // A goal inside the exit, or one with no exit in between, is returned unchanged.
  for (const Engine::Vector3 straight : {Engine::Vector3(0, 0, 10), Engine::Vector3(-8, 0, -8)}) {
    EXPECT_EQ(nextStep(straight), straight);
  }
}

TEST_F(LevelWays, ADoorLeadsInAndOutAgainWithoutTheHud) {
  std::vector<bool> hud;
  auto& controller = shell_.Add<GameManager>();
  controller.ActivationHUD.Subscribe(controller, [&](bool isShown) { hud.push_back(isShown); });
  Props::AddPassage(shell_, Props::PassageKind::Door, {{0, 0, 1.5}}, {{-12, 0, -12}});
  // Each arrival lies 1.5 before the door at that end, from where the same key leads back.
  for (const Engine::Vector3 arrival : {Engine::Vector3(-12, 0, -13.5), Engine::Vector3(0, 0, 0)}) {
    RunFrames(3);
    player_.UseInteract(true);
    RunFor(1.5);
    EXPECT_LT(distance(player_.Position(), arrival), 0.5);
  }
  // Every passage hides the HUD and shows it again, so two passages report four changes.
  EXPECT_EQ(hud, (std::vector{false, true, false, true}));
}

TEST_F(LevelWays, TheWayOutOfAHouseIsItsDoorForTheMarkerAndForAuto) {
  Props::AddPassage(shell_, Props::PassageKind::Door, {{0, 0, 1.5}}, {{-12, 0, -12}});
  Engine::GameObject& room = shell_.AddChild("Room");
  room.Transform.SetPosition({-12, 0, -14});
  room.Add<IndoorRoom>().Reach = 3;
  EXPECT_TRUE(Ways::OutOfLevel().Object->Get<TeleportBox>());
  // Two from the middle of the room, within its Reach of 3, so the way out changes from an exit
  // box to the door.
  player_.TeleportCharacter({-12, 0, -16});
  EXPECT_TRUE(Ways::OutOfLevel().Object->Get<TeleportInteractableComponent>());
  player_.autoplayCmp->SetIsAutoplay(true);
  EXPECT_TRUE(ComesTo([&] { return distance(player_.Position(), Engine::Vector3(0, 0, 0)) < 1; }, 10));
  EXPECT_TRUE(player_.IsAutoplay());
}

TEST_F(LevelWays, ACampfireBurnsEnemiesForItsTimeAndCanBeLitAgain) {
  auto& fire = *Put("Props/CampFire", {0, 0, 1.5}).Get<CampFireComponent>();
  // Enemy and player are both 1.5 from the fire, so distance cannot explain why only one of them
  // is hurt.
  const HealthComponent& enemy = *SpawnDummy({0, 0, 3}).Health();
  RunFor(1.5);
  EXPECT_TRUE(enemy.AtMax());

  player_.UseInteract(true);
  RunFor(1.5);
  EXPECT_TRUE(fire.IsBurning() && fire.ActiveFireGO->IsActive() && player_.Health()->AtMax());
  EXPECT_FALSE(enemy.AtMax() || player_.CurrentInteractTarget());
  EXPECT_EQ(fire.Duration, 20);

  // Set shortly before the Duration of 20, so that 0.3 seconds put the fire out without a long
  // wait.
  fire.ElapseTime = 19.9f;
  RunFor(0.3);
  EXPECT_FALSE(fire.IsBurning());
  player_.UseInteract(true);
  EXPECT_TRUE(fire.IsBurning());
}

TEST_F(LevelWays, ASoundTriggerIsHeardOnceUnlessItMayRepeat) {
  global_->Add<SoundManager>();
  Engine::GameObject& place = shell_.AddChild("Ruin");
  place.Transform.SetPosition({-8, 0, 0});
  place.Add<Engine::SphereCollider>().SetTrigger(true);
  auto& trigger = place.Add<TriggerSoundPlayer>();
  trigger.soundEvent = "Play_cave";
  // Has to exist before the first visit, because it collects the lines that are counted at the
  // end.
  const SoundCalls sounds;
  for (const bool onlyOnce : {true, true, false}) {
    trigger.canBePlayedOnlyOnce = onlyOnce;
    StandAt({-8, 0, 0}, 0.1);
    StandAt({0, 0, 0}, 0.1);
  }
  // Of three visits the first is heard, the second is held back by the flag, and the third is
  // heard since the flag is off: 2.
  EXPECT_EQ(std::ranges::count(sounds.lines, "Play_cave on Ruin"), 2);
}

}  // namespace
}  // namespace Game
