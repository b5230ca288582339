/*
 * Declares a controller that opens its screen and is also the receiver of the screen's callbacks.
 */
#pragma once

#include "Application/Scripts/ExampleFeatureName/ExampleFeatureNameUI.h"
#include "Application/Scripts/ExampleFeatureName/IExampleFeatureNameController.h"
#include "Engine/Services/Service.h"

namespace Corvalenta::Application
{
class IUIController;

class ExampleFeatureNameController final : public Service,
                                           public IExampleFeatureNameController,
                                           public ExampleFeatureNameUIHandle::ICallbacks
{
public:
    explicit ExampleFeatureNameController(IUIController& ui) : _uiController(ui) {}

    /* The handle that is shown refers back to this controller, which therefore has to outlive the
       handle. */
    Task<> ShowUI(CancellationToken ct) override;

private:
    IUIController& _uiController;
};
}
