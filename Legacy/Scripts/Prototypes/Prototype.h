#pragma once

#include "Engine/Animation/AnimatedComponent.h"
#include "Engine/Content/Asset.h"
#include "Engine/Content/Template.h"
#include "Engine/Scene/Component.h"

#include <cstdint>
#include <functional>
#include <optional>

namespace Corvalenta
{
class AudioSource;
class Button;
class Control;
struct AnimatorTable;
struct ClipEvent;
enum class TouchKind : std::uint8_t;
}

namespace Corvalenta::Legacy
{
class ChangeScene;

// Used by the scenes of all prototypes. Handles the buttons that end the scene, plays a sound for each click, and
// brings a fallen player back. May give the manager's character a tool or another animator table, and undoes that when
// the scene ends.
class Prototype final : public Component
{
public:
    using Companions = WithCompanions<ChangeScene, AudioSource>;

    void Fields(FieldVisitor& visit) override;
    void OnStart() override;

private:
    void AnswerTouch(const Ref<Control>& control, TouchKind kind);
    void EndFall();
    // Lets a click of the button call `end`, which ends the scene.
    void EndSceneBy(Button& button, std::function<void()> end);
    // Whether the button may end the scene. Returns false for the first of two taps if that would cost the player
    // something, and shows the question instead. A second tap that comes before the question can be read does not
    // count.
    bool IsMeant(const Button& button);

    Ref<Button> _homeButton;
    Ref<Button> _resetButton;
    Ref<Button> _nextButton;                    // leads to the first scene of the `ChangeScene` on this node, if any
    Template<Node> _fallEffect;                 // shown where the player fell
    Template<Node> _returnEffect;               // shown where the player comes back
    Template<Node> _tool;                       // put into the character's hand
    std::optional<Asset<AnimatorTable>> _table; // replaces the character's own table
    Ref<Node> _question;                        // shown before the scene ends; if missing, the buttons end it at once

    Ref<const Button> _askedButton;
    double _askedAt = 0;
    Routine _asking;
};

// Calls the attack of this scene's `Hexa::Player` or `SandBox::Digger` when the character's animation reaches a blow.
class AnimationEvents final : public Component, public IClipEventHandler
{
public:
    void OnClipEvent(const ClipEvent& event) override;

    void Attack();
    // `loadLastGame` and `LoadHome` do nothing, and nothing calls them at present.
    void loadLastGame() {}
    void LoadHome() {}
};

// Calls `action` just before the scene that contains `owner` ends.
void OnSceneEnding(Component& owner, std::function<void()> action);
}
