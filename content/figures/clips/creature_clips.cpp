/*
 * Builds the repertoires of creatures by laying a handful of key poses over a person's repertoire.
 * Each creature's function fills a Temper and hands it, with a gait for walking and one for
 * running, to RepertoireOf, which makes the clips. What RepertoireOf does not overwrite stays as
 * people do it, digging and reloading for instance. OldKnotRepertoire changes the result further,
 * at last through LearnSlamming, which wraps motions already there and so must come after
 * RepertoireOf. Clips that follow one another share a pose where they meet, so a change to one
 * pose shows in several of them.
 */
#include "content/figures/clips/gaits.h"
#include "content/figures/clips/repertoire.h"

namespace Game::Figures {
namespace {

using Engine::Ease;

// The poses from which a creature's fighting life is made.
struct Temper {
  // Blows, rises and startles come back to this pose, so it is where one clip hands over to the
  // next.
  Pose Standing;
  Pose Settled;  // between two breaths
  Pose Rearing;  // before a blow, and when it roars
  Pose Striking;
  Pose Hidden;                   // before it spawns
  std::optional<Pose> Fallen{};  // without one it falls as people do
  float Landing = 0.3f;          // of its blow, a share of the attack
};

// It is up early and hangs there, so that one sees it coming.
AnimationClip Blow(const Pose& standing, const Pose& rearing, const Pose& striking, float landing) {
  // The clip lasts one second, so landing is a share and a time at once. The keys stay in order
  // only while landing lies above 0.09 and below 0.85: with 0.12 they fall at 0, 0.03, 0.12, 0.27
  // and 1.
  return AnimationClip::Once("Attack", 1)
      .Key(0, standing)
      .Key(landing - 0.09f, rearing, Ease::OutQuad)
      .Key(landing, striking, Ease::InQuad)
      .Key(landing + 0.15f, striking)
      .Key(1, standing);
}

// Times scale with seconds: at 1.2 it rears at 0.84, sends endEvent at 1.14 and stands at 1.2.
AnimationClip Rising(std::string name, float seconds, const Pose& from, const Temper& temper, std::string endEvent) {
  return AnimationClip::Once(std::move(name), seconds)
      .Key(0, from)
      .Key(0.7f * seconds, temper.Rearing)
      .Key(seconds, temper.Standing)
      .Event(0.95f * seconds, tell, std::move(endEvent));
}

// A motion newly given to PersonRepertoire reaches the creatures too, in human poses, until it is
// overwritten here.
Repertoire RepertoireOf(const Temper& temper, const Gait& walk, const Gait& run) {
  Repertoire plays = PersonRepertoire();
  plays.Idle = Breathing(temper.Standing, temper.Settled, 2.2f);
  plays.Walk = walk.Clip("Walk");
  plays.Run = run.Clip("Run");
  // An empty motion takes away the change of weapons that PersonRepertoire put in.
  plays.Switch = {};
  plays.Attack = Blow(temper.Standing, temper.Rearing, temper.Striking, temper.Landing);
  // The last key comes at 0.5 of 1.55 seconds, and Strike begins in the same Rearing, so the blow
  // starts where the threat stopped.
  plays.WindUp = AnimationClip::Once("WindUp", 1.55f).Key(0, temper.Standing).Key(0.5f, temper.Rearing);
  plays.Strike = AnimationClip::Once("Strike", 0.6f)
                     .Key(0, temper.Rearing)
                     .Key(0.12f, temper.Striking, Ease::InQuad)
                     .Key(0.6f, temper.Standing)
                     .Event(0.55f, tell, "endAttackBoss");
  plays.Spawn = Rising("Spawn", 1.2f, temper.Hidden, temper, "spawnEnd");
  // The body stays reared from 0.2 to 0.55 while the head swings to one side, to the other and,
  // more weakly, back.
  plays.Aggro = AnimationClip::Once("Aggro", 0.8f)
                    .Key(0, temper.Standing)
                    .Key(0.2f, temper.Rearing.Turn("Head", {-30, 14, 0}))
                    .Key(0.38f, temper.Rearing.Turn("Head", {-30, -14, 0}))
                    .Key(0.55f, temper.Rearing.Turn("Head", {-26, 8, 0}))
                    .Key(0.8f, temper.Standing)
                    .Event(0.75f, tell, "aggroEnd");
  // The breathing loop becomes a struggle through its far pose and its pace, 0.7 seconds against
  // 2.2 at rest. The clip inside is still named "Idle".
  plays.Trapped = Breathing(temper.Standing, temper.Rearing, 0.7f);
  // For Emoji this replaces the choice by "EmojisID", so the creature answers whatever number is
  // set there with the same start.
  plays.Emoji = plays.React = plays.Evade =
      AnimationClip::Once("Startle", 0.6f).Key(0, temper.Rearing).Key(0.6f, temper.Standing);
  plays.Recover = AnimationClip::Once("Recover", 0.2f).Key(0, temper.Standing).Event(0.1f, tell, "reviveEnd");
  // Death and Revive are replaced together, because one ends and the other begins in Fallen.
  // Replacing one alone would make the body jump between a person's way of lying and this one.
  if (temper.Fallen) {
    plays.Death = AnimationClip::Once("Death", 1)
                      .Key(0, temper.Standing)
                      .Key(0.25f, temper.Rearing)
                      .Key(1, *temper.Fallen, Ease::OutBounce);
    plays.Revive = Rising("Revive", 1.8f, *temper.Fallen, temper, "reviveEnd");
  }
  return plays;
}

// "ArmLeftRight" is -1 for the left arm and 1 for the right one.
Motion ByArm(const std::function<AnimationClip(const std::function<Pose(const Pose&)>& sided)>& forRightArm) {
  // Both clips are built before this returns, so the lambdas may capture their surroundings by
  // reference. A builder describes the right arm and passes through sided whatever must flip; what
  // it leaves outside, such as Standing, is the same for both arms.
  return Motion::Blend("ArmLeftRight", {{-1, forRightArm(&Pose::Mirrored)}, {1, forRightArm(std::identity())}}, 0.05f);
}

// Its slam falls with one hand; with every other weapon it drives both into the ground.
void LearnSlamming(Repertoire& plays, const Temper& temper) {
  // WindUp ends and the slam begins in this pose, each for the same arm.
  const Pose raised =
      temper.Standing.Turn("Torso", {-12, 22, 10}).Turn("RightArm", {-165, 0, 10}).Turn("RightForearm", {-35, 0, 0});
  const Pose slammed = temper.Standing.With(Crouch(0.4f))
                           .Turn("Torso", {38, -20, -8})
                           .Turn("RightArm", {-92, -6, 0})
                           .Turn("RightForearm", {-4, 0, 0});
  // Both motions are taken by value, so a field of plays can be passed in and then overwritten
  // with the blend that holds its copy. Running LearnSlamming twice would wrap its own blends
  // again.
  const auto orWithBoth = [](Motion slam, Motion both) {
    return Motion::Blend("WeaponShootingID", {{0, std::move(slam)}, {1, std::move(both)}}, 0.05f);
  };
  const auto slamTowards = [&](float degrees) {
    return ByArm([&](const auto& sided) {
      // The waist turns after the mirroring, so -40 degrees point the same way for either arm;
      // inside sided they would flip for the left one.
      const Pose landed = sided(slammed).Turn("Waist", {0, degrees, 0});
      // The hand is down after 0.22 seconds and stays there until 0.75, before the slow return to
      // Standing.
      return AnimationClip::Once("Slam", 1.3f)
          .Key(0, sided(raised))
          .Key(0.22f, landed, Ease::InQuad)
          .Key(0.75f, landed)
          .Key(1.3f, temper.Standing)
          .Event(1.25f, tell, "endAttackBoss");
    });
  };
  plays.WindUp =
      orWithBoth(ByArm([&](const auto& sided) {
                   return AnimationClip::Once("WindUp", 1).Key(0, temper.Standing).Key(1, sided(raised), Ease::OutQuad);
                 }),
                 plays.WindUp);
  // Two directions times two arms make four slams, chosen under weapon number 0; number 1 keeps
  // the Strike from RepertoireOf.
  plays.Strike = orWithBoth(Motion::Blend("Attack_Position_Lateral", {{-1, slamTowards(-40)}, {1, slamTowards(40)}}),
                            plays.Strike);
  plays.Attack = orWithBoth(
      ByArm([&](const auto& sided) { return Blow(temper.Standing, sided(raised), sided(slammed), temper.Landing); }),
      plays.Attack);
  // Not wrapped by orWithBoth, so it holds whatever the weapon. "ArmDestroy" comes at 0.4, just
  // after the body has reared away at 0.35, and the stagger follows.
  plays.LoseArm = ByArm([&](const auto& sided) {
    return AnimationClip::Once("LoseArm", 1.6f)
        .Key(0, temper.Standing)
        .Key(0.35f, sided(temper.Rearing.Turn("Torso", {-18, 25, 14})))
        .Key(0.9f, sided(temper.Standing.With(Crouch(0.4f)).Turn("Torso", {24, 20, -14})))
        .Key(1.6f, temper.Standing)
        .Event(0.4f, tell, "ArmDestroy");
  });
}

}  // namespace

Repertoire StillfolkRepertoire() {
  const Pose slouching =
      Crouch(0.15f).With(Arms({-32, 0, 12}, 25)).Turn("Torso", {14, 0, -5}).Turn("Head", {-28, 0, 12});
  // Hidden lowers the hips by 2.2 with the arms stretched up, so Spawn lifts the body from below.
  // Fallen is left out, which keeps a person's Death and Revive.
  const Temper temper{
      .Standing = slouching,
      .Settled = slouching.With(Arms({-24, 0, 8}, 18)).Turn("Torso", {18, 0, 5}).Turn("Head", {-26, 10, -8}),
      .Rearing = Crouch(0.1f).With(Bow(-16, -16)).With(Arms({-155, 0, 22}, 30)),
      .Striking = Crouch(0.4f).With(Bow(36, -38)).With(Arms({-80, -14, 0}, 8)),
      .Hidden = Arms({-170, 0, 10}, 10).Move("Hips", {0, -2.2f, 0}),
      .Landing = 0.42f};
  // ArmLift far exceeds ArmSwing, so the arms stay held out ahead: the right one moves between -45
  // and -65 degrees in walking and between -91 and -119 in running.
  return RepertoireOf(temper,
                      {.Seconds = 1.15f,
                       .Stride = 24,
                       .Knee = 25,
                       .Lean = 14,
                       .Twist = 10,
                       .Sway = 8,
                       .ArmSwing = 10,
                       .ArmLift = 55,
                       .Elbow = 18},
                      {.Seconds = 0.7f,
                       .Stride = 40,
                       .Knee = 50,
                       .Bounce = 0.06f,
                       .Lean = 22,
                       .Twist = 12,
                       .Sway = 8,
                       .ArmSwing = 14,
                       .ArmLift = 105,
                       .Elbow = 10});
}

// Its arms are its forelegs.
Repertoire ThornbackRepertoire() {
  // The hips go back by 0.25 in Rearing and forward by 0.55 in Striking, a lunge of 0.8. Fallen
  // rolls them by 100 degrees, onto the side.
  const Temper temper{
      .Standing = Bow(0, 0),
      .Settled = Bow(2, 10).Scale("Torso", {1.03f, 1.03f, 1}),
      .Rearing = Bow(4, 24).With(Arms({-25, 0, 0}, 0)).Move("Hips", {0, -0.06f, -0.25f}),
      .Striking = Bow(-20, -28).With(Arms({-20, 0, 0}, -50)).Move("Hips", {0, 0.05f, 0.55f}),
      .Hidden = Bow(-40, 0).Move("Hips", {0, -1.9f, -0.5f}),
      .Fallen =
          Arms({-25, 0, 0}, 0).Turn("Hips", {0, 0, 100}).Move("Hips", {-0.25f, -0.18f, 0}).Turn("Head", {18, 0, 0}),
      .Landing = 0.48f};
  // ArmSwing equals Stride in both gaits and the elbows stay straight, so the forelegs reach as
  // far as the hind legs. Since an arm swings against the leg of its own side, the legs move in
  // diagonal pairs.
  return RepertoireOf(temper,
                      {.Seconds = 0.7f,
                       .Stride = 26,
                       .Knee = 25,
                       .Bounce = 0.02f,
                       .Lean = 0,
                       .Twist = 2,
                       .Sway = 3,
                       .ArmSwing = 26,
                       .ArmSpread = 0,
                       .Elbow = 0},
                      {.Seconds = 0.38f,
                       .Stride = 48,
                       .Knee = 45,
                       .Bounce = 0.07f,
                       .Lean = 3,
                       .Twist = 2,
                       .Sway = 4,
                       .ArmSwing = 48,
                       .ArmSpread = 0,
                       .Elbow = 0});
}

Repertoire CinderlingRepertoire() {
  const Pose standing = Arms({-20, 0, 55}, 45).Turn("Head", {-12, 0, 0});
  // Hidden shrinks the whole skeleton to a twentieth, so Spawn makes it grow in place. The torso
  // swells to 1.22 before a blow and shrinks as the blow lands.
  const Temper temper{.Standing = standing,
                      .Settled = standing.With(Arms({-20, 0, 40}, 30)).Scale("Torso", {1.06f, 0.92f, 1.06f}),
                      .Rearing = Bow(-20, -12).With(Arms({0, 0, 125}, 20)).Scale("Torso", 1.22f),
                      .Striking = Bow(22, -15).With(Arms({45, 0, 50}, 10)).Scale("Torso", {0.92f, 0.9f, 1.12f}),
                      .Hidden = standing.Scale("Skeleton", 0.05f),
                      .Fallen = Arms({0, 0, 85}, 0).Move("Hips", {0, -0.3f, 0}).Scale("Torso", {1.15f, 0.4f, 1.15f}),
                      .Landing = 0.12f};  // its spit leaves at once
  // The negative ArmLift in running keeps the arms behind the body: with the default ArmSwing of
  // 26 the right one stays between 14 and 66 degrees.
  return RepertoireOf(
      temper, {.Seconds = 0.42f, .Stride = 42, .Knee = 30, .Bounce = 0.05f, .Sway = 9, .ArmSpread = 55, .Elbow = 40},
      {.Seconds = 0.28f,
       .Stride = 60,
       .Knee = 40,
       .Bounce = 0.09f,
       .Lean = 12,
       .Sway = 9,
       .ArmLift = -40,
       .ArmSpread = 65});
}

Repertoire OldKnotRepertoire() {
  const Pose standing = Crouch(0.1f).With(Bow(4, -14)).With(Arms({-22, 0, 20}, 32));
  // Landing keeps its default of 0.3, so the attack is reared at 0.21, lands at 0.3 and holds
  // until 0.45.
  const Temper temper{.Standing = standing,
                      .Settled = standing.With(Arms({-18, 0, 16}, 24)).Turn("Torso", {8, 0, 2}),
                      .Rearing = Bow(-14, -10).With(Arms({-150, 0, 28}, 35)),
                      .Striking = Crouch(0.4f).With(Bow(32, -28)).With(Arms({-78, 0, 8}, 6)),
                      .Hidden = Arms({-170, 0, 10}, 10).Move("Hips", {0, -2.6f, 0}),
                      .Fallen = Crouch(0.7f).With(Bow(38, 22)).With(Arms({-72, 0, 42}, 8))};
  Repertoire plays = RepertoireOf(temper,
                                  {.Seconds = 1.9f,
                                   .Stride = 24,
                                   .Knee = 25,
                                   .Sway = 5,
                                   .ArmSwing = 12,
                                   .ArmLift = 20,
                                   .ArmSpread = 20,
                                   .Elbow = 30},
                                  {.Seconds = 1.2f,
                                   .Stride = 34,
                                   .Knee = 35,
                                   .Lean = 8,
                                   .Sway = 6,
                                   .ArmSwing = 20,
                                   .ArmLift = 24,
                                   .ArmSpread = 20,
                                   .Elbow = 30});
  // Overwrites the rise of 1.2 seconds from RepertoireOf, as the hips start 2.6 down. It rears at
  // 1.82 and sends "spawnEnd" at 2.47.
  plays.Spawn = Rising("Spawn", 2.6f, temper.Hidden, temper, "spawnEnd");
  // The waist gives by 3 degrees where a person's gives by 17, and no side is drawn by "Random".
  // The "hitEnd" event stays as in the flinch it replaces.
  plays.Flinch = AnimationClip::Once("Flinch", 0.2f)
                     .Key(0, Pose().Turn("Waist", {-3, 0, 1}))
                     .Key(0.2f, Pose())
                     .Event(0.18f, tell, "hitEnd");
  LearnSlamming(plays, temper);
  return plays;
}

}  // namespace Game::Figures
