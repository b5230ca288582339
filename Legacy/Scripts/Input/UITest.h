#pragma once

#include "Engine/Input/Input.h"

#include <algorithm>

namespace Corvalenta::Legacy::UITest
{
// The world does not answer a finger that is.
inline bool IsPointerOverUIElement()
{
    return std::ranges::any_of(Engine::Current().Get<Input>().Fingers(), &Finger::IsOverUI);
}
}
