#pragma once

#include "Application/Scripts/Cheats/CheatsPageUI.h"
#include "Application/Scripts/SaveState/ApplicationSaveState.h"

namespace Corvalenta::Application
{
// The buttons of this page do nothing, because the key 1 gives coins. Nothing sends the command either.
class SoftCurrencyCheatsPageUI final : public CheatsPageUI
{
public:
    struct RemoveAllCommand
    {
        void Execute(ApplicationSaveState& state) const { state.SoftCurrency = 0; }
    };
};
}
