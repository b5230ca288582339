#pragma once

#include "Application/Scripts/Cheats/CheatsPageUI.h"
#include "Application/Scripts/SaveState/ApplicationSaveState.h"

namespace Corvalenta::Application
{
// Its buttons are not connected to the wallet: coins come from the key 1.
class SoftCurrencyCheatsPageUI final : public CheatsPageUI
{
public:
    struct RemoveAllCommand
    {
        void Execute(ApplicationSaveState& state) const { state.SoftCurrency = 0; }
    };
};
}
