#pragma once

#include "Legacy/Scripts/Foundation/SingletonBehaviour.h"

namespace Corvalenta::Legacy
{
class Joystick;

// The joysticks of a scene.
class Joysticks final : public SingletonBehaviour<Joysticks>
{
public:
    void Fields(FieldVisitor& visit) override;

    Joystick& Move() const { return *_move; }
    // Null in scenes without shooting.
    Joystick* Shoot() const { return _shoot.Get(); }

private:
    Ref<Joystick> _move;
    Ref<Joystick> _shoot;
};
}
