/*
 * Adds a cheats page that shows the number of completed battles and can overwrite it, which moves
 * the player past the battle counts that unlock features. The installer binds the controller, the
 * controller passes the save state to the page, and a press of the page's button sends
 * SetFightsCommand to the save state.
 */
#include "Games/VerurAvivezer/Scripts/Cheats/VerurAvivezerCheatsInstaller.h"

#include "Application/Scripts/Cheats/CheatsPageUI.h"
#include "Application/Scripts/Cheats/GameCheatsPageController.h"
#include "Application/Scripts/Cheats/ICheatsController.h"
#include "Application/Scripts/Cheats/TypedNumber.h"
#include "Application/Scripts/SaveState/ISaveStateController.h"
#include "Engine/Core/Ref.h"
#include "Engine/Fields/Fields.h"
#include "Engine/UI/Button.h"
#include "Engine/UI/InputField.h"
#include "Engine/UI/Text.h"
#include "Games/VerurAvivezer/Scripts/SaveState/VerurAvivezerSaveState.h"

#include <optional>

namespace Corvalenta::VerurAvivezer
{
using namespace Application;

// A page of cheats that changes the player's progress, to unlock features.
class VerurAvivezerCheatsPageUI final : public CheatsPageUI
{
public:
    struct SetFightsCommand
    {
        int WantedBattleCount = 0;

        // Replaces the count and does not add to it: typing 5 after 12 battles gives 5.
        void Execute(VerurAvivezerSaveState& record) const { record.TotalBattlesCompletedCount = WantedBattleCount; }
    };

    void Fields(FieldVisitor& visit) override;

    void Setup(ISaveStateController& saveState)
    {
        ShowCount(saveState);
        // The handler keeps a reference to the save state, which must therefore outlive the page.
        _setBattleCountButton->Clicked.Subscribe(this, [this, &saveState] { SetCount(saveState); });
    }

private:
    void ShowCount(ISaveStateController& saveState)
    {
        _totalBattleCount->Set(GetVerurAvivezerSaveState(saveState).TotalBattlesCompletedCount);
    }

    void SetCount(ISaveStateController& saveState)
    {
        // Input from which TypedNumber gets no value leaves the save and the shown count as they
        // are.
        if (const std::optional<int> count = TypedNumber(_wantedBattleCountInput->Value()))
        {
            saveState.ModifyState(SetFightsCommand{*count});
            // The label does not follow the save state, so it is set again after the change.
            ShowCount(saveState);
        }
    }

    Ref<Text> _totalBattleCount;
    Ref<InputField> _wantedBattleCountInput;
    Ref<Button> _setBattleCountButton;
};

COMPONENT(VerurAvivezerCheatsPageUI, CheatsPageUI, _totalBattleCount, _wantedBattleCountInput, _setBattleCountButton)

class VerurAvivezerCheatsController final : public GameCheatsPageController<VerurAvivezerCheatsPageUI>
{
public:
    VerurAvivezerCheatsController(ICheatsController& cheats, ISaveStateController& saveState)
        : GameCheatsPageController(cheats), _saveState(saveState)
    {
    }

private:
    void Setup(VerurAvivezerCheatsPageUI& page) override { page.Setup(_saveState); }

    ISaveStateController& _saveState;
};

void VerurAvivezerCheatsInstaller::InstallCheatBindings(Container& container) const
{
    container.Bind<VerurAvivezerCheatsController>();
}
}
