/*
 * Breaks the saving of a real store and then mends it, and checks which toasts the player sees.
 * The notice listens between the store and the toasts, and all of them run while the time of the
 * screens is advanced.
 */
#include "Application/Scripts/SaveState/ApplicationSaveState.h"
#include "Application/Scripts/SaveState/ApplicationSaveStateCommands.h"
#include "Application/Scripts/SaveState/SaveStateController.h"
#include "Application/Scripts/SaveState/UnsavedProgressNotice.h"
#include "Application/Scripts/Toasts/ToastsController.h"
#include "Application/Testing/ScreenTest.h"

namespace Corvalenta::Application
{
namespace
{
TEST(UnsavedProgressNotice, TellsOnceThatNothingIsSavedAndOnceThatItIsAgain)
{
    ScreenTest screens;
    const TemporaryFolder folder;
    Files files(folder.Path());
    const auto store = MakeOwned<SaveStateController>(files, screens.Game.GetPlatform());
    const auto toasts = MakeOwned<ToastsController>(screens.UI);
    const auto notice = MakeOwned<UnsavedProgressNotice>(*store, *toasts);
    ISaveStateController& saveState = *store;
    // The commands below change only a record that has been loaded before.
    saveState.GetCurrentState();

    // A file below this path makes a folder of save_state.json, so the store can't write its own
    // file there.
    files.Write("save_state.json/in the way", "");
    saveState.ModifyState(IncreaseSessionCountCommand{});
    screens.Advance(2);
    screens.SavePicture("UnsavedProgress");
    EXPECT_EQ(screens.TextOf("ToastUI/_toast"), "Your progress can't be saved.\nIs the disk full?");
    screens.Advance(10);
    saveState.ModifyState(IncreaseSessionCountCommand{});
    screens.Advance(10);
    EXPECT_FALSE(screens.IsShown("ToastUI/_toast"));
    // More than twenty seconds of failing and two changes have left a single error.
    EXPECT_EQ(screens.Errors.size(), 1u);
    screens.Errors.clear();

    std::filesystem::remove_all(files.PathOf("save_state.json"));
    screens.Advance(7); // the store tries again every five seconds
    EXPECT_EQ(screens.TextOf("ToastUI/_toast"), "Your progress is saved again.");
    EXPECT_TRUE(files.Exists("save_state.json"));
}
}
}
