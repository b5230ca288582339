#pragma once

#include "Engine/Scene/Component.h"

namespace Corvalenta
{
class Button;
class ScrollView;
}

namespace Corvalenta::Application
{
// Repeats the click of the button on the same node while a finger stays on it. No template uses it at present.
class HoldDownToTrigger final : public Component
{
public:
    void Fields(FieldVisitor& visit) override;
    void OnCreated() override;
    void OnDisabled() override { _isPressed = false; }
    void OnUpdate() override;

private:
    float _activationDelay = 0.6f; // seconds before the first `_repeatRate` begins
    float _repeatRate = 0.5f;      // seconds

    Ref<Button> _button;
    bool _isPressed = false;
    double _elapsedTime = 0;
};

// Makes a scroll view endless: if it glides past one end, it continues at the other.
class InfiniteScrollRect final : public Component
{
public:
    void Fields(FieldVisitor& visit) override;
    void OnCreated() override;

private:
    void Wrap(const Vector2& position);

    bool _wrapsWhileDragged = false; // for a view whose two ends look the same

    Ref<ScrollView> _scrollRect;
};
}
