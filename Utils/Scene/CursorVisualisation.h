#pragma once

#include "Engine/Scene/Component.h"

namespace Corvalenta
{
class ClipPlayer;
}

namespace Corvalenta::Utils
{
// A hand that shows where the finger is and how it presses, for films of the game.
class CursorVisualisation final : public Component
{
public:
    void Fields(FieldVisitor& visit) override;
    void OnCreated() override;

private:
    Ref<ClipPlayer> _cursorAnimation; // has clips for both movements
};
}
