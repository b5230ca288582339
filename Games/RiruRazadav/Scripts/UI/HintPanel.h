#pragma once

#include "Engine/Scene/Component.h"
#include "Engine/Tweens/TweenSlot.h"

namespace Corvalenta::RiruRazadav
{
// A hint that fades in and out. Belongs on the node of its `UIGroup`. `Show` does nothing if the hint is visible or
// appearing already, and `Hide` likewise. The hint takes no place before it appears.
class HintPanel final : public Component
{
public:
    void Fields(FieldVisitor& visit) override;

    void Show();
    void Hide();

private:
    float _delay = 0; // seconds before it fades in, unless it is still fading out
    bool _isWanted = false;
    TweenSlot _fade;
};
}
