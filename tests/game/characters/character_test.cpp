/*
 * Puts a single character through its behaviour: preparation, levels, walking, states, death and
 * revival, sight, flight and attack. The fixture spawns a dummy at the origin, and the tests
 * change it by direct calls or flags, then let frames run so that its components can react.
 * RunFrames and RunFor advance by a fixed amount, while ComesTo runs until a condition holds and
 * reports whether it did. Checks made without a frame in between therefore concern what a call
 * does at once.
 */
#include "engine/navigation/navigation_agent.h"
#include "fight_fixture.h"
#include "game/characters/animation/character_animator_component.h"
#include "game/characters/character/character_stats_component.h"
#include "game/characters/character/deferred_action_component.h"
#include "game/characters/states/action_states.h"
#include "game/characters/states/character_state_flag_list.h"
#include "game/characters/states/character_state_machine.h"
#include "game/characters/states/life_states.h"
#include "game/data/records/characters/character_data.h"
#include "game/levels/exits/exit_component.h"
#include "game/levels/exits/map_border_manager.h"
#include "game/weapons/visuals/visual_anchors_component.h"

namespace Game {

// Gives each test a fresh dummy at the origin and its animator, so positions and distances below
// can be read as seen from zero.
class Character : public FightFixture {
 protected:
  template <class State>
  bool IsIn() const {
    return dummy_.StateMachine()->IsCurrent<State>();
  }

  // Has to stay above animator_: members are initialised in the order of their declaration, and
  // the animator is taken from the dummy.
  CharacterComponent& dummy_ = SpawnDummy({0, 0, 0});
  CharacterAnimatorComponent& animator_ = *dummy_.CharacterAnimator();
};

TEST_F(Character, IsPreparedOnceByTwoWhoAskTogether) {
  auto& twice = *Instantiate(*Engine::Catalogue::Find<Engine::Template>("Characters/Drovask")).Get<PlayerComponent>();
  int loads = 0;
  twice.CharacterLoaded.Subscribe(twice, [&] { ++loads; });
  // The first preparation is deliberately not awaited before the second is asked for. The second
  // returns a finished task without loading, and its false must not overwrite the main character
  // flag of the first.
  const Engine::Task<> first = twice.PrepareEntity(/*isMainCharacter=*/true);
  EXPECT_TRUE(twice.PrepareEntity(/*isMainCharacter=*/false).IsCompleted());
  Await(first);
  EXPECT_EQ(loads, 1);
  EXPECT_TRUE(twice.IsMainCharacter());
  EXPECT_EQ(twice.Object().GetAllBelow<VisualAnchorsComponent>().size(), 1u);
}

TEST_F(Character, LevelsUpUnlessItsLevelIsForced) {
  const float before = dummy_.Health()->Max();
  // The damage makes the healing visible: full health after LevelUp would prove nothing about an
  // unhurt character.
  Hurt(dummy_, 5);
  dummy_.LevelUp();
  EXPECT_EQ(dummy_.Data()->Level(), 2);
  EXPECT_GT(dummy_.Health()->Max(), before);
  EXPECT_TRUE(dummy_.Health()->AtMax());

  dummy_.CharacterStats->forceLevel = 5;
  // The forced level wins over the 2 passed here, and LevelUp then neither raises the level nor
  // heals.
  dummy_.CharacterStats->ReloadStats(2, TargetClass::Enemy);
  Hurt(dummy_, 5);
  dummy_.LevelUp();
  EXPECT_EQ(dummy_.Data()->Level(), 5);
  EXPECT_FALSE(dummy_.Health()->AtMax());
}

TEST_F(Character, WalksAroundAWallToItsTarget) {
  AddWall({3, 1, 0}, {1, 2, 6});
  dummy_.MoveTowardGameObject({6, 0, 0}, /*speed=*/5);
  RunFrames(2);
  EXPECT_TRUE(dummy_.IsMoving && animator_.Animator->GetBool("Walking"));
  ASSERT_TRUE(ComesTo([&] { return !dummy_.IsMoving; }));
  EXPECT_LT(distance(dummy_.Position(), {6, 0, 0}), 1.1f);
  // On arrival the target, the walking animation and the forced speed must all be cleared, with -1
  // standing for no forced speed. Anything left over would carry into the next movement.
  EXPECT_FALSE(dummy_.TargetToReach || animator_.Animator->GetBool("Walking"));
  EXPECT_EQ(dummy_.ForcedSpeed, -1);
}

TEST_F(Character, StaysWhereItIsTrapped) {
  dummy_.MoveTowardGameObject({15, 0, 0}, /*speed=*/5);
  RunFor(0.5);
  dummy_.StartReaction(0);
  // Two frames let the character come to a halt before its place is noted.
  RunFrames(2);
  const Engine::Vector3 place = dummy_.Position();
  // The reaction was started with 0, so a reset with 3 must not release it. At speed 5, half a
  // second of walking would cover about 2.5, far more than the 0.05 allowed. A reset with -1
  // releases it.
  dummy_.ResetReaction(3);
  RunFor(0.5);
  EXPECT_LT(distance(dummy_.Position(), place), 0.05f);
  dummy_.ResetReaction(-1);
  RunFrames(1);
  EXPECT_TRUE(dummy_.CanMove());
}

TEST_F(Character, SpawnsRoarsAndWavesForAsLongAsItsClipsLast) {
  // Both flags are set together to show the order: spawning goes first, and the roar waits for it
  // to end.
  dummy_.IsSpawning = dummy_.IsAggroing = true;
  RunFrames(2);
  EXPECT_TRUE(IsIn<SpawnState>());
  ASSERT_TRUE(ComesTo([&] { return IsIn<AggroState>(); }));
  EXPECT_TRUE(dummy_.HasAggro && !dummy_.CanMove());
  ASSERT_TRUE(ComesTo([&] { return !dummy_.IsAggroing; }));

  RunFor(3);
  dummy_.ShowEmoji(EmojiType::Handwave);
  RunFor(0.3);
  EXPECT_TRUE(IsIn<EmojiState>());
  EXPECT_TRUE(ComesTo([&] { return !dummy_.IsEmoji; }));
}

TEST_F(Character, DiesAndIsRevivedToWalkAndBeHitAgain) {
  int deaths = 0;
  dummy_.DeadEvent.Subscribe(dummy_, [&] { ++deaths; });
  // The second round catches what a revival fails to restore. Comparing deaths with life also
  // demands exactly one event per death.
  for (int life = 1; life <= 2; ++life) {
    dummy_.Health()->Kill(/*forceKill=*/true);
    RunFor(1.5);
    EXPECT_EQ(deaths, life);
    EXPECT_TRUE(dummy_.GetGameplayTags().HasTag(DeadState::Tag()));
    // Neither side of the || may hold: the agent is off, and the registry gives no enemy. The
    // dummy is the only one here, so a result would mean that the dead can still be targeted.
    EXPECT_FALSE(dummy_.NavMeshAgent->IsEnabled() || Registry().GetFirstTargetOfClasses(TargetClass::Enemy));

    dummy_.Revive(0);
    RunFrames(2);
    EXPECT_TRUE(IsIn<ReviveState>() && dummy_.Health()->AtMax());
    ASSERT_TRUE(ComesTo([&] { return dummy_.CanMove(); }));
    EXPECT_FALSE(dummy_.GetGameplayTags().HasTag(DeadState::Tag()));
    EXPECT_TRUE(dummy_.NavMeshAgent->IsOnMesh() && Registry().GetFirstTargetOfClasses(TargetClass::Enemy));
  }
}

TEST_F(Character, FallsAgainWhenItIsKilledInTheMomentOfItsRevival) {
  int deaths = 0;
  dummy_.DeadEvent.Subscribe(dummy_, [&] { ++deaths; });
  dummy_.Health()->Kill(/*forceKill=*/true);
  RunFrames(5);
  dummy_.Revive(0);
  // No frame runs between the revival and this kill. The second death must still be counted, and
  // the pending revival must not bring the character back to its feet.
  dummy_.Health()->Kill(/*forceKill=*/true);
  RunFrames(5);
  EXPECT_EQ(deaths, 2);
  EXPECT_TRUE(dummy_.GetGameplayTags().HasTag(DeadState::Tag()));
  EXPECT_FALSE(dummy_.NavMeshAgent->IsEnabled());
}

TEST_F(Character, IsNotStunnedByWhatIsNoWeapon) {
  Hurt(dummy_, 1);
  // The flag is set by hand after damage that came from no weapon. It has to be cleared within two
  // frames instead of holding the character in a stun.
  dummy_.IsReceivingDamage = true;
  RunFrames(2);
  EXPECT_FALSE(dummy_.IsReceivingDamage);
}

// The prey stands at 10, inside a range of 12 and outside one of 8. The obstacles pile up from
// here on, so later checks look past the earlier ones too.
TEST_F(Character, SeesPastOthersButNotThroughWalls) {
  ITargetable* prey = AsTarget(SpawnDummy({10, 0, 0}, TargetClass::Player));
  EXPECT_TRUE(dummy_.CanSee(prey, /*any=*/false, 12));
  EXPECT_FALSE(dummy_.CanSee(prey, /*any=*/false, 8));

  SpawnDummy({3, 0, 0});
  AddWall({5, 1, 0}, {0.2, 2, 4}, GameLayers::SeeThrough);
  EXPECT_FALSE(dummy_.CanSee(prey, /*any=*/false, 12));
  // The see-through wall blocks the strict look but not the one with any set, and the dummy
  // standing at 3 doesn't block that one either.
  EXPECT_TRUE(dummy_.CanSee(prey, /*any=*/true, 12));

  AddWall({7, 1, 0}, {0.2, 2, 4});
  EXPECT_FALSE(dummy_.CanSee(prey, /*any=*/true, 12));
  // The chest lies at 9, behind the wall at 7 that hides the prey, and is seen nonetheless.
  EXPECT_TRUE(dummy_.CanSee(&AddTarget(TargetClass::Chest, {9, 0, 0}), /*any=*/true, 12));
}

TEST_F(Character, SeesPastAnIconAndWhoStandsOnHisFeet) {
  AddWall({1, 1, 0}, {0.2, 2, 4}, GameLayers::TouchInteract);
  // The first prey stands behind the icon at x 1. The second is almost in the same place as the
  // looker, where the direction between them has hardly any length.
  for (const float distance : {2.f, 0.1f}) {
    ITargetable* prey = AsTarget(SpawnDummy({distance, 0, 0}, TargetClass::Player));
    EXPECT_TRUE(dummy_.CanSee(prey, /*any=*/true, 12)) << distance;
  }
}

TEST_F(Character, FleesToItsSafeDistanceOrAside) {
  dummy_.SetCurrentTarget(&AddTarget(TargetClass::Player, {1, 0, 0}));
  ASSERT_TRUE(dummy_.Flight.FleeFromTarget(1));
  // The target is at 1 and the flight leads to about -4, which is a distance of 5. That is why the
  // target at 6 below gives no reason to flee.
  EXPECT_LT(distance(dummy_.TargetToReach->Position(), {-4, 0, 0}), 0.5f);

  AddWall({-4.5, 1, 0}, {3, 2, 3});
  ASSERT_TRUE(dummy_.Flight.FleeFromTarget(1));
  // With the straight way back walled off, the goal has to lie clearly to one side.
  EXPECT_GT(std::abs(dummy_.TargetToReach->Position().z), 2);

  dummy_.SetCurrentTarget(&AddTarget(TargetClass::Player, {6, 0, 0}));
  EXPECT_FALSE(dummy_.Flight.FleeFromTarget(1));
}

TEST_F(Character, LeavesByTheNearestExitThatItCanReach) {
  AddWall({3, 1, 0}, {1, 2, 40});
  auto& borders = global_->Add<MapBorderManager>();
  borders.SetEnabled(false);
  // The exit at 6 is the nearest but lies behind the long wall. Of the other two, -15 is added
  // before -9, so taking the first reachable exit instead of the nearest would be noticed.
  for (const float x : {6.f, -15.f, -9.f}) {
    Engine::GameObject& border = Engine::Scenes::Active().Add("Border");
    border.Transform.SetPosition({x, 0, 0});
    border.Add<Engine::BoxCollider>().SetTrigger(true);
    border.Add<ExitComponent>().distanceToBorder = 0;
  }
  RunFrames(1);
  // The manager is disabled, so the end of its initialisation is announced by hand, one frame
  // after the exits were added.
  borders.onInitEnd.Raise();
  dummy_.WayOut.ExitMap();
  ASSERT_TRUE(dummy_.TargetToReach);
  EXPECT_EQ(dummy_.TargetToReach->Position().x, -9);
}

TEST_F(Character, AShotWaitsForTheAimAndGoesOffAtMostEveryOtherFrame) {
  int shots = 0;
  animator_.OnAnimationAttack.Subscribe(dummy_, [&] { ++shots; });
  animator_.ToAttack();
  RunFor(0.2);
  EXPECT_EQ(shots, 0);
  ASSERT_TRUE(ComesTo([&] { return shots == 1; }, 0.2));

  // Asks for a shot on four frames in a row. Only every other one goes off, which adds two to the
  // first and makes 3.
  for (int frame = 0; frame < 4; ++frame) {
    animator_.ToAttack();
    RunFrames(1);
  }
  EXPECT_EQ(shots, 3);
}

TEST_F(Character, RetriesDeferredActionsBehindNewOnes) {
  std::string order;
  DeferredActionComponent& actions = dummy_.DeferredActions();
  // The first run adds b and appends a, giving "a". Then b runs and is consumed, giving "ab". The
  // retried action makes "aba", which is still shorter than 4, and then "abaa", where it is
  // consumed. Six frames leave room for a surplus run to show.
  actions.AddPreInputAction([&] {
    if (order.empty()) actions.AddPreInputAction([&] { return order += 'b', PendingActionResult::Consumed; });
    order += 'a';
    return order.size() < 4 ? PendingActionResult::NotConsumed : PendingActionResult::Consumed;
  });
  RunFrames(6);
  EXPECT_EQ(order, "abaa");
}

TEST_F(Character, StatesSideBySideAllHaveTheirSay) {
  std::vector<std::unique_ptr<CharacterState>> states;
  states.push_back(std::make_unique<PatrolState>(dummy_));
  states.push_back(std::make_unique<ReactState>(dummy_));
  // The list takes over the states and is updated by hand, apart from the dummy's own state
  // machine.
  CharacterStateFlagList list(std::move(states));
  dummy_.IsPatroling = true;
  dummy_.StartReaction(1);
  list.Update(0);
  // Patrolling stays active while the reaction forbids movement: one objecting state is enough.
  EXPECT_TRUE(list.IsActive<PatrolState>() && !list.CanMove());
  dummy_.ResetReaction(1);
  list.Update(0);
  EXPECT_TRUE(list.IsActive<PatrolState>() && list.CanMove());
  // Reset ends the states even though IsPatroling is still set on the character.
  list.Reset();
  EXPECT_FALSE(list.IsActive<PatrolState>());
}

}  // namespace Game
