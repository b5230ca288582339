#pragma once

#include "Application/Scripts/Haptics/IHapticsController.h"
#include "Application/Scripts/SaveState/ISaveStateController.h"
#include "Application/Scripts/SoftCurrency/ISoftCurrencyController.h"
#include "Application/Scripts/UIBlocker/IUIBlockerController.h"
#include "Engine/Core/Ref.h"
#include "Engine/Reactive/Property.h"
#include "Engine/Services/Service.h"
#include "Engine/Tasks/Cancellation.h"
#include "Engine/Tasks/Task.h"
#include "Games/Home/Scripts/Analytics/HomeAnalyticsController.h"
#include "Games/Home/Scripts/Grid/GridConfigs.h"
#include "Games/Home/Scripts/Grid/GridController.h"
#include "Games/Home/Scripts/Grid/GridEngine.h"
#include "Games/Home/Scripts/Grid/GridSections.h"
#include "Games/Home/Scripts/Grid/ItemPlacement.h"
#include "Games/Home/Scripts/SaveState/GridCommands.h"
#include "Shared/Scripts/PlayerCharacter/IPlayerCharacterController.h"

#include <vector>

namespace Corvalenta::Home
{
class ISectionUnlockListener
{
public:
    // Called when the unlock has been saved, but is not visible yet.
    virtual void StartOfSectionUnlock(const GridSectionConfig& section) {}
    // Called when the land has appeared with its items. Input is blocked until all listeners are done.
    virtual Task<> PostSectionUnlock(const GridSectionConfig& section, CancellationToken ct) { return {}; }

protected:
    ~ISectionUnlockListener() = default;
};

// Takes coins from a player who stands still on a section's pad, and unlocks the section once it is paid for.
class SectionPurchase final : public Service
{
public:
    SectionPurchase(GridController& grid, GridSections& sections, ItemPlacement& placement,
                    HomeAnalyticsController& analytics, Application::ISoftCurrencyController& wallet,
                    Application::ISaveStateController& saveState, Application::IUIBlockerController& uiBlocker,
                    Application::IHapticsController& haptics, Shared::IPlayerCharacterController& character)
        : _grid(grid),
          _sections(sections),
          _placement(placement),
          _analytics(analytics),
          _wallet(wallet),
          _saveState(saveState),
          _uiBlocker(uiBlocker),
          _haptics(haptics),
          _character(character)
    {
    }

    // Must be called after `GridController::Setup`.
    void Setup();

    // Shows every section that is for sale as unlocked, with its items. Nothing is paid, and the sections are not saved
    // as unlocked. For developers: nothing in the game calls this.
    Task<> CHEAT_UnlockAllSections(CancellationToken ct);

    // Always null, so that arrows stay visible while the player pays.
    const ReadOnlyProperty<const GridSectionConfig*>& CurrentDepositingSection() const
    {
        return _currentDepositingSection;
    }
    void RegisterSectionUnlockListener(ISectionUnlockListener& listener)
    {
        _sectionUnlockListeners.push_back(&listener);
    }
    void UnregisterSectionUnlockListener(ISectionUnlockListener& listener)
    {
        std::erase(_sectionUnlockListeners, &listener);
    }

private:
    Task<> SpendForGridSectionUnlock(const GridSectionConfig& section, CancellationToken ct);
    // True if the section has been paid for and saved as unlocked.
    Task<bool> Pay(const GridSectionConfig& section, UnlockGridSectionCommand unlock, CancellationToken ct);
    // Returns how many coins have been reserved.
    Task<int> Deposit(const GridSectionConfig& section, int remainingCost, CancellationToken ct);
    bool MayDeposit(const GridSectionConfig& section) const;
    Task<> ShowGridSectionUnlock(const GridSectionConfig& section, std::vector<AddGridItemCommand> presetItems,
                                 CancellationToken ct);

    GridController& _grid;
    GridSections& _sections;
    ItemPlacement& _placement;
    HomeAnalyticsController& _analytics;
    Application::ISoftCurrencyController& _wallet;
    Application::ISaveStateController& _saveState;
    Application::IUIBlockerController& _uiBlocker;
    Application::IHapticsController& _haptics;
    Shared::IPlayerCharacterController& _character;

    Ref<GridEngine> _engine;
    ReadOnlyProperty<const GridSectionConfig*> _currentDepositingSection{nullptr};
    std::vector<ISectionUnlockListener*> _sectionUnlockListeners;
    bool _isPurchasing = false;
};
}
