/*
 * Turns loot picked up in a level into progress of a quest objective. When the objective is set
 * up, its record gets the keywords for its text, among them the encounter's display name, and may
 * start from what the player already owns. From then on each loot event passes a chain of tests,
 * first who picked it up, then in which encounter, then which item, and only what passes all of
 * them is counted. The filter on items and the counting itself come from the base class, and the
 * profile supplies the current encounter and the stock.
 */
#include "engine/reflect/description.h"
#include "game/characters/character/character_component.h"
#include "game/core/events/entity_event_dispatcher.h"
#include "game/data/meta_data_manager_component.h"
#include "game/data/records/encounter_data.h"
#include "game/network/live/live_event.h"
#include "game/network/net_manager.h"
#include "game/profile/player_profile_component.h"
#include "game/quests/tasks/item_objective.h"

namespace Game {
namespace {

// As an objective's text calls it. The quests of events may name one that only their event knows.
std::string EncounterKeyword(const std::string& encounterID, const QuestInstance& quest) {
  // No encounter asked for means an empty keyword and no error.
  if (encounterID.empty()) return {};
  // Null for ordinary quests, and also when there is no manager. From here on a non-null pointer
  // means that the event's own encounters decide.
  const NetManager* net = quest.IsEvent() ? NetManager::Instance() : nullptr;
  // Owns the converted data. It is declared outside the loop because the record below only borrows
  // from it.
  std::unique_ptr<EncounterData> ofEvent;
  for (const auto& event : net ? net->WorldMapCustomEncounters() : NetManager::LiveEvents()) {
    // The first event with this ID wins; later ones aren't converted.
    if (!ofEvent && event->EncounterID == encounterID) ofEvent = event->GetConvertedEncounterData();
  }
  // With a manager only the event's encounter is accepted, and the regular tables aren't tried as
  // a fallback.
  const EncounterData* record = net ? ofEvent.get() : MetaData().GetEncounter(encounterID);
  if (!record) {
    Engine::Log::Error("EncounterData not found for {0}encounterID:[{1}] QuestID:[{2}]", net ? "live event " : "",
                       encounterID, quest.QuestID);
  }
  // A missing record or an empty name falls back to the ID, so the text still has something to
  // show. The result is a string of its own and outlives the converted data.
  return record && !record->Name().empty() ? record->Name() : encounterID;
}

// What is picked up in a level.
class QuestObjectiveItemLooted final : public ItemObjective, public Event::IEntityEventHandler {
 public:
  static void Describe(Engine::ClassDescription<QuestObjectiveItemLooted>& about) {
    about.Base<ItemObjective>()
        .Field<&QuestObjectiveItemLooted::EncounterID>("EncounterID")
        .Field<&QuestObjectiveItemLooted::CheckIfAlreadyOwned>("CheckIfAlreadyOwned")
        .Field<&QuestObjectiveItemLooted::LootedByTargetClass>("LootedByTargetClass")
        .Field<&QuestObjectiveItemLooted::OnlyByLocalPlayer>("OnlyByLocalPlayer");
  }

 private:
  void WriteObjective(ObjectiveInstanceData& record) override {
    WriteItemObjective(record, EObjectiveType::ItemLooted);
    // Replaces whatever keywords the helper wrote, so it has to follow that call.
    record.ObjectiveKeyWordID = {EncounterKeyword(EncounterID.Get(), Quest()), Engine::ToText(QuantityRequired.Get()),
                                 ItemSubCategoryID.Get(), ItemID.Get()};
    if (CheckIfAlreadyOwned.Get()) record.Count = GetQuantityOwned();
  }

  // The first ID that is set decides, from the widest down. With both a category and an item ID
  // set, the total of the whole category is returned and the item ID plays no part. With nothing
  // set the result is 0.
  int GetQuantityOwned() const {
    const ItemFilter wanted = Wanted();
    if (!wanted.CategoryID.empty()) return Profile().GetQuantityByCategory(wanted.CategoryID);
    if (!wanted.SubCategoryID.empty()) return Profile().GetQuantityBySubCategory(wanted.SubCategoryID);
    return wanted.ID.empty() ? 0 : Profile().GetQuantityByItemID(wanted.ID);
  }

  void Listen() override { ListenTo<Event::EntityEventDispatcher>(*this); }
  void EntityEventHandler_OnLootItem(CharacterComponent* receiver, std::string itemID, int quantity) override {
    if (!receiver || !CountsFor(*receiver)) return;
    // The encounter is compared only if one is asked for and the profile has one. Loot picked up
    // outside any encounter therefore passes.
    if (!EncounterID.Get().empty() && Profile().HasEncounter() && Profile().EncounterID() != EncounterID.Get()) return;
    const UsableItemData* item = MetaData().GetItemByID(itemID);
    if (!item) Engine::Log::Error("[{0}] Couldn't find the data for item:[{1}]", ClassName(), itemID);
    CountIfWanted(item, quantity);
  }

  // The local player flag replaces the class test and doesn't add to it. Otherwise all the
  // receiver's bits must lie in the mask: with Player and Ally asked for, an Ally passes, but a
  // receiver that carries a further bit doesn't.
  bool CountsFor(const CharacterComponent& receiver) const {
    if (OnlyByLocalPlayer.Get()) return receiver.IsMainEntity;
    return (receiver.TargetClass & LootedByTargetClass.Get()) == receiver.TargetClass;
  }

  Engine::Task<> StandInForPlayer() override { co_return GrantWanted(); }

  Engine::GraphParameter<std::string> EncounterID;
  Engine::GraphParameter<bool> CheckIfAlreadyOwned = false;
  Engine::GraphParameter<TargetClass> LootedByTargetClass = TargetClass::Player | TargetClass::Ally;
  Engine::GraphParameter<bool> OnlyByLocalPlayer = false;
};

const Engine::Described<QuestObjectiveItemLooted> itemLootedClass("Game.QuestObjectiveItemLooted");

}  // namespace
}  // namespace Game
