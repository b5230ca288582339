/*
 * Runs a cheat page that shows and edits the saved state of the daily rewards. The button and the
 * input field only send small commands to `ModifyState`. The page is then redrawn from the record
 * by the change subscription, so it also follows changes made elsewhere.
 */
#include "Application/Scripts/DailyLoginRewards/Cheats/DailyLoginRewardsCheats.h"

#include "Application/Scripts/Cheats/CheatsPageController.h"
#include "Application/Scripts/Cheats/TypedNumber.h"
#include "Application/Scripts/DailyLoginRewards/DailyLoginRewardsSaveState.h"
#include "Application/Scripts/SaveState/ApplicationSaveState.h"
#include "Application/Scripts/SaveState/ISaveStateController.h"
#include "Engine/Fields/Fields.h"
#include "Engine/Time/DateTimeText.h"
#include "Engine/UI/Button.h"
#include "Engine/UI/InputField.h"
#include "Engine/UI/Text.h"

#include <algorithm>

namespace Corvalenta::Application
{
namespace
{
// Without a last claim the date check in `DailyLoginRewardsController` passes, so a reward can be
// claimed again on the same day once rewards have begun.
struct ResetLastClaimTime
{
    void Execute(DailyLoginRewardsSaveState& record) const { record.LastClaimLocalTime.reset(); }
};

struct SetClaimCounter
{
    int Count;

    // `DailyLoginRewardsConfig::StatusAfter` must not get a negative count, so -5 is stored as 0.
    void Execute(DailyLoginRewardsSaveState& record) const { record.ClaimCount = std::max(Count, 0); }
};
}

COMPONENT(DailyLoginRewardsCheatsPageUI, CheatsPageUI, _currentClaimTimeValue, _resetLastClaimTimeButton,
          _claimCounterInputField)

void DailyLoginRewardsCheatsPageUI::Setup(ISaveStateController& saveState)
{
    UpdateUIData(saveState);
    // The callbacks capture `saveState` by reference, so it must outlive these subscriptions.
    saveState.SubscribeToChanges<DailyLoginRewardsSaveState>(this, [this, &saveState] { UpdateUIData(saveState); });
    _resetLastClaimTimeButton->Clicked.Subscribe(this, [&saveState] { saveState.ModifyState(ResetLastClaimTime{}); });
    const auto setCounter = [&saveState](const std::string& text)
    {
        // Text that yields no number leaves the record as it is.
        if (const std::optional<int> count = TypedNumber(text))
        {
            saveState.ModifyState(SetClaimCounter{*count});
        }
    };
    _claimCounterInputField->Changed.Subscribe(this, setCounter);
}

void DailyLoginRewardsCheatsPageUI::UpdateUIData(ISaveStateController& saveState)
{
    const DailyLoginRewardsSaveState& record = *saveState.GetCurrentState().DailyLoginRewardsSaveState;
    // This also runs after a change that came from this very field, so it must not raise `Changed`
    // and send another command.
    _claimCounterInputField->SetQuietly(std::to_string(record.ClaimCount));
    _currentClaimTimeValue->Set(record.LastClaimLocalTime.transform(Rfc1123Text).value_or("(not set)"));
}

void DailyLoginRewardsCheatsInstaller::InstallCheatBindings(Container& container) const
{
    container.Bind<CheatsPageControllerWith<DailyLoginRewardsCheatsPageUI, ISaveStateController>>();
}
}
