/*
 * Connects the panel's buttons to the callbacks, and draws the cards, the price and the hint from
 * what the callbacks return. `Setup` has to come first, since it stores the callbacks that the
 * other methods read. A press on the roll button runs `Roll`, which waits for the callbacks and
 * then draws the cards and the price anew. Two flags, `_isRerollAllowed` and `_isFinished`, decide
 * whether that button can be pressed, so a change to either must be followed by
 * `ShowWhetherHeCanRoll`.
 */
#include "Application/Scripts/MissionSystem/UI/MissionSystemGameSelectionUI.h"

#include "Application/Scripts/MissionSystem/IMissionState.h"
#include "Application/Scripts/MissionSystem/UI/MissionRepresentationUIBehaviour.h"
#include "Engine/Fields/Fields.h"
#include "Engine/UI/Button.h"
#include "Engine/UI/Text.h"
#include "Utils/Scope.h"

#include <algorithm>

namespace Corvalenta::Application
{
COMPONENT(MissionSystemGameSelectionUI, Component, _rollButton, _rollHint, _showGameButton, _currentMission,
          _otherMissions, _freeButtonGraphics, _adButtonGraphics, _premiumButtonGraphics)

void MissionSystemGameSelectionUI::Setup(const ReadOnlyProperty<bool>& isRerollAllowed,
                                         const IMissionState* currentMission, const MissionCandidates& otherMissions,
                                         IMissionSystemCallbacks& callbacks)
{
    _callbacks = &callbacks;
    _rollButton->Clicked.Subscribe(this, [this] { Roll(DestructionToken()).Forget(); });
    _showGameButton->Clicked.Subscribe(this, [this] { _callbacks->OnShowGameClicked(); });
    UpdateMissions(currentMission, otherMissions);
    isRerollAllowed.Subscribe(this,
                              [this](bool isAllowed)
                              {
                                  _isRerollAllowed = isAllowed;
                                  ShowWhetherHeCanRoll();
                              });
    ShowRerollPrice();
}

void MissionSystemGameSelectionUI::UpdateMissions(const IMissionState* current, const MissionCandidates& others)
{
    if (current)
    {
        _currentMission->Setup(current->Config(), _callbacks->GetDisplayText(current->ConfigId()));
        _currentMission->UpdateProgress(*current);
    }
    // The button needs a game to lead to, so it is hidden for a mission without a game too.
    _showGameButton->GetNode().SetActive(current && current->Game());
    _isFinished = current && current->IsComplete();
    ShowWhetherHeCanRoll();
    // The shorter list sets the limit: with 3 cards and 2 candidates the third card is left alone,
    // and with 4 candidates the fourth is not shown.
    for (std::size_t i = 0; i < std::min(others.size(), _otherMissions.size()); ++i)
    {
        _otherMissions[i]->Setup(*others[i].Config, _callbacks->GetDisplayText(others[i].Id));
    }
}

void MissionSystemGameSelectionUI::ShowRerollPrice()
{
    const RerollPrice price = _callbacks->GetRerollCost();
    _freeButtonGraphics->SetActive(price == RerollPrice::Free);
    _adButtonGraphics->SetActive(price == RerollPrice::RewardedAd);
    _premiumButtonGraphics->SetActive(price == RerollPrice::PremiumCurrency);
}

void MissionSystemGameSelectionUI::ShowWhetherHeCanRoll()
{
    // A roll would throw away the reward of a finished mission.
    _rollButton->SetInteractable(_isRerollAllowed && !_isFinished);
    // A finished mission comes first, so its hint appears even while rolls are not allowed yet.
    _rollHint->Set(_isFinished         ? "First claim your reward: top left in most games"
                   : !_isRerollAllowed ? "After your first missions a roll brings one of these"
                                       : "A roll brings one of these");
}

Task<> MissionSystemGameSelectionUI::Roll(CancellationToken ct)
{
    // `exchange` sets the flag and returns its old value, so a second press during a roll ends
    // here and does not reach `OnRollClicked` again.
    if (std::exchange(_rolling, true))
    {
        co_return;
    }
    // Resets the flag on every way out, also when an awaited call throws. Otherwise later presses
    // would have no effect.
    const Utils::Scope rolling{[this] { _rolling = false; }};
    co_await _callbacks->OnRollClicked(ct);
    // If the roll was refused, the current mission may have been finished since the window was opened.
    const MissionCandidates others = co_await _callbacks->GetOtherMissions(ct);
    // The current mission is read after both waits, so the card shows its latest state. The
    // temporary shared pointer lives until the call has returned, which keeps the raw pointer
    // valid.
    UpdateMissions(_callbacks->GetCurrentMission().get(), others);
    ShowRerollPrice();
}
}
