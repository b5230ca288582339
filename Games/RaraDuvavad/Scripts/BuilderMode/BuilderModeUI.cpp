/*
 * Keeps the town's screen in step with the visit, which it only reads. `Init` subscribes one
 * handler to each property or event, and from then on changes in the visit drive the screen until
 * continue is clicked. Two things decide whether a group of elements is seen: `ShowBuildUI` and
 * `ShowEditUI` switch its node on or off, while `IsInEditMode` sets its opacity. The goal bar
 * follows the number of buildings, and pauses while a reached goal is cheered.
 */
#include "Games/RaraDuvavad/Scripts/BuilderMode/BuilderModeUI.h"

#include "Application/Scripts/Sounds/ISoundsController.h"
#include "Engine/Animation/ClipPlayer.h"
#include "Engine/Fields/Fields.h"
#include "Engine/Math/Numbers.h"
#include "Engine/Particles/ParticleEmitter.h"
#include "Engine/Tasks/Waits.h"
#include "Engine/Tweens/Easing.h"
#include "Engine/Tweens/NodeTweens.h"
#include "Engine/Tweens/Sequence.h"
#include "Engine/Tweens/Tween.h"
#include "Engine/UI/Button.h"
#include "Engine/UI/Image.h"
#include "Engine/UI/Text.h"
#include "Engine/UI/UIGroup.h"
#include "Engine/UI/UITweens.h"
#include "Games/RaraDuvavad/Scripts/BuilderMode/BuilderModeConfig.h"
#include "Shared/Scripts/Town/SpeechBubble.h"

#include <fmt/format.h>

namespace Corvalenta::RaraDuvavad
{
using namespace Application;

namespace
{
// The tip grows slowly during and after its fade-in. Its node is switched off at the end, and
// `OnWoodChanged` relies on that to tell whether a tip is still showing. The tip has to outlive
// the tween, which refers to it.
Tween PlayTip(UIGroup& tip)
{
    tip.GetNode().SetActive(true);
    return Sequence(tip)
        .Append(FadeTo(tip, 1, 1).From(0))
        .Join(ScaleTo(tip, 1, 4).From(0.85f).Eased(Ease::Linear))
        .Append(FadeTo(tip, 0, 1.5))
        .AppendCall([&tip] { tip.GetNode().SetActive(false); });
}
}

COMPONENT(BuilderModeUIRoot, UIRoot, _buildingModeElements, _buildingCompleteElements, _editModeElements, _speechBubble,
          _remainingWoodLabel, _costLabel, _nextGoalLabel, _nextGoalSlider, _nextGoalBar, _nextGoalMultiplierBadge,
          _nextGoalMultiplierLabel, _nextGoalSparks, _woodCounterAnimation, _dragTip, _buildTip, _continueButton,
          _goalSound, _speechSound)

void BuilderModeUIRoot::Init()
{
    const TownVisit& visit = *Handle().Visit;
    _speechBubble->Setup(*Handle().SpeechBubbleAnchor);
    visit.IsInEditMode.Subscribe(this, &BuilderModeUIRoot::OnEditModeChanged);
    visit.WoodAmount.Subscribe(this, &BuilderModeUIRoot::OnWoodChanged);
    _costLabel->Follow(visit.BuildingCost);
    // Shown directly and not through `OnTownSizeChanged`, which could cheer again for a goal that
    // the saved town had reached before.
    ShowNextGoal(visit.Buildings.Count());
    visit.Buildings.Count().OnChange(this, &BuilderModeUIRoot::OnTownSizeChanged);
    visit.ShowBuildUI.Subscribe(this, &BuilderModeUIRoot::ShowBuildingElements);
    visit.ShowEditUI.Subscribe(this, &BuilderModeUIRoot::ShowEditingElements);
    Handle().BuildingPhaseCompleteCelebration.Subscribe(this, [this] { _buildingCompleteElements->SetActive(true); });
    Handle().CharacterSpeakLine.Subscribe(this, &BuilderModeUIRoot::ShowSpeakLine);
}

Task<> BuilderModeUIRoot::Idle(CancellationToken ct)
{
    co_await FirstClick(_continueButton);
}

void BuilderModeUIRoot::OnEditModeChanged(bool isInEditMode)
{
    // The slot lets a new fade take the place of one that is still running.
    _buildingFade = FadeTo(*_buildingModeElements, isInEditMode ? 0 : 1, 0.8);
    if (isInEditMode)
    {
        _editingFade = FadeTo(*_editModeElements, 1, 0.8);
    }
    else
    {
        _editModeElements->SetOpacity(0);
    }
    // An invisible button would still take the taps on the town.
    _editModeElements->SetLettingTouchesThrough(!isInEditMode);
    _continueButton->SetInteractable(isInEditMode);
    if (_editModeElements->IsActive())
    {
        // In the building phase the tip plays unseen, because the elements around it are transparent.
        _dragTipTween = PlayTip(*_dragTip);
    }
}

void BuilderModeUIRoot::OnWoodChanged(int amount)
{
    _remainingWoodLabel->Set(amount);
    if (_buildTip->GetNode().IsSelfActive())
    {
        // Takes the slot from the running tip, whose own last step would have switched the node
        // off. So this fade has to do it.
        _buildTipTween = FadeTo(*_buildTip, 0, 0.3).OnDone([this] { _buildTip->GetNode().SetActive(false); });
    }
    _woodCounterAnimation->Play();
}

void BuilderModeUIRoot::OnTownSizeChanged(int townSize)
{
    const BuildingGoalConfig* const last = Handle().Visit->Config.PreviousGoal(townSize);
    // With goals at 5 and 10, the fifth house cheers and the sixth only moves the bar. Editing is
    // left out, because a moved house is removed and added again: the count goes from 5 to 4 and
    // back, and would reach the goal once more.
    if (last && last->BuildingCount == townSize && !Handle().Visit->IsInEditMode.Get())
    {
        CheerForGoal(*last);
    }
    else if (!_goalCheer.IsActive())
    {
        ShowNextGoal(townSize);
    }
}

void BuilderModeUIRoot::CheerForGoal(const BuildingGoalConfig& goal)
{
    // Filled by hand, because `ShowNextGoal` would already measure from this goal and show an
    // empty bar.
    _nextGoalBar->SetFill(1);
    _nextGoalLabel->Set(goal.DisplayName + "!");
    _nextGoalSparks->Emit(40);
    // `FX1` has just played the throw of the house, and would leave out a second sound at the same moment.
    Services().Sounds.Play(_goalSound, 1, 1, ISoundsController::Source::FX2);
    // The last step reads the number of buildings afresh, since more may have been added in the
    // meantime.
    _goalCheer = Sequence(*this)
                     .Append(PunchScale(*_nextGoalSlider, Vector3(0.12f), 0.5, 4))
                     .AppendInterval(1.2)
                     .AppendCall([this] { ShowNextGoal(Handle().Visit->Buildings.Count()); });
}

void BuilderModeUIRoot::ShowNextGoal(int townSize)
{
    const BuilderModeConfig& config = Handle().Visit->Config;
    const BuildingGoalConfig* const next = config.NextGoal(townSize);
    _nextGoalSlider->SetActive(next != nullptr);
    // After the last goal there is nothing to show, and the whole slider stays hidden.
    if (!next)
    {
        return;
    }
    const BuildingGoalConfig* const previous = config.PreviousGoal(townSize);
    // Measures from the previous goal, or from 0 before the first one. Between goals at 5 and 10,
    // a town of 7 fills (7 - 5) / (10 - 5) = 0.4 of the bar.
    _nextGoalBar->SetFill(InverseLerp(static_cast<float>(previous ? previous->BuildingCount : 0),
                                      static_cast<float>(next->BuildingCount), static_cast<float>(townSize)));
    _nextGoalLabel->Set(next->DisplayName);
    _nextGoalMultiplierBadge->SetActive(next->BonusPercent() > 0);
    _nextGoalMultiplierLabel->Set(fmt::format("+{}%", next->BonusPercent()));
}

void BuilderModeUIRoot::ShowBuildingElements(bool isShown)
{
    _buildingModeElements->GetNode().SetActive(isShown);
    if (isShown)
    {
        _buildingFade = FadeTo(*_buildingModeElements, 1, 1).From(0);
        ShowBuildingTip().Forget();
    }
}

void BuilderModeUIRoot::ShowEditingElements(bool isShown)
{
    _editModeElements->GetNode().SetActive(isShown);
    // Outside the editing phase the elements keep the opacity of 0 that `OnEditModeChanged` gave
    // them.
    if (isShown && Handle().Visit->IsInEditMode.Get())
    {
        _editingFade = FadeTo(*_editModeElements, 1, 1).From(0);
    }
}

Task<> BuilderModeUIRoot::ShowBuildingTip()
{
    co_await Delay(2);
    // Checked after the wait, so that a line spoken or wood spent during these two seconds still
    // prevents the tip.
    if (!_speechBubbleUsed && Handle().Visit->CanAffordBuilding())
    {
        _buildTipTween = PlayTip(*_buildTip);
    }
}

void BuilderModeUIRoot::ShowSpeakLine(const std::optional<std::string>& line)
{
    if (line)
    {
        _speechBubbleUsed = true;
        _speechBubble->SetText(*line);
        Services().Sounds.Play(_speechSound);
    }
    else
    {
        _speechBubble->Hide();
    }
}
}
