/*
 * Defines and registers a graph action that drives a character's consumable manager over several
 * frames. OnExecute picks the item and has it equipped, OnFrame asks until the manager allows the
 * use, and the manager's end event closes the action. manager_ and hasBegun_ carry the state from
 * one call to the next.
 */
#include "engine/graph/graph_parameter.h"
#include "engine/reflect/description.h"
#include "game/characters/allies/ai_character_input_component.h"
#include "game/characters/character/character_component.h"
#include "game/core/owned_things.h"
#include "game/items/usable_item_instance.h"
#include "game/weapons/backpack/character_backpack_component.h"
#include "game/weapons/consumables/character_consumable_manager_component.h"

namespace Game {
namespace {

// Has an ally equip a consumable and use it as soon as that is possible. It ends when the consumable's work is done,
// and fails when the ally hasn't got it.
// Waiting: for graph authors.
class UseConsumable final : public Engine::ActionTask {
 public:
  static void Describe(Engine::ClassDescription<UseConsumable>& about) {
    about.Base<Engine::ActionTask>()
        .Field<&UseConsumable::consumable_>("Consumable")
        .Field<&UseConsumable::consumableID_>("ConsumableID")
        .Field<&UseConsumable::ai_>("AI")
        .Field<&UseConsumable::useOver_>("UseOver")
        .Field<&UseConsumable::shouldEndForce_>("shouldEndForce");
  }

 private:
  void OnExecute() override {
    manager_ = ai_.Get()->Object().Get<CharacterConsumableManagerComponent>();
    const auto& backpack = manager_->CharacterComponent()->Backpack;
    const auto carried = backpack ? backpack->GetConsumablesInventory() : nullptr;
    // An item set by the graph wins. The ID counts when that parameter is empty, and what it finds
    // is written back into the parameter.
    if (!consumable_.Get() && carried) consumable_.Set(carried->GetItemByID(consumableID_));
    // A flag left true by an earlier run would keep OnFrame from using the item.
    hasBegun_ = false;
    if (!manager_->EquipConsumable(consumable_.Get())) EndAction(false);
  }

  void OnFrame() override {
    if (hasBegun_ || !manager_->CanUseConsumable()) return;
    hasBegun_ = true;
    // Subscribed before the use, so that an end raised within UseConsumable is heard too.
    manager_->onEndConsume.Subscribe<&UseConsumable::EndConsume>(*this);
    manager_->UseConsumable();
  }

  void EndConsume() {
    if (shouldEndForce_ && ai_.Get()) ai_.Get()->SetForced(false);
    useOver_.Set(true);
    EndAction();
  }

  void OnStop() override {
    // Also covers a stop halfway, after which the manager must no longer call into this task.
    if (manager_) manager_->onEndConsume.Unsubscribe<&UseConsumable::EndConsume>(*this);
  }

  Engine::GraphParameter<Item> consumable_;
  std::string consumableID_;
  Engine::GraphParameter<Engine::Ref<AICharacterInputComponent>> ai_;
  Engine::GraphParameter<bool> useOver_;
  bool shouldEndForce_ = false;

  Engine::Ref<CharacterConsumableManagerComponent> manager_;
  bool hasBegun_ = false;
};

const Engine::Described<UseConsumable> useConsumableClass("Game.UseConsumable");

}  // namespace
}  // namespace Game
