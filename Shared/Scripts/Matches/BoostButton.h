#pragma once

#include "Engine/Scene/Component.h"
#include "Engine/UI/Image.h"
#include "Engine/UI/Text.h"

namespace Corvalenta::Shared
{
// The two looks of a button that buys seconds of a boost: ready, and counting down. Its template is
// "Shared/BoostButton".
class BoostButton final : public Component
{
public:
    void Fields(FieldVisitor& visit) override;

    // Adds to the seconds that are left, and draws their sum as a full ring. The countdown goes on while the button is
    // hidden.
    void AddTime(float seconds);
    // If a countdown is running, it ends in the next frame.
    void Stop() { _secondsLeft = 0; }

private:
    Task<> CountDown();
    void ShowLook(bool isActive);

    Ref<Node> _readyState;
    Ref<Node> _activeState;
    Ref<Image> _fill;
    Ref<Text> _timerText;

    float _secondsLeft = 0;
    float _totalSeconds = 0;
};
}
