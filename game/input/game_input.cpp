/*
 * Gathers what several writers send to named actions and brings it into force at a commit. A
 * setter only buffers its value under its own number; Commit picks one buffered value per action,
 * commits the action and then lets the axes read the results. Actions and axes live in deques,
 * whose growth at the end leaves the references handed out by the Create methods valid.
 */
#include "game/input/game_input.h"

#include <algorithm>
#include <cmath>

#include "engine/base/find.h"

namespace Game {

InputAction& GameInput::CreateInputAction(std::string name) {
  return multiplexedInputActions_.emplace_back(std::move(name)).InputAction;
}

InputActionAxis& GameInput::CreateInputAxisAction(InputAction& negative, InputAction& positive) {
  return inputActionAxis_.emplace_back(negative, positive);
}

InputActionDoubleAxis& GameInput::CreateInputDoubleAxisAction(InputAction& xNegative, InputAction& xPositive,
                                                              InputAction& yNegative, InputAction& yPositive) {
  return inputActionDoubleAxis_.emplace_back(xNegative, xPositive, yNegative, yPositive);
}

IBindableInput::ValueSetter GameInput::GetValueSetter(std::string_view valueName) {
  // The name is looked up once, here, so an action created later is not reached by this setter.
  const Engine::Ref<InputActionMultiplexer> multiplexer = Engine::FirstOrNone(
      multiplexedInputActions_, [valueName](const auto& any) { return any.InputAction.Name == valueName; });
  return [multiplexer, sourceId = ++uniqueId_](float value) {
    if (multiplexer) multiplexer->AddValue(sourceId, value);
  };
}

void GameInput::Commit() {
  for (InputActionMultiplexer& multiplexer : multiplexedInputActions_) multiplexer.Commit();
  for (InputActionAxis& axis : inputActionAxis_) axis.Commit();
  for (InputActionDoubleAxis& axes : inputActionDoubleAxis_) axes.Commit();
}

void GameInput::Reset() {
  for (InputActionMultiplexer& multiplexer : multiplexedInputActions_) multiplexer.Reset();
  for (InputActionAxis& axis : inputActionAxis_) axis.Reset();
  for (InputActionDoubleAxis& axes : inputActionDoubleAxis_) axes.Reset();
}

void GameInput::InputActionMultiplexer::AddValue(int sourceId, float value) {
  const auto written = std::ranges::find(valueBuffer_, sourceId, &SourceValue::SourceId);
  // A writer counts once per commit, with its latest value, so a 0 can take back its earlier 1.
  if (written == valueBuffer_.end()) return valueBuffer_.push_back({sourceId, value});
  written->Value = value;
}

void GameInput::InputActionMultiplexer::Commit() {
  // With nothing written the action keeps its value, so a release has to be written as 0. Of 0.3
  // and -0.8 the result is -0.8, sign included.
  if (!valueBuffer_.empty()) {
    InputAction.SetValue(std::ranges::max(valueBuffer_, {}, [](SourceValue any) { return std::abs(any.Value); }).Value);
    valueBuffer_.clear();
  }
  InputAction.Commit();
}

void GameInput::InputActionMultiplexer::Reset() {
  valueBuffer_.clear();
  InputAction.Reset();
}

}  // namespace Game
