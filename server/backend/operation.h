#pragma once

#include "server/backend/call.h"

namespace Server {

// Who may ask. Before the game's login, a client has only the ticket of the configuration title.
enum class Access { Anybody, AnyTicket, Players, Testers };
void CheckAccess(const Call& call, Access access);

// Makes a function the one that carries out its kind of request.
//
//   static const Operation consumeItemOperation(&ConsumeItem);
class Operation {
 public:
  template <class Request>
  explicit Operation(typename Request::Answer (*carryOut)(Call&, const Request&), Access access = Access::Players)
      : access_(access), carryOut_([carryOut](Call& call, Engine::Wire::ByteSpan request) {
          return Engine::Wire::Encode(carryOut(call, Engine::Wire::Decode<Request>(request)));
        }) {
    Register(Request::name);
  }
  static const Operation& Named(const std::string& name);  // refuses an unknown one

  bool NeedsTicket() const { return access_ != Access::Anybody; }
  Engine::Wire::Bytes CarryOut(Call& call, Engine::Wire::ByteSpan request) const;

 private:
  void Register(std::string_view name) const;

  Access access_;
  std::function<Engine::Wire::Bytes(Call&, Engine::Wire::ByteSpan)> carryOut_;
};

}  // namespace Server
