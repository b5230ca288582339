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

// What the scene of every prototype has: buttons that lead home and begin anew, a click for each button, an end to the
// player's falls, and the loan of the manager's character, which it gives back as it got it.
class Prototype final : public Component
{
public:
    using Companions = WithCompanions<ChangeScene, AudioSource>;

    void Fields(FieldVisitor& visit) override;
    void OnStart() override;

private:
    void AnswerTouch(const Ref<Control>& control, TouchKind kind);
    void EndFall();

    Ref<Button> _homeButton;
    Ref<Button> _resetButton;
    Template<Node> _fallEffect;                 // where the player has left the ground
    Template<Node> _returnEffect;               // where he comes back
    Template<Node> _tool;                       // for the character's hand
    std::optional<Asset<AnimatorTable>> _table; // in place of the character's own
};

// Passes the blows of a character's animation on to whoever strikes them in this scene.
class AnimationEvents final : public Component, public IClipEventHandler
{
public:
    void OnClipEvent(const ClipEvent& event) override;

    void Attack();
    // Clips may still name these.
    void loadLastGame() {}
    void LoadHome() {}
};

// Calls `action` just before the scene of `owner` ends.
void OnSceneEnding(Component& owner, std::function<void()> action);
}
