#pragma once

#include "Engine/Reactive/Event.h"
#include "Engine/Reactive/Property.h"
#include "Engine/Scene/Component.h"
#include "Games/RaraDuvavad/Scripts/BuilderMode/TownVisit.h"

#include <memory>
#include <optional>
#include <string>
#include <utility>

namespace Corvalenta
{
class Animator;
}

namespace Corvalenta::RaraDuvavad
{
class BuilderModeTown;
class TownPlacement;

// The guide who welcomes the player to an empty town.
class BuilderModeCharacter final : public Component
{
public:
    void Fields(FieldVisitor& visit) override;

    const ReadOnlyProperty<std::optional<std::string>>& CurrentSpeakLine() const { return _currentSpeakLine; }
    Node& SpeechBubbleAnchor() const { return *_speechBubbleAnchor; }

    void Say(std::string text) { _currentSpeakLine.Set(std::move(text)); }
    void HideSpeechBubble() { _currentSpeakLine.Set(std::nullopt); }
    void ShowCloseUp(bool isShown) { _closeUpCamera->SetActive(isShown); }
    void AnimationHappyWave(bool isEnabled);
    void AnimationLookAtCamera(bool isEnabled);

    // ---- Nothing in the game calls the methods below ----

    void AnimationSwimming(bool isEnabled);
    void AnimationCold(bool isEnabled);
    void AnimationJump();
    void AssignAnimator(Animator& animator);
    // Lets the guide's model shrink until it is gone.
    void ScaleDown();

private:
    Ref<Node> _speechBubbleAnchor;
    Ref<Animator> _animator;
    Ref<Node> _closeUpCamera;
    Property<std::optional<std::string>> _currentSpeakLine;
};

// What the guide says and does in a town that is still empty. He waits for the tenth house, so the first wood must pay
// for at least ten.
class TownTutorial final : public Component
{
public:
    void Fields(FieldVisitor& visit) override;

    BuilderModeCharacter& Guide() const { return *_guideCharacter; }
    Task<> Run(std::shared_ptr<TownVisit> visit, CancellationToken ct);

    // Raised when the guide begins his last lines.
    Event<> FocussedBuildingOver;

private:
    Task<> Greet(CancellationToken ct);
    Task<> TeachBuilding(CancellationToken ct);
    Task<> TeachDragging(CancellationToken ct);
    Task<> WaitForHouses(int count, double atMostSeconds, CancellationToken ct);

    Ref<BuilderModeCharacter> _guideCharacter;
    Ref<Node> _tapHereIndicator;
    Ref<BuilderModeTown> _town;
    Ref<TownPlacement> _placement;
};
}
