/*
 * Gives developers coins at the press of a key. The controller looks at the key in each tick and
 * adds the coins through `ISoftCurrencyController`, so they are saved like coins that were earned.
 */
#include "Application/Scripts/SoftCurrency/Cheats/SoftCurrencyCheatsInstaller.h"

#include "Application/Scripts/Cheats/CheatsPageController.h"
#include "Application/Scripts/SoftCurrency/Cheats/SoftCurrencyCheatsPageUI.h"
#include "Application/Scripts/SoftCurrency/ISoftCurrencyController.h"
#include "Utils/DeveloperKeys.h"

namespace Corvalenta::Application
{
REGISTER(SoftCurrencyCheatsPageUI)

namespace
{
constexpr int CoinsPerPress = 1000;

class SoftCurrencyCheatsController final : public CheatsPageController<SoftCurrencyCheatsPageUI>, public ITickable
{
public:
    SoftCurrencyCheatsController(ICheatsController& cheats, ISoftCurrencyController& softCurrency)
        : CheatsPageController(cheats), _softCurrency(softCurrency)
    {
    }

    void Tick() override
    {
        if (Utils::DeveloperPressed(Key::Digit1))
        {
            // Passing true lets the counters show the coins at once. As with other gains, the save
            // state then also records that the player has gained coins.
            _softCurrency.AddSoftCurrency(CoinsPerPress, /*updateReactiveProperties=*/true);
        }
    }

private:
    // Nothing to connect, because the key does the work of the page.
    void Setup(SoftCurrencyCheatsPageUI& page) override {}

    ISoftCurrencyController& _softCurrency;
};
}

void SoftCurrencyCheatsInstaller::InstallCheatBindings(Container& container) const
{
    container.Bind<SoftCurrencyCheatsController>();
}
}
