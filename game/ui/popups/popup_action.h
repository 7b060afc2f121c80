#pragma once

#include "engine/async/task.h"
#include "game/ui/popups/generic_popup_data.h"

namespace Game {

// Does what the button of the generic popup stands for. A skip that fails shows why, in that same popup.
Engine::Task<> RunPopupAction(GenericPopupData data, Engine::CancellationToken token, std::function<void()> close);

}  // namespace Game
