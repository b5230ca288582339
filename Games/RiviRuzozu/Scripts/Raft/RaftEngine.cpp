/*
 * Creates rafts in the scene, passes on what they touch, and runs the camera and the signs for the
 * followed raft. While the component is enabled, it also narrows down which physics layers touch.
 * After `ApplyFollowCamera`, the raft's events drive the zoom and the shaking. Both texts share
 * `_sign`, and a `KeepWhile` task removes a sign when its condition fails.
 */
#include "Games/RiviRuzozu/Scripts/Raft/RaftEngine.h"

#include "Engine/Cameras/CameraDirector.h"
#include "Engine/Cameras/VirtualCamera.h"
#include "Engine/Fields/Fields.h"
#include "Engine/Physics/Physics.h"
#include "Engine/Tasks/Waits.h"
#include "Engine/Time/Clock.h"
#include "Games/RiviRuzozu/Scripts/Raft/RaftBehaviour.h"
#include "Games/RiviRuzozu/Scripts/Raft/RaftDrive.h"
#include "Games/RiviRuzozu/Scripts/Sea.h"
#include "Shared/Scripts/Camera/ICameraController.h"

#include <algorithm>

namespace Corvalenta::RiviRuzozu
{
namespace
{
// The physics layers of this game. The templates use the same numbers.
enum Layer
{
    Hull = 16, // rafts, and everything that stops them
    HitBox = 17,
    Reach = 18,
    Detector = 19,
    Ball = 20,
    Floating = 21,
    HomeZone = 22,
    NoSwim = 23,
};

// By default, all layers touch each other. While this game runs, two of its own layers touch only if they are
// `partners`.
void SetStrangersTouch(bool doTouch)
{
    for (int one = Hull; one <= NoSwim; ++one)
    {
        // Starting at `one` visits each pair once and includes a layer with itself: 36 pairs for 8
        // layers.
        for (int other = one; other <= NoSwim; ++other)
        {
            Physics::Current().SetLayersTouch(one, other, doTouch);
        }
    }
    const std::pair<Layer, Layer> partners[] = {
        {Hull, Hull}, {HitBox, Reach}, {HitBox, Ball}, {Detector, Floating}, {Detector, HomeZone}};
    // Must follow the loop, which would otherwise switch the partners off again.
    for (const auto& [one, other] : partners)
    {
        Physics::Current().SetLayersTouch(one, other, true);
    }
}
}

COMPONENT(RaftEngine, Component, _raftPrefab, _fullSignPrefab, _unarmedSignPrefab, _scrapArrowPrefab, _followCamera,
          _director, _defaultCameraDistance, _cameraDistanceIncreasePerRaftPieceExpansion, _cameraChangeDurationSeconds)

void RaftEngine::OnEnabled()
{
    SetStrangersTouch(false);
}

void RaftEngine::OnDisabled()
{
    SetStrangersTouch(true);
}

IRaft& RaftEngine::CreateRaft(Vector2 startPosition, const Stream<bool>& isGameplayPaused)
{
    RaftBehaviour& raft = _raftPrefab.Instantiate(GetNode(), {FromSea(startPosition)});
    raft.Setup([this, &raft](IResource& resource) { ResourceCollision.Raise(&resource, &raft); }, isGameplayPaused);
    return raft;
}

void RaftEngine::SetRaftDirection(IRaft& raft, std::optional<Vector2> direction)
{
    if (auto* const drive = raft.Center().Get<RaftDrive>())
    {
        drive->SetMoveInput(direction);
    }
}

Utils::Scope RaftEngine::ApplyFollowCamera(IRaft& raft, Shared::ICameraController& cameras)
{
    Utils::Scope pushed = cameras.PushCamera(*_followCamera);
    _followedRaft = raft;
    raft.AttachToCameraAsFollowTarget(*_followCamera);
    // The offset is set before `Snap`, so that the camera jumps straight to its place instead of
    // travelling there.
    _followCamera->SetFollowOffset(_defaultCameraDistance);
    _followCamera->Snap();

    raft.Events().RaftPieceExpansionUpdated.Subscribe(this, &RaftEngine::Zoom);
    const auto shake = [this] { _director->Shake(0.15f, 0.25f); };
    raft.Events().RaftPieceDestroyed.Subscribe(this, shake);
    raft.Events().CannonDestroyed.Subscribe(this, shake);
    return pushed;
}

void RaftEngine::ShowFullSign(IRaft& raft, std::function<bool()> isTrue)
{
    constexpr double secondsBetweenSigns = 20;
    // `_lastFullSign` starts at minus infinity, so the first sign does not have to wait. After a
    // sign at second 5, the next can come at second 25. A refused call does not restart the wait.
    const bool isNew = GetClock().Now() >= _lastFullSign + secondsBetweenSigns;
    if (isNew && !_sign && _director->LiveCamera() == _followCamera.Get() && !_director->IsBlending())
    {
        _lastFullSign = GetClock().Now();
        _sign = _fullSignPrefab.Instantiate(raft.Center());
        KeepWhile(std::move(isTrue), _sign).Forget();
    }
}

void RaftEngine::ShowUnarmedSign(IRaft& raft, const std::function<bool()>& isTrue)
{
    if (_sign)
    {
        // The `KeepWhile` of the older sign finds its `Ref` empty and ends by itself.
        Destroy(*_sign);
    }
    _sign = _unarmedSignPrefab.Instantiate(raft.Center());
    KeepWhile(isTrue, _sign).Forget();
    KeepWhile(isTrue, _scrapArrowPrefab.Instantiate(raft.Center())).Forget();
}

Task<> RaftEngine::KeepWhile(std::function<bool()> isTrue, Ref<Node> sign)
{
    // `isTrue` and `sign` are parameters by value, so they live in the coroutine and the lambda
    // can refer to them across the wait.
    co_await WaitUntil([&] { return !sign || !isTrue(); });
    // The wait also ends when the sign is already gone.
    if (sign)
    {
        Destroy(*sign);
    }
}

void RaftEngine::Zoom(int horizontalExpansion, int verticalExpansion)
{
    // Adds to the default offset and not to the current one, so repeated calls do not add up. With
    // 0.02 per unit, expansions of 3 and 5 move the camera 0.02 * 5 = 0.1 further out in the
    // default direction.
    const float further = _cameraDistanceIncreasePerRaftPieceExpansion *
                          static_cast<float>(std::max(horizontalExpansion, verticalExpansion));
    const Vector3 offset = _defaultCameraDistance + Normalized(_defaultCameraDistance) * further;

    const auto get = [this] { return _followCamera->FollowOffset(); };
    const auto set = [this](const Vector3& value) { _followCamera->SetFollowOffset(value); };
    _currentFollowCameraTween = TweenValue(*this, get, set, offset, _cameraChangeDurationSeconds).Eased(Ease::Linear);
}
}
