#pragma once

#include "server/backend/operation.h"

namespace Server {

// Makes a function one that the game can call by this name. What it refuses, and arguments that don't fit, reach the
// game as a script error.
class CloudFunction {
 public:
  using Body = Engine::Json (*)(Call&, const CheckedJson& arguments);
  CloudFunction(std::string_view name, Body body, Access access = Access::Players);

  Backend::FunctionResult Run(Call& call, const Engine::Json& arguments) const;

 private:
  std::string_view name_;
  Body body_;
  Access access_;
};

// The two forms in which the game expects a document, and what it has stored for a player.
Engine::Json AsDocument(const std::string& name, Engine::Json document);
Engine::Json AsPlayerValue(const std::string& name, const Engine::Json& value);

}  // namespace Server
