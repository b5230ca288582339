#pragma once

#include "Legacy/Scripts/Foundation/SingletonBehaviour.h"

namespace Corvalenta::Legacy
{
// Actions of the player for buttons. No game uses it at present.
class UIManager final : public SingletonBehaviour<UIManager>
{
public:
    // Switches boosting on, or off again.
    void Boost();
};
}
