/*
 * Shows the feature's screen through the shared UI controller, and finishes when that controller's
 * task does.
 */
#include "Application/Scripts/ExampleFeatureName/ExampleFeatureNameController.h"

#include "Application/Scripts/UI/IUIController.h"

namespace Corvalenta::Application
{
Task<> ExampleFeatureNameController::ShowUI(CancellationToken ct)
{
    co_await _uiController.ShowUI(std::make_shared<ExampleFeatureNameUIHandle>(*this), ct);
}
}
