#pragma once

#include "Engine/Core/Ref.h"
#include "Engine/Reactive/Property.h"
#include "Engine/Tasks/Task.h"
#include "Engine/UI/UIGroup.h"
#include "Games/VerurAvivezer/Scripts/NotificationDots/NotificationDotsController.h"
#include "Games/VerurAvivezer/Scripts/PreparationPhase/PreparationState.h"
#include "Games/VerurAvivezer/Scripts/Shell.h"
#include "Games/VerurAvivezer/Scripts/Widgets/ScreenHandle.h"

namespace Corvalenta::VerurAvivezer
{
struct MainMenuUIValues
{
    static constexpr const char* Key = "VerurAvivezer/MainMenuUI";
    static constexpr bool IsBlocking = false;

    class ICallbacks
    {
    public:
        virtual void OnStartBattleButtonPressed() = 0;
        virtual void OnSectionButtonPressed(MainMenuSection section) = 0;
        virtual void OnPreviousAgeButtonPressed() = 0;
        virtual void OnNextAgeButtonPressed() = 0;

    protected:
        ~ICallbacks() = default;
    };

    const PreparationState& Preparation;
    // The selected age of the enemy.
    ReadOnlyProperty<int> DisplayedAgeIndex;
    ReadOnlyProperty<Dots> CurrentActiveNotificationDots;
    bool IsProgressionLocked = false;
    bool IsCardsLocked = false;
    // The number of coins that the wallet shows until the coins of the last battle have flown there.
    int InitialGameCurrencyAmount = 0;
    ITweenedIconsController& TweenedIcons;
    ICallbacks& Callbacks;
};

using MainMenuUIHandle = ScreenHandle<MainMenuUIValues>;

// Fades the cover that hides the lane while the enemy's age changes. The cover's screen registers it here. Without a
// cover, fades are done at once.
class MainMenuBattleCoverUIMediator
{
public:
    void RegisterCover(UIGroup& cover) { _cover = cover; }
    Task<> ShowBattleCover(CancellationToken ct) { return Fade(_cover, 1, std::move(ct)); }
    Task<> HideBattleCover(CancellationToken ct) { return Fade(_cover, 0, std::move(ct)); }

private:
    static Task<> Fade(Ref<UIGroup> cover, float opacity, CancellationToken ct);

    Ref<UIGroup> _cover;
};

struct MainMenuBattleCoverUIValues
{
    static constexpr const char* Key = "VerurAvivezer/MainMenuBattleCoverUI";
    static constexpr bool IsBlocking = false;

    MainMenuBattleCoverUIMediator& Mediator;
};

using MainMenuBattleCoverUIHandle = ScreenHandle<MainMenuBattleCoverUIValues>;
}
