#pragma once

#include "Legacy/Scripts/Foundation/SingletonBehaviour.h"

namespace Corvalenta::Legacy
{
// Actions of the player that buttons in a scene can call.
class UIManager final : public SingletonBehaviour<UIManager>
{
public:
    void Boost();
};
}
