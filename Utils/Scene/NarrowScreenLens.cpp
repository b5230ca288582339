/*
 * Widens the lens that a virtual camera has at creation, again from that lens whenever the screen
 * changes its size.
 */
#include "Utils/Scene/NarrowScreenLens.h"

#include "Engine/Fields/Fields.h"
#include "Engine/Window/Screen.h"

#include <algorithm>
#include <cmath>

namespace Corvalenta::Utils
{
namespace
{
constexpr float UsualAspect = 9.0f / 16;
constexpr float MostWidening = 1.4f; // enough for a screen of 9:22

CameraLens Widened(CameraLens lens, float aspect)
{
    // A screen of 9:18 gives 0.5625 / 0.5 = 1.125; from 9:16 upwards the factor stays 1.
    const float factor = std::clamp(UsualAspect / aspect, 1.0f, MostWidening);
    // The visible width grows with the tangent of half the angle, not with the angle.
    lens.FieldOfView = 2 * glm::degrees(std::atan(factor * std::tan(glm::radians(lens.FieldOfView) / 2)));
    lens.HalfHeight *= factor;
    return lens;
}
}

COMPONENT(NarrowScreenLens, Component)

void NarrowScreenLens::OnCreated()
{
    // `usual` is captured once; widening the camera's present lens would pile up the factors.
    Screen::Current().Size.Subscribe(this, [this, usual = Get<VirtualCamera>()->Lens()]
                                     { Get<VirtualCamera>()->SetLens(Widened(usual, Screen::Current().Aspect())); });
}
}
