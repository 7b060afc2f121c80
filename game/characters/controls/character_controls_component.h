/*
 * Declares the actions of a playable character and the ways in which code can set them. The writer
 * only sets values, which wait for a commit, while Run, ToggleRun and ForceMove commit at once. In
 * each frame the private part reads the actions and drives the character on the same object. The
 * public flags change who commits, what a reset touches and whether a touch counts as a held
 * button.
 */
#pragma once

#include "game/characters/controls/base_controls_component.h"

namespace Game {

class CharacterComponent;
class EntityBaseComponent;
class ITargetable;

// Turns the actions of a player, or of a member of his party, into what the character does.
class CharacterControlsComponent : public BaseControlsComponent {
 public:
  // Sets what the next commit of each action applies.
  class CharacterInputWriter {
   public:
    explicit CharacterInputWriter(CharacterControlsComponent& inputs) : inputs_(inputs) {}

    // Back and Forward make up one signed axis, with ahead positive; Turn does the same with right
    // positive.
    float Forward() const { return Read(inputs_.Back, inputs_.Forward); }
    void SetForward(float value) { Write(inputs_.Back, inputs_.Forward, value); }
    float Turn() const { return Read(inputs_.Left, inputs_.Right); }
    void SetTurn(float value) { Write(inputs_.Left, inputs_.Right, value); }
    void SetInteract(bool isPressed) { inputs_.InteractAction.SetValue(isPressed); }
    void SetWeapon(bool isPressed) { inputs_.WeaponAction.SetValue(isPressed); }
    void SetRun(bool isPressed) { inputs_.RunAction.SetValue(isPressed); }
    void SetConsume(bool isPressed) { inputs_.ConsumableAction.SetValue(isPressed); }

   private:
    static float Read(const InputAction& negative, const InputAction& positive);
    static void Write(InputAction& negative, InputAction& positive, float value);

    // Only a reference, so a writer must not outlive its controls.
    CharacterControlsComponent& inputs_;
  };

  // These are references bound for the component's whole life, so handlers and routines may keep
  // the address of an action.
  InputAction& AutoplayAction = CreateInputAction("AutoplayAction");
  InputAction& InteractAction = CreateInputAction("InteractAction");
  InputAction& WeaponAction = CreateInputAction("WeaponAction");
  InputAction& ReloadAction = CreateInputAction("ReloadAction");
  InputAction& ConsumableAction = CreateInputAction("ConsumableAction");
  InputAction& CheatKill = CreateInputAction("CheatKill");
  InputAction& CheatTakeDamage = CreateInputAction("CheatTakeDamage");
  InputAction& CheatAddBuff = CreateInputAction("CheatAddBuff");

  bool holdingTouch = false;  // as if weapon and interaction were held
  bool IsBound = false;       // somebody else commits
  // While false, ResetInputs leaves interaction, weapon, run and consumable pressed as they are.
  bool CanResetSkills = true;
  bool IsControlledByHumanPlayer = false;
  bool IsFollowingPath = false;

  // Makes a new writer on each call, which costs no more than a reference and needs no storing.
  CharacterInputWriter Writer() { return CharacterInputWriter(*this); }
  void ResetInputs(bool resetPlayerInputs);
  void ResetMovementInputs(bool resetPlayerInputs);
  void ApplyInputs(bool forwardSet, float forward, bool turnSet, float turn, bool attack1Set, bool attack1);

  void Run(bool run);  // unlike the player's button, it leaves the autoplay on
  // Leaves stopAutoplay_ as it is, unlike Run.
  void ToggleRun(bool forceRun) { SetAndCommit(RunAction, forceRun); }
  void ForceMove(Engine::Vector3 direction, bool forceRun);

  // True also in the moment of release, since a change counts as much as a press.
  static bool IsSkillSelected(const InputAction& skill) { return skill.IsPressed() || skill.HasChanged(); }
  // Asks weapon, run and consumable; interaction is not counted.
  bool IsSkillSelected() const;
  bool IsMovedByPlayer(bool canBeInTouchControl) const;

 private:
  void OnCreated() override;
  void OnFrame() override;

  void StopAutoplay();
  // The weapon action is muted while the run action is pressed, and heard again once that is
  // released.
  void OnRunChanged() { WeaponAction.SetMute(RunAction.IsPressed()); }
  void OnWeaponChanged();
  void OnReloadChanged();
  void OnSprint(bool isSprinting);
  void OnTargetChanged(EntityBaseComponent&, ITargetable* target);

  // Found in OnCreated and used unchecked from then on, so a CharacterComponent has to be on the
  // same object.
  Engine::Ref<CharacterComponent> character_;
  // Handed to UpdateRun in each frame. Run(true) clears it and it stays cleared until Run(false).
  bool stopAutoplay_ = true;
};

}  // namespace Game
