#pragma once

#include "engine/animation/pose.h"
#include "engine/ui/canvas/canvas_group.h"
#include "engine/ui/graphics/image.h"

// What clips can change on a canvas, beside the moves, turns and scales of its objects.
namespace Engine::UiProperty {

inline constexpr AnimatedProperty groupAlpha{
    [](GameObject& object) -> Component* { return object.Get<CanvasGroup>(); },
    [](Component& group) { return static_cast<CanvasGroup&>(group).Alpha; },
    [](Component& group, float alpha) { static_cast<CanvasGroup&>(group).Alpha = alpha; }};

inline constexpr AnimatedProperty opacity{
    [](GameObject& object) -> Component* { return object.Get<Graphic>(); },
    [](Component& graphic) { return static_cast<Graphic&>(graphic).Opacity; },
    [](Component& graphic, float value) { static_cast<Graphic&>(graphic).Opacity = value; }};

inline constexpr AnimatedProperty fill = AnimatedProperty::Of<Image, &Image::FillAmount, &Image::SetFillAmount>();

}  // namespace Engine::UiProperty
