/*
 * Flies the transition cameras by playing clips and waiting on timers. Each flight applies its
 * camera, starts a clip and suspends for a time. Meanwhile the clip's events come in through
 * OnClipEvent, which shows layers, moves the camera's parent and switches the backdrop. Setup has
 * to come before a flight, since the flights use the camera controller without a check.
 */
#include "Games/Home/Scripts/Cameras/TransitionEngine.h"

#include "Engine/Core/Log.h"
#include "Engine/Physics/PhysicsTypes.h"
#include "Engine/Tasks/Waits.h"
#include "Engine/Tweens/Easing.h"
#include "Engine/Tweens/Tween.h"

#include <functional>
#include <optional>
#include <string>
#include <utility>

namespace Corvalenta::Home
{
namespace
{
constexpr const char* IntroClip = "Zoom In From Space";
constexpr const char* OpenMapClip = "Enter Map From Home";
constexpr const char* ExitMapClip = "Enter Home From Map";

// Moves the node at an even speed. The goal may move meanwhile.
Tween Approach(Node& node, Vector3 from, std::function<Vector3()> goal, double seconds)
{
    // The goal is asked for anew at each step, so the node arrives where the goal is at the end.
    // From z = 0 with a goal that is now at z = 16, a share of 0.5 gives z = 8.
    const auto move = [&node, from, goal = std::move(goal)](float share)
    { node.SetPosition(Lerp(from, goal(), share)); };
    return TweenValue<float>(node, [] { return 0.0f; }, move, 1, seconds).Eased(Ease::Linear);
}
}

COMPONENT(Fresnel, Component, _camera, _offset)
COMPONENT(TransitionEngine, Component, _animation, _transitionCamera, _transitionCameraGameSelect,
          _transitionCameraParent, _fresnel, _disableMask, _matchPosition)

void Fresnel::OnUpdate()
{
    // Off during the approach, so that this update and the tween do not both set the position.
    if (_active)
    {
        GetNode().SetPosition(Goal());
    }
}

void Fresnel::Activate()
{
    _approach =
        Approach(GetNode(), GetNode().Position(), [this] { return Goal(); }, 1).OnDone([this] { _active = true; });
}

void Fresnel::Disable()
{
    // Without this, an approach still under way would switch the following on again when it ends.
    _approach.Kill();
    _active = false;
}

void TransitionEngine::Setup(Shared::ICameraController& cameras, Shared::IPlayerCharacterController& character)
{
    _cameras = &cameras;
    _character = character;
}

Task<> TransitionEngine::PlayIntroTransition(CancellationToken ct)
{
    _cameras->ApplyCamera(*_transitionCamera);
    _cameras->SetCullingMask(static_cast<LayerMask>(_disableMask), /*isEnabled=*/false);
    _animation->Play(IntroClip);
    co_await Delay(_animation->Length(IntroClip));
}

Task<> TransitionEngine::PlayOpenMapTransition(CancellationToken ct)
{
    // Unlike the other two flights, this one does not hide the layers of _disableMask.
    _cameras->ApplyCamera(*_transitionCameraGameSelect);
    _animation->Play(OpenMapClip);
    // The clip plays on after this wait, so its events can still arrive when the task has ended.
    co_await Delay(0.3);
}

Task<> TransitionEngine::PlayExitMapTransition(CancellationToken ct)
{
    _cameras->ApplyCamera(*_transitionCameraGameSelect);
    _cameras->SetCullingMask(static_cast<LayerMask>(_disableMask), /*isEnabled=*/false);
    _animation->Play(ExitMapClip);
    co_await Delay(_animation->Length(ExitMapClip));
}

// No clip sends "AnimEventHideWorldVisuals" or "TweenTransitionCameraFromPlayer" yet.
void TransitionEngine::OnClipEvent(const ClipEvent& event)
{
    // Setup assigns both controllers, so this one check covers _cameras as well.
    if (!_character)
    {
        return;
    }
    const std::string& name = event.Name;
    if (name == "AnimEventShowWorldVisuals" || name == "AnimEventHideWorldVisuals")
    {
        // One branch serves both events: the comparison gives true for showing and false for
        // hiding.
        _cameras->SetCullingMask(static_cast<LayerMask>(_disableMask), name == "AnimEventShowWorldVisuals");
    }
    else if (name == "AnimEventActivateFresnellOffset")
    {
        _fresnel->Activate();
    }
    else if (name == "AnimEventDisableFresnellOffset")
    {
        _fresnel->Disable();
    }
    else if (name == "AnimEventResetCurveOffset")
    {
        _matchPosition->ResetPosition();
    }
    else if (name == "AnimEventMatchTransitionCurveOffset")
    {
        _matchPosition->StartMatchingPosition();
    }
    else if (name == "AnimEventActivatePlayerCamera")
    {
        _character->ActivateCharacterCamera();
        LogInfo("Activated player camera");
    }
    else if (name == "TweenTransitionCameraToPlayer")
    {
        MoveCameraParent(_transitionCameraParent->Position(), /*endsAtPlayer=*/true);
    }
    else if (name == "TweenTransitionCameraFromPlayer")
    {
        MoveCameraParent(BesidePlayer(), /*endsAtPlayer=*/false);
    }
}

void TransitionEngine::MoveCameraParent(Vector3 from, bool endsAtPlayer)
{
    // Without a character position no new move starts.
    if (_character->GetCharacterPosition())
    {
        _parentMove = Approach(
            *_transitionCameraParent, from, [this, endsAtPlayer] { return endsAtPlayer ? BesidePlayer() : Vector3(0); },
            0.5);
    }
}

// The point next to the player on the middle line of the plot.
Vector3 TransitionEngine::BesidePlayer() const
{
    const std::optional<Vector3> player = _character ? _character->GetCharacterPosition() : std::nullopt;
    // Only z is taken from the player: one at (5, 0, 12) gives (0, 0, 12), and a missing position
    // gives the origin.
    return {0, 0, player ? player->z : 0};
}
}
