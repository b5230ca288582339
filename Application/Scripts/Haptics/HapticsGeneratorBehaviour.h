#pragma once

#include "Application/Scripts/Haptics/IHapticsController.h"
#include "Application/Scripts/Haptics/IHapticsGenerator.h"
#include "Engine/Scene/Component.h"

namespace Corvalenta::Application
{
// Lets a part of a screen make the device vibrate. Does nothing until the screen has called `Setup`.
class HapticsGeneratorBehaviour final : public Component, public IHapticsGenerator
{
public:
    void Setup(IHapticsController& hapticsController) override { _hapticsController = &hapticsController; }

    void LightFeedback() const { Call(&IHapticsController::LightFeedback); }
    void MediumFeedback() const { Call(&IHapticsController::MediumFeedback); }
    void HeavyFeedback() const { Call(&IHapticsController::HeavyFeedback); }

private:
    void Call(void (IHapticsController::*feedback)()) const
    {
        if (_hapticsController)
        {
            (_hapticsController->*feedback)();
        }
    }

    IHapticsController* _hapticsController = nullptr;
};
}
