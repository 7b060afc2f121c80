/*
 * Asks the backend to draw from gacha boxes and loot table groups, and keeps the list of boxes it
 * knows. FetchGachaData must have been answered before a box can be drawn, since DrawFromGacha
 * refuses an identifier that isn't in gachaData_; loot table groups have no such check. The forms
 * that return a task do the work and throw BackendFailure. The callback forms run them through
 * Tell, which turns the result or the failure into a call.
 */
#include "game/network/store/net_draws.h"

#include "engine/base/log.h"
#include "game/core/async/more_async.h"
#include "game/data/cells/table_converters.h"
#include "game/data/meta_data_manager_component.h"
#include "game/data/records/shops/gacha_data.h"
#include "game/network/client/cloud_answers.h"

namespace Game {

void NetDraws::FetchGachaData() {
  connection_.StartCloudFunctionRequest("fetchGachaData", Engine::Json::object(), [this](const auto& answer) {
    // Without a document or its rows, the boxes of the last fetch stay in place.
    const auto document = CloudAnswers::DocumentUnderResponse(answer.Result);
    if (!document) return;
    const Engine::Json rows = CloudAnswers::Member(*document, "GachaData");
    if (rows.is_null()) return Engine::Log::Error("FetchGachaData - No gacha data found on response !");

    Engine::Serializer serializer;
    RegisterTableConverters(serializer);
    serializer.SetContext(FindMetaData());
    gachaData_ = serializer.Read<decltype(gachaData_)>(rows);
    // GachaData dereferences the entries unchecked, so no null may stay in the list.
    std::erase(gachaData_, nullptr);
  });
}

std::shared_ptr<GachaData> NetDraws::GachaData(std::string_view id) const {
  for (const auto& gacha : gachaData_) {
    if (gacha->ID() == id || gacha->MetaID() == id) return gacha;
  }
  return nullptr;
}

bool NetDraws::IsGacha(const IOverridableData& item) const {
  return IsGacha(item.ID());
}

// An exception while reading one entry fails the whole draw, so no partial result gets out. An
// empty list fails as well.
static IBackendDraws::Results ReadDraw(const Backend::FunctionResult& answer) {
  IBackendDraws::Results results;
  try {
    for (const Engine::Json& entry : CloudAnswers::Member(answer.Result, "response")) {
      results.push_back({entry.at("Item"), entry.at("Quantity")});
    }
  } catch (const std::exception& error) {
    throw BackendFailure({.Message = error.what()});
  }
  if (results.empty()) throw BackendFailure({});
  return results;
}

Engine::Task<IBackendDraws::Results> NetDraws::DrawFromGacha(std::string gachaId, int playerLevel, int encounterLevel) {
  // The throw happens inside the coroutine, so it reaches the await in Tell, and there the
  // errorCallback, just as a failed request does.
  if (!IsGacha(gachaId)) throw BackendFailure({});
  const Engine::Json arguments = {
      {"gachaId", gachaId}, {"playerLevel", playerLevel}, {"encounterLevel", encounterLevel}};
  co_return ReadDraw(co_await connection_.AskCloudFunction("drawFromGacha", arguments));
}

Engine::Task<IBackendDraws::Results> NetDraws::DrawFromLootTableGroup(std::string tableId) {
  const Engine::Json arguments = {{"tableId", tableId}};
  co_return ReadDraw(co_await connection_.AskCloudFunction("drawFromLootTableGroup", arguments));
}

void NetDraws::DrawFromGacha(const std::string& gachaId, DrawCallback resultCallback, ErrorCallback errorCallback,
                             int playerLevel, int encounterLevel) {
  MoreAsync::FireAndForgetTask(
      Tell(DrawFromGacha(gachaId, playerLevel, encounterLevel), resultCallback, errorCallback));
}

void NetDraws::DrawFromLootTableGroup(const std::string& tableId, DrawCallback resultCallback,
                                      ErrorCallback errorCallback) {
  MoreAsync::FireAndForgetTask(Tell(DrawFromLootTableGroup(tableId), resultCallback, errorCallback));
}

Engine::Task<> NetDraws::Tell(Engine::Task<Results> draw, DrawCallback resultCallback, ErrorCallback errorCallback) {
  try {
    const Results results = co_await draw;
    // The callback runs inside the try, so a BackendFailure that it throws itself is also told to
    // errorCallback.
    if (resultCallback) resultCallback(results);
  } catch (const BackendFailure& failure) {
    if (errorCallback) errorCallback(failure.Error);
  }
}

}  // namespace Game
