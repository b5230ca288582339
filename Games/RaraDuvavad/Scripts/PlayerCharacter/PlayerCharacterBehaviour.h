#pragma once

#include "Application/Scripts/CharacterVisuals/IPlayerCharacterVisualsController.h"
#include "Engine/Animation/AnimatorTable.h"
#include "Engine/Content/Asset.h"
#include "Engine/Content/Template.h"
#include "Engine/Reactive/Event.h"
#include "Engine/Scene/Component.h"

#include <optional>

namespace Corvalenta
{
class Animator;
class Body;
}

namespace Corvalenta::Application
{
class IAvatarBehaviour;
}

namespace Corvalenta::Shared
{
class ICameraController;
}

namespace Corvalenta::RaraDuvavad
{
// The player's body: walks, wears the avatar, and swings the axe. Trees and zones recognise the player by this
// component.
class PlayerCharacterBehaviour final : public Component, public Application::ICharacterVisuals
{
public:
    void Fields(FieldVisitor& visit) override;
    void OnFixedUpdate() override;

    // Gives the new avatar an axe, and lets it continue the movement of the old one.
    void SetupAvatar(Application::IAvatarBehaviour* avatar) override;
    Application::IAvatarBehaviour* Avatar() const override { return _avatar.Get(); }
    Node& CharacterContainer() const override { return *_modelContainer; }
    void SetCharacterContainer(Node&) override {} // the template's own is kept

    void Setup(const Shared::ICameraController& cameras) { _cameras = &cameras; }
    // The joystick's direction, or empty when it is let go.
    void Steer(std::optional<Vector2> direction);
    // `moveSpeed` is in units per second, `choppingSpeed` a factor on the pace of the axe.
    void SetSpeeds(float moveSpeed, float choppingSpeed);
    void SetChopping(bool isChopping);
    // Shows the huge axe of the strength power-up.
    void SetChopPowerActive(bool isActive);
    // Shows or hides the player together with the carried logs.
    void SetVisible(bool isVisible);
    void SetPosition(Vector3 position);

    // Raised when the axe comes down.
    Event<> ChopImpact;

private:
    void UpdateAnimator();

    Ref<Node> _figure; // faces the way that the player walks; model and stack are below it
    Ref<Node> _modelContainer;
    Ref<Body> _body;
    Template<Node> _axe;
    Asset<AnimatorTable> _animatorTable;
    const Shared::ICameraController* _cameras = nullptr;
    Ref<Application::IAvatarBehaviour> _avatar;
    Ref<Animator> _animator;
    std::optional<Vector2> _direction;
    float _moveSpeed = 5;
    float _choppingSpeed = 1;
    bool _isChopping = false;
    bool _hasChopPower = false;
    bool _isAxeVisible = false; // true from the player's first step in a level on
};
}
