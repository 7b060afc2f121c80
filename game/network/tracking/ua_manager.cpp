/*
 * Hands the attribution service its key from the tracking settings and the device's unique
 * identifier when the component starts.
 */
#include "game/network/tracking/ua_manager.h"

#include "engine/device/device_facts.h"
#include "engine/online/services/reports.h"
#include "game/network/tracking/tracking_settings.h"

namespace Game {

void UAManager::OnStarted() {
  Engine::Attribution::Start(TrackingSetting("attributionKey"), Engine::DeviceFacts::Get().UniqueIdentifier);
}

}  // namespace Game
