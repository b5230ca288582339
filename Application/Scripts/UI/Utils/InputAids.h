#pragma once

#include "Engine/Scene/Component.h"

namespace Corvalenta
{
class Button;
class ScrollView;
}

namespace Corvalenta::Application
{
// Repeats the click of its button while a finger stays on it.
class HoldDownToTrigger final : public Component
{
public:
    void Fields(FieldVisitor& visit) override;
    void OnCreated() override;
    void OnDisabled() override { _isPressed = false; }
    void OnUpdate() override;

private:
    float _activationDelay = 0.6f; // before the time to the first repetition begins
    float _repeatRate = 0.5f;      // seconds

    Ref<Button> _button;
    bool _isPressed = false;
    double _elapsedTime = 0;
};

// Lets its scroll view begin anew at the other end when it glides past one.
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
