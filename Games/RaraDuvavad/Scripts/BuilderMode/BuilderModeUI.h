/*
 * Splits the town's screen into a handle, which its opener fills, and a root, which displays it.
 * The handle carries the visit, the guide's lines and the place of his speech bubble; the root
 * subscribes to them in `Init` and then reacts by itself. `Idle` ends with the click on continue,
 * and that is all the root reports back.
 */
#pragma once

#include "Application/Scripts/UI/UIHandle.h"
#include "Application/Scripts/UI/UIRoot.h"
#include "Engine/Audio/AudioClip.h"
#include "Engine/Content/Asset.h"
#include "Engine/Reactive/Event.h"
#include "Engine/Reactive/Property.h"
#include "Engine/Tweens/TweenSlot.h"
#include "Games/RaraDuvavad/Scripts/BuilderMode/TownTutorial.h"
#include "Games/RaraDuvavad/Scripts/BuilderMode/TownVisit.h"

#include <memory>
#include <optional>
#include <string>
#include <string_view>
#include <utility>

namespace Corvalenta
{
class Button;
class ClipPlayer;
class Image;
class ParticleEmitter;
class Text;
class UIGroup;
}

namespace Corvalenta::Shared
{
class SpeechBubble;
}

namespace Corvalenta::RaraDuvavad
{
struct BuildingGoalConfig;

// The town's screen. It closes when the player has tapped continue, which is possible only in the editing phase.
class BuilderModeUIHandle final : public Application::UIHandle
{
public:
    BuilderModeUIHandle(std::shared_ptr<const TownVisit> visit, ReadOnlyProperty<std::optional<std::string>> speakLine,
                        Ref<Node> speechBubbleAnchor)
        : Visit(std::move(visit)),
          CharacterSpeakLine(std::move(speakLine)),
          SpeechBubbleAnchor(std::move(speechBubbleAnchor))
    {
    }

    // The key of the screen's asset, so the two can only be renamed together.
    std::string_view AddressableKey() const override { return "RaraDuvavad/BuilderModeUI"; }
    bool IsBlockingLowerUI() const override { return false; }

    // Points to a constant visit: the screen can follow its properties, but cannot spend wood or
    // change the town.
    const std::shared_ptr<const TownVisit> Visit;
    // Empty while the guide is silent, which hides the bubble.
    const ReadOnlyProperty<std::optional<std::string>> CharacterSpeakLine;
    const Ref<Node> SpeechBubbleAnchor;
    // Not constant like the members above, because it is raised from outside.
    Event<> BuildingPhaseCompleteCelebration;
};

class BuilderModeUIRoot final : public Application::UIRoot<BuilderModeUIHandle>
{
public:
    void Fields(FieldVisitor& visit) override;

private:
    void Init() override;
    Task<> Idle(CancellationToken ct) override;

    void OnEditModeChanged(bool isInEditMode);
    void OnWoodChanged(int amount);
    void OnTownSizeChanged(int townSize);
    // Shows the goal that has just been reached for a moment, before the next one takes its place.
    void CheerForGoal(const BuildingGoalConfig& goal);
    void ShowNextGoal(int townSize);
    void ShowBuildingElements(bool isShown);
    void ShowEditingElements(bool isShown);
    // Shows a tip on how to build, unless the town's guide has spoken already.
    Task<> ShowBuildingTip();
    void ShowSpeakLine(const std::optional<std::string>& line);

    Ref<UIGroup> _buildingModeElements;
    Ref<Node> _buildingCompleteElements;
    Ref<UIGroup> _editModeElements;
    Ref<Shared::SpeechBubble> _speechBubble;
    Ref<Text> _remainingWoodLabel;
    Ref<Text> _costLabel;
    Ref<Text> _nextGoalLabel;
    Ref<Node> _nextGoalSlider;
    Ref<Image> _nextGoalBar;
    Ref<Node> _nextGoalMultiplierBadge;
    Ref<Text> _nextGoalMultiplierLabel;
    Ref<ParticleEmitter> _nextGoalSparks;
    Ref<ClipPlayer> _woodCounterAnimation;
    Ref<UIGroup> _dragTip;
    Ref<UIGroup> _buildTip;
    Ref<Button> _continueButton;
    Asset<AudioClip> _goalSound;
    Asset<AudioClip> _speechSound;
    // Each slot holds the latest animation of one element, so that a new one replaces the old
    // instead of competing with it. `_goalCheer` is also asked whether it is still running, to
    // hold back the next goal.
    TweenSlot _buildingFade;
    TweenSlot _editingFade;
    TweenSlot _goalCheer;
    TweenSlot _buildTipTween;
    TweenSlot _dragTipTween;
    // Set by the guide's first line and never reset, so the building tip stays away for as long as
    // this screen exists.
    bool _speechBubbleUsed = false;
};
}
