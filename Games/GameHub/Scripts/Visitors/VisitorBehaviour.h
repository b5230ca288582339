#pragma once

#include "Application/Scripts/CharacterVisuals/PlayerCharacterVisuals.h"
#include "Engine/Core/Ref.h"
#include "Engine/Fields/Fields.h"
#include "Engine/Math/Pose.h"
#include "Engine/Math/Vector.h"
#include "Engine/Navigation/NavigationAgent.h"
#include "Engine/Reactive/Property.h"
#include "Engine/Scene/Component.h"
#include "Engine/Scene/Node.h"
#include "Engine/Tasks/Cancellation.h"
#include "Engine/Tasks/Task.h"
#include "Engine/Tweens/NodeTweens.h"
#include "Games/GameHub/Scripts/Model/HouseState.h"

namespace Corvalenta::GameHub
{
// The figure of a guest, which walks on the house's navigation surface.
class VisitorBehaviour final : public Component
{
public:
    void Fields(FieldVisitor& visit) override;

    // The figure is invisible until its visuals have been given an avatar.
    Application::PlayerCharacterVisuals& Visuals() const { return *_visuals; }

    // A visitor who is at `destination` already does not move.
    Task<> MoveTo(Vector3 destination, CancellationToken ct);
    Task<> MoveToAndSit(Pose seat, CancellationToken ct);

private:
    bool HasArrived() const { return _agent->RemainingDistance() <= _agent->StoppingDistance(); }

    Ref<Application::PlayerCharacterVisuals> _visuals;
    Ref<NavigationAgent> _agent;
};

// A seat for one guest. It must lie within 1 unit of the navigation surface, or its guest never finds the way out.
class VisitorSeatBehaviour final : public Component
{
public:
    void Fields(FieldVisitor& visit) override;

    // Null while the seat is free.
    const VisitorState* AssignedVisitor() const { return _assignedVisitor; }
    const ReadOnlyProperty<bool>& HasVisitorSitting() const { return _hasVisitorSitting; }

    void AssignVisitor(const VisitorState& visitor) { _assignedVisitor = &visitor; }
    Task<> MoveAndSeatVisitor(VisitorBehaviour& visitor, CancellationToken ct) const;
    void HandleVisitorSitDown() { _hasVisitorSitting.Set(true); }
    void ReleaseVisitor();

private:
    Ref<Node> _visitorSlotTransform;

    const VisitorState* _assignedVisitor = nullptr;
    Property<bool> _hasVisitorSitting{false};
};

class VisitorDeskBehaviour final : public Component
{
public:
    void Fields(FieldVisitor& visit) override;

    Vector3 GetQueuePosition(int index) const;

private:
    Ref<Node> _queueStartLocation;
    Vector3 _queueOffsetPerVisitor{0};
};
}
