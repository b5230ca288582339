#pragma once

#include "Application/Scripts/UI/UIRoot.h"
#include "Engine/Content/Template.h"
#include "Shared/Scripts/WaypointGuide/CompassCrowd.h"
#include "Shared/Scripts/WaypointGuide/IWaypointGuideController.h"
#include "Shared/Scripts/WaypointGuide/WaypointGuideCompassUITarget.h"

#include <map>

namespace Corvalenta::Shared
{
// A screen with one marker for each active target. A game derives its own handle, which only names its template, one
// built on "Shared/CompassUI". It gives the handle to `SetupWaypointCompass`, and shows it after that.
class WaypointGuideCompassUIHandle : public Application::UIHandle, public IWaypointGuideCompass
{
public:
    // The showing ends with the game at the latest.
    explicit WaypointGuideCompassUIHandle(ICameraController& cameraController) : Cameras(cameraController) {}

    bool IsBlockingLowerUI() const override { return false; }
    void SetActiveTargets(std::shared_ptr<const WaypointTargets> targets) override
    {
        ActiveTargets = std::move(targets);
    }

    ICameraController& Cameras;
    std::shared_ptr<const WaypointTargets> ActiveTargets;
    // Compasses that are shown together are given the same one.
    std::shared_ptr<CompassCrowd> Crowd = std::make_shared<CompassCrowd>();
};

// Serves all handles that derive from the one above.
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
