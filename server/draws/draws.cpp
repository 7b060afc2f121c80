#include "server/draws/draws.h"

#include "engine/base/temporarily.h"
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
  std::unique_ptr<Game::IRewardContext> context_ = Game::NewEmptyRewardContext();
  Engine::Temporarily<IPlayerFacts*> asFacts_{Accessor::Substitute<IPlayerFacts>(), this};
  Engine::Temporarily<Game::IRewardContext*> asContext_{Accessor::Substitute<Game::IRewardContext>(), context_.get()};
};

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

  DrawingPlayer player(request);
  const auto group = data->Loot.LoadTable(request.Source, request.PlayerLevel, request.EncounterLevel);
  Drawn drawn;
  for (const auto& [item, quantity] : group->GetRewards(request.PlayerLevel, request.EncounterLevel)) {
    drawn.Items.emplace_back(item->ID(), quantity);
  }
  drawn.Memory = player.Memory();
  return drawn;
}

void LoadTablesForDraws(const std::map<std::string, std::string>& published) {
  for (const std::string& path : Engine::DataFiles().List("DB")) {
    if (!published.contains(path)) Engine::DataFiles().Delete(path);
  }
  for (const auto& [path, content] : published) {
    if (path.starts_with("DB/")) Engine::DataFiles().Write(path, content);
  }
  Engine::Scenes::Load("Tables");
  while (!Game::MetaData().IsInitialized) Engine::FrameLoop::Step(0);
}

}  // namespace Server
