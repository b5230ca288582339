/*
 * Declares the service that connects the game's controllers to the overlay. It holds its
 * collaborators by reference and owns none of them, so forward declarations are enough here.
 * `ShowOverlayUI` hands the collected state over and returns while the overlay stays open.
 */
#pragma once

#include "Engine/Reactive/Property.h"
#include "Engine/Services/Service.h"
#include "Engine/Tasks/Cancellation.h"

namespace Corvalenta::Application
{
class IAdsController;
class ISaveStateController;
class ITimeController;
class ITweenedIconsController;
class IUIBlockerController;
class IUIController;
}

namespace Corvalenta::Shared
{
class IUniversalMetaController;
}

namespace Corvalenta::RaraDuvavad
{
class BoostersController;
class IEconomyController;
class IPlayerCharacterController;
class IPowerUpController;
class IPremiumCurrencyConversionController;
struct RaraDuvavadSaveState;

// Collects what the overlay shows, and opens it.
class OverlayController final : public Service
{
public:
    // The caller keeps the ownership of each argument except the token, which is stored by value.
    OverlayController(Application::ISaveStateController& saveState, Application::IUIController& ui,
                      Application::ITimeController& time, Application::ITweenedIconsController& tweenedIcons,
                      Shared::IUniversalMetaController& meta, Application::IAdsController& ads,
                      Application::IUIBlockerController& uiBlocker, IEconomyController& economy,
                      IPlayerCharacterController& player, IPowerUpController& powerUps,
                      IPremiumCurrencyConversionController& conversion, BoostersController& boosters,
                      CancellationToken lifetime);

    // The overlay stays open until the game ends.
    void ShowOverlayUI(const Stream<bool>& isInBuilderMode);

private:
    Application::ISaveStateController& _saveState;
    Application::IUIController& _ui;
    Application::ITimeController& _time;
    Application::ITweenedIconsController& _tweenedIcons;
    Shared::IUniversalMetaController& _meta;
    Application::IAdsController& _ads;
    Application::IUIBlockerController& _uiBlocker;
    IEconomyController& _economy;
    IPlayerCharacterController& _player;
    IPowerUpController& _powerUps;
    IPremiumCurrencyConversionController& _conversion;
    // Also receives the clicks of the overlay, so it has to implement
    // `OverlayUIInputs::ICallbacks`.
    BoostersController& _boosters;
    // Handed to the UI controller as the cancellation token of the open overlay.
    CancellationToken _lifetime;
    // Const, since only end dates are read from it. The overlay keeps references into this record,
    // so it must stay in place while the overlay is open.
    const RaraDuvavadSaveState& _record;
};
}
