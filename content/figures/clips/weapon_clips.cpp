/*
 * Builds the motions of the arms for each kind of weapon, and for chopping, throwing and
 * switching. Hand positions are written as Holds, which become poses when they are given to a clip
 * as keys. HandlingOf pairs a grip with its carried and aimed Holds and its recoil, and the
 * carrying, firing and reloading motions all draw on it, so that they meet in the same aimed pose.
 * ByGrip gathers one motion per grip into a blend chosen by a parameter.
 */
#include "content/figures/clips/weapon_clips.h"

namespace Game::Figures {
namespace {

using Engine::Ease;

constexpr Vector3 leftGuard{-0.3f, 1.05f, 0.3f};
constexpr Hold fistsReady{{6, 16, 0}, {0.26f, 1.15f, 0.22f}, {15, 0, 0}, {{-0.17f, 1.2f, 0.42f}}};
constexpr Hold bladeCarried{{0, 0, 0}, {0.46f, 0.86f, 0.24f}, {30, 58, 0}};
constexpr Hold bladeReady{{5, 16, 0}, {0.48f, 1.02f, 0.2f}, {22, 42, 0}, leftGuard};
constexpr Hold bowCarried{{0, 0, 0}, {0.46f, 0.85f, 0.22f}, {42, 28, 0}};
// The right hand holds the bow far ahead at z 0.82 and the left draws the string back to z 0.16,
// which is why the torso turns by -58.
constexpr Hold bowDrawn{{0, -58, 0}, {0.1f, 1.24f, 0.82f}, {0, 0, -18}, {{0.02f, 1.26f, 0.16f}}};
constexpr Hold pistolCarried{{0, 0, 0}, {0.44f, 0.84f, 0.24f}, {38, 0, 0}};
constexpr Hold pistolAimed{{2, -28, 0}, {0.2f, 1.2f, 0.68f}, {0, 0, 0}, {{-0.4f, 0.85f, -0.05f}}};
constexpr Hold gunCarried{{2, 12, 0}, {0.26f, 0.92f, 0.26f}, {-8, -62, 0}, {{-0.14f, 1, 0.46f}}};
constexpr Hold gunAimed{{4, 42, 0}, {0.2f, 1.1f, 0.22f}, {0, 0, 0}, {{0.14f, 1.13f, 0.6f}}};
constexpr Hold gunAtHip{{-2, 38, 0}, {0.28f, 0.9f, 0.18f}, {-4, 0, 0}, {{0.16f, 0.98f, 0.54f}}};

// What carrying, firing and reloading must agree on for one grip. Changing Aimed moves the end of
// a reload and both ends of a shot along with the aiming pose.
struct Handling {
  Hold Carried, Aimed;
  float Kick = 0;  // 1 is a pistol's
};

Handling HandlingOf(Grip grip) {
  switch (grip) {
    case Grip::Fists:
      return {{}, fistsReady};
    case Grip::Blade:
    case Grip::Tool:
      return {bladeCarried, bladeReady};
    case Grip::Bow:
      return {bowCarried, bowDrawn};
    case Grip::Pistol:
      return {pistolCarried, pistolAimed, 1};
    case Grip::Shotgun:
      return {gunCarried, gunAtHip, 1.2f};
    case Grip::Stuttergun:
      return {gunCarried, gunAtHip, 0.2f};
    case Grip::Rifle:
      return {gunCarried, gunAimed, 0.3f};
    case Grip::LongRifle:
      return {gunCarried, gunAimed, 0.9f};
    case Grip::Launcher:
      return {gunCarried, gunAtHip, 1.5f};
  }
  return {};
}

// A loop with a single key is a still pose, in a form that a blend can take.
AnimationClip Holding(const Hold& hold) {
  return AnimationClip::Loop("Hold", 1).Key(0, hold);
}

// The clips of attacks are one second long, and are played at the weapon's own speed.
AnimationClip Punching() {
  // The same pose at 0.36 and 0.5 lets the blow rest for a moment before the fists go back to
  // where they began.
  const Hold landed{{12, -38, 0}, {0.06f, 1.18f, 0.8f}, {0, 0, 0}, {{-0.3f, 1.12f, 0.05f}}};
  return AnimationClip::Once("Punch", 1)
      .Key(0, fistsReady)
      .Key(0.2f, Hold{{0, 40, 0}, {0.38f, 1.12f, -0.05f}, {0, 0, 0}, {{-0.1f, 1.2f, 0.5f}}})
      .Key(0.36f, landed, Ease::InQuad)
      .Key(0.5f, landed)
      .Key(1, fistsReady);
}

AnimationClip Slashing() {
  // Starts and ends in bladeReady, the aimed pose of blades and tools, so that the blow joins the
  // carrying motion without a jump.
  return AnimationClip::Once("Slash", 1)
      .Key(0, bladeReady)
      .Key(0.18f, Hold{{-6, 58, 0}, {0.55f, 1.42f, -0.22f}, {-10, 110, -55}, {{-0.12f, 1.15f, 0.5f}}})
      .Key(0.3f, Hold{{10, -12, 0}, {0.3f, 1.1f, 0.65f}, {70, 15, -20}, {{-0.52f, 1, 0.1f}}}, Ease::InQuad)
      .Key(0.42f, Hold{{16, -55, 0}, {-0.2f, 0.92f, 0.62f}, {100, -65, 0}, {{-0.42f, 0.95f, -0.35f}}}, Ease::OutQuad)
      .Key(0.58f, Hold{{13, -48, 0}, {-0.12f, 0.92f, 0.6f}, {92, -58, 0}, {{-0.45f, 0.92f, -0.28f}}})
      .Key(1, bladeReady);
}

AnimationClip Loosing() {
  // The left hand flies back from z 0.16 to -0.12 as the string is let go, while the bow stays
  // nearly still.
  const Hold loosed{{-4, -64, 0}, {0.12f, 1.26f, 0.84f}, {10, 0, -18}, {{-0.14f, 1.32f, -0.12f}}};
  return AnimationClip::Once("Loose", 1)
      .Key(0, bowDrawn)
      .Key(0.12f, loosed, Ease::OutQuart)
      .Key(0.5f, loosed)
      .Key(1, bowDrawn);
}

AnimationClip Firing(const Handling& handling) {
  // Up and back, scaled by the weapon: a Kick of 0.9 moves the hands by 0.054 and 0.108, leans the
  // torso back by 6.3 degrees and tips the barrel by 18.
  const Vector3 jolt = Vector3(0, 0.06f, -0.12f) * handling.Kick;
  Hold kicked = handling.Aimed;
  kicked.Torso.x -= 7 * handling.Kick;
  kicked.Right += jolt;
  kicked.Tool.x -= 20 * handling.Kick;
  // Left is optional, so a Hold without one starts from leftGuard; both hands get the same jolt
  // and stay together on the gun.
  kicked.Left = kicked.Left.value_or(leftGuard) + jolt;
  return AnimationClip::Once("Fire", 1)
      .Key(0, handling.Aimed)
      .Key(0.1f, kicked, Ease::OutQuart)
      .Key(0.65f, handling.Aimed);
}

}  // namespace

Motion CarryWith(Grip grip) {
  const Handling handling = HandlingOf(grip);
  // "Aim" runs from 0, carried, to 1, aimed. Bare fists have an empty motion at 0, which leaves
  // the arms to the gait until they are raised.
  return Motion::Blend("Aim",
                       {{0, grip == Grip::Fists ? Motion() : Holding(handling.Carried)}, {1, Holding(handling.Aimed)}});
}

Motion AttackWith(Grip grip) {
  if (grip == Grip::Fists) return Punching();
  if (grip == Grip::Blade || grip == Grip::Tool) return Slashing();
  return grip == Grip::Bow ? Loosing() : Firing(HandlingOf(grip));
}

Motion ReloadWith(Grip grip) {
  const bool isBow = grip == Grip::Bow;
  Hold loading = isBow ? Hold{{4, -35, 0}, {0.15f, 1.05f, 0.6f}, {20, 0, -25}, {{0.02f, 1.1f, 0.36f}}}
                       : Hold{{10, 8, 0}, {0.2f, 0.98f, 0.34f}, {-38, -35, 0}, {{0, 1.16f, 0.46f}}};
  // Differs from loading in the left hand alone, so the weapon stays put while that hand goes for
  // ammunition: over the shoulder for an arrow, to the hip for the rest.
  Hold fetching = loading;
  fetching.Left = isBow ? Vector3(-0.34f, 1.6f, -0.18f) : Vector3(-0.34f, 0.78f, 0.16f);
  AnimationClip clip = AnimationClip::Once("Reload", 1).Key(0, loading).Key(isBow ? 0.35f : 0.2f, fetching);
  // Guns fetch twice, at 0.2 and 0.6, and a bow once, at 0.35. Key changes the clip in place here,
  // as its result is dropped.
  if (!isBow) clip.Key(0.42f, loading).Key(0.6f, fetching);
  return clip.Key(0.8f, loading).Key(1, HandlingOf(grip).Aimed).Event(0.97f, tell, "reloadEnd");
}

Motion PosingWith(Grip grip) {
  if (grip == Grip::Fists) return {};
  // Relies on the order of Grip: what follows Pistol, up to Launcher, is held in both hands. Tool
  // comes last but is held like a blade.
  if (grip > Grip::Pistol && grip != Grip::Tool) return Holding(gunCarried);
  return Holding({{-2, 0, 0}, {0.48f, 0.95f, 0.3f}, {grip == Grip::Pistol ? -35 : 6, 62, 0}});
}

Motion ByGrip(std::string parameter, Motion (*motionOf)(Grip grip)) {
  std::vector<Motion::Choice> choices;
  // Each choice sits at its grip's own number, so a parameter of 3 picks the motion for Pistol.
  // Grips must stay numbered from 0 without gaps, with Tool last.
  for (int number = 0; number <= static_cast<int>(Grip::Tool); ++number) {
    choices.push_back({static_cast<float>(number), motionOf(static_cast<Grip>(number))});
  }
  return Motion::Blend(std::move(parameter), std::move(choices));
}

Motion Chopping() {
  const Hold ready{{4, 14, 0}, {0.25f, 1, 0.36f}, {25, 0, 0}, {{0.05f, 0.95f, 0.36f}}};
  // Both hands stay on the handle throughout: the right one goes from height 1 up to 1.66 and down
  // to 0.9, where the tool rests until 0.55.
  const Hold landed{{26, -8, 0}, {0.12f, 0.9f, 0.62f}, {84, -4, 0}, {{0.02f, 0.88f, 0.48f}}};
  return AnimationClip::Once("Chop", 0.95f)
      .Key(0, ready)
      .Key(0.27f, Hold{{-12, 34, 0}, {0.42f, 1.66f, 0}, {-55, 15, 0}, {{0.1f, 1.5f, 0.34f}}})
      .Key(0.4f, landed, Ease::InQuad)
      .Key(0.55f, landed)
      .Key(0.95f, ready);
}

Motion Throwing() {
  // Has no key back to bladeReady: the last pose is reached at 0.6, and "throwEnd" is told at 0.8,
  // shortly before the clip ends.
  return AnimationClip::Once("Throw", 0.85f)
      .Key(0, bladeReady)
      .Key(0.28f, Hold{{-12, 50, 0}, {0.5f, 1.55f, -0.35f}, {-50, 30, 0}, {{-0.1f, 1.35f, 0.6f}}})
      .Key(0.43f, Hold{{10, -20, 0}, {0.3f, 1.55f, 0.6f}, {20, 0, 0}, {{-0.5f, 1, 0.05f}}}, Ease::InQuad)
      .Key(0.6f, Hold{{20, -40, 0}, {0.05f, 0.92f, 0.62f}, {70, -20, 0}, {{-0.45f, 0.92f, -0.25f}}})
      .Event(0.8f, tell, "throwEnd");
}

Motion ChangingWeapons() {
  return AnimationClip::Once("Switch", 0.18f).Key(0, Hold{{0, 18, 0}, {0.5f, 1.45f, 0.05f}, {-45, 10, 0}});
}

}  // namespace Game::Figures
