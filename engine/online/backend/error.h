/*
 * Pairs a code for what went wrong with a message, and joins the two into one text.
 */
#pragma once

#include <string>

#include "engine/base/enumeration.h"

namespace Engine::Backend {

// The values are written out and have gaps, so a code added between two others leaves their
// numbers as they are.
GAME_ENUM(ErrorCode, None = 0, ConnectionError = 2, ServerIsOlder = 3, InvalidRequest = 1000, AccountNotFound = 1001,
          UnknownTitle = 1004, NotFound = 1047, NameNotAvailable = 1058, InsufficientFunds = 1059,
          NotAuthenticated = 1074, NotAllowed = 1089, LimitExceeded = 1100, InternalError = 1110,
          UnknownOperation = 1136, FunctionRefused = 1209)

struct Error {
  ErrorCode Code = ErrorCode::None;
  std::string Message{};

  std::string Report() const { return ToText(Code) + ": " + Message; }
};

}  // namespace Engine::Backend
