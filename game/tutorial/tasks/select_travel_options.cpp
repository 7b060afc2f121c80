/*
 * Completes a quest objective once the player can really set out for the encounter picked on the
 * map. The base class brings the encounter's own conditions, and this class listens to menu
 * changes as well. Count is reached in three ways: the player is already in the encounter, the
 * explore menu comes on top with a journey that validates, or the encounter starts.
 */
#include "engine/reflect/description.h"
#include "engine/scene/scene.h"
#include "game/profile/map/encounter_instance.h"
#include "game/profile/map/player_map.h"
#include "game/profile/map/player_outing.h"
#include "game/profile/player_profile_component.h"
#include "game/quests/tasks/encounter_objective.h"
#include "game/ui/hub/ui_manager.h"
#include "game/worldmap/encounters/encounter_component.h"
#include "game/worldmap/world_map_component.h"

namespace Game {

// ToText turns the chosen enumerator into the name of the button to point at, so renaming an
// enumerator changes which button is sought.
GAME_ENUM(TravelOptions, None, ConfirmTravelButton, CloseTravelButton)

namespace {

// Points at a button of the travel offer, until the explore menu shows the encounter and nothing keeps the player out.
// Waiting: for graph authors.
class QuestObjectiveSelectTravelOptions final : public EncounterObjective, public Event::IMenuEventHandler {
 public:
  static void Describe(Engine::ClassDescription<QuestObjectiveSelectTravelOptions>& about) {
    about.Base<EncounterObjective>()
        .Field<&QuestObjectiveSelectTravelOptions::ButtonToHighlight>("ButtonToHighlight")
        .Field<&QuestObjectiveSelectTravelOptions::IsRandomEncounter>("IsAnRandomEncounter");
  }

 private:
  void WriteObjective(ObjectiveInstanceData& record) override {
    record.ObjectiveType = EObjectiveType::HighlightUI;
    record.ObjectiveKeyWordID = {ToText(ButtonToHighlight.Get())};
  }
  void CountWhatIsThere() override {
    if (IsPlayerInIt()) Count();
  }
  void Listen() override {
    EncounterObjective::Listen();
    ListenTo<Event::MenuEventDispatcher>(*this);
  }

  void MenuEventHandler_OnMenuChanged(MenuStack* menus, const MenuStackChangeParams&) override {
    const auto* map = Engine::Scenes::FindFirst<WorldMapComponent>();
    if (!menus || !menus->IsTopKey(UIManager::MapExploreMenu) || !map || !map->SelectedEncounter) return;
    const Encounter shown = map->SelectedEncounter->Instance();
    const Engine::Vector3 destination = map->Travel().TravelEndPointObject().Transform.Position();
    // The menu on top is not enough: journey and encounter must both validate as Success. A
    // failure only returns, and the next menu change tests everything again.
    if (Profile().Map.ValidateTravelToDestination(map->TravelDistance(), destination) != ResponseStatus::Success) {
      return;
    }
    if (Profile().Outing.ValidateInitiateEncounter(shown) == ResponseStatus::Success && Qualifies(*shown)) Count();
  }
  void EncounterEventHandler_OnEncounterStarted(std::string encounterID, Encounter encounter) override {
    if (!encounter || !Qualifies(*encounter)) return;
    // Stored before Count, so that for a random encounter EncounterID already names the one that
    // started when the objective counts.
    if (IsRandomEncounter.Get()) EncounterID.Set(encounterID);
    Count();
  }
  void ShowHighlight() override { PointAt(ToText(ButtonToHighlight.Get())); }

  Engine::GraphParameter<TravelOptions> ButtonToHighlight = TravelOptions::None;
};

const Engine::Described<QuestObjectiveSelectTravelOptions> selectTravelOptionsClass(
    "Game.QuestObjectiveSelectTravelOptions");

}  // namespace
}  // namespace Game
