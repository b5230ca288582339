/*
 * Runs a cheat page that shows the saved claim times and advertisement counts of the daily shop
 * offers, with a button to clear each of the two. The buttons don't touch the texts: they change
 * the saved state, and the subscription made in Setup then redraws the page.
 */
#include "Application/Scripts/DailyShopRewards/Cheats/DailyShopRewardsCheats.h"

#include "Application/Scripts/Cheats/CheatsPageController.h"
#include "Application/Scripts/DailyShopRewards/DailyShopRewardsSaveState.h"
#include "Application/Scripts/SaveState/ApplicationSaveState.h"
#include "Application/Scripts/SaveState/ISaveStateController.h"
#include "Engine/Fields/Fields.h"
#include "Engine/Time/DateTimeText.h"
#include "Engine/UI/Button.h"
#include "Engine/UI/Text.h"

#include <functional>

namespace Corvalenta::Application
{
namespace
{
struct ResetLastClaimTime
{
    // With no claim time saved, an offer counts as claimable again, even on the day of its last
    // claim.
    void Execute(DailyShopRewardsSaveState& record) const { record.LastClaims.Edit().clear(); }
};

struct ResetAdWatches
{
    void Execute(DailyShopRewardsSaveState& record) const { record.WatchCounts.Edit().clear(); }
};

// Writes one line for each entry, such as "free: 2,". Counts are printed as they are, while claim
// times need a format function.
template <class Value, class Format = std::identity>
void ShowLines(Text& text, const Lazy<std::map<std::string, Value>>& values, Format format = {})
{
    // Values that don't exist yet leave the text as it stands. A map that exists but is empty
    // clears it.
    if (values.Exists())
    {
        std::string lines;
        for (const auto& [offer, value] : *values)
        {
            lines += fmt::format("{}: {},\n", offer, format(value));
        }
        text.Set(std::move(lines));
    }
}
}

COMPONENT(DailyShopRewardsCheatsPageUI, CheatsPageUI, _currentClaimTimeValue, _resetLastClaimTimeButton, _adWatches,
          _resetAdWatchesButton)

void DailyShopRewardsCheatsPageUI::Setup(ISaveStateController& saveState)
{
    // Fills the texts at once, without waiting for a change. The lambdas below keep a reference to
    // saveState, so it must outlive them.
    UpdateUIData(saveState);
    saveState.SubscribeToChanges<DailyShopRewardsSaveState>(this, [this, &saveState] { UpdateUIData(saveState); });
    _resetLastClaimTimeButton->Clicked.Subscribe(this, [&saveState] { saveState.ModifyState(ResetLastClaimTime{}); });
    _resetAdWatchesButton->Clicked.Subscribe(this, [&saveState] { saveState.ModifyState(ResetAdWatches{}); });
}

void DailyShopRewardsCheatsPageUI::UpdateUIData(ISaveStateController& saveState)
{
    const DailyShopRewardsSaveState& record = *saveState.GetCurrentState().DailyShopRewardsSaveState;
    ShowLines(*_currentClaimTimeValue, record.LastClaims, Rfc1123Text);
    ShowLines(*_adWatches, record.WatchCounts);
}

void DailyShopRewardsCheatsInstaller::InstallCheatBindings(Container& container) const
{
    container.Bind<CheatsPageControllerWith<DailyShopRewardsCheatsPageUI, ISaveStateController>>();
}
}
