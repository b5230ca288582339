#pragma once

#include "Engine/Services/Service.h"

#include <string>

namespace Corvalenta::Application
{
class IToastsController;
class SaveStateController;

// Tells the player when progress can no longer be saved, and when it is saved again.
class UnsavedProgressNotice final : public Service
{
public:
    UnsavedProgressNotice(SaveStateController& saveState, IToastsController& toasts);

private:
    void Show(std::string message);

    IToastsController& _toasts;
};
}
