/*
 * Checks that the behaviour graphs shipped with the game load and that the names in them lead to
 * something. Each graph is walked twice, first to collect the variables and UIDs it declares, then
 * to look up its strings in game data, localization, tutorial commands or menu templates,
 * depending on the key. Names of controls found in the guide's source code go through the same
 * marker check. One test feeds a small faulty graph to the checker itself, so that its silence
 * about the shipped ones means something.
 */
#include <regex>
#include <set>

#include "engine/base/type_name.h"
#include "engine/device/assets.h"
#include "engine/device/files.h"
#include "engine/graph/behaviour_graph.h"
#include "game/core/localization/localization_manager.h"
#include "game/data/records/quests/quest_data.h"
#include "game/data/tables/encounter_tables.h"
#include "game/data/tables/quest_tables.h"
#include "game/tutorial/tutorial_manager.h"
#include "game/tutorial/tutorial_object_component.h"
#include "menu_fixture.h"

namespace Game {
namespace {

using Name = const std::string&;

// What screens register by code, and controls that no menu's name leads to.
const std::regex namedByScreens(
    "(journalmenu_(.+_)?(trackquest|claim)button|building_[a-z]+_[a-z]+button|"
    "(equip|explore|confirmtravel|closetravel)button|(backpack|stash)_slot[0-9]+)");

// "UpgradeMenu_Well_UpgradeButton" is the control "UpgradeButton" of that menu's template.
bool IsMarkerTarget(Name name) {
  const std::string lower = Engine::ToLower(name);
  // Names that no template can confirm are settled first, among them item categories of the game
  // data.
  if (std::regex_match(lower, namedByScreens) || MetaData().GetExistingCategory(name)) return true;
  // A name without an underscore is taken whole as the menu's name.
  const std::string menu = lower.substr(0, lower.find('_'));
  const char* address = menu == "hud" ? MenuAddresses::ActionHUD : MenuAddresses::AddressOfMenu(menu);
  const auto screen = address ? Engine::Catalogue::Find<Engine::Template>(address) : nullptr;
  if (!screen) return false;
  Engine::GameObject& root = Engine::Instantiate(*screen);
  const auto targets = root.GetAllBelow<TutorialObjectComponent>(Engine::GameObject::Which::All);
  // Compares endings and includes the underscore, so "UpgradeButton" matches "..._UpgradeButton"
  // but not "..._BigUpgradeButton".
  const bool isThere = std::ranges::any_of(
      targets, [&](const auto* target) { return lower.ends_with("_" + Engine::ToLower(target->Name)); });
  // Comes after the search, because the targets are parts of this instance.
  Engine::DestroyNow(root);
  return isThere;
}

// Finds the names in one graph that lead nowhere. Tasks and their parameters are checked by the load.
class GraphNames {
 public:
  explicit GraphNames(const Engine::Json& graph) {
    const Engine::Json declared = graph.value("variables", Engine::Json::object());
    for (const auto& [name, value] : declared.items()) variables_.insert(name);
    Walk(graph, &GraphNames::Gather);
    // A second walk is needed because a node may refer to a UID or variable that is declared
    // further down.
    Walk(graph, &GraphNames::Check);
  }

  std::vector<std::string> Faults;

 private:
  // Passes each string on with the key it stands under. A single value is wrapped in an array to
  // be treated like a list, so "SubObjectivesUID": ["a", "b"] leads to two visits with the same
  // key. Objects are walked in turn, while numbers and booleans end the walk.
  void Walk(const Engine::Json& node, void (GraphNames::*visit)(Name key, Name text)) {
    if (!node.is_structured()) return;
    for (const auto& [key, value] : node.items()) {
      for (const Engine::Json& element : value.is_array() ? value : Engine::Json::array({value})) {
        element.is_string() ? (this->*visit)(key, element.get<std::string>()) : Walk(element, visit);
      }
    }
  }

  void Gather(Name key, Name text) {
    if (key == "UID") uids_.insert(text);
    // Tasks that write to the blackboard declare a variable merely by naming it.
    if (key == "set" || key == "event" || key.ends_with("InBlackboard")) variables_.insert(text);
  }
  void Check(Name key, Name text) {
    // An empty string counts as not filled in and is no fault.
    if (!text.empty() && !LeadsSomewhere(key, text)) Faults.push_back(key + ": " + text);
  }

  // The first rule that fits the key decides. Patterns must match the whole key in lower case, so
  // "questid.*" takes "QuestID2" but not "MainQuestID". A key that fits no rule is accepted, so a
  // new kind of reference stays unchecked until it gets a line here.
  bool LeadsSomewhere(Name key, Name text) const {
    const auto isAbout = [lower = Engine::ToLower(key)](const char* pattern) {
      return std::regex_match(lower, std::regex(pattern));
    };
    // QuestID is accepted although no graph needs to declare it.
    if (key == "variable") return variables_.contains(text) || text == "QuestID";
    if (key == "Command") return TutorialManager::KnowsCommand(text);
    if (isAbout("(sub|main)objectivesuid")) return uids_.contains(text);
    if (isAbout("questid.*")) return MetaData().Quests.GetQuestData(text);
    if (isAbout("dialog(ue)?id.*")) return MetaData().Quests.GetDialog(text);
    if (isAbout("(item|resource|weapon|gear|tool|consumable)id")) return MetaData().GetItemByID(text);
    if (isAbout("encounter(id|name)")) return MetaData().Encounters.GetEncounter(text);
    if (isAbout("(item|resource|weapon|gear|building|enemy).*category(id)?|buildingname")) {
      return MetaData().GetExistingCategory(text);
    }
    // A text that comes back unchanged is taken to have no translation.
    if (isAbout(".*(description|title|text)id")) return LocalizationManager::Localize(text) != text;
    if (isAbout("(ui|redirection)targetid|objectstoshow")) return IsMarkerTarget(text);
    return true;
  }

  std::set<std::string> variables_, uids_;
};

using ShippedGraphs = MenuFixture;

TEST_F(ShippedGraphs, LoadAndNameOnlyWhatIsThere) {
  for (const Engine::TextAsset& file : Engine::Assets::All("graphs")) {
    try {
      EXPECT_EQ(GraphNames(Engine::BehaviourGraph(file.Text).Content()).Faults, std::vector<std::string>{})
          << file.Name;
    } catch (const Engine::JsonError& error) {
      ADD_FAILURE() << file.Name << ": " << error.what();
    }
  }
}

// "JournalMenu_" and the like are completed while the game runs.
TEST_F(ShippedGraphs, LeaveThePlayerToAGuideWhoKnowsOnlyControlsThatAreThere) {
  // The quotes are part of the pattern, so only complete literals count; the first group holds the
  // name without them.
  const std::regex names("\"((MetaHud|HUD|[A-Z][A-Za-z]+(Menu|Popup))_[A-Z][A-Za-z]+(Button|Tab))\"");
  int known = 0;
  for (const auto& [file, code] : Engine::Files(".").ReadAll("game/tutorial/guide")) {
    for (auto name = std::sregex_iterator(code.begin(), code.end(), names); name != std::sregex_iterator(); ++name) {
      EXPECT_TRUE(IsMarkerTarget((*name)[1])) << (*name)[1] << " in " << file;
      ++known;
    }
  }
  // Guards against a moved folder or a changed style of naming, with which the loop would find
  // nothing and pass.
  EXPECT_GT(known, 10);
}

TEST_F(ShippedGraphs, TheirCheckFindsWhatLeadsNowhere) {
  const Engine::Json graph = Engine::ParseJson(R"({"tree": {"sequence": [
      {"UID": "a", "ItemID": "Gold", "DialogueID": "Dialog_Waking", "SubObjectivesUID": ["a", "b"]},
      {"QuantityRequired": {"variable": "Many"}, "UITargetID": "AboutPopup_Nothing", "DescriptionID": "NoText"}]}})");
  // The faults come in the order of the graph. "a" is missing from them because it is declared as
  // a UID, and "Many" is found one level down, inside the object under QuantityRequired.
  EXPECT_EQ(GraphNames(graph).Faults,
            (std::vector<std::string>{"ItemID: Gold", "SubObjectivesUID: b", "variable: Many",
                                      "UITargetID: AboutPopup_Nothing", "DescriptionID: NoText"}));
}

TEST_F(ShippedGraphs, ThoseOfQuestsNameTheirOwnQuest) {
  for (const QuestData* quest : MetaData().Quests.GetGrimoire()) {
    const std::optional<std::string> text = Engine::Assets::Named("graphs", quest->ID());
    if (!text) {
      ADD_FAILURE() << "Quest \"" << quest->ID() << "\" has no graph in content/graphs/quests";
      continue;
    }
    // [^}]* keeps the search from running past a closing brace into another task, and the closing
    // quote keeps "Quest1" from matching "Quest12".
    const std::regex start(R"("QuestObjectiveStart"[^}]*"QuestID": ")" + quest->ID() + "\"");
    EXPECT_TRUE(std::regex_search(*text, start)) << quest->ID() << " begins with no QuestObjectiveStart of its own";
    EXPECT_NE(text->find("QuestObjectiveCompleted"), std::string::npos) << quest->ID() << " is never completed";
  }
}

}  // namespace
}  // namespace Game
