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
  std::string Take() { return Engine::Join(std::exchange(asked_, {}), ", "); }

 private:
  void MoveToBuilding(const HomebaseItemInstance& building) override { asked_.push_back("look at " + building.ID()); }
  void StartSwitchToWorld(Engine::Vector3 place) override { asked_.push_back(Engine::Format("world at {0}", place.x)); }
  void SendAvatarTo(Engine::Vector3 place) override { asked_.push_back(Engine::Format("walk to {0}", place.x)); }
  Engine::Vector3 PositionOf(const MapRegionInstance&) const override { return {7, 0, 0}; }
  void InitMapManager() override {}
  void ShowEncounters() override {}
  void HandleRedirection() override { asked_.emplace_back("map handles it"); }

  std::vector<std::string> asked_;
};

// For tests of the ways to screens: while it lives, a recording menu stands at each address that has no screen.
struct StandInScreens {
  StandInScreens() { AreWanted = true; }
  ~StandInScreens() { AreWanted = false; }

  static inline bool AreWanted = false;
};

inline const Engine::AssetFamily<Engine::Template> standInScreens("UI/", [](std::string_view name) {
  const auto build = [](Engine::GameObject& root) { Theme::Overlay(root.Add<RecordingMenu>()); };
  return StandInScreens::AreWanted ? Engine::Template::Unlisted("UI/" + std::string(name), build) : nullptr;
});

}  // namespace Game
