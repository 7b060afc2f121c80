/*
 * Keeps the functions that the game can call by name, and runs them. Each CloudFunction enters
 * itself into a common map when it is constructed. ExecuteCloudFunction finds it there, takes the
 * receipt if there is one, and leaves the check of access and the translation of errors to Run.
 */
#include "server/functions/cloud_function.h"

#include <map>

namespace Server {

static std::map<std::string_view, const CloudFunction*>& AllCloudFunctions() {
  // A local static is made at the first call, so functions of other files can register in whatever
  // order their statics are initialized. The keys are views, so names must last as long as the
  // map, as literals do.
  static std::map<std::string_view, const CloudFunction*> functions;
  return functions;
}

CloudFunction::CloudFunction(std::string_view name, Body body, Access access)
    : name_(name), body_(body), access_(access) {
  AllCloudFunctions()[name] = this;
}

Backend::FunctionResult CloudFunction::Run(Call& call, const Engine::Json& arguments) const {
  // Asks for Players at most and stands outside the try, so a failure here keeps its own kind. If
  // only a higher right is missing, the check inside turns that into a script error.
  CheckAccess(call, std::min(access_, Access::Players));
  try {
    CheckAccess(call, access_);
    return {.Result = body_(call, CheckedJson(arguments, std::string(name_)))};
  } catch (const Refusal& refusal) {
    throw ScriptError(refusal.what());
  } catch (const Engine::JsonError& error) {
    throw ScriptError(error.what());
  }
}

// False for one that was handed in before.
static bool TakeReceipt(Call& call, const std::string& receipt) {
  constexpr int keptReceipts = 1000;
  CheckName(receipt, "A receipt");
  const auto taken = call.Database.Find(R"(
      INSERT INTO receipts VALUES ($1, $2, (SELECT COALESCE(MAX(place), 0) + 1 FROM receipts WHERE player = $1))
      ON CONFLICT DO NOTHING RETURNING place)",
                                        call.Player, receipt);
  if (!taken) return false;
  // Places count up for each player: at place 1001 this deletes place 1 and keeps the last 1000.
  call.Database.Run("DELETE FROM receipts WHERE player = $1 AND place <= $2", call.Player,
                    taken->Number(0) - keptReceipts);
  return true;
}

static Backend::FunctionResult ExecuteCloudFunction(Call& call, const Backend::ExecuteCloudFunction& request) {
  const auto function = AllCloudFunctions().find(request.FunctionName);
  if (function == AllCloudFunctions().end()) throw Refusal(ErrorCode::UnknownOperation, "There is no such function.");
  // A request that is sent again with the same receipt gets an empty result, and the function
  // doesn't run twice.
  if (!request.Receipt.empty() && !TakeReceipt(call, request.Receipt)) return {};
  return function->second->Run(call, request.Arguments);
}
// Open to any ticket, since Run checks the access of each function.
static const Operation executeCloudFunctionOperation(&ExecuteCloudFunction, Access::AnyTicket);

Engine::Json AsDocument(const std::string& name, Engine::Json document) {
  Engine::Json answer;
  answer["response"]["Data"][name] = std::move(document);
  return answer;
}

Engine::Json AsPlayerValue(const std::string& name, const Engine::Json& value) {
  Engine::Json answer;
  // The game gets the value as a text that contains JSON, not as an object.
  answer[name]["Value"] = Engine::PrintJson(value);
  return answer;
}

}  // namespace Server
