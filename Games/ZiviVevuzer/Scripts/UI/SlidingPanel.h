#pragma once

#include "Engine/Reactive/Event.h"
#include "Engine/Scene/Component.h"
#include "Engine/Tweens/TweenSlot.h"

namespace Corvalenta::ZiviVevuzer
{
// A part of the screen that slides in from below. Its node is active as long as any of it is visible.
class SlidingPanel : public Component
{
public:
    void Fields(FieldVisitor& visit) override;

    // False as soon as the panel begins to close.
    bool IsOpen() const { return _isOpen; }
    void Open();
    void Close();
    // Called when another panel opens in the same place.
    virtual void GiveWay() { Close(); }

    Event<> Opening;

private:
    Vector2 _offset{0, -1400}; // where the closed panel waits, relative to its open place
    float _openSeconds = 0.3f;
    Ease _openEase = Ease::OutQuad;

    TweenSlot _slide;
    bool _isOpen = false;
};
}
