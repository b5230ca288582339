#pragma once

#include "Engine/Scene/Component.h"

namespace Corvalenta::Legacy
{
// Boosts the player while the button of this node or the key C is held. No game uses it at present.
class ButtonEvents final : public Component
{
public:
    void OnUpdate() override;
};
}
