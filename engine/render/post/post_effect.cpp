/*
 * Parameters enter themselves in their effect's list, through which all can be overridden at once.
 */
#include "engine/render/post/post_effect.h"

namespace Engine {

PostParameterBase::PostParameterBase(PostEffect& owner) {
  owner.parameters_.push_back(this);
}

void PostEffect::SetAllOverridden(bool isOverridden) {
  for (PostParameterBase* parameter : parameters_) parameter->IsOverridden = isOverridden;
}

}  // namespace Engine
