#pragma once

#include "Engine/Scene/Component.h"
#include "Shared/Scripts/WaypointGuide/IWaypointGuideController.h"

namespace Corvalenta::Shared
{
// A waypoint at the position of its node, which shows a marker in the world while it is active. The template is
// "Shared/Waypoint".
class WaypointGuideTarget final : public Component, public IWaypointGuideTarget
{
public:
    void Fields(FieldVisitor& visit) override;
    void OnCreated() override { _marker->SetActive(_isWaypointActive); }

    void Setup(const Stream<bool>& isActive) override;
    Vector3 Position() const override { return GetNode().Position(); }
    const ReadOnlyProperty<bool>& IsWaypointActive() const override { return _isWaypointActive; }

private:
    Ref<Node> _marker;
    Property<bool> _isWaypointActive{false};
};
}
