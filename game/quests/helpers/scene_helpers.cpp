// What graphs do to the objects and characters of a scene.
// Waiting: for graph authors.
#include "engine/graph/graph_parameter.h"
#include "engine/reflect/description.h"
#include "game/characters/allies/ai_character_input_component.h"
#include "game/characters/character/character_component.h"
#include "game/characters/health/health_component.h"
#include "game/characters/targeting/targetable_component.h"
#include "game/core/owned_things.h"
#include "game/data/meta_data_manager_component.h"
#include "game/input/input_manager_component.h"
#include "game/items/item_factory_manager.h"
#include "game/weapons/backpack/character_backpack_component.h"

namespace Game {
namespace {

using ObjectParameter = Engine::GraphParameter<Engine::Ref<Engine::GameObject>>;

// Picks a child of an object by its position in the list of children.
class GetChildByNumber final : public Engine::ActionTask {
 public:
  static void Describe(Engine::ClassDescription<GetChildByNumber>& about) {
    about.Base<Engine::ActionTask>()
        .Field<&GetChildByNumber::parent>("parent")
        .Field<&GetChildByNumber::resultChild>("resultChild")
        .Field<&GetChildByNumber::numberChild>("numberChild");
  }

 private:
  // Positions start at 0: with three children 0 to 2 are accepted, while 3 or -1 leaves
  // resultChild as it was. A missing parent does the same. The range is checked before the cast,
  // because a negative number turned into size_t would become a huge index.
  void OnExecute() override {
    if (const auto object = parent.Get(); object && numberChild >= 0 && numberChild < std::ssize(object->Children())) {
      resultChild.Set(object->Children()[static_cast<size_t>(numberChild)].get());
    }
    EndAction();
  }

  ObjectParameter parent, resultChild;
  int numberChild = 0;
};

// Reads the flag that the targetable component keeps. A missing target counts as not interacted
// with.
class HasInteracted final : public Engine::ConditionTask {
 public:
  static void Describe(Engine::ClassDescription<HasInteracted>& about) {
    about.Base<Engine::ConditionTask>().Field<&HasInteracted::TargetableObject>("TargetableObject");
  }

 private:
  bool OnCheck() override {
    const auto target = TargetableObject.Get();
    return target && target->hasInteractedOnce;
  }

  Engine::GraphParameter<Engine::Ref<TargetableComponent>> TargetableObject;
};

// Makes the minimap show an object as the goal, or no longer.
class QuestObjectiveMinimapToogle final : public Engine::ActionTask {
 public:
  static void Describe(Engine::ClassDescription<QuestObjectiveMinimapToogle>& about) {
    about.Base<Engine::ActionTask>()
        .Field<&QuestObjectiveMinimapToogle::objectiveObject>("objectiveObject")
        .Field<&QuestObjectiveMinimapToogle::seachInChildren>("seachInChildren")
        .Field<&QuestObjectiveMinimapToogle::shouldActivate>("shouldActivate");
  }

 private:
  void OnExecute() override {
    if (const auto object = objectiveObject.Get()) Toggle(*object);
    EndAction();
  }

  // Switching on always ends with a mark. If no target is found, a targetable component is added
  // to the object itself, even when the search was among its children, and a health component goes
  // on before it if the object has none. Switching off is stricter: it creates nothing, and it
  // drops the mark only from a target that carries it, has health and is alive on the server.
  // Otherwise the target stays as it is.
  void Toggle(Engine::GameObject& object) const {
    auto* target = seachInChildren ? object.GetBelow<TargetableComponent>() : object.Get<TargetableComponent>();
    if (shouldActivate) {
      if (!target && !object.Get<HealthComponent>()) object.Add<HealthComponent>();
      (target ? *target : object.Add<TargetableComponent>()).AddNewTarget(TargetClass::QuestObjective);
    } else if (target && IsMarked(*target) && target->Health() && target->Health()->IsAliveOnServer()) {
      target->DeleteTarget(TargetClass::QuestObjective);
    }
  }
  // The classes are bit flags, so a target can have several at once. Masking leaves just the quest
  // bit: a target with that bit and another passes, and one with only other bits gives None.
  static bool IsMarked(const TargetableComponent& target) {
    return (target.TargetClasses() & TargetClass::QuestObjective) != TargetClass::None;
  }

  ObjectParameter objectiveObject;
  bool seachInChildren = true;
  bool shouldActivate = false;
};

// Walks a character to an object, whatever the player does.
class MovePlayer final : public Engine::ActionTask {
 public:
  static void Describe(Engine::ClassDescription<MovePlayer>& about) {
    about.Base<Engine::ActionTask>()
        .Field<&MovePlayer::Target>("Target")
        .Field<&MovePlayer::character>("character")
        .Field<&MovePlayer::MovementOver>("MovementOver");
  }

 private:
  // Takes hold of the character, forces its movement and leaves the action open until the arrival
  // event. If the character or the goal is missing, the action ends at once and MovementOver isn't
  // touched.
  void OnExecute() override {
    const auto goal = Target.Get();
    walker_ = character.Get();
    if (!walker_ || !goal) {
      Engine::Log::Error("MovePlayer: the character or its target is missing.");
      return EndAction();
    }
    walker_->forceMovement = true;
    // Subscribed before the walk is ordered, so an arrival reported during that very call is heard
    // as well.
    walker_->TargetReachedEvent.Subscribe<&MovePlayer::OnTargetReached>(*this);
    walker_->MoveTowardGameObject(*goal, walker_->RealSpeed);
  }
  // Lets go of the character first, then sets MovementOver, so the flag is already true when the
  // action ends. A walk that is stopped early never gets here and leaves the flag alone.
  void OnTargetReached() {
    OnStop();
    MovementOver.Set(true);
    EndAction();
  }
  // Undoes what OnExecute did to the character. The exchange empties walker_ before anything else,
  // so a second call returns at once. That matters because OnTargetReached calls this itself: a
  // later stop must not switch off a forceMovement that something else has set since.
  void OnStop() override {
    const auto walker = std::exchange(walker_, nullptr);
    if (!walker) return;
    walker->forceMovement = false;
    walker->TargetReachedEvent.Unsubscribe<&MovePlayer::OnTargetReached>(*this);
  }

  ObjectParameter Target;
  Engine::GraphParameter<Engine::Ref<CharacterComponent>> character;
  Engine::GraphParameter<bool> MovementOver = false;
  // The character taken at the start. Cleaning up goes through this and not through the parameter,
  // which may name someone else by then.
  Engine::Ref<CharacterComponent> walker_;
};

// Gives a computer's player an item.
class AddBackpack final : public Engine::ActionTask {
 public:
  static void Describe(Engine::ClassDescription<AddBackpack>& about) {
    about.Base<Engine::ActionTask>()
        .Field<&AddBackpack::ItemID>("ItemID")
        .Field<&AddBackpack::quantity>("quantity")
        .Field<&AddBackpack::AI>("AI")
        .Field<&AddBackpack::AddBackpackOver>("AddBackpackOver")
        .Field<&AddBackpack::ItemResult>("ItemResult");
  }

 private:
  // ItemResult is written only when there is both an item and a backpack. AddBackpackOver becomes
  // true in every case, so it tells that this step has run, not that the item was handed over.
  void OnExecute() override {
    // The task keeps only the last item it made: running it again replaces the one held in item_.
    item_ = ItemFactory().CreateItemInstance(MetaData().GetItemByID(ItemID), quantity);
    // The backpack is looked for on the object that carries the AI component. An unset AI gives
    // null here and is reported together with a missing backpack.
    auto* backpack = AI.Get() ? AI.Get()->Object().Get<CharacterBackpackComponent>() : nullptr;
    if (!backpack) Engine::Log::Error("AddBackpack: there is nobody with a backpack.");
    if (item_ && backpack) {
      backpack->TryAddItem(item_);
      ItemResult.Set(item_.get());
    }
    EndAction();
    AddBackpackOver.Set(true);
  }

  std::string ItemID;
  int quantity = 0;
  Engine::GraphParameter<Engine::Ref<AICharacterInputComponent>> AI;
  Engine::GraphParameter<bool> AddBackpackOver = false;
  Engine::GraphParameter<Engine::Ref<UsableItemInstance>> ItemResult;
  Item item_;  // a variable doesn't keep it alive
};

// Whether the world takes touches.
class ChangeStatusInputManager final : public Engine::ActionTask {
 public:
  static void Describe(Engine::ClassDescription<ChangeStatusInputManager>& about) {
    about.Base<Engine::ActionTask>().Field<&ChangeStatusInputManager::activate>("activate");
  }

 private:
  // Without a world input this changes nothing. The flag outlives the action, and nothing in this
  // class puts it back: a graph that turns touches off needs another such node, with activate
  // true, to turn them on.
  void OnExecute() override {
    if (auto* input = FindWorldInput()) input->IsInputManagerActive = activate;
    EndAction();
  }

  bool activate = false;
};

// The strings carry the Game prefix and are written by hand, so they don't follow a class that is
// renamed.
const Engine::Described<GetChildByNumber> getChildByNumberClass("Game.GetChildByNumber");
const Engine::Described<HasInteracted> hasInteractedClass("Game.HasInteracted");
const Engine::Described<QuestObjectiveMinimapToogle> minimapToogleClass("Game.QuestObjectiveMinimapToogle");
const Engine::Described<MovePlayer> movePlayerClass("Game.MovePlayer");
const Engine::Described<AddBackpack> addBackpackClass("Game.AddBackpack");
const Engine::Described<ChangeStatusInputManager> changeStatusInputManagerClass("Game.ChangeStatusInputManager");

}  // namespace
}  // namespace Game
