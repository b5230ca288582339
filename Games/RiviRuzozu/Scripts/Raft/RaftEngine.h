#pragma once

#include "Engine/Content/Template.h"
#include "Engine/Reactive/Event.h"
#include "Engine/Reactive/Property.h"
#include "Engine/Scene/Component.h"
#include "Engine/Tasks/Task.h"
#include "Engine/Tweens/TweenSlot.h"
#include "Utils/Scope.h"

#include <functional>
#include <limits>
#include <optional>

namespace Corvalenta
{
class CameraDirector;
class VirtualCamera;
}

namespace Corvalenta::Shared
{
class ICameraController;
}

namespace Corvalenta::RiviRuzozu
{
class IRaft;
class IResource;
class RaftBehaviour;

// Creates rafts below its own node, and owns the camera that follows the player's. Belongs on a root node of the scene.
class RaftEngine final : public Component
{
public:
    Event<IResource*, IRaft*> ResourceCollision;

    void Fields(FieldVisitor& visit) override;
    void OnEnabled() override;
    void OnDisabled() override;

    // Creates a raft that has no pieces yet.
    IRaft& CreateRaft(Vector2 startPosition, const Stream<bool>& isGameplayPaused);
    static void SetRaftDirection(IRaft& raft, std::optional<Vector2> direction);
    // Follows the raft until the returned scope ends. The camera moves back as the raft grows.
    Utils::Scope ApplyFollowCamera(IRaft& raft, Shared::ICameraController& cameras);
    // `ShowFullSign` tells the player why his raft pushes under what it touches, unless he reads something else, has
    // just read it, or the camera is on its way to the raft. `ShowUnarmedSign` takes the place of that sign, and an
    // arrow leads to scrap. Each vanishes as soon as `isTrue` returns false, the texts after some
    // seconds at the latest.
    void ShowFullSign(IRaft& raft, std::function<bool()> isTrue);
    void ShowUnarmedSign(IRaft& raft, const std::function<bool()>& isTrue);
    // The raft of the last `ApplyFollowCamera`.
    IRaft* FollowedRaft() const { return _followedRaft.Get(); }

private:
    static Task<> KeepWhile(std::function<bool()> isTrue, Ref<Node> sign);
    void Zoom(int horizontalExpansion, int verticalExpansion);

    Template<RaftBehaviour> _raftPrefab;
    Template<Node> _fullSignPrefab;
    Template<Node> _unarmedSignPrefab;
    Template<Node> _scrapArrowPrefab;
    Ref<VirtualCamera> _followCamera;
    Ref<CameraDirector> _director;
    Vector3 _defaultCameraDistance{0, 8, -5.5f};
    float _cameraDistanceIncreasePerRaftPieceExpansion = 0.02f;
    float _cameraChangeDurationSeconds = 1;

    TweenSlot _currentFollowCameraTween;
    Ref<IRaft> _followedRaft;
    Ref<Node> _sign; // the text at the raft; there is never more than one
    double _lastFullSign = -std::numeric_limits<double>::infinity(); // time at which the sign was last shown
};
}
