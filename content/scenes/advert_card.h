#pragma once

#include "engine/online/services/rewarded_ads.h"

namespace Game {

// The game's own advert: a card over everything, which can be skipped, or finished once its few seconds have passed.
Engine::Task<Engine::ShowResult> ShowAdvertCard(std::string placement);

}  // namespace Game
