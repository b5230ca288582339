#pragma once

#include "Engine/Scene/Component.h"

#include <string>

namespace Corvalenta
{
class Animator;
class Button;
class ClipPlayer;
class Collider;
class VirtualCamera;
struct ClipEvent;
}

namespace Corvalenta::Legacy::Home
{
// A door of the cottage. The player uses it by walking into its trigger or, while items can be moved, by pressing it.
class WarpPoint final : public Component
{
public:
    void Fields(FieldVisitor& visit) override;
    void OnTriggerEnter(Collider& other) override;

    void Transition(bool goToMap = false) const;

private:
    Ref<Node> _destination;
};

// A button on the map, above a portal. Leads to that portal's scene.
class GameButton final : public Component
{
public:
    void Fields(FieldVisitor& visit) override;
    void OnCreated() override;
    void OnLateUpdate() override;

    void ButtonPress() const;

private:
    Ref<Node> _worldTransform;
    std::string _sceneToLoad;
};

// Moves the player from the plot into the cottage, to the map, and to other scenes.
class Travel final : public Component
{
public:
    void Fields(FieldVisitor& visit) override;
    void OnStart() override;
    void OnUpdate() override;

    bool IsInside() const { return _interiorCamera->IsSelfActive(); }
    // Moves the player into or out of the cottage while the screen is dark. Does nothing while another transition runs.
    Task<> GoThroughDoor(Vector3 destination, bool goToMap);

    void ShowMap();
    void ReturnToHomeFromMap();
    void StartGame(const std::string& sceneName, const Node& iconTransform);
    // `StartOutro` and `StartOutroAlt` play a closing scene, then load the manager's last game, or the home if there is
    // none.
    void StartOutro();
    void StartOutroAlt();

private:
    void Enter();
    void Leave();
    void RestoreCamera();
    void ShrinkCharacters(double seconds) const;
    void OnOutroEvent(const ClipEvent& event) const;

    Ref<VirtualCamera> _joyStickCamera;
    Ref<VirtualCamera> _mapCamera;
    Ref<Node> _interiorCamera;
    Ref<Node> _exteriorCamera;
    Ref<WarpPoint> _warpPointToExterior;
    Ref<Animator> _houseAnimator;
    Ref<ClipPlayer> _worldAnimation;
    Ref<ClipPlayer> _outroSequence;
    Ref<Node> _warpVisual; // a light that flies from the player to `_warpPoint` in `StartOutro`
    Ref<Node> _warpPoint;
    Ref<Button> _mapButton;
    Ref<Button> _returnButton;
    Ref<Button> _lastGameButton;
    bool _isInTransition = false;
};
}
