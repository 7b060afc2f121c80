/*
 * Sets up the scene that the HUD tests share. Construction makes the camera and the party spawner;
 * Begin() then spawns the characters and has ShowHud() load the hub and initialise it. The two
 * steps also work apart: a test that needs a current encounter awaits the spawn itself, sets the
 * encounter and calls ShowHud() last, so that the HUD starts with it.
 */
#pragma once

#include "engine/render/cameras/camera.h"
#include "fight_fixture.h"
#include "game/characters/player/player_party_spawner_component.h"
#include "game/hud/action/hud.h"
#include "game/hud/plates/player_info.h"
#include "game/hud/vitals/vitals.h"
#include "game/profile/stock/player_inventories.h"
#include "game/weapons/managers/entity_weapon_manager_component.h"
#include "menu_fixture.h"

namespace Game {

// The player in an arena, before the real hub with the action HUD.
class HudFixture : public StockFixture, public Arena, public Finger {
 protected:
  HudFixture() {
    Engine::GameObject& camera = Engine::Scenes::Active().Add("Camera");
    camera.Tag = "MainCamera";
    camera.Transform.SetRotation(Engine::FromAngles({48, 0, 0}));
    // The rotation has to be set first, as Forward() follows from it. Stepping back along that
    // direction leaves the origin in the middle of the view.
    camera.Transform.SetPosition(camera.Transform.Forward() * -23.5f);
    camera.Add<Engine::Camera>();
    party.mainCharacterAssetName = "Characters/Drovask";
    party.MinimapCameraTemplate = "Cameras/Minimap";
  }

  void Begin() {
    Await(party.SpawnCharacters());
    ShowHud();
  }

  void ShowHud() {
    hub = Engine::Scenes::Load("Tests/Hub").Roots().front()->Get<UIManager>();
    RunFrames(1);
    Await(hub->PostAllScenesLoadedInitialize({}));
    RunFrames(10);
  }

  PlayerComponent& Player() const { return *party.LocalPlayer()->Get<PlayerComponent>(); }
  static PlayerInfo& PlateOf(const CharacterComponent& character) { return *Engine::Ref(PlayerInfo::Of(character)); }

  template <class T>
  static T& The() {
    return *Engine::Ref(Engine::Scenes::FindFirst<T>(Engine::GameObject::Which::All));
  }

  static Engine::Vector2 MiddleOf(const Engine::Component& part) {
    return Engine::RectTransform::Of(part.Object()).ScreenArea()->Centre();
  }

  // Compares the whole text of active labels, so a test that expects 1 also fails when the same
  // words are shown twice.
  static int CountShown(std::string_view words) {
    return static_cast<int>(std::ranges::count_if(Engine::Scenes::FindAll<Engine::TextLabel>(), [&](auto* label) {
      return label->IsActive() && label->Text() == words;
    }));
  }

  static Item Arm(const std::string& id) {
    Profile().Inventories.EquippedWeapons->TryAdd(MakeItem(id));
    return Profile().Inventories.EquippedWeapons->GetAllItems().back();
  }

  // Member initialisers run before the constructor's body, which is why the body can already fill
  // in the party.
  PlayerPartySpawnerComponent& party = Engine::Scenes::Active().Add("Party").Add<PlayerPartySpawnerComponent>();
  Engine::Ref<UIManager> hub;
};

}  // namespace Game
