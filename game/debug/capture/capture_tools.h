#pragma once

#include <memory>
#include <string_view>

#include "engine/scene/component.h"

namespace Engine {
class Animator;
class Template;
}  // namespace Engine

// What the buttons do in the scene in which a man and a woman pose for pictures of gear and weapons.
namespace Game {

class CaptureTool_ClipSelection final : public Engine::Component {
 public:
  Engine::Ref<Engine::Animator> maleAnimator, femaleAnimator;

  void Gear_Default_Clip() { PoseBoth("toDefault_Gear"); }
  void Gear_Tank_Clip() { PoseBoth("toTank_Gear"); }
  void Gear_Stealth_Clip() { PoseBoth("toStealth_Gear"); }
  void Gear_Sniper_Clip() { PoseBoth("toSniper_Gear"); }
  void Gear_Kiter_Clip() { PoseBoth("toKiter_Gear"); }
  void Gear_Aoe_Clip() { PoseBoth("toAoe_Gear"); }
  void Weapon_Pistol_Clip() { PoseBoth("toPistol_Weapon"); }
  void Weapon_Sniper_Clip() { PoseMale("toSniper_Weapon"); }
  void Weapon_2H_Light_Clip() { PoseMale("to2H_Light_Weapon"); }
  void Weapon_2H_Heavy_Clip() { PoseMale("to2H_Heavy_Weapon"); }
  void Weapon_Melee_Light_Clip() { PoseMale("toMelee_Light_Weapon"); }
  void Weapon_Melee_Heavy_Clip() { PoseMale("toMelee_Heavy_Weapon"); }

 private:
  void PoseMale(std::string_view trigger) const;
  void PoseBoth(std::string_view trigger) const;
};

class CaptureTool_UI_Poses final : public Engine::Component {
 public:
  Engine::Ref<Engine::GameObject> menuPanel, gearPanel,
      weaponPanel;  // those of gear and weapons are never open together
  Engine::Ref<Engine::GameObject> mcGirl;

  void Menu_Btn();
  void Weapon_Btn();
  void Gear_Btn();
  void Hide_Btn();
};

// One weapon is shown, however many of these there are.
class CaptureTool_WeaponSelection final : public Engine::Component {
 public:
  std::shared_ptr<const Engine::Template> weapon;  // the first; may be none
  Engine::Ref<Engine::GameObject> mcHandBone;

  void UpdateWeapon(const Engine::Template& newWeapon, Engine::GameObject* newMcHandBone = nullptr);

 private:
  void OnCreated() override;
};

}  // namespace Game
