#pragma once

#include <deque>
#include <functional>
#include <string_view>
#include <vector>

#include "engine/scene/component.h"
#include "game/input/input_action.h"

namespace Game {

class IBindableInput : public virtual Engine::Referable {
 public:
  using ValueSetter = std::function<void(float)>;

  virtual void Commit() = 0;
  // Each call makes a new writer. Of what the writers of an action wrote, a commit takes the strongest. The setter
  // does nothing when no action has that name, or when the action is gone.
  virtual ValueSetter GetValueSetter(std::string_view valueName) = 0;
};

// Owns actions and the axes that are made of them, and commits them in that order.
class GameInput : public IBindableInput {
 public:
  InputAction& CreateInputAction(std::string name);
  InputActionAxis& CreateInputAxisAction(InputAction& negative, InputAction& positive);
  InputActionDoubleAxis& CreateInputDoubleAxisAction(InputAction& xNegative, InputAction& xPositive,
                                                     InputAction& yNegative, InputAction& yPositive);
  ValueSetter GetValueSetter(std::string_view valueName) override;
  void Commit() override;
  void Reset();

 private:
  class InputActionMultiplexer : public Engine::Referable {
   public:
    explicit InputActionMultiplexer(std::string name) : InputAction(std::move(name)) {}

    Game::InputAction InputAction;

    void AddValue(int sourceId, float value);
    void Commit();
    void Reset();

   private:
    struct SourceValue {
      int SourceId;
      float Value;
    };
    std::vector<SourceValue> valueBuffer_;  // in the order of the first writes since the last commit
  };

  std::deque<InputActionMultiplexer> multiplexedInputActions_;
  std::deque<InputActionAxis> inputActionAxis_;
  std::deque<InputActionDoubleAxis> inputActionDoubleAxis_;
  int uniqueId_ = 0;
};

// The base of the controls of whatever acts in a scene.
class GameInputComponent : public Engine::Component, public GameInput {};

}  // namespace Game
