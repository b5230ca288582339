#pragma once

#include "Engine/Scene/Component.h"

namespace Corvalenta
{
class ParticleEmitter;
}

namespace Corvalenta::Shared
{
// A character that answers when the player says hello: with hearts, and with an animation if it has a `ClipPlayer`.
class Greeter final : public Component
{
public:
    // Lets every active greeter in the loaded scenes answer.
    static void ReturnHello();

    void Fields(FieldVisitor& visit) override;

private:
    void Answer();

    Ref<ParticleEmitter> _hearts;
    std::string _clip; // played by the `ClipPlayer` on the same node
};
}
