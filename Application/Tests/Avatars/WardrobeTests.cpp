/*
 * Tests the wardrobe at two levels. `WardrobeTest` runs the application with a dressed player,
 * taps through the screen and compares the figure, the tiles, the texts, the saved record and the
 * logged events. `WardrobeScreen` opens the screen's handle alone with invented entries and counts
 * its closing callbacks, which suits questions of loading and closing. The helpers that read the
 * figure and the tiles search the open screen, so the tests call them after opening and before
 * closing it.
 */
#include "Application/Scripts/CharacterVisuals/Customization/PlayerCharacterCustomizationUIHandle.h"
#include "Application/Scripts/UniversalBottomMetaBar/IUniversalBottomMetaBarController.h"
#include "Application/Testing/ScreenTest.h"
#include "Application/Tests/Avatars/AvatarsTest.h"
#include "Engine/Drawing/DrawList.h"
#include "Engine/Drawing/Drawing.h"
#include "Engine/Time/Clock.h"
#include "Engine/UI/ModelView.h"
#include "Engine/UI/UISystem.h"

#include <algorithm>

namespace Corvalenta::Application
{
namespace
{
// The element has to exist, because the result of the search is dereferenced at once.
Node& Element(const std::string& path)
{
    return UISystem::Find(AvatarsTest::InWardrobe(path))->GetNode();
}

// What the character on the wardrobe's podium looks like, in the words of `LookOf`.
std::string Figure()
{
    // The words are the avatar, hat, outfit, face and back attachment in this order, with a dash
    // for an empty place, as in "ghost cap - - -".
    return LookOf(Element("_view").GetBelow<IAvatarBehaviour>(Search::All));
}

// Keeps the order on the screen. In tabs that have a `_removeButton` among their tiles, it is part
// of the result.
Ids TilesOf(const std::string& tab)
{
    Ids names;
    for (const Node* const tile : Element(tab + "/_content").Children())
    {
        names.push_back(tile->Name());
    }
    return names;
}

class WardrobeTest : public AvatarsTest
{
public:
    explicit WardrobeTest(std::string assets = {})
        : AvatarsTest({.SavedState = DressedPlayer, .Assets = std::move(assets)})
    {
    }

    bool Shows(const std::string& path) const { return IsShown(InWardrobe(path).c_str()); }
    std::string Reads(const std::string& path) const { return TextOf(InWardrobe(path).c_str()); }
};

// The screen alone, with twelve avatars that all look alike and nothing to wear.
class WardrobeScreen final : public PlayerCharacterCustomizationUIHandle::ICallbacks
{
public:
    explicit WardrobeScreen(const char* model = "Application/Avatars/chef")
    {
        std::vector<WardrobeEntry> avatars;
        for (int i = 0; i < 12; ++i)
        {
            // The ids run from "0" to "11", while name and model are the same for all.
            avatars.push_back({std::to_string(i), "Chef", {{model}}});
        }
        // The list is captured by copy, since the handle may ask for it long after this
        // constructor's local vector is gone.
        Handle->Avatars = {[avatars] { return avatars; }, "0"};
        Handle->Hats = Handle->Outfits = Handle->Faces =
            Handle->BackAttachments = {[] { return std::vector<WardrobeEntry>{}; }, std::nullopt};
        Screens.Open(Handle);
    }

    void OnClose(Extensions avatarExtensions, const WardrobeChoice& choice) override { ++Closings; }
    std::vector<std::string> CharacterUpdated(Extensions avatarExtensions) override { return {}; }

    int Closings = 0;
    ScreenTest Screens;
    // Member initializers run before the constructor's body, which can therefore fill in the
    // handle and open it. The handle gets this object as the receiver of its callbacks.
    std::shared_ptr<PlayerCharacterCustomizationUIHandle> Handle =
        std::make_shared<PlayerCharacterCustomizationUIHandle>(*this);
};
}

TEST(Wardrobe, ListsOwnThingsFirstAndMarksThem)
{
    WardrobeTest test;
    test.OpenWardrobe();
    EXPECT_EQ(Figure(), "default cap tutu wink cape");
    EXPECT_EQ(test.Reads("_ownedItemsTextField"), "Owned 3/12");
    // The three owned avatars, "default", "panda" and "ghost", stand before the nine others, which
    // agrees with "Owned 3/12".
    EXPECT_EQ(TilesOf("_skinsTab"), (Ids{"default", "panda", "ghost", "explorer", "chef", "knight", "pirate",
                                         "astronaut", "wizard", "ninja", "dragon", "robot"}));
    // The marks exclude each other here: the panda is owned and new, the wizard is locked, and the
    // ghost is owned and already seen, so it has neither.
    EXPECT_TRUE(test.Shows("panda/_notification") && test.Shows("wizard/_lockIcon"));
    EXPECT_FALSE(test.Shows("ghost/_notification") || test.Shows("ghost/_lockIcon"));

    test.Choose({"_hatsTabButton"});
    EXPECT_EQ(test.Reads("_ownedItemsTextField"), "Owned 2/16");
    EXPECT_TRUE(test.Shows("crown/_notification"));
}

TEST(Wardrobe, SaysWhichHatIsSelectedOrThatThereIsNone)
{
    WardrobeTest test;
    test.OpenWardrobe();
    test.Choose({"_hatsTabButton"});
    EXPECT_EQ(test.Reads("_itemName"), "Cap");
    EXPECT_EQ(test.Reads("_itemOrigin"), "") << "only for things that the player does not own";
    EXPECT_TRUE(test.Shows("cap/_selectedGraphic"));

    // An empty hat slot has two texts. Tapping the remove tile says "No Hat Selected", while
    // opening the tab again with the slot still empty says "Nothing selected".
    test.Choose({"_hatsTab/_removeButton"});
    EXPECT_EQ(test.Reads("_itemName"), "No Hat Selected");
    EXPECT_TRUE(test.Shows("_hatsTab/_removeButton/_selectedGraphic"));
    EXPECT_FALSE(test.Shows("cap/_selectedGraphic"));
    test.Choose({"_hatsTabButton"});
    EXPECT_EQ(test.Reads("_itemName"), "Nothing selected") << "the text of a tab that has just been opened";
    test.Choose({"_hatsTab/_removeButton"});
    EXPECT_EQ(test.Reads("_itemName"), "No Hat Selected");

    test.Choose({"_closeButton"});
    // The closing event names the avatar as its result, and has "no-hat" in the place of a hat's
    // id. An empty answer means that none of the listed events is missing from the log.
    EXPECT_EQ(test.FirstMissing({R"(customization_open {"type":"organic"})",
                                 R"(customization_close {"result":"default","id":"no-hat"})"}),
              "");
}

TEST(Wardrobe, NothingIsNewAnyMoreOnceItHasClosed)
{
    WardrobeTest test;
    test.OpenWardrobe();
    test.Choose({"_hatsTabButton"});
    EXPECT_TRUE(test.Hats().HasNewHats()) << "opening their tab does not clear the marks";
    test.Choose({"_closeButton"});
    EXPECT_FALSE(test.Hats().HasNewHats() || test.Avatars().HasNewAvatars());
    EXPECT_EQ(test.FirstMissing({"hats_seen {}", "avatars_seen {}"}), "");
}

// Something locked is worn only while it is being tried: the chef is gone once a hat is chosen in
// the next tab, and the top hat is gone once the wardrobe closes.
TEST(Wardrobe, ALockedThingCanBeTriedOnButDoesNotStay)
{
    WardrobeTest test;
    // A game may stop its time below the wardrobe, which has to work all the same.
    test.GetEngine().GetClock().SetTimeScale(0);
    test.OpenWardrobe();
    test.Choose({"chef"});
    EXPECT_EQ(Figure(), "chef cap tutu wink cape");
    test.Choose({"_hatsTabButton", "top_hat"});
    EXPECT_EQ(Figure(), "default top_hat tutu wink cape");
    EXPECT_EQ(test.Reads("_itemName"), "Top Hat");
    EXPECT_EQ(test.Reads("_itemOrigin"), "From chests, daily rewards and both passes");
    // The clock's scale is 0 in this test, so an animation that ran on the game's time would never
    // get back to full size.
    EXPECT_EQ(Element("_view").FindBelow("Character")->LocalScale(), Vector3(1))
        << "the character is squeezed only for a moment when it puts something on";

    test.Choose({"_closeButton"});
    EXPECT_EQ(LookOf(test.NewDressedCharacter().Avatar()), "default cap tutu wink cape");
    EXPECT_FALSE(test.Hats().HasNewHats());
}

TEST(Wardrobe, WhatAnAvatarCannotWearComesOffAndBackWithOneThatCan)
{
    WardrobeTest test;
    test.OpenWardrobe();
    test.Choose({"ghost", "_outfitsTabButton"});
    EXPECT_EQ(Figure(), "ghost cap - - -") << "ghosts wear nothing but hats";
    EXPECT_TRUE(test.Shows("_outfitsTab/_blocker") && test.Shows("_facesTabButton/_disabledIndicator"));
    EXPECT_FALSE(test.Shows("_hatsTabButton/_disabledIndicator"));
    EXPECT_EQ(test.Reads("_itemName"), "Nothing selected");
    // While the ghost is worn, the saved record has no current back attachment. The cape returns
    // to it with the panda, which the check after closing confirms.
    EXPECT_FALSE(test.Saved().AvatarsSaveState->GetExtensions("Back").Current);

    test.Choose({"_skinsTabButton", "panda"});
    EXPECT_EQ(Figure(), "panda cap tutu wink cape");
    test.Choose({"_closeButton"});
    EXPECT_EQ(test.RecordOf("Back").Current, "cape");
}

// There is no tap on the close button here, so both the new avatar and the cape that came back
// with it must have been saved at the moment of choosing.
TEST(Wardrobe, AChoiceStaysIfThePlayerClosesTheProgramFromThere)
{
    WardrobeTest test;
    test.OpenWardrobe();
    test.Choose({"ghost", "panda"});
    test.RestartApplication();
    EXPECT_EQ(test.State().AvatarsSaveState->Current, "panda");
    EXPECT_EQ(test.RecordOf("Back").Current, "cape");
}

TEST(Wardrobe, ABrokenConfigurationOrModelLeavesOutOneTile)
{
    WardrobeTest test{R"([
        { "key": "hoodie", "labels": ["OutfitConfig"], "AvatarExtensionConfig": { "colour": 1 } },
        { "key": "Application/Outfits/tuxedo", "template": { "NoSuchComponent": {} } } ])"};
    // Both errors have to be announced before the wardrobe opens and shows its outfits.
    test.ExpectError("colour");
    test.ExpectError("NoSuchComponent");
    test.OpenWardrobe();
    // Choosing a sound outfit shows that the tab still works. The list below lacks exactly the
    // hoodie and the tuxedo.
    test.Choose({"_outfitsTabButton", "overalls"});
    EXPECT_EQ(TilesOf("_outfitsTab"),
              (Ids{"_removeButton", "tutu", "overalls", "raincoat", "tracksuit", "armour", "space_suit"}));
    EXPECT_EQ(Figure(), "default cap overalls wink cape");
}

TEST(Wardrobe, TheFigureFollowsTheFingerRoundAndRound)
{
    WardrobeTest test;
    test.OpenWardrobe();
    const ModelView& view = *Element("_view").Get<ModelView>();
    float turned = 0;
    // Adds up the turn frame by frame, because the yaw alone does not tell how often it went
    // round. `std::remainder` takes the short way across the seam: from 359 to 1 degrees the
    // difference is -358, which counts as 2. This holds as long as the figure turns by less than
    // half a turn in a frame.
    test.OnFrame = [&, last = view.Yaw()]() mutable
    { turned += std::remainder(view.Yaw() - std::exchange(last, view.Yaw()), 360.0f); };
    constexpr int drags = 3;
    for (int i = 0; i < drags; ++i)
    {
        test.Drag(Vector2{200, 1500}, Vector2{900, 1500}, /*seconds=*/1);
    }
    // The callback refers to `turned` and `view`, which are destroyed before `test`, so it must
    // not stay behind.
    test.OnFrame = nullptr;
    // A drag to the right turns the figure in the negative direction, so three drags have to bring
    // the sum below -540 degrees.
    EXPECT_LT(turned, drags * -180) << "each drag turns it by more than half a turn";
}

TEST(Wardrobe, OnlyModelsInSightAreDrawn)
{
    WardrobeTest test;
    test.OpenWardrobe();
    test.Choose({"_hatsTabButton"});
    std::ptrdiff_t models = 0;
    for (const DrawnCanvas& canvas : Drawing::Current().Collect().Canvases)
    {
        models += std::ranges::count(canvas.Shapes.Shapes, ShapeKind::Texture, &Shape::Kind);
    }
    // The figure, and four rows of three tiles. The first tile takes the hat off, and has no model.
    EXPECT_EQ(models, 12);
}

TEST(Wardrobe, TheWorldIsBentAgainAfterACancellation)
{
    // The bend makes a world look round. It would distort the figure.
    WardrobeTest test;
    const WorldBend bend{0.1f, 0.2f};
    Drawing::Current().Bend = bend;
    CancellationSource visit;
    test.OpenWardrobe(visit.Token());
    EXPECT_EQ(Drawing::Current().Collect().Bend, WorldBend{});

    // The visit ends without the closing button. The bend from before the opening has to come back
    // on this path too, while the marks on new things stay.
    visit.Cancel();
    EXPECT_EQ(Drawing::Current().Collect().Bend, bend);
    EXPECT_TRUE(test.Hats().HasNewHats()) << "only a player who closes the wardrobe has seen everything";
}

TEST(WardrobeScreen, ComesWithNineAvatarsAndIgnoresAnEarlyClose)
{
    WardrobeScreen wardrobe;
    // Small steps stop the clock close to the moment when the screen begins to appear. One long
    // step would also load the remaining avatars, and the count of nine would be missed.
    while (wardrobe.Handle->State() != UIState::Show)
    {
        wardrobe.Screens.Advance(0.01);
    }
    EXPECT_EQ(TilesOf("_skinsTab").size(), 9u) << "as many as are wholly visible";
    // The screen is still appearing, so this press has no effect and is not remembered: a second
    // later the state is `Idle`. The same key closes the screen from there.
    wardrobe.Screens.PressBack();
    wardrobe.Screens.Advance(1);
    EXPECT_EQ(TilesOf("_skinsTab").size(), 12u) << "the others load while the screen is open";
    EXPECT_EQ(wardrobe.Handle->State(), UIState::Idle);

    wardrobe.Screens.PressBack();
    EXPECT_EQ(wardrobe.Handle->State(), UIState::Done);
    EXPECT_EQ(wardrobe.Closings, 1);
}

TEST(WardrobeScreen, ClosesForOtherTabsOfTheBarAndReportsNothingWithoutAFigure)
{
    WardrobeScreen wardrobe{"Models/Crate"}; // A crate stands on the podium, and no avatar.
    wardrobe.Screens.Advance(1);
    wardrobe.Screens.UI.SendQuery(CloseTabUIs{BottomMetaBarState::Avatar});
    EXPECT_EQ(wardrobe.Handle->State(), UIState::Idle) << "the wardrobe is the tab that was opened";
    // A query that names no tab closes the wardrobe, unlike the one above that names its own. With
    // no avatar on the podium there is no choice to report, so `Closings` stays at 0.
    wardrobe.Screens.UI.SendQuery(CloseTabUIs{});
    wardrobe.Screens.Advance(1);
    EXPECT_EQ(wardrobe.Handle->State(), UIState::Done);
    EXPECT_EQ(wardrobe.Closings, 0);
}
}
