#pragma once

#include "Engine/Cameras/VirtualCamera.h"
#include "Engine/Core/Ref.h"
#include "Engine/Fields/Fields.h"
#include "Engine/Math/Color.h"
#include "Engine/Math/Vector.h"
#include "Engine/Reactive/Property.h"
#include "Engine/Reactive/Subscription.h"
#include "Engine/Scene/Component.h"
#include "Engine/Scene/Node.h"
#include "Games/GameHub/Scripts/Visitors/VisitorBehaviour.h"
#include "Utils/Scene/PlayerColliderTriggerBehaviour.h"
#include "Utils/Scope.h"

#include <optional>
#include <vector>

namespace Corvalenta::Shared
{
class ICameraController;
}

namespace Corvalenta::GameHub
{
// The furniture of a room in one style, with its seats and the spots that its game needs.
class RoomContent final : public Component
{
public:
    void Fields(FieldVisitor& visit) override;

    void Setup(bool isLeftSide);
    // `SetActiveVisuals` is for a room with a game, `SetInactiveVisuals` for one without.
    void SetActiveVisuals() const { Tint(_activeTint); }
    void SetInactiveVisuals() const { Tint(_inactiveTint); }

    const std::vector<Ref<VisitorSeatBehaviour>>& VisitorSeats() const { return _visitorSeats; }
    const ReadOnlyProperty<bool>& IsPlayerInGameZoneTrigger() const { return _gameZoneTrigger->IsPLayerInTrigger(); }
    Node& GameTooltipPosition() const { return *_gameTooltipPosition; }
    Vector3 GoIntoGamePosition() const { return _goIntoGamePosition->Position(); }
    Utils::Scope PushFocusGameCamera(Shared::ICameraController& cameras) const;

private:
    void UpdateGameOnEffect();
    void Tint(const std::optional<Color>& tint) const;

    std::vector<Ref<VisitorSeatBehaviour>> _visitorSeats;
    Ref<Node> _gameOnEffect; // shown while somebody sits in the room
    Ref<Utils::PlayerColliderTriggerBehaviour> _gameZoneTrigger;
    Ref<Node> _gameTooltipPosition;
    Ref<Node> _goIntoGamePosition;
    Ref<VirtualCamera> _gameFocusCamera;
    Ref<Node> _leftSideContent;
    Ref<Node> _rightSideContent;
    // Without a tint, the look does not change.
    std::optional<Color> _activeTint;
    std::optional<Color> _inactiveTint;
};
}
