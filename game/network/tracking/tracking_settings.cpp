/*
 * Looks up one string by name in the "tracking" text asset, which is read and parsed anew on each
 * call.
 */
#include "game/network/tracking/tracking_settings.h"

#include "engine/device/assets.h"
#include "game/core/json/json_token_extentions.h"

namespace Game {

std::string TrackingSetting(std::string_view name) {
  return JsonTokenExtentions::SafeGetString(Engine::ParseJson(Engine::Assets::Text("tracking").value_or("{}")), name,
                                            "");
}

}  // namespace Game
