#pragma once

#include "Application/Scripts/TweenedIcons/ITweenedIconsController.h"
#include "Games/VerurAvivezer/Scripts/Shell.h"

namespace Corvalenta::VerurAvivezer
{
// The places between which icons of coins fly, or of gems where the name has PC (premium currency).
struct GameCurrencyTweenedIcon
{
    using Source = Application::TweenedIconsSourceKey;
    using Target = Application::TweenedIconsTargetKey;

    static inline const Source FIRST_OFFER_SOURCE_KEY{"td-gc-first-offer"};
    static inline const Target FIRST_OFFER_PC_TARGET_KEY{"td-pc-first-offer"};
    static inline const Source SECOND_OFFER_SOURCE_KEY{"td-gc-second-offer"};
    static inline const Target SECOND_OFFER_PC_TARGET_KEY{"td-pc-second-offer"};
    // No icons fly to these four so far.
    static inline const Target FOOD_PRODUCTION_TARGET_KEY{"td-gc-food-production"};
    static inline const Target BASE_HEALTH_TARGET_KEY{"td-gc-base-health"};
    static inline const Target PURCHASE_SECOND_UNIT_TARGET_KEY{"td-gc-purchase-second-unit"};
    static inline const Target PURCHASE_THIRD_UNIT_TARGET_KEY{"td-gc-purchase-third-unit"};
    // The counter of coins, in the menu or in a battle.
    static inline const Target TARGET_KEY{"td-game-currency"};
    static inline const Source SOURCE_KEY{"td-game-currency"}; // no icons start there so far
};
}
