#pragma once

#include "Engine/Scene/Component.h"

namespace Corvalenta
{
class ParticleEmitter;
}

namespace Corvalenta::Shared
{
// Somebody who returns the player's hello, with hearts and, if he can, with a clip.
class Greeter final : public Component
{
public:
    // All who are in sight.
    static void ReturnHello();

    void Fields(FieldVisitor& visit) override;

private:
    void Answer();

    Ref<ParticleEmitter> _hearts;
    std::string _clip; // of the ClipPlayer beside it
};
}
