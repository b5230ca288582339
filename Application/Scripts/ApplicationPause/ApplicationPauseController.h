/*
 * Declares the service that keeps the focus of the application as an observable value.
 */
#pragma once

#include "Application/Scripts/ApplicationPause/IApplicationPauseController.h"
#include "Engine/Services/Service.h"

namespace Corvalenta::Application
{
class ApplicationPauseController final : public Service, public IApplicationPauseController
{
public:
    /* Callers can read the value but not set it. */
    const ReadOnlyProperty<bool>& IsFocused() const override { return _isFocused; }
    void Setup() override;

private:
    Property<bool> _isFocused{true};
};
}
