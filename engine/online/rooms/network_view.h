#pragma once

#include <optional>
#include <tuple>

#include "engine/online/rooms/network_value.h"
#include "engine/online/rooms/room_records.h"
#include "engine/scene/component.h"

namespace Engine {

class NetworkView;
class RoomClient;

// For the components beside a view, in their order.
class INetworkObserver : public virtual Referable {
 public:
  virtual void OnNetworkInstantiate(NetworkView&) {}  // on every peer, the owner's too, after OnCreated
  virtual void OnSerializeState(StateStream&) {}
  virtual void OnOwnershipRequest(NetworkView&, const RoomPlayer& /*requestingPlayer*/) {}  // for the owner to decide
  virtual void OnOwnershipTransferred(NetworkView&, const RoomPlayer& /*previousOwner*/) {}
};

// Buffered calls also reach players who join later. With All, the caller runs it too, inside the call.
enum class CallTarget { Others, OthersBuffered, All, AllBuffered };
enum class CallFrom { Anybody, Owner };

// Ties an object to its copies on the other devices of the room. Id and owner are known before any OnCreated.
// On an object that SharedObjects didn't make, it has the id 0, is the player's own and sends nothing.
//
//   view.Receive<&DoorComponent::Open>("Open", *this, CallFrom::Owner);   // in OnCreated
//   view.Call<&DoorComponent::Open>(CallTarget::OthersBuffered, angle);   // travels as "Open"
class NetworkView : public Component {
 public:
  NetworkView();

  bool IsStreaming = false;  // the owner sends OnSerializeState ten times a second; some may be left out on the way

  int Id() const { return id_; }
  RoomClient* Client() const;  // in whose room it is shared; none when it isn't, or no longer
  bool IsMine() const { return isMine_; }
  const RoomPlayer* Owner() const;               // of a room object, the master; none outside a room
  void TransferOwnership(const RoomPlayer& to);  // for the owner only
  void RequestOwnership();

  // Gives the method its name on the line, which other builds of the game know: keep its spelling. Every receiver of a
  // name gets its calls, for as long as it lives. The method's parameters are the call's arguments; a last one of the
  // type CallSender is told who called. A call that doesn't fit them is logged and ignored.
  template <auto Method, class Receiver>
  void Receive(std::string name, Receiver& receiver, CallFrom from = CallFrom::Anybody) {
    receivers_.push_back({{std::move(name), ParametersOf(Method)},
                          typeid(Tie<Method>),
                          from,
                          LifeWatch(&receiver),
                          Bind(Method, receiver)});
  }

  // Both are for methods that the same object receives.
  template <auto Method, class... Arguments>
  void Call(CallTarget target, const Arguments&... arguments) {
    if (const auto name = FindName(typeid(Tie<Method>))) CallWith(*name, target, ValuesFor(Method, arguments...));
  }
  template <auto Method>
  void Withdraw() {  // who joins from now on gets no buffered call of it; for the owner only
    if (const auto name = FindName(typeid(Tie<Method>))) WithdrawAll(*name);
  }

  struct Signature {
    std::string Name;
    std::vector<std::type_index> Parameters;
  };
  std::vector<Signature> ReceivedCalls() const;  // all that a peer can set off here

 private:
  friend class SharedObjects;
  using Values = std::span<const NetworkValue>;
  using Handler = std::function<void(Values, const CallSender&)>;
  template <auto Method>
  struct Tie {};
  struct Entry {
    Signature signature;
    std::type_index tie;
    CallFrom from;
    LifeWatch life;
    Handler handler;
  };
  // What the next view that is constructed is to be.
  struct Birth {
    RoomClient* client = nullptr;
    int id = 0;
    int owner = 0;
  };
  static Birth& NextBirth();

  template <class Result, class Class, class... Parameters>
  static std::vector<std::type_index> ParametersOf(Result (Class::*)(Parameters...)) {
    return {typeid(Parameters)...};
  }
  template <class Result, class Class, class... Parameters>
  static Handler Bind(Result (Class::*method)(Parameters...), std::type_identity_t<Class>& receiver) {
    return [method, &receiver](Values values, const CallSender& sender) {
      StateStream stream(std::vector(values.begin(), values.end()));
      bool isComplete = true;
      std::tuple<std::decay_t<Parameters>...> arguments{Take<std::decay_t<Parameters>>(stream, sender, isComplete)...};
      if (stream.Left() > 0) throw NetworkValueError("There are too many arguments.");
      if (isComplete) std::apply([&](auto&... each) { (void)(receiver.*method)(each...); }, arguments);
    };
  }
  template <class T>
  static T Take(StateStream& stream, const CallSender& sender, bool& isComplete) {
    if constexpr (std::is_same_v<T, CallSender>) {
      return sender;
    } else {
      T value = stream.Read<T>();
      if constexpr (requires { typename T::element_type; }) isComplete = isComplete && value;
      return value;
    }
  }

  // As the method's own parameters, into which the arguments turn as in a plain call.
  template <class Result, class Class, class... Parameters, class... Arguments>
  static std::vector<NetworkValue> ValuesFor(Result (Class::*method)(Parameters...), const Arguments&... arguments) {
    if constexpr (sizeof...(Arguments) < sizeof...(Parameters)) {
      return ValuesFor(method, arguments..., CallSender());
    } else {
      const std::tuple<std::decay_t<Parameters>...> converted = {arguments...};
      std::vector<NetworkValue> values;
      const auto add = [&]<class T>(const T& value) {
        if constexpr (!std::is_same_v<T, CallSender>) values.push_back(ToNetworkValue(value));
      };
      std::apply([&](const auto&... each) { (add(each), ...); }, converted);
      return values;
    }
  }

  std::optional<std::string> FindName(const std::type_info& tie) const;
  void WithdrawAll(std::string_view name);
  void CallWith(std::string_view name, CallTarget target, const std::vector<NetworkValue>& arguments);
  void Deliver(std::string_view name, Values arguments, const CallSender& sender);
  void HearOwnershipRequest(const CallSender& sender);
  void TellObservers(const std::function<void(INetworkObserver&)>& call);

  Ref<RoomClient> client_;  // none when it isn't shared, or no longer
  int id_ = 0;
  int owner_ = 0;
  bool isMine_ = true;
  std::vector<Entry> receivers_;
};

}  // namespace Engine
