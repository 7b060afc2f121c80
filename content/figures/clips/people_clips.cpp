/*
 * Builds the repertoire that people share and two variants of it. PersonRepertoire passes one
 * Repertoire by reference through LearnLife, LearnChores, which calls LearnDigging, and
 * LearnFighting; SurvivorRepertoire and TollmanRepertoire then overwrite single motions, so the
 * later assignment wins. Many clips start from or return to AtEase, and clips meant to follow one
 * another share a pose where they meet. Events near the end of a clip report that an action is
 * over, while others mark a moment within it.
 */
#include "content/figures/clips/gaits.h"
#include "content/figures/clips/weapon_clips.h"
#include "game/data/enumerations/emoji_type.h"

namespace Game::Figures {
namespace {

using Engine::Ease;

// The left hand's place while the right one works alone, in kindling and in the overhead blow.
constexpr Vector3 leftAtSide{-0.42f, 0.72f, 0.1f};

// Many clips meet in this pose, so changing it moves their starts and ends together.
Pose AtEase() {
  return Crouch(0.08f).With(Arms({2, 0, 13}, 24)).With(Bow(-1, -8));
}

Pose Kneeling() {
  return Crouch(0.85f).With(Bow(28, -12)).With(Arms({-45, -10, 8}, 35));
}

// Dying comes to rest here and Revive starts from here. The legs and head differ from side to
// side, so its mirror image is a second way of lying.
Pose Fallen() {
  return Arms({-15, 0, 70}, 25)
      .Move("Hips", {0, -0.48f, -0.45f})
      .Turn("Hips", {-84, 0, 0})
      .Turn("Head", {-8, 35, 0})
      .Turn("RightThigh", {-12, 0, 16})
      .Turn("LeftThigh", {-30, 0, -10})
      .Turn("LeftShin", {45, 0, 0});
}

// Bearings run from 0 to 360 while the waist turns either way, so 270 becomes -90 and 360 meets 0
// again. The waist goes no further than 150 degrees, and the change to -150 is kept between 175
// and 185, behind the back. With "Aim" at 0 there is no twist.
Motion Twisting() {
  std::vector<Motion::Choice> choices;
  // The first pair spells out its type, and the bare braces after it take theirs from it.
  for (const auto& [bearing, twist] : {std::pair{0.f, 0.f}, {90, 90}, {175, 150}, {185, -150}, {270, -90}, {360, 0}}) {
    choices.push_back({bearing, AnimationClip::Loop("Twist", 1).Key(0, Pose().Turn("Waist", {0, twist, 0}))});
  }
  return Motion::Blend("Aim", {{0, {}}, {1, Motion::Blend("RelativeLateralSpeed", std::move(choices))}});
}

// The clip starts in the struck pose without a lead-in, so the hit shows at once, and has faded by
// 0.26 seconds.
Motion Flinching() {
  const auto clip = [](float side) {
    const Pose struck = Pose().Turn("Waist", {-17, 12 * side, 5 * side}).Turn("Head", {-24, 14 * side, 0});
    return AnimationClip::Once("Flinch", 0.26f).Key(0, struck).Key(0.26f, Pose()).Event(0.24f, tell, "hitEnd");
  };
  return Motion::Blend("Random", {{0, clip(-1)}, {1, clip(1)}}, 0.05f);
}

// Thrown back by 0.18, down at 0.62, a jolt at 0.76 and at rest from 0.95. "Random1" chooses the
// side, apart from the "Random" of Flinching.
Motion Dying() {
  const auto clip = [](const Pose& fallen) {
    return AnimationClip::Once("Death", 1.1f)
        .Key(0, AtEase())
        .Key(0.18f, Crouch(0.2f).With(Bow(-24, -25)).With(Arms({-60, 0, 45}, 30)))
        .Key(0.62f, fallen, Ease::InQuad)
        .Key(0.76f, fallen.Move("Hips", {0, -0.4f, -0.5f}).Turn("Head", {16, 0, 0}))
        .Key(0.95f, fallen);
  };
  return Motion::Blend("Random1", {{0, clip(Fallen())}, {1, clip(Fallen().Mirrored())}});
}

// Swings between the two holds three times, at 0.25 and 0.45, 0.65 and 0.85, 1.05 and 1.25, so two
// holds are enough to describe a wave or a handshake.
AnimationClip Gesture(const Hold& first, const Hold& second) {
  AnimationClip clip = AnimationClip::Once("Emoji", 1.6f).Key(0, AtEase());
  for (const float time : {0.25f, 0.65f, 1.05f}) {
    clip.Key(time, AtEase().With(first)).Key(time + 0.2f, AtEase().With(second));
  }
  return clip.Key(1.6f, AtEase());
}

// The right hand holds the weapon, so people talk with the left one.
Motion Gesturing() {
  // Sets the tilt of the tool and leaves its position at the default of Hold, so the gestures
  // differ in torso and left hand.
  const auto left = [](Vector3 torso, Vector3 hand) { return Hold{.Torso = torso, .Tool = {60, 0, 0}, .Left = hand}; };
  const auto number = [](EmojiType type) { return static_cast<float>(type); };
  // Unlike the others, the shrug moves both hands, the left at the mirrored place of the right.
  const AnimationClip shrug = Gesture({{-4, 0, 4}, {0.6f, 1.1f, 0.2f}, {20, 50, 0}, {{-0.6f, 1.1f, 0.2f}}},
                                      {{-4, 0, -4}, {0.62f, 1.18f, 0.2f}, {15, 50, 0}, {{-0.62f, 1.18f, 0.2f}}});
  return Motion::Blend("EmojisID",
                       {{number(EmojiType::Handwave),
                         Gesture(left({0, 0, -6}, {-0.72f, 1.58f, 0.15f}), left({0, 0, -9}, {-0.42f, 1.76f, 0.2f}))},
                        {number(EmojiType::Handshake),
                         Gesture(left({8, 20, 0}, {-0.12f, 1.08f, 0.62f}), left({10, 20, 0}, {-0.12f, 0.92f, 0.58f}))},
                        {number(EmojiType::Handpoint),
                         Gesture(left({2, 30, 0}, {-0.2f, 1.35f, 0.8f}), left({0, 26, 0}, {-0.22f, 1.35f, 0.6f}))},
                        {number(EmojiType::Aggro), shrug}},
                       0.05f);
}

// Five keys alternate the pull with its mirror image while the hips go evenly from one height to
// the other: from -0.1 to 0.9 they pass 0.15, 0.4 and 0.65. A fromHeight above toHeight makes a
// descent of the same pulls.
Motion Climbing(std::string endEvent, float fromHeight, float toHeight) {
  const Pose pull = Crouch(0.5f)
                        .With(Hold{{0, 0, 0}, {0.15f, 1.7f, 0.35f}, {0, 0, 0}, {{-0.1f, 1.2f, 0.35f}}})
                        .Turn("RightThigh", {-70, 0, 0});
  AnimationClip clip = AnimationClip::Once("Climb", 1);
  for (int step = 0; step <= 4; ++step) {
    const float way = static_cast<float>(step) / 4;
    clip.Key(way, (step % 2 == 0 ? pull : pull.Mirrored()).Move("Hips", {0, std::lerp(fromHeight, toHeight, way), 0}));
  }
  return clip.Event(0.97f, tell, std::move(endEvent));
}

void LearnLife(Repertoire& plays) {
  const Pose startled = Crouch(0.3f).With(Bow(-10, -10)).With(Arms({-40, 0, 40}, 80));
  const Pose tugging = Crouch(0.35f).With(Bow(24, 10)).With(Arms({-30, 0, 35}, 40)).Turn("RightThigh", {-50, 0, 12});
  plays.Spawn =
      AnimationClip::Once("Spawn", 0.6f).Key(0, Kneeling()).Key(0.6f, AtEase()).Event(0.55f, tell, "spawnEnd");
  plays.Aggro = AnimationClip::Once("Aggro", 0.6f)
                    .Key(0, AtEase())
                    .Key(0.2f, startled)
                    .Key(0.6f, AtEase())
                    .Event(0.55f, tell, "aggroEnd");
  plays.Death = Dying();
  plays.Revive = AnimationClip::Once("Revive", 1.5f)
                     .Key(0, Fallen())
                     .Key(0.5f, Fallen().Turn("Torso", {70, 0, 0}).Turn("Head", {10, 0, 0}))
                     .Key(1, Kneeling())
                     .Key(1.5f, AtEase())
                     .Event(1.45f, tell, "reviveEnd");
  // Sends the same event as Revive, but after 0.1 seconds and without getting up from the ground.
  plays.Recover = AnimationClip::Once("Recover", 0.2f).Key(0, AtEase()).Event(0.1f, tell, "reviveEnd");
  plays.React = AnimationClip::Once("React", 0.7f).Key(0, startled).Key(0.7f, AtEase());
  // The second key eases the bow and the lifted thigh, and the loop leads back into the tug.
  plays.Trapped = AnimationClip::Loop("Trapped", 0.6f)
                      .Key(0, tugging)
                      .Key(0.3f, tugging.With(Bow(2, -15)).Turn("RightThigh", {-15, 0, 12}));
  plays.Evade = AnimationClip::Once("Evade", 0.5f).Key(0, Kneeling()).Key(0.5f, AtEase());
  plays.LoseArm =
      AnimationClip::Once("LoseArm", 0.7f).Key(0, startled).Key(0.7f, AtEase()).Event(0.3f, tell, "ArmDestroy");
  plays.Emoji = Gesturing();
  plays.Flinch = Flinching();
}

// DigStart ends in raised, Dig starts in it and DigEnd leaves from it, so the three join without a
// jump. "attachItem" in the first is undone by "detachItem" in the last; an ending that skips
// DigEnd skips that event too.
void LearnDigging(Repertoire& plays) {
  const Pose raised = Crouch(0.15f).With(Hold{{6, 24, 0}, {0.3f, 1.25f, 0.22f}, {150, -12, 0}, {{0.14f, 1, 0.44f}}});
  const Pose thrust = Crouch(0.5f).With(Hold{{28, 20, 0}, {0.24f, 0.98f, 0.4f}, {140, -12, 0}, {{0.1f, 0.78f, 0.58f}}});
  const Pose tossed = Crouch(0.2f).With(Hold{{0, -18, 0}, {0.26f, 0.92f, 0.3f}, {72, -50, 0}, {{-0.2f, 1.1f, 0.48f}}});
  plays.DigStart =
      AnimationClip::Once("DigStart", 0.3f).Key(0, AtEase()).Key(0.3f, raised).Event(0.1f, tell, "attachItem");
  // "LoopShovel" comes at 0.45, once the thrust has been held and the toss has begun.
  plays.Dig = AnimationClip::Loop("Dig", 0.95f)
                  .Key(0, raised)
                  .Key(0.22f, thrust, Ease::InQuad)
                  .Key(0.38f, thrust)
                  .Key(0.65f, tossed)
                  .Event(0.45f, tell, "LoopShovel");
  plays.DigEnd = AnimationClip::Once("DigEnd", 0.4f)
                     .Key(0, raised)
                     .Key(0.4f, AtEase())
                     .Event(0.25f, tell, "detachItem")
                     .Event(0.35f, tell, "shovelEnd");
}

void LearnChores(Repertoire& plays) {
  const Pose working = Kneeling().Turn("RightArm", {-70, -15, 0}).Turn("LeftForearm", {-80, 0, 0});
  plays.Rummage = AnimationClip::Loop("Rummage", 0.6f).Key(0, working).Key(0.3f, working.Mirrored());
  plays.RummageEnd =
      AnimationClip::Once("RummageEnd", 0.3f).Key(0, Kneeling()).Key(0.3f, AtEase()).Event(0.25f, tell, "backpackEnd");

  const Pose lighting = Crouch(0.6f).With(Hold{{26, -20, 0}, {0.2f, 0.85f, 0.75f}, {105, 0, 0}, leftAtSide});
  // The item is attached at 0.15, before the arm is up, and detached at 1.4, on the way back to
  // AtEase. The lighting pose holds from 0.75 to 1.15.
  plays.Kindle = AnimationClip::Once("Kindle", 1.6f)
                     .Key(0, AtEase())
                     .Key(0.35f, AtEase().With(Hold{{-3, 8, 0}, {0.48f, 1.35f, 0.3f}, {8, 0, 0}, leftAtSide}))
                     .Key(0.75f, lighting)
                     .Key(1.15f, lighting)
                     .Key(1.6f, AtEase())
                     .Event(0.15f, tell, "attachItem")
                     .Event(1.4f, tell, "detachItem")
                     .Event(1.55f, tell, "torchEnd");
  plays.ClimbAway = Climbing("ropeStartEnd", -0.1f, 0.9f);
  plays.ClimbIn = Climbing("ropeEndEnd", 0.9f, -0.1f);
  LearnDigging(plays);
}

void LearnFighting(Repertoire& plays) {
  const Pose raised = Hold{{-12, 34, 0}, {0.42f, 1.66f, 0}, {-55, 15, 0}, leftAtSide};
  const Pose landed = Hold{{26, -8, 0}, {0.12f, 0.9f, 0.62f}, {84, -4, 0}, leftAtSide};
  // Its single key is the pose from which Strike falls, so the blow can follow at whatever moment
  // the wait ends.
  plays.WindUp = AnimationClip::Once("WindUp", 0.4f).Key(0, raised);
  plays.Strike = AnimationClip::Once("Strike", 0.5f)
                     .Key(0, raised)
                     .Key(0.15f, landed, Ease::InQuad)
                     .Event(0.45f, tell, "endAttackBoss");
  // Fists and pistol are the plain choices; SurvivorRepertoire replaces both with motions chosen
  // by grip.
  plays.Attack = AttackWith(Grip::Fists);
  plays.Reload = ReloadWith(Grip::Pistol);
  plays.Gather = Chopping();
  plays.Throw = Throwing();
  plays.Switch = ChangingWeapons();
}

constexpr Gait jog{.Seconds = 0.58f,
                   .Stride = 46,
                   .Knee = 75,
                   .Bounce = 0.07f,
                   .Lean = 9,
                   .Twist = 9,
                   .ArmSwing = 48,
                   .ArmSpread = 14,
                   .Elbow = 70};
constexpr Gait sprint{.Seconds = 0.47f,
                      .Stride = 58,
                      .Knee = 88,
                      .Bounce = 0.08f,
                      .Lean = 21,
                      .Twist = 11,
                      .ArmSwing = 68,
                      .ArmSpread = 14,
                      .Elbow = 82};
// The Crouch of 26 bends thighs by 26 and shins by 52 degrees throughout the step, and Gait::Clip
// lowers the hips to match.
constexpr Gait sneak{.Seconds = 0.8f,
                     .Stride = 28,
                     .Knee = 36,
                     .Crouch = 26,
                     .Lean = 17,
                     .ArmSwing = 14,
                     .ArmLift = 22,
                     .ArmSpread = 20,
                     .Elbow = 55};

}  // namespace

Motion StandingAtEase() {
  return Breathing(AtEase(), Crouch(0.16f).With(Arms({4, 0, 10}, 19)).With(Bow(2, -8)));
}

// RepertoireOf for creatures starts from this as well, so a change here reaches them wherever they
// do not overwrite it. Carry and Twist are left as Repertoire makes them.
Repertoire PersonRepertoire() {
  Repertoire plays;
  plays.Idle = StandingAtEase();
  plays.Walk = Gait().Clip("Walk");
  // A relative speed of 1 plays the jog and 2 the sprint.
  plays.Run = Motion::Blend("RelativeForwardSpeed", {{1, jog.Clip("Run")}, {2, sprint.Clip("Sprint")}}, 0.25f);
  LearnLife(plays);
  LearnChores(plays);
  LearnFighting(plays);
  return plays;
}

// Carrying goes by the shooting's number: a hit overwrites "WeaponEquippedType" with that of the attacker's weapon.
Repertoire SurvivorRepertoire() {
  // Starts from the full set, so chores, gestures and Run stay those of PersonRepertoire, while
  // Walk becomes a sneak.
  Repertoire plays = PersonRepertoire();
  plays.Walk = sneak.Clip("Sneak");
  plays.Carry = ByGrip("WeaponShootingID", CarryWith);
  plays.Attack = ByGrip("WeaponShootingID", AttackWith);
  plays.Reload = ByGrip("WeaponReloadID", ReloadWith);
  plays.Twist = Twisting();
  return plays;
}

Repertoire TollmanRepertoire() {
  // Reload needs no line here, since LearnFighting has already set it for the pistol. The emptied
  // Switch removes the change of weapons.
  Repertoire plays = PersonRepertoire();
  plays.Carry = CarryWith(Grip::Pistol);
  plays.Attack = AttackWith(Grip::Pistol);
  plays.Switch = {};
  plays.Twist = Twisting();
  return plays;
}

}  // namespace Game::Figures
