/*
 * Lets a test see where a way through the game leads without building the real screen at its end.
 * Once StandInScreens has set the template prefix, keys are looked up in the asset family below,
 * which answers most screen keys with a RecordingMenu. That menu keeps the argument it was pushed
 * with, and RecordingBase does the same for requests to the base scene, as short texts.
 */
#pragma once

#include "engine/assets/catalogue.h"
#include "game/ui/navigation/screen_params.h"
#include "menu_fixture.h"

namespace Game {

// Keeps what it was given.
class RecordingMenu final : public Menu, public IBaseHud {
 public:
  MenuArgument Pushed, Redirected;
  int MapOpenings = 0;

  void OnPush(const MenuArgument& param) override {
    Menu::OnPush(param);
    Pushed = param;
  }
  void ApplyRedirectionParam(const MenuArgument& param) override { Redirected = param; }
  void OpenWorldMap() override { ++MapOpenings; }
  Engine::Component* BuildingUIOf(const HomebaseItemInstance&) const override { return nullptr; }
};

// A base scene that notes what it is asked.
class RecordingBase final : public Engine::Component, public IBaseScene, public IWorldMapUi {
 public:
  // Hands over the notes and leaves the list empty, so each call tells only what was asked since
  // the last one.
  std::string Take() { return Engine::Join(std::exchange(asked_, {}), ", "); }

 private:
  void MoveToBuilding(const HomebaseItemInstance& building) override { asked_.push_back("look at " + building.ID()); }
  void StartSwitchToWorld(Engine::Vector3 place) override { asked_.push_back(Engine::Format("world at {0}", place.x)); }
  void SendAvatarTo(Engine::Vector3 place) override { asked_.push_back(Engine::Format("walk to {0}", place.x)); }
  // Each region lies at x 7, and the notes print x alone, so a region's place can be recognised in
  // them.
  Engine::Vector3 PositionOf(const MapRegionInstance&) const override { return {7, 0, 0}; }
  void InitMapManager() override {}
  void ShowMap() override {}
  void HideMap() override {}
  bool MapIsDisplayed() const override { return false; }
  void HideWaterIndicator() override {}
  void ShowEncounters() override {}
  void HandleRedirection() override { asked_.emplace_back("map handles it"); }

  std::vector<std::string> asked_;
};

// For tests of the ways to screens: from its making on, a recording menu stands in for each but the hub's own popups.
struct StandInScreens {
  StandInScreens() { Menus().TemplatePrefix = "Tests/StandIn/"; }
};

// Being inline, the family is one object however many test files include this header.
inline const Engine::AssetFamily<Engine::Template> standInScreens("Tests/StandIn/", [](std::string_view key) {
  constexpr std::string_view ownPopups[] = {UIManager::GenericPopup,       UIManager::ChapterPopup,
                                            UIManager::RewardsPopup,       UIManager::NewUnlockedPopup,
                                            UIManager::ScrollingTextPopup, UIManager::DialogMenu};
  // The hub's own popups and keys that don't begin with "UI/", such as a template of the tests,
  // are found under their plain key and stay real.
  if (!key.starts_with("UI/") || std::ranges::count(ownPopups, key) > 0) {
    return Engine::Catalogue::Find<Engine::Template>(key);
  }
  const auto build = [](Engine::GameObject& root) { Theme::Overlay(root.Add<RecordingMenu>()); };
  return Engine::Template::Unlisted(std::string(key), build);
});

}  // namespace Game
