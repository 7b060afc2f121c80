#pragma once

#include <memory>

#include "content/figures/clips/poses.h"
#include "engine/animation/animator_controller.h"

namespace Game::Figures {

using Engine::Motion;

// What a figure plays in each state of the one controller that all have. An empty motion shows nothing.
struct Repertoire {
  Motion Idle, Walk, Run;
  Motion Carry;  // how the arms hold a weapon, over standing, walking and running
  Motion Twist;  // of the waist, towards the target

  Motion Attack, Gather, Reload, Switch, Throw, Flinch;
  Motion WindUp, Strike;  // an announced attack
  Motion LoseArm;

  Motion Spawn, Aggro, Death, Revive, Recover, Emoji, React, Trapped, Evade;
  Motion Rummage, RummageEnd, DigStart, Dig, DigEnd, Kindle, ClimbAway, ClimbIn;
};

Motion StandingAtEase();

Repertoire PersonRepertoire();
Repertoire SurvivorRepertoire();
Repertoire TollmanRepertoire();
Repertoire StillfolkRepertoire();
Repertoire ThornbackRepertoire();
Repertoire CinderlingRepertoire();
Repertoire OldKnotRepertoire();

std::shared_ptr<const Engine::AnimatorController> MakeController(const Repertoire& repertoire);

}  // namespace Game::Figures
