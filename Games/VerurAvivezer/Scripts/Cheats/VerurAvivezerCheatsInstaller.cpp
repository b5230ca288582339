#include "Games/VerurAvivezer/Scripts/Cheats/VerurAvivezerCheatsInstaller.h"

#include "Application/Scripts/Cheats/CheatsPageController.h"
#include "Application/Scripts/Cheats/CheatsPageUI.h"
#include "Application/Scripts/Cheats/ICheatsController.h"
#include "Application/Scripts/SaveState/ISaveStateController.h"
#include "Engine/Core/Ref.h"
#include "Engine/Fields/Fields.h"
#include "Engine/UI/Button.h"
#include "Engine/UI/InputField.h"
#include "Engine/UI/Text.h"
#include "Games/VerurAvivezer/Scripts/SaveState/VerurAvivezerSaveState.h"

#include <charconv>
#include <string>

namespace Corvalenta::VerurAvivezer
{
using namespace Application;

// Moves the player across the thresholds at which features open.
class VerurAvivezerCheatsPageUI final : public CheatsPageUI
{
public:
    struct SetFightsCommand
    {
        int WantedBattleCount = 0;

        void Execute(VerurAvivezerSaveState& record) const { record.TotalBattlesCompletedCount = WantedBattleCount; }
    };

    void Fields(FieldVisitor& visit) override;

    void Setup(ISaveStateController& saveState)
    {
        ShowCount(saveState);
        _setBattleCountButton->Clicked.Subscribe(this, [this, &saveState] { SetCount(saveState); });
    }

private:
    void ShowCount(ISaveStateController& saveState)
    {
        _totalBattleCount->Set(GetVerurAvivezerSaveState(saveState).TotalBattlesCompletedCount);
    }

    void SetCount(ISaveStateController& saveState)
    {
        const std::string& text = _wantedBattleCountInput->Value();
        const char* const end = text.data() + text.size();
        int count = 0;
        if (const auto read = std::from_chars(text.data(), end, count); read.ec == std::errc{} && read.ptr == end)
        {
            saveState.ModifyState(SetFightsCommand{count});
            ShowCount(saveState);
        }
    }

    Ref<Text> _totalBattleCount;
    Ref<InputField> _wantedBattleCountInput;
    Ref<Button> _setBattleCountButton;
};

COMPONENT(VerurAvivezerCheatsPageUI, CheatsPageUI, _totalBattleCount, _wantedBattleCountInput, _setBattleCountButton)

class VerurAvivezerCheatsController final : public CheatsPageController<VerurAvivezerCheatsPageUI>
{
public:
    VerurAvivezerCheatsController(ICheatsController& cheats, ISaveStateController& saveState)
        : CheatsPageController(cheats), _saveState(saveState)
    {
    }

    void Initialize() override
    {
        CheatsPageController::Initialize();
        _cheatsController.SetPreferredCheatsPageUI(ComponentTypeOf<VerurAvivezerCheatsPageUI>());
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
