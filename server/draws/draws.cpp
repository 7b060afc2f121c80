/*
 * Draws rewards from the game's own gachas and loot tables for a player who exists only as long as
 * one draw. DrawingPlayer takes the place of the player's facts and reward context that the game
 * looks up globally. Draw asks the tables and then writes what that context remembers as text,
 * which the next request has to bring along. Where no game has loaded the tables,
 * LoadTablesForDraws must run first: it puts the published ones in place, loads a scene that holds
 * the tables and steps frames until they are ready.
 */
#include "server/draws/draws.h"

#include <algorithm>
#include <set>

#include "engine/base/log.h"
#include "engine/base/temporarily.h"
#include "engine/device/assets.h"
#include "engine/device/files.h"
#include "engine/json/serializer.h"
#include "engine/reflect/description.h"
#include "engine/scene/frame_loop.h"
#include "game/core/global_components_accessor.h"
#include "game/data/meta_data_manager_component.h"
#include "game/data/player_facts.h"
#include "game/items/gacha/gacha.h"
#include "game/items/gacha/gacha_kinds.h"
#include "game/items/loot/loot_table_group.h"
#include "game/items/loot/loot_tables.h"
#include "game/items/loot/reward_context.h"

namespace Server {
namespace {

// As much of a player as a draw asks about.
class DrawingPlayer final : public Game::IPlayerFacts {
 public:
  // The members below are made before this body runs, so the memory goes into a context that is
  // already there. A player without memory keeps the empty one.
  explicit DrawingPlayer(const DrawRequest& request) : level_(request.PlayerLevel) {
    if (request.Memory.empty()) return;
    const Engine::Json memory = Engine::ParseJson(request.Memory);
    Engine::Serializer().Fill(memory.at("gachas"), context_->Gachas());
    Engine::Serializer().Fill(memory.at("tables"), context_->LootTablesGuaranteed());
  }

  int HQLevel() const override { return level_; }
  std::string Memory() {
    Engine::Serializer serializer;
    return Engine::PrintJson({{"gachas", serializer.Write(context_->Gachas())},
                              {"tables", serializer.Write(context_->LootTablesGuaranteed())}});
  }

 private:
  using Accessor = Game::GlobalComponentsAccessor;
  int level_;
  // Must be declared before asContext_, which takes its address when it is made and is destroyed
  // before it.
  std::unique_ptr<Game::IRewardContext> context_ = Game::NewEmptyRewardContext();
  Engine::Temporarily<IPlayerFacts*> asFacts_{Accessor::Substitute<IPlayerFacts>(), this};
  Engine::Temporarily<Game::IRewardContext*> asContext_{Accessor::Substitute<Game::IRewardContext>(), context_.get()};
};

// What the game says of tables that name what isn't there. Of the shipped ones it says nothing.
struct FirstError : Engine::Referable {
  FirstError() { Engine::Log::Written().Subscribe<&FirstError::Hear>(*this); }
  void Hear(Engine::LogLevel level, const std::string& text) {
    // Later errors don't replace the first. As long as Text is empty, none has been heard.
    if (level == Engine::LogLevel::Error && Text.empty()) Text = text;
  }

  std::string Text;
};

// LoadTablesForDraws loads this scene by its name, so the two must agree.
const Engine::SceneContent tablesScene("Tables", [](Engine::Scene& scene) {
  Engine::GameObject& global = scene.Add("Global");
  global.Tag = "GlobalComponents";
  global.Add<Game::MetaDataManagerComponent>();
});

}  // namespace

std::optional<Drawn> Draw(const DrawRequest& request) {
  const Game::MetaDataManagerComponent* data = Game::FindMetaData();
  if (!data || !data->IsInitialized) throw std::runtime_error("The game's tables aren't loaded.");
  if (!Game::Gacha::IsGacha(request.Source) && (request.MustBeGacha || !data->Loot.IsMetaLootTable(request.Source))) {
    return {};
  }

  // Has to exist before the tables are asked and until its memory is read: they get no context as
  // an argument, but find it through the accessor.
  DrawingPlayer player(request);
  const auto group = data->Loot.LoadTable(request.Source, request.PlayerLevel, request.EncounterLevel);
  Drawn drawn;
  for (const auto& [item, quantity] : group->GetRewards(request.PlayerLevel, request.EncounterLevel)) {
    drawn.Items.emplace_back(item->ID(), quantity);
  }
  // Read after the rewards, so that it includes what this draw has left behind.
  drawn.Memory = player.Memory();
  return drawn;
}

static std::set<std::string> RowsIn(const std::string& table) {
  std::set<std::string> ids;
  for (const Engine::Json& row : Engine::ParseJson(table)) {
    // The printed form keeps the number 7 and the text "7" apart. Rows without an ID count as
    // null.
    if (row.is_object()) ids.insert(Engine::PrintJson(row.value("ID", Engine::Json())));
  }
  return ids;
}

// Operators may take rows away. But the game's code and its saves name many, so it can't do without all.
static void CheckRows(const std::string& path, const std::string& table) {
  const std::optional<std::string> shipped =
      Engine::Assets::Named("tables", std::filesystem::path(path).stem().string());
  if (!shipped) return;
  const std::set<std::string> expected = RowsIn(*shipped), rows = RowsIn(table);
  // One row in common is enough: if 1, 2 and 3 are shipped, a table with 3 and 4 passes and one
  // with 4 and 5 is refused. If no rows are found in the shipped table, nothing is compared.
  if (!expected.empty() && std::ranges::none_of(rows, [&](const auto& id) { return expected.contains(id); })) {
    throw std::runtime_error(path + ": it has none of the rows of the table that it would replace");
  }
}

void LoadTablesForDraws(const std::map<std::string, std::string>& published) {
  // Files that an earlier run has written and that are no longer published would go on replacing
  // the shipped tables.
  for (const std::string& path : Engine::DataFiles().List("DB")) {
    if (!published.contains(path)) Engine::DataFiles().Delete(path);
  }
  bool replacesShipped = false;
  for (const auto& [path, content] : published) {
    if (!path.starts_with("DB/")) continue;
    CheckRows(path, content);
    Engine::DataFiles().Write(path, content);
    replacesShipped = true;
  }
  // Made before the scene is loaded, so that it also hears the errors of loading.
  const FirstError error;
  Engine::Scenes::Load("Tables");
  while (!Game::MetaData().IsInitialized) Engine::FrameLoop::Step(0);
  if (replacesShipped && !error.Text.empty()) {
    throw std::runtime_error("The published tables are broken: " + error.Text);
  }
}

}  // namespace Server
