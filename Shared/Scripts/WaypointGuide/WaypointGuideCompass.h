#pragma once

#include "Engine/Scene/Component.h"
#include "Shared/Scripts/WaypointGuide/IWaypointGuideController.h"

namespace Corvalenta::Shared
{
// A needle in the world that points to the target which has been active longest, and disappears when that is near. The
// template is "Shared/CompassNeedle".
class WaypointGuideCompass final : public Component, public IWaypointGuideCompass
{
public:
    void Fields(FieldVisitor& visit) override;

    void SetActiveTargets(std::shared_ptr<const WaypointTargets> targets) override { _targets = std::move(targets); }
    void OnUpdate() override;

private:
    void SetHidden(bool isHidden);

    Ref<Node> _compassNeedle; // a node below this one, pointing along its forward axis
    // Two distances, so that the needle does not flicker when the player stands at the edge.
    float _hideDistance = 2.5f;
    float _showDistance = 3;

    std::shared_ptr<const WaypointTargets> _targets;
    bool _hidden = false;
};
}
