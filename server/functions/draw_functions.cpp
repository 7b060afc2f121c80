/*
 * Lets a player draw from a gacha or a loot table in three steps. The call reads his level and
 * memory from the database, a step in the frame makes the draw, and a last step stores the new
 * memory and answers. As the memory may change in between, the last step starts over when it has.
 */
#include "engine/base/numbers.h"
#include "server/backend/player_data.h"
#include "server/draws/draws.h"
#include "server/functions/cloud_function.h"

namespace Server {

using Engine::Json;

// The answer comes from the step that the draw leaves behind.
static Json DrawInFrame(Call& call, DrawRequest request) {
  // A level below 1 stands for none given. Then the player's own record decides, or 1 if it holds
  // no number.
  if (request.PlayerLevel < 1) request.PlayerLevel = Engine::Parse<int>(OwnRecord(call, "Level")).value_or(1);
  request.Memory = call.Database.Find("SELECT draw_memory FROM accounts WHERE id = $1", call.Player)->Text(0);
  // Captures a copy of the request, because it runs after this function has returned.
  call.InFrame = [request]() -> Call::Step {
    const std::optional<Drawn> drawn = Draw(request);
    if (!drawn) throw ScriptError("There is nothing of this name to draw from.");
    return [request, drawn](Call& rest) {
      // Writes only over the memory that the draw began with. If two draws begin with the same one
      // and the first stores a new one, the second finds no row here.
      if (!rest.Database.Find(R"(UPDATE accounts SET draw_memory = $2
                                 WHERE id = $1 AND COALESCE(draw_memory, '') = $3 RETURNING id)",
                              rest.Player, drawn->Memory, request.Memory)) {
        DrawInFrame(rest, request);  // he has drawn on another line meanwhile
        return Engine::Wire::Bytes();
      }
      Json items = Json::array();
      for (const auto& [item, quantity] : drawn->Items) items.push_back({{"Item", item}, {"Quantity", quantity}});
      return Engine::Wire::Encode(Backend::FunctionResult{.Result = {{"response", items}}});
    };
  };
  return {};
}

static Json DrawFromGacha(Call& call, const CheckedJson& arguments) {
  return DrawInFrame(call, {.Source = arguments["gachaId"].Name(),
                            .MustBeGacha = true,
                            .PlayerLevel = arguments["playerLevel"].Integer(),
                            .EncounterLevel = arguments["encounterLevel"].Integer()});
}
static const CloudFunction drawFromGachaFunction("drawFromGacha", &DrawFromGacha);

static Json DrawFromLootTableGroup(Call& call, const CheckedJson& arguments) {
  return DrawInFrame(call, {.Source = arguments["tableId"].Name()});
}
static const CloudFunction drawFromLootTableGroupFunction("drawFromLootTableGroup", &DrawFromLootTableGroup);

}  // namespace Server
