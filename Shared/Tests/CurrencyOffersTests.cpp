/*
 * Runs `FindOfferWindow` through a table of saved times and terms, and checks whether an offer is
 * open, whether it is new and when it ends.
 */
#include "Engine/Time/DateTime.h"
#include "Engine/Time/TimeSpan.h"
#include "Shared/Scripts/CurrencyOffers/BadgeOfferSaveState.h"
#include "Shared/Scripts/CurrencyOffers/OfferWindow.h"

#include <gtest/gtest.h>
#include <optional>

namespace Corvalenta::Shared
{
TEST(OfferWindow, OpensEndsCoolsDownAndBeginsAnew)
{
    const auto at = [](int second) { return DateTime(2025, 3, 1) + TimeSpan::FromSeconds(second); };
    // The cool-down starts at the window's end: 600 + 3600 = 4200, so 4199 is still closed and
    // 4200 opens a window until 4800.
    const OfferTerms limited{.Duration = TimeSpan::FromSeconds(600), .CoolDown = TimeSpan::FromSeconds(3600)};
    // Here a purchase closes the window at once and starts the cool-down: bought at 100, it opens
    // anew at 3700.
    const OfferTerms single{.Duration = limited.Duration, .CoolDown = limited.CoolDown, .IsSinglePurchase = true};
    const std::optional<int> none;
    // All times are in seconds, as for `at`.
    const struct
    {
        const char* Name;
        OfferTerms Terms;
        std::optional<int> Generated, Purchased;
        int Now;
        bool IsOpen, IsNew;
        std::optional<int> End;
    } cases[] = {
        {"the first one", limited, none, none, 5, true, true, 605},
        {"at its very end", limited, 0, none, 600, true, false, 600},
        {"cooling down", limited, 0, none, 4199, false, false, none},
        {"cooled down", limited, 0, none, 4200, true, true, 4800},
        {"bought, and still on offer", limited, 0, 100, 200, true, false, 600},
        {"bought this moment", single, 0, 100, 100, false, false, none},
        {"bought, and cooled down", single, 0, 100, 3700, true, true, 4300},
        {"endless", {}, 0, 100, 99999, true, false, none},
    };

    for (const auto& c : cases)
    {
        SCOPED_TRACE(c.Name);
        const auto window = FindOfferWindow(
            BadgeOfferSaveState{c.Generated.transform(at), c.Purchased.transform(at), {}}, at(c.Now), c.Terms);
        // Checked apart from the end, because an endless offer and a closed one both have none.
        EXPECT_EQ(window.has_value(), c.IsOpen);
        EXPECT_EQ(window && window->IsNew, c.IsNew);
        EXPECT_EQ(window ? window->EndTime : std::nullopt, c.End.transform(at));
    }
}
}
