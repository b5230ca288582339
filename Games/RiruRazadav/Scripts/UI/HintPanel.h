#pragma once

#include "Engine/Scene/Component.h"
#include "Engine/Tweens/TweenSlot.h"

namespace Corvalenta::RiruRazadav
{
// A hint that fades in and out, on the node of its `UIGroup`. Asking for what is under way changes nothing.
class HintPanel final : public Component
{
public:
    void Fields(FieldVisitor& visit) override;

    void Show();
    void Hide();

private:
    float _delay = 0; // before it fades in
    bool _isWanted = false;
    TweenSlot _fade;
};
}
