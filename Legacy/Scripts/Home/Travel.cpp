/*
 * Moves the player between the plot, the cottage, the map and other scenes. Doors and map buttons
 * hold only their target and pass it to the `Travel` on the grid manager's node. Whether the
 * player is inside isn't stored separately: the interior camera's active state decides it, and
 * `Enter` and `Leave` switch it. Changing scenes goes through the manager, which remembers the
 * last game, so that name has to be set before `LoadLastGame` runs.
 */
#include "Legacy/Scripts/Home/Travel.h"

#include "Engine/Animation/AnimationClip.h"
#include "Engine/Animation/Animator.h"
#include "Engine/Animation/ClipPlayer.h"
#include "Engine/Cameras/VirtualCamera.h"
#include "Engine/Drawing/Camera.h"
#include "Engine/Fields/Fields.h"
#include "Engine/Input/InputEvent.h"
#include "Engine/Physics/Body.h"
#include "Engine/Physics/Collider.h"
#include "Engine/Tasks/Flows.h"
#include "Engine/Tweens/NodeTweens.h"
#include "Engine/Tweens/Tween.h"
#include "Engine/UI/Button.h"
#include "Engine/UI/UIElement.h"
#include "Legacy/Scripts/Home/ControlModes.h"
#include "Legacy/Scripts/Home/GridManager.h"
#include "Legacy/Scripts/Home/ItemMenus.h"
#include "Legacy/Scripts/Home/UIManager.h"
#include "Legacy/Scripts/Manager/Manager.h"
#include "Legacy/Scripts/Player/PlayerController.h"
#include "Legacy/Scripts/World/CurveOffset.h"
#include "Utils/DeveloperKeys.h"

#include <utility>

namespace Corvalenta::Legacy::Home
{
COMPONENT(WarpPoint, Component, _destination)
COMPONENT(GameButton, Component, _worldTransform, _sceneToLoad)
COMPONENT(Travel, Component, _joyStickCamera, _mapCamera, _interiorCamera, _exteriorCamera, _warpPointToExterior,
          _houseAnimator, _worldAnimation, _outroSequence, _warpVisual, _warpPoint, _mapButton, _returnButton,
          _lastGameButton)

void WarpPoint::OnTriggerEnter(Collider& other)
{
    // Other colliders that touch the door are ignored.
    if (other.Get<PlayerController>() || other.Get<Character>())
    {
        Transition();
    }
}

void WarpPoint::Transition(bool goToMap) const
{
    // The task runs on by itself. If another transition is under way, it ends at once and this
    // request is lost.
    GridManager::Instance()->Get<Travel>()->GoThroughDoor(_destination->Position(), goToMap).Forget();
}

void GameButton::OnCreated()
{
    Get<Button>()->Clicked.Subscribe(this, &GameButton::ButtonPress);
}

void GameButton::OnLateUpdate()
{
    if (const Camera* camera = Camera::Main())
    {
        // The button is a screen element tied to a place in the world, so its position is computed
        // anew whenever the camera may have moved. Without a main camera it stays where it was.
        Get<UIElement>()->SetScreenPosition(camera->WorldToScreen(_worldTransform->Position()));
    }
}

void GameButton::ButtonPress() const
{
    GridManager::Instance()->Get<Travel>()->StartGame(_sceneToLoad, *_worldTransform);
}

void Travel::OnStart()
{
    _mapButton->Clicked.Subscribe(this, &Travel::ShowMap);
    _returnButton->Clicked.Subscribe(this, &Travel::ReturnToHomeFromMap);
    _lastGameButton->Clicked.Subscribe(this, &Travel::StartOutro);
    // This is decided once, at the start of the scene: with no last game there is nothing for the
    // button to lead to.
    _lastGameButton->GetNode().SetActive(!Manager::Instance()->LastGame().empty());
    _outroSequence->ClipEventMet.Subscribe(this, &Travel::OnOutroEvent);
    _outroSequence->GetNode().SetActive(false);
    _warpVisual->SetActive(false);
}

void Travel::OnUpdate()
{
    if (Utils::DeveloperPressed(Key::G))
    {
        StartOutro();
    }
    if (Utils::DeveloperPressed(Key::V))
    {
        StartOutroAlt();
    }
}

// ---- The cottage ----

Task<> Travel::GoThroughDoor(Vector3 destination, bool goToMap)
{
    // The exchange sets the flag and returns its old value in one step. A trigger that fires again
    // during the fade therefore finds it set and leaves without a second warp.
    if (std::exchange(_isInTransition, true))
    {
        co_return;
    }
    if (!IsInside())
    {
        _houseAnimator->SetTrigger("Enter");
    }
    // From outside, the door is seen opening while the screen darkens.
    co_await UIManager::Instance()->FadeInOut(IsInside() ? 0.4 : 1);
    // The awaited tween covers only the darkening, so the warp and the camera change happen on a
    // dark screen. The screen clears by itself while the code below goes on.
    Get<ControlModes>()->Warp(destination);
    // `IsInside` still gives the state before the warp here, since only `Enter` and `Leave` change
    // it. Someone inside therefore leaves, and someone outside enters.
    IsInside() ? Leave() : Enter();
    if (goToMap)
    {
        _worldAnimation->Play("Map Enter");
    }
    _isInTransition = false;
}

void Travel::Enter()
{
    _interiorCamera->SetActive(true);
    CurveOffset::Instance()->SetCurveEnabled(false);
}

void Travel::Leave()
{
    _interiorCamera->SetActive(false);
    // For a moment, a fixed camera shows the front of the cottage, and the joystick's camera follows without damping.
    // Otherwise the view would glide all the way over from the room.
    _exteriorCamera->SetActive(true);
    // `RestoreCamera` undoes this and the fixed camera a moment later. A change to one of the two
    // methods usually needs its counterpart in the other.
    _joyStickCamera->SetDamping(0);
    Repeat(*this, 0.1, 1, [this] { RestoreCamera(); });
    CurveOffset::Instance()->SetCurveEnabled(true);
    _houseAnimator->SetTrigger("Exit");
}

void Travel::RestoreCamera()
{
    _exteriorCamera->SetActive(false);
    _joyStickCamera->SetDamping(1);
}

// ---- The map ----

void Travel::ShowMap()
{
    if (IsInside())
    {
        // The map belongs to the outside, so the player first goes through the door.
        // `GoThroughDoor` then plays "Map Enter" itself, after `Leave`, which is why this returns.
        _warpPointToExterior->Transition(/*goToMap=*/true);
        return;
    }
    if (ItemInventoryMenu::Instance()->IsOpen())
    {
        ItemInventoryMenu::Instance()->ButtonToggleMenu();
    }
    _worldAnimation->Play("Map Enter");
}

void Travel::ReturnToHomeFromMap()
{
    _worldAnimation->Play("Map Exit");
}

void Travel::StartGame(const std::string& sceneName, const Node& iconTransform)
{
    // Stored first, because `LoadLastGame` reads it only when the camera has arrived, one second
    // later.
    Manager::Instance()->SetLastGame(sceneName);
    _worldAnimation->Play("Level Start");
    _mapCamera->SetPriority(30); // above all other cameras of the scene
    // This must come before `MoveTo`, or it would stop the new movement as well. It keeps an
    // earlier flight from pulling at the same camera.
    KillTweens(*_mapCamera);
    MoveTo(*_mapCamera, iconTransform.Position() + Vector3(0, 2, 0), 1)
        .OnDone([] { Manager::Instance()->LoadLastGame(); });
}

// ---- Outros ----

void Travel::ShrinkCharacters(double seconds) const
{
    const ControlModes& modes = *Get<ControlModes>();
    // The player is shrunk to nothing, and a body without a size would fall through the ground, followed by the camera.
    modes.PlayerNode().Get<PlayerController>()->SetEnabled(false);
    modes.PlayerNode().Get<Body>()->SetKinematic(true);
    ScaleTo(modes.Walker(), 0, seconds);
    ScaleTo(modes.PlayerNode(), 0, seconds);
}

// The light starts at the player and flies for one second, while the characters vanish within the
// first 0.4 seconds. The sequence plays once the light has arrived.
void Travel::StartOutro()
{
    _warpVisual->SetPosition(Get<ControlModes>()->Position());
    _warpVisual->SetActive(true);
    ShrinkCharacters(0.4);
    _outroSequence->GetNode().SetActive(true);
    MoveTo(*_warpVisual, _warpPoint->Position(), 1).OnDone([this] { _outroSequence->Play(); });
}

// This variant has no flying light. The sequence itself is moved to the player and starts at once,
// while the characters are still shrinking.
void Travel::StartOutroAlt()
{
    Get<GridManager>()->FadeOffCanvas(1);
    _outroSequence->GetNode().SetPosition(Get<ControlModes>()->Position());
    _outroSequence->GetNode().SetActive(true);
    ShrinkCharacters(0.7);
    _outroSequence->Play();
}

void Travel::OnOutroEvent(const ClipEvent& event) const
{
    // The clip decides when the scene changes. An outro whose clip lacks an event with exactly
    // this name would play without loading anything.
    if (event.Name == "LoadLastGame")
    {
        Manager& manager = *Manager::Instance();
        manager.LastGame().empty() ? manager.LoadHome() : manager.LoadLastGame();
    }
}
}
