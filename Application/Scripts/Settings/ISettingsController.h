#pragma once

#include "Engine/Tasks/Task.h"

namespace Corvalenta::Application
{
// The player's settings. Each change is saved and applied at once.
class ISettingsController
{
public:
    virtual void ApplyCurrentSettings() = 0;
    virtual Task<> ShowSettingsUI(CancellationToken ct) = 0;
    virtual void SetHapticsEnabled(bool isOn) = 0;
    virtual void SetSoundsEnabled(bool isOn) = 0;
    virtual bool AreHapticsEnabled() const = 0;
    virtual bool AreSoundsEnabled() const = 0;

protected:
    ~ISettingsController() = default;
};
}
