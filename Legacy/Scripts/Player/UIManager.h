#pragma once

#include "Legacy/Scripts/Foundation/SingletonBehaviour.h"

namespace Corvalenta::Legacy
{
// What buttons of a scene can ask of its player.
class UIManager final : public SingletonBehaviour<UIManager>
{
public:
    void Boost();
};
}
