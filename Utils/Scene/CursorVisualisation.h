#pragma once

#include "Engine/Scene/Component.h"

namespace Corvalenta
{
class ClipPlayer;
class UIElement;
}

namespace Corvalenta::Utils
{
// Shows a hand at the place of the finger, with animations for pressing and lifting. For videos of the
// game; its scenes do not contain it.
class CursorVisualisation final : public Component
{
public:
    using Companions = WithCompanions<UIElement>;

    void Fields(FieldVisitor& visit) override;
    void OnCreated() override;

private:
    Ref<ClipPlayer> _cursorAnimation; // has clips for pressing and lifting
};
}
