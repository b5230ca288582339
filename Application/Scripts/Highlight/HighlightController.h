/*
 * Declares the service behind the highlight interface. It keeps references to the two controllers
 * it works with, so both must outlive it, and it remembers the flags of the overlays it has opened
 * so that it can close them together.
 */
#pragma once

#include "Application/Scripts/Highlight/HighlightUI.h"
#include "Application/Scripts/Highlight/IHighlightController.h"
#include "Engine/Services/Service.h"

namespace Corvalenta::Application
{
class ITargetFrameRateController;
class IUIController;

class HighlightController final : public Service, public IHighlightController
{
public:
    HighlightController(ITargetFrameRateController& targetFrameRateController, IUIController& uiController)
        : _targetFrameRateController(targetFrameRateController), _uiController(uiController)
    {
    }

    Task<> HighlightFromIds(CancellationToken ct, std::vector<std::string> ids) override;
    Task<> Highlight(CancellationToken ct, std::vector<Ref<UIElement>> areas, Ref<UIElement> wayOut) override;
    void RemoveHighlight() override;

private:
    ITargetFrameRateController& _targetFrameRateController;
    IUIController& _uiController;

    // One flag per call of `Highlight` since the last removal. Setting it to false closes that
    // overlay.
    std::vector<std::shared_ptr<Property<bool>>> _openHighlights;
    // The elements of the latest call. All open overlays show these.
    std::shared_ptr<HighlightedAreas> _areas = std::make_shared<HighlightedAreas>();
};
}
