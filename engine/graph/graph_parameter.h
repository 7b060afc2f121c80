#pragma once

#include "engine/graph/blackboard.h"
#include "engine/graph/graph_task.h"

namespace Engine {

// A setting of a task. The graph's file makes it a constant or binds it to a variable, which is then read and written
// each time:
//
//   class CollectItem : public ActionTask {
//     GraphParameter<std::string> ItemID;
//     GraphParameter<int> Quantity = 1;
//   };
//
// It is described like any other member: .Field<&CollectItem::ItemID>("ItemID").
template <class T>
class GraphParameter {
 public:
  GraphParameter() = default;
  template <std::convertible_to<T> U>
  GraphParameter(U&& constant) : constant_(std::forward<U>(constant)) {}

  // A variable that isn't there, or has no value yet, leaves the default.
  T Get() const {
    if (IsBound()) return task_->Blackboard().Get<T>(variable_, constant_);
    if (child_.IsNone()) return constant_;
    return FromGraphValue<T>::Convert(WithChildrenOf(task_->Object(), child_)).value_or(constant_);
  }
  void Set(T value) {
    if (IsBound()) {
      task_->Blackboard().Set(variable_, std::move(value));
    } else {
      constant_ = std::move(value);
      child_ = {};
    }
  }

 private:
  template <class U>
  friend class GraphParameterTypeOf;
  bool IsBound() const { return !variable_.empty(); }

  T constant_{};
  std::string variable_;
  Value child_;
  const GraphTask* task_ = nullptr;  // that it is a member of
};

// How the reader of graphs sees a parameter.
class GraphParameterType : public Type {
 public:
  using Type::Type;
  TypeKind Kind() const override { return TypeKind::Other; }
  virtual const Type& ConstantType() const = 0;
  virtual void* Constant(void* parameter) const = 0;
  virtual void Bind(void* parameter, const GraphTask& task, std::string variable) const = 0;
  virtual void NameChild(void* parameter, const GraphTask& task, Value child) const = 0;
};

template <class T>
class GraphParameterTypeOf final : public Detail::TypeBase<GraphParameter<T>, GraphParameterType> {
  using Base = Detail::TypeBase<GraphParameter<T>, GraphParameterType>;
  const Type& ConstantType() const override { return TypeOf<T>(); }
  void* Constant(void* parameter) const override { return &Base::As(parameter).constant_; }
  void Bind(void* parameter, const GraphTask& task, std::string variable) const override {
    Base::As(parameter).task_ = &task;
    Base::As(parameter).variable_ = std::move(variable);
  }
  void NameChild(void* parameter, const GraphTask& task, Value child) const override {
    Base::As(parameter).task_ = &task;
    Base::As(parameter).child_ = std::move(child);
  }
};

template <class T>
struct Detail::TypeFor<GraphParameter<T>> {
  using type = GraphParameterTypeOf<T>;
};

}  // namespace Engine
