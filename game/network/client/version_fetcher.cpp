/*
 * Writes branch, version, build number and commit into a label and shows it while cheats are on.
 * The configuration gives the state at the start; later changes come through the cheat event.
 */
#include "game/network/client/version_fetcher.h"

#include "engine/scene/game_object.h"
#include "engine/ui/text/text_label.h"
#include "game/network/client/app_version.h"
#include "game/network/client/net_configuration.h"
#include "game/network/net_manager.h"

namespace Game {

void VersionFetcher::OnStarted() {
  // Without a net manager the label starts hidden.
  Show(FindNet() && Net().Configuration.CheatsEnabled());
}

void VersionFetcher::Show(bool isShown) {
  if (!Text) return;
  Text->SetText(Engine::Format("{0}{1}.{2}@{3}", AppVersion::BranchName(), AppVersion::GetVersion(),
                               AppVersion::BuildNumber(), AppVersion::Commit()));
  Text->Object().SetActive(isShown);
}

}  // namespace Game
