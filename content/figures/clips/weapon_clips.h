#pragma once

#include "content/figures/clips/repertoire.h"

namespace Game::Figures {

// By the numbers that the tables give to weapons' animations.
enum class Grip { Fists, Blade, Bow, Pistol, Shotgun, Stuttergun, Rifle, LongRifle, Launcher, Tool };

Motion CarryWith(Grip grip);
Motion AttackWith(Grip grip);
Motion ReloadWith(Grip grip);
Motion PosingWith(Grip grip);  // shows the weapon off, in menus
Motion ByGrip(std::string parameter, Motion (*motionOf)(Grip grip));

Motion Chopping();
Motion Throwing();
Motion ChangingWeapons();

}  // namespace Game::Figures
