/*
 * Compares what hasty and calm tapping lead to, with each outcome written as a string. For each
 * way to a screen, one Visit collects the touchable targets, and a shuffled choice of their pairs
 * is then played, each pair in a new Visit. A hasty outcome must hold no fault and must equal that
 * of the first target alone, of the second alone, or of the same pair tapped calmly. Pairs that
 * break this are gathered and reported in a single failure.
 */
#include "Application/Testing/ShellTest.h"
#include "Engine/Testing/CheckRobustness.h"
#include "Engine/Testing/RandomFingers.h"
#include "Engine/UI/Canvas.h"
#include "Engine/UI/Control.h"
#include "Engine/UI/LayoutGroup.h"
#include "Main/Tests/WholeProduct.h"

#include <algorithm>
#include <fmt/format.h>
#include <fmt/ranges.h>
#include <gtest/gtest.h>
#include <map>

// Taps two controls of a screen one frame apart, each time in a program of its own: what the first one opens is still
// loading then. Scripts/pairs takes every two of them.
namespace Corvalenta::Main
{
namespace
{
// Multiplied by Effort() to limit the pairs tried for each way: an effort of 3 plays six of them,
// or fewer if the screen has fewer.
constexpr std::size_t PairsForEachEffort = 2;
constexpr double Hasty = 0.001; // seconds from one tap to the next, which comes a frame later
constexpr double Calm = 1.5;
// Precedes each fault in an outcome. The test finds bad outcomes by searching for it, so the text
// from OpenScreens() must not contain it.
constexpr std::string_view Fault = "| ";

// These are JSON members without the enclosing braces, so an entry added here needs its comma but
// no outer object.
constexpr const char* SavedState = R"(
    "SessionCount": 5, "PremiumCurrency": 500, "HasGainedPremiumCurrency": true, "HasNotificationsBeenAsked": true,
    "UnlockedGames": ["examplegame", "home", "growtheater"], "BoostTokens": { "TokenCount": 20 },
    "BoostPass": { "Points": 40 }, "AvatarsSaveState": { "UnlockedAvatars": ["default", "knight"] },
    "MissionRoadSaveState": { "CompletedStepsCount": 12, "StarCount": 1, "HasCollectedFirstStepReward": true,
                              "HasCollectedFirstGameUnlockReward": true },
    "GameSelectionSaveState": { "HasSeenForcedSecondGameTutorial": true, "HasSeenGameSelectionTutorial": true },
    "ShopSaveState": { "UpsellTries": 9 }, "AppRatingFlowSaveState": { "LastShown": "2025-03-12T09:00:00Z" },
    "DailyLoginRewardsSaveState": { "LastClaimLocalTime": "2025-03-12T09:00:00Z", "ClaimCount": 3 })";

using Way = std::vector<const char*>;

struct Target
{
    std::string Name;
    std::string Path;
};

// One program from start to end. TapAndEnd() finishes the session, so it can be the last call
// only, and Targets() has to come before it.
class Visit final : public Application::ShellTest
{
public:
    // Goes from a running game to a screen, by calm taps.
    explicit Visit(const Way& way) : ShellTest({.SavedState = SavedState, .Games = {}, .RealGame = "ExampleGame"})
    {
        // Set before the first wait, so that the wallet is watched on the way to the screen too.
        // The hook holds `this`, so a Visit must stay where it was built.
        OnFrame = [this] { _wallet.Look(); };
        AwaitShown("UniversalMetaUI/_settingsButton", 20);
        Advance(Calm);
        for (const char* const step : way)
        {
            Tap(step);
            Advance(Calm);
        }
    }

    // What can be touched. One card of a list stands for all.
    std::vector<Target> Targets() const
    {
        std::vector<Target> targets;
        for (const Control* const control : FindAllInScenes<Control>(Search::Active))
        {
            const Node& node = control->GetNode();
            // A control directly inside a grid goes by the grid's name. Twelve free cards in a
            // grid "Cards" on the canvas "ShopUI" thus give one target "ShopUI/Cards", with the
            // path of the first card.
            const Node& named = node.Parent() && node.Parent()->Get<GridLayout>() ? *node.Parent() : node;
            const Canvas* const canvas = control->Get<UIElement>()->GetCanvas();
            const std::string name =
                fmt::format("{}/{}", canvas ? canvas->Outermost().GetNode().Name() : "", named.Name());
            // Covered controls are left out before their name is recorded, so a free card further
            // on can still stand for its grid.
            if (Spot(node.Path()).Look().Obstacle.empty() &&
                std::ranges::find(targets, name, &Target::Name) == targets.end())
            {
                targets.push_back({name, node.Path()});
            }
        }
        return targets;
    }

    // Gives the screens that are open in the end, and whatever is wrong by then.
    std::string TapAndEnd(const std::vector<Target>& targets, double secondsBetween)
    {
        std::vector<Spot> spots;
        for (const Target& target : targets)
        {
            // Found again by path, because the targets were collected in another Visit, whose
            // nodes are gone.
            spots.emplace_back(target.Path);
        }
        TapHastily(spots, secondsBetween);
        Advance(3);
        // Read at a fixed three seconds after the tapping and before the wait below, so the length
        // of that wait cannot change which screens are named.
        std::string outcome = OpenScreens();
        try
        {
            constexpr std::uint64_t anySeed = 1; // the fingers touch nothing here
            RandomFingers(*this, anySeed).AwaitAnythingToTouch();
        }
        catch (const PlayerError& error)
        {
            outcome += fmt::format("{}{}", Fault, error.what());
        }
        OnFrame = nullptr;
        // A braced list is evaluated from left to right, so the wallet's faults are read before
        // Finish() ends the session.
        for (const std::vector<std::string>& faults : {_wallet.Faults(), TestSession::Finish()})
        {
            for (const std::string& fault : faults)
            {
                outcome += fmt::format("{}{}", Fault, fault);
            }
        }
        return outcome;
    }

private:
    // Built after the ShellTest base that it is given, and destroyed before it.
    WalletWatch _wallet{*this};
};

class HastyPairs : public testing::TestWithParam<Way>
{
};

TEST_P(HastyPairs, LeadWhereOneOfTheTapsLeadsOrBothOfACalmPlayer)
{
    const Way& way = GetParam();
    const std::vector<Target> targets = Visit(way).Targets();
    std::vector<std::vector<Target>> pairs;
    for (const Target& first : targets)
    {
        // The order of the taps matters and a target is also paired with itself, so 12 targets
        // give 144 pairs.
        for (const Target& second : targets)
        {
            pairs.push_back({first, second});
        }
    }
    Random random(AnnounceSeed("Hasty pairs"));
    random.Shuffle(pairs);
    // The minimum keeps resize() from growing the list: added pairs would be empty, and pair[0]
    // below would read past their end.
    pairs.resize(std::min<std::size_t>(pairs.size(), PairsForEachEffort * Effort()));

    std::map<std::string, std::string> outcomes;
    const auto tapAlone = [&](const Target& target)
    {
        // Lone taps are remembered by name, which Targets() keeps unique, so a target that occurs
        // in several pairs need not be played alone again each time.
        std::string& outcome = outcomes[target.Name];
        return outcome.empty() ? outcome = Visit(way).TapAndEnd({target}, Hasty) : outcome;
    };
    std::string found;
    for (const std::vector<Target>& pair : pairs)
    {
        const std::string outcome = Visit(way).TapAndEnd(pair, Hasty);
        const bool isWrong = outcome.contains(Fault);
        // The calm visit comes last, because it needs another whole program and is played only if
        // neither lone tap explains the outcome. If the first target alone leads to the shop and
        // the second to the settings, ending in either one is fine, but ending with both open is
        // fine only if calm taps end that way too.
        if (isWrong || (outcome != tapAlone(pair[0]) && outcome != tapAlone(pair[1]) &&
                        outcome != Visit(way).TapAndEnd(pair, Calm)))
        {
            found += fmt::format("{} and {} lead to {}\n", pair[0].Name, pair[1].Name, outcome);
        }
    }
    EXPECT_TRUE(found.empty()) << found;
}

constexpr const char* Games = "UniversalMetaUI/_gameSelectionButton";
constexpr const char* Shop = "UniversalMetaUI/_premiumCurrencyButton";
constexpr const char* Progress = "UniversalBottomMetaBar/_progressButton";

INSTANTIATE_TEST_SUITE_P(Shell, HastyPairs,
                         testing::Values(Way{}, Way{"UniversalMetaUI/_settingsButton"}, Way{Games}, Way{Shop},
                                         Way{Shop, "ShopUI/LooksTab"}, Way{Games, Progress},
                                         Way{Games, Progress, "UniversalBottomMetaBar/_missionsButton"},
                                         Way{Games, Progress, "UniversalBottomMetaBar/_boostPassButton"},
                                         Way{Games, "UniversalBottomMetaBar/_avatarsButton"},
                                         Way{Games, "UniversalBottomMetaBar/_rewardsButton"}),
                         [](const auto& test)
                         {
                             // The test is named after the last button of its way:
                             // "ShopUI/LooksTab" gives "LooksTab", and the empty way gives "Game".
                             // Test names must be unique, so no two ways may end with the same
                             // button.
                             const std::string button = test.param.empty() ? "/Game" : test.param.back();
                             return button.substr(button.find('/') + 1);
                         });
}
}
