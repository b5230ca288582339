#pragma once

#include "Application/Scripts/UI/UIRoot.h"
#include "Engine/Content/Template.h"
#include "Shared/Scripts/WaypointGuide/CompassCrowd.h"
#include "Shared/Scripts/WaypointGuide/IWaypointGuideController.h"
#include "Shared/Scripts/WaypointGuide/WaypointGuideCompassUITarget.h"

#include <map>

namespace Corvalenta::Shared
{
// A screen with one marker for each active target. A game derives its own handle from this class, which only returns
// the key of the game's template. That template is built on "Shared/CompassUI". The game passes the handle to
// `IWaypointGuideController::SetupWaypointCompass` first, and then to `ShowUI`.
class WaypointGuideCompassUIHandle : public Application::UIHandle, public IWaypointGuideCompass
{
public:
    // `cameraController` must exist until the screen has closed.
    explicit WaypointGuideCompassUIHandle(ICameraController& cameraController) : Cameras(cameraController) {}

    bool IsBlockingLowerUI() const override { return false; }
    void SetActiveTargets(std::shared_ptr<const WaypointTargets> targets) override
    {
        ActiveTargets = std::move(targets);
    }

    ICameraController& Cameras;
    std::shared_ptr<const WaypointTargets> ActiveTargets;
    // If several compass screens are shown together, the game gives them all the same crowd.
    std::shared_ptr<CompassCrowd> Crowd = std::make_shared<CompassCrowd>();
};

// The screen for all handles that derive from `WaypointGuideCompassUIHandle`.
class WaypointGuideCompassUIRoot : public Application::UIRoot<WaypointGuideCompassUIHandle>
{
public:
    void Fields(FieldVisitor& visit) override;

protected:
    void Init() override;
    bool HandleAndroidBackButton() override { return false; }

private:
    void AddMarker(const Ref<IWaypointGuideTarget>& target);
    void RemoveMarker(const Ref<IWaypointGuideTarget>& target);
    Task<> KeepClearOfMetaScreen();
    void KeepBelow(std::string_view elementId, const Ref<Node>& corner);

    Template<WaypointGuideCompassUITarget> _targetPrefab;
    Ref<Node> _targetContainer; // covers the screen
    CompassAreas _areas;

    std::map<Ref<IWaypointGuideTarget>, Ref<Node>> _targetInstances;
};
}
