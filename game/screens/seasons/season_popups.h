// The choice of a faction, and what is in a tier.
#pragma once

#include <functional>
#include <memory>
#include <string>
#include <vector>

#include "engine/json/json.h"
#include "engine/ui/graphics/image.h"
#include "engine/ui/text/text_label.h"
#include "game/ui/hub/server_wait.h"
#include "game/ui/menus/menu.h"

namespace Engine {
class Template;
}

namespace Game {

class ActionButton;
class BundlePreviewItemsContainer;
class FactionData;
class RemotePicture;

class SeasonFactionListItem final : public Engine::Component {
 public:
  Engine::Ref<Engine::Image> FactionImg;
  Engine::Ref<Engine::TextLabel> FactionNameTxt, FactionDescriptionTxt;
  Engine::Ref<ActionButton> ConfirmButton;
  std::function<void()> FactionSelectCallBack;

  void Setup(const FactionData& factionData, std::function<void()> factionSelectCallBack);
  void FactionSelectOnClick();

 private:
  void OnStarted() override;
};

// Lists the season's factions. Confirming any of them begins the season: it is the claims that decide the player's
// side. Placed in a scene without a push, it asks the backend for the season by itself.
// Waiting: for screen designers.
class SeasonFactionPopup final : public Menu {
 public:
  Engine::Ref<Engine::GameObject> factionListContainer;
  std::shared_ptr<const Engine::Template> FactionTemplate;

  void OnPush(const MenuArgument& param) override;
  void OnFactionSelectSuccess();
  Engine::Task<> TrySelectFaction(FactionData* faction);  // records it in the profile, and opens the ladder

 private:
  void OnCreated() override { BackgroundCloseIsEnable = false; }
  void OnStarted() override;
  void UnregisterBaseListeners() override;
  Engine::Task<> FetchFactions();
  void ReadFactions(const Engine::Json& result);
  void FailsafeFactions();
  void PopulateFactions(const std::vector<FactionData*>& factions);

  ServerWait fetch_;
  std::string seasonId_;
  bool fromSeason_ = false;  // it was pushed
};

class SeasonBundleInfoPopup final : public Popup {
 public:
  Engine::Ref<BundlePreviewItemsContainer> BundlePreview;
  Engine::Ref<RemotePicture> FrontImg;

  void OnPush(const MenuArgument& param) override;  // a std::shared_ptr<StoreData>
};

}  // namespace Game
