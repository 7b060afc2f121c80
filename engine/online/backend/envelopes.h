#pragma once

#include <cstdint>
#include <string>
#include <vector>

#include "engine/online/backend/error.h"

// What travels on a line to the backend. The requests of one line are carried out in their order.
namespace Engine::Backend {

struct RequestEnvelope {
  uint32_t Number = 0;
  std::string Title{};
  std::string Ticket{};
  std::string Operation{};
  std::vector<uint8_t> Request{};
};

struct AnswerEnvelope {
  uint32_t Number = 0;
  Backend::Error Error{};  // its code is None when there is an answer
  std::vector<uint8_t> Answer{};
};

}  // namespace Engine::Backend
