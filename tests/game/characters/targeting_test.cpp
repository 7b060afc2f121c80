/*
 * Checks which targets the registry finds by class, distance, life, activity and reachability. The
 * tests place targets around the origin, ask the registry, then kill, revive, hide or destroy some
 * and ask again. Targets enter and leave the registry as their state changes, even in the middle
 * of a loop over it.
 */
#include <set>

#include "fight_fixture.h"
#include "game/input/input_manager_component.h"
#include "game/levels/loot/chest_component.h"

namespace Game {

class Targeting : public FightFixture {
 protected:
  using enum TargetClass;
  static constexpr Engine::Vector3 origin{0, 0, 0};
};

TEST_F(Targeting, TheNearestLivingMatchWinsAndOfEqualOnesTheFirst) {
  TargetableComponent& near = AddTarget(Wood, {1, 0, 0});
  TargetableComponent& first = AddTarget(Stone, {0, 0, 3});
  AddTarget(Wood, {3, 0, 0});
  // The chest is nearest of all but isn't asked for. Of the rest, the tree at 1 wins until it
  // dies; then stone and wood tie at 3 and the stone, added first, is taken.
  AddTarget(Chest, {0.5, 0, 0});
  EXPECT_EQ(Registry().GetClosestTargetOfClasses(origin, Wood | Stone), &near);
  Hurt(near, 100);
  EXPECT_EQ(Registry().GetClosestTargetOfClasses(origin, Wood | Stone), &first);
  EXPECT_EQ(Registry().GetClosestTargetOfClasses(origin, Iron), nullptr);
}

TEST_F(Targeting, AFallenFriendCanBeFoundAndARevivedFoeIsATargetAgain) {
  TargetableComponent &friendly = AddTarget(Ally), &foe = AddTarget(Enemy);
  Hurt(friendly, 100);
  Hurt(foe, 100);
  EXPECT_EQ(Registry().GetTargetsOfClasses(Entities).Count(), 0);
  // The dead friend still counts here, as he can be revived, but the dead foe doesn't.
  EXPECT_EQ(Registry().GetTargetsOfClassesEvenDead(Entities).Count(), 1);
  EXPECT_EQ(Registry().GetClosestTargetOfClassesEvenDead(origin, Entities), &friendly);

  foe.Health()->Revive(0);
  friendly.Health()->Revive(30);
  EXPECT_EQ(Registry().GetTargetsOfClasses(Entities).Count(), 2);
  EXPECT_EQ(friendly.Health()->Current(), 30);
}

TEST_F(Targeting, WhatIsInactiveIsNoTarget) {
  // Covers a target that is switched off right after it was added; the second one is switched off
  // after the registry has already found it.
  AddTarget(Chest).Object().SetActive(false);
  EXPECT_EQ(Registry().GetClosestTargetOfClasses(origin, Chest), nullptr);
  TargetableComponent& hidden = AddTarget(Chest);
  EXPECT_EQ(Registry().GetClosestTargetOfClasses(origin, Chest), &hidden);
  hidden.Object().SetActive(false);
  EXPECT_EQ(Registry().GetClosestTargetOfClasses(origin, Chest), nullptr);
  hidden.Object().SetActive(true);
  EXPECT_EQ(Registry().GetClosestTargetOfClasses(origin, Chest), &hidden);
}

TEST_F(Targeting, ALoopBearsTargetsThatDieComeAndGo) {
  std::vector<TargetableComponent*> targets;
  for (int each = 0; each < 4; ++each) targets.push_back(&AddTarget(Enemy));
  std::vector<ITargetable*> walked;
  for (ITargetable* target : Registry().GetTargetsOfClasses(Enemy)) {
    walked.push_back(target);
    target->Health()->Kill(/*forceKill=*/true);
    // The changes below happen once, during the first step. Of the targets still ahead, one dies,
    // one is destroyed and a new one joins.
    if (walked.size() > 1) continue;
    Hurt(*targets[1], 100);
    Engine::DestroyNow(targets[2]->Object());
    AddTarget(Enemy);
  }
  // The walk skips the dead and the destroyed and doesn't reach the newcomer, which is the one
  // left registered afterwards.
  EXPECT_EQ(walked, (std::vector<ITargetable*>{targets[0], targets[3]}));
  EXPECT_EQ(Registry().GetRegisteredTargets().Count(), 1);
}

TEST_F(Targeting, ChanceReachesEveryMatch) {
  EXPECT_EQ(Registry().GetRandomTarget(Ally), nullptr);
  const std::set<ITargetable*> allies{&AddTarget(Ally), &AddTarget(Ally), &AddTarget(Ally)};
  AddTarget(Enemy);
  std::set<ITargetable*> drawn;
  // With even chances, 200 draws miss a given ally with a probability of (2/3)^200, about 6e-36.
  for (int draw = 0; draw < 200; ++draw) drawn.insert(Registry().GetRandomTarget(Ally));
  EXPECT_EQ(drawn, allies);
}

TEST_F(Targeting, ATargetWaitsForARegistry) {
  Engine::Destroy(Registry());
  // Destroy takes effect with the frame, so the tree below is added while there is no registry.
  RunFrames(1);
  TargetableComponent& tree = AddTarget(Wood);
  auto& registry = global_->Add<TargetableManagerComponent>();
  // The tree has to sign up by itself within this time.
  RunFor(3.1);
  EXPECT_EQ(registry.GetFirstTargetOfClasses(Wood), &tree);

  // Signed up twice, the tree must still be gone after one removal, so the registry holds no
  // duplicates.
  registry.RegisterTarget(tree);
  tree.DeleteTarget(QuestObjective);
  EXPECT_EQ(registry.GetRegisteredTargets().Count(), 0);
  // The class passed to the removal is added to the tree's own, not taken away.
  EXPECT_EQ(tree.TargetClasses(), Wood | QuestObjective);
}

TEST_F(Targeting, OnlyWhatIsClosedAndCanBeWalkedToIsWorthIt) {
  // The wall cuts the walker off from the chest at 6, and the chest at 1 is already open, so the
  // one 12 away is left.
  AddWall({3, 1, 0}, {1, 2, 40});
  CharacterComponent& walker = SpawnDummy(origin, Ally);
  auto& opened = AddTarget(Chest, {1, 0, 0}).Object().Add<ChestComponent>();
  PlayerComponent& player = SpawnPlayer({0, 0, -18});
  ASSERT_TRUE(opened.InteractWithChest(player, nullptr));
  TargetableComponent& beyondTheWall = AddTarget(Chest, {6, 0, 0});
  TargetableComponent& far = AddTarget(Chest, {-12, 0, 0});
  EXPECT_EQ(Registry().GetClosestTargetOfClassesEnable(origin, &walker, Chest), &far);
  // With no walker given, the way isn't checked and the nearer closed chest behind the wall wins.
  EXPECT_EQ(Registry().GetClosestTargetOfClassesEnable(origin, nullptr, Chest), &beyondTheWall);
}

TEST_F(Targeting, ATapAsksForWhatCanBeUsed) {
  auto& input = global_->Add<InputManagerComponent>();
  TargetableComponent &foe = AddTarget(Enemy), &chest = AddTarget(Chest), &locked = AddTarget(Chest);
  locked.CanLetPlayerInteract = false;
  // One tap meets three objects at once, and just the chest that may be used responds.
  input.OnColliderClick.Raise({{.Collider = nullptr, .Object = foe.Object()},
                               {.Collider = nullptr, .Object = chest.Object()},
                               {.Collider = nullptr, .Object = locked.Object()}});
  EXPECT_FALSE(foe.hasInteractedOnce || locked.hasInteractedOnce);
  EXPECT_TRUE(chest.hasInteractedOnce);
}

}  // namespace Game
