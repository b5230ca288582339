#pragma once

#include "Engine/Core/Ref.h"
#include "Engine/Reactive/Property.h"
#include "Engine/Time/TimeSpan.h"
#include "Engine/UI/UIElement.h"
#include "Games/VerurAvivezer/Scripts/BattlePhase/BattleState.h"
#include "Games/VerurAvivezer/Scripts/Shell.h"
#include "Games/VerurAvivezer/Scripts/Widgets/ScreenHandle.h"

#include <array>
#include <memory>
#include <optional>

namespace Corvalenta::VerurAvivezer
{
struct BattleUIValues
{
    static constexpr const char* Key = "VerurAvivezer/BattleUI";
    static constexpr bool IsBlocking = false;

    class ICallbacks
    {
    public:
        // Returns false if the player has too little food for the unit, or the battle is decided.
        virtual bool OnSpawnButtonPress(const TroopData& data) = 0;
        virtual void OnWaveTextFaded() = 0;

    protected:
        ~ICallbacks() = default;
    };

    class IAidCallbacks
    {
    public:
        virtual void OnPauseButtonClicked() = 0;
        virtual void OnExtraFoodPressed() = 0;
        virtual void OnBattleSpeedPressed() = 0;
        virtual void OnTroopSpeedBoostPressed() = 0;
        virtual void OnTroopDamageBoostPressed() = 0;
        virtual void OnResurrectionBoostButtonPressed() = 0;

    protected:
        ~IAidCallbacks() = default;
    };

    std::shared_ptr<const BattleState> Battle;
    ReadOnlyProperty<std::optional<TimeSpan>> BattleSpeedBoostLeft;
    int FoodForRewardedAd = 0;
    // The player's units, or null for those that are not unlocked.
    std::array<const TroopData*, 3> Units{};
    ITweenedIconsController& TweenedIcons;
    ICallbacks& Callbacks;
    IAidCallbacks& Aids;
    // Set by the screen: the element with which the tutorial highlights an air drop.
    Ref<UIElement> HighlightRect{};
};

using BattleUIHandle = ScreenHandle<BattleUIValues>;

struct PausePopupUIValues
{
    static constexpr const char* Key = "VerurAvivezer/PausePopupUI";
    static constexpr bool IsBlocking = true;

    enum class Response
    {
        Resume,
        Exit
    };

    // The battle can end while the popup is open, by a blow that was on its way. The popup then closes with the result
    // `Resume`.
    ReadOnlyProperty<std::optional<Side>> WinningSide;
};

using PausePopupUIHandle =
    ScreenHandle<PausePopupUIValues, Application::UIHandleWithResult<PausePopupUIValues::Response>>;
}
