/*
 * Exercises the store with a small game record beside the application's own, so that one command
 * can touch two files. A command names its target by the parameter of Execute, may refuse by
 * returning false, and may carry follow-up commands that run if it succeeds. The later tests block
 * files with directories of the same name to see what is written, what waits in the journal or in
 * memory, and what a restart makes up for. Records must be asked for before they are changed,
 * which is why many tests begin with calls whose result they ignore.
 */
#include "Application/Scripts/GameInitialization/GameId.h"
#include "Application/Scripts/SaveState/ApplicationSaveState.h"
#include "Application/Scripts/SaveState/SaveStateController.h"
#include "Application/Tests/SaveState/SaveStateTest.h"
#include "Engine/Fields/UnknownFields.h"
#include "Engine/Files/LastSave.h"

#include <fstream>

namespace Corvalenta::Application
{
namespace
{
using testing::ElementsAre;
using testing::HasSubstr;
using testing::IsEmpty;

// Case and punctuation do not count in an id, so this game's file is sliderace.json and "slide
// race" means the same game.
const GameId Slide{"Slide-Race"};

struct Wardrobe;

struct SlideRecord
{
    int Coins = 0;
    // Does not exist until Edit creates it. Exists tells which is the case without creating it.
    Lazy<Wardrobe> Hats;
    UnknownFields Unknown;
    void Fields(FieldVisitor& visit);
};

// In leads the store from the game's record to this part, so a command can take a Wardrobe without
// knowing where it is kept.
struct Wardrobe
{
    std::vector<std::string> Ids;
    void Fields(FieldVisitor& visit);
    // Null for a player in debt, as for any part that a record does not have.
    static Wardrobe* In(SlideRecord& record) { return record.Coins >= 0 ? &record.Hats.Edit() : nullptr; }
};
FIELDS(SlideRecord, Coins, Hats, Unknown)
FIELDS(Wardrobe, Ids)

struct AddHat
{
    std::string Id;
    void Execute(Wardrobe& hats) const { hats.Ids.push_back(Id); }
};

// A base of its own lets a subscriber listen for payments without knowing the type of the command
// that makes them.
struct Payment
{
    int Price = 0;
};

// With 100 coins and a price of 200, Execute leaves the coins alone and returns false, and the
// store then skips the follow-ups.
struct Pay : Payment
{
    std::vector<SaveStateCommand> FollowUpCommands{};
    bool Execute(SlideRecord& record) const
    {
        const bool canPay = record.Coins >= Price;
        record.Coins -= canPay ? Price : 0;
        return canPay;
    }
};

// Earning is paying a negative price: from 0 coins, a price of -300 passes the check 0 >= -300 and
// leaves 300. The inner braces fill the base Payment.
Pay Earn(int coins, std::vector<SaveStateCommand> followUpCommands = {})
{
    return {{-coins}, std::move(followUpCommands)};
}

// Changes the application's record, so as a follow-up of Pay it makes one purchase span two files.
struct SetSessions
{
    int Count = 0;
    void Execute(ApplicationSaveState& state) const { state.SessionCount = Count; }
};

TEST_F(SaveStateTest, WhatIsPaidForComesWithThePaymentOrNotAtAll)
{
    const SlideRecord& record = Store().GetCurrentState<SlideRecord>(Slide);
    Store().GetCurrentState();
    Store().ModifyState(Earn(300));
    // The first purchase takes 300 coins down to 100. The second finds too few, so there is still
    // one crown. The reference to the record shows these changes without being asked for again.
    const Pay buyCrown{{200}, {AddHat{"crown"}, SetSessions{7}}};

    EXPECT_TRUE(Store().ModifyState(buyCrown));
    EXPECT_FALSE(Store().ModifyState(buyCrown));

    EXPECT_EQ(record.Coins, 100);
    EXPECT_THAT(record.Hats->Ids, ElementsAre("crown"));
    EXPECT_EQ(Store().GetCurrentState().SessionCount, 7);
}

TEST_F(SaveStateTest, SubscribersHearTheirCommandsAfterAllThatFollowed)
{
    Store().GetCurrentState<SlideRecord>(Slide);
    Store().GetCurrentState();
    std::vector<std::string> heard;
    // The name is captured by value because the inner function is called after hear has returned.
    const auto hear = [&](const char* name) { return [&heard, name] { heard.push_back(name); }; };
    const Subscription subscriptions[] = {
        Store().SubscribeToChanges<AddHat>([&](const AddHat& command) { heard.push_back(command.Id); }),
        Store().SubscribeToChanges<Payment>(hear("payment")),
        Store().SubscribeToChanges<Wardrobe>(hear("hats")),
        Store().SubscribeToChanges<SlideRecord>(hear("game")),
        Store().SubscribeToChanges<ApplicationSaveState>(hear("application")),
        Store().SubscribeToChanges<SaveStateCommand>(hear("any")),
    };

    Store().ModifyState(Pay{{0}, {AddHat{"crown"}, SetSessions{1}}});
    // The first four entries belong to AddHat, the next two to SetSessions and the last three to
    // Pay. The payment is thus heard after its follow-ups, although it was executed before them.
    EXPECT_THAT(heard, ElementsAre("crown", "hats", "game", "any", "application", "any", "payment", "game", "any"));
}

TEST_F(SaveStateTest, ASubscriberDoesNotHearItsOwnCommands)
{
    const SlideRecord& record = Store().GetCurrentState<SlideRecord>(Slide);
    // The subscriber sends the very command it listens for. The feather is added, but the
    // subscriber is not called again for it, and the log mentions the loop that this would have
    // been.
    const auto subscription = Store().SubscribeToChanges<AddHat>([&] { Store().ModifyState(AddHat{"feather"}); });

    Store().ModifyState(AddHat{"crown"});
    EXPECT_THAT(record.Hats->Ids, ElementsAre("crown", "feather"));
    EXPECT_THAT(Log, ElementsAre(HasSubstr("infinite loop")));

    // The subscriber is skipped just while it is running, so the next command from outside reaches
    // it again and brings a second feather.
    Store().ModifyState(AddHat{"cap"});
    EXPECT_EQ(record.Hats->Ids.size(), 4u) << "a feather comes with the cap too";
}

TEST_F(SaveStateTest, ARecordThatNobodyAskedForIsNotChanged)
{
    SavedFiles.Write("sliderace.json", R"({"Coins":5})");
    int heard = 0;
    const auto subscription = Store().SubscribeToChanges<SaveStateCommand>([&] { ++heard; });

    EXPECT_FALSE(Store().ModifyState(Pay{{5}, {AddHat{"crown"}}}));
    EXPECT_FALSE(Store().ModifyState(SetSessions{3}));

    EXPECT_EQ(heard, 0);
    // Loading the record now still gives the 5 coins from the file, so the refused payment left no
    // trace.
    EXPECT_EQ(Store().GetCurrentState<SlideRecord>(Slide).Coins, 5);
    // This way of asking returns null instead of creating a record.
    EXPECT_EQ(Store().GetCurrentStateAsOption(), nullptr);
}

TEST_F(SaveStateTest, ACommandIsRefusedWhereTheRecordDoesNotHaveItsPart)
{
    // Negative coins make Wardrobe::In return null. The command is refused, and the part is not
    // created as a side effect.
    SavedFiles.Write("sliderace.json", R"({"Coins":-1})");
    const SlideRecord& record = Store().GetCurrentState<SlideRecord>(Slide);
    EXPECT_FALSE(Store().ModifyState(AddHat{"crown"}));
    EXPECT_FALSE(record.Hats.Exists());
}

TEST_F(SaveStateTest, ChangesAreWrittenWhenTheCommandSays)
{
    const struct
    {
        SerializationTime Time;
        bool IsSavedAtOnce;
        bool IsSavedNextFrame;
    } cases[] = {
        {SerializationTime::NextFrame, false, true},
        {SerializationTime::Instant, true, true},
        {SerializationTime::Never, false, false},
        {static_cast<SerializationTime>(7), false, true},
    };
    for (const auto& c : cases)
    {
        SCOPED_TRACE(static_cast<int>(c.Time));
        Store().GetCurrentState<SlideRecord>(Slide);
        // The round with Never leaves a file behind when it restarts. It is removed after loading,
        // so that a file found later comes from this round's commands.
        SavedFiles.Remove("sliderace.json");

        Store().ModifyState(AddHat{"crown"}, c.Time);
        Store().ModifyState(AddHat{"cap"}, c.Time);
        EXPECT_EQ(SavedFiles.Exists("sliderace.json"), c.IsSavedAtOnce);
        _engine.RunFrame();
        EXPECT_EQ(SavedFiles.Exists("sliderace.json"), c.IsSavedNextFrame);

        SavedFiles.Remove("sliderace.json");
        // The file is gone but the record has not changed since it was saved, so another frame
        // must not write it again.
        _engine.RunFrame();
        EXPECT_FALSE(SavedFiles.Exists("sliderace.json")) << "Nothing has changed since";
        // A restart writes what is still unsaved. After Never the file therefore appears now, and
        // after the other times there is nothing left to write.
        Restart();
        EXPECT_EQ(SavedFiles.Exists("sliderace.json"), !c.IsSavedNextFrame);
    }
    EXPECT_THAT(Log, testing::Contains("Unknown save state serialization time: 7"));
}

TEST_F(SaveStateTest, AGameHasAStateOnceItWasAskedFor)
{
    EXPECT_FALSE(Store().HasState(Slide));
    Store().GetCurrentState<SlideRecord>(Slide);
    EXPECT_TRUE(Store().HasState(GameId{"slide race"}));
    // Asking for the record changed nothing in it, so no file was written and the restart forgets
    // it.
    Restart();
    EXPECT_FALSE(Store().HasState(Slide));
    SavedFiles.Write("sliderace.json", "{}");
    EXPECT_TRUE(Store().HasState(Slide));
    // The file is loaded as the type that is asked for first. From then on the game's record is a
    // Wardrobe, and asking for a SlideRecord gives null.
    EXPECT_EQ(Store().GetCurrentStateAsOption<Wardrobe>(Slide)->Ids.size(), 0u);
    EXPECT_EQ(Store().GetCurrentStateAsOption<SlideRecord>(Slide), nullptr) << "The game's record is of another type";
    EXPECT_THAT(Log, IsEmpty());
}

TEST_F(SaveStateTest, WhatHasNoPlaceOnTheDiskIsKeptInMemory)
{
    // Without its punctuation this id is empty, which leaves no name for a file.
    Store().GetCurrentState<SlideRecord>(GameId{"--"});
    EXPECT_THAT(Log, ElementsAre(HasSubstr("without a name")));
    EXPECT_FALSE(Store().ModifyState(AddHat{"crown"}, SerializationTime::Instant));
    EXPECT_THAT(SavedFiles.List(), IsEmpty());

    Engine withoutFolder;
    const auto store = MakeOwned<SaveStateController>(withoutFolder.GetFiles(), withoutFolder.GetPlatform());
    const SlideRecord& record = store->GetCurrentState<SlideRecord>(Slide);
    EXPECT_TRUE(store->ModifyState(AddHat{"crown"}, SerializationTime::Instant));
    EXPECT_THAT(record.Hats->Ids, ElementsAre("crown"));
}

TEST_F(SaveStateTest, AFileThatCannotBeWrittenKeepsNoOtherFromIt)
{
    Store().GetCurrentState();
    Store().GetCurrentState<SlideRecord>(Slide);
    // Writing a file below save_state.json turns that name into a directory, so the save cannot be
    // put in its place.
    SavedFiles.Write("save_state.json/in the way", "");
    const SaveStateCommand command = Pay{{0}, {SetSessions{3}}};

    EXPECT_TRUE(Store().ModifyState(command, SerializationTime::Instant)) << "what follows it goes on";
    EXPECT_THAT(Log, ElementsAre(HasSubstr("Is a directory")));
    EXPECT_EQ(Saved("sliderace.json"), "{}");
    // The program may end now, and the file still be in the way at the next start.
    EXPECT_EQ(MakeOwned<SaveStateController>(SavedFiles, Platform)->GetCurrentState().SessionCount, 3);

    // With the way free again, the restart writes the waiting save. The exact list shows that the
    // journal is gone as well.
    std::filesystem::remove_all(SavedFiles.PathOf("save_state.json"));
    Restart();
    EXPECT_EQ(Store().GetCurrentState().SessionCount, 3);
    EXPECT_THAT(SavedFiles.List(), ElementsAre("save_state.json", "sliderace.json"));
}

TEST_F(SaveStateTest, AGameDoesNotBeginAnewForAFileThatCannotBeReadNow)
{
    const auto file = Folder.Path() / "sliderace.json";
    const auto journal = Folder.Path() / "unfinished_saves.json";
    for (const auto& unreadable : {file, journal})
    {
        // A directory under the file's name exists but cannot be read as a file. The journal is
        // tried too, as it may hold a newer text for the game.
        create_directory(unreadable);
        EXPECT_TRUE(Store().HasState(Slide)) << "it may well have one";
        // An empty record here could later be saved over the player's real progress, so the store
        // throws instead.
        EXPECT_THROW(Store().GetCurrentState<SlideRecord>(Slide), FileError);
        remove(unreadable);
    }
    // The stream is a temporary that closes at the end of the statement, so the next line reads
    // the complete text.
    std::ofstream(file) << R"({"Coins":7})";
    EXPECT_EQ(Store().GetCurrentState<SlideRecord>(Slide).Coins, 7);
}

TEST_F(SaveStateTest, ADiskThatIsTooFullForAllThatWasBoughtTakesNothingOfIt)
{
    Store().GetCurrentState();
    Store().GetCurrentState<SlideRecord>(Slide);
    Store().ModifyState(Earn(300, {SetSessions{1}}), SerializationTime::Instant);
    const std::string before = Saved("sliderace.json") + Saved("save_state.json");

    // Each of the two files could be written, but not the one that holds both until they are.
    const auto obstacle = Folder.Path() / "unfinished_saves.json.unfinished";
    // The journal is first written under this name. A directory that is not empty cannot simply be
    // replaced or removed, so the journal cannot come about.
    create_directories(obstacle / "in the way");
    Store().ModifyState(Pay{{200}, {AddHat{"crown"}, SetSessions{7}}}, SerializationTime::Instant);
    EXPECT_EQ(Saved("sliderace.json") + Saved("save_state.json"), before);

    // The purchase stayed in memory although neither file took it. The restart saves it once the
    // obstacle is gone.
    remove_all(obstacle);
    Restart();
    EXPECT_THAT(Store().GetCurrentState<SlideRecord>(Slide).Hats->Ids, ElementsAre("crown"));
}

TEST_F(SaveStateTest, TheProgramIsToldWhereTheLastProgressCannotBeSaved)
{
    Store().GetCurrentState();
    // With Never the change is still unsaved when the restart comes, so the store's last attempt
    // to save is the one that fails.
    Store().ModifyState(SetSessions{1}, SerializationTime::Never);
    create_directories(Folder.Path() / "save_state.json.unfinished/in the way");
    EXPECT_FALSE(_engine.Get<LastSave>().HasFailed);
    Restart();
    EXPECT_TRUE(_engine.Get<LastSave>().HasFailed);
    // The failure at the end is told through LastSave and not through the log.
    EXPECT_THAT(Log, IsEmpty());
}

TEST_F(SaveStateTest, ADamagedFileThatCannotBeKeptStaysAndCountsAsAFailureToSave)
{
    // The file's name is as long as names can be, so there can be no copy with a longer one.
    const GameId game{std::string(250, 'g')};
    // 250 letters and .json make 255 characters, the usual limit for a file name. With .bad it
    // would be 259.
    const std::string file = game.ToString() + ".json";
    std::ofstream(Folder.Path() / file) << "{";
    Store().GetCurrentState();
    Store().GetCurrentState<SlideRecord>(game);
    Store().ModifyState(Earn(300, {SetSessions{1}}), SerializationTime::Instant);
    // The damaged text cannot be moved aside, so the new record is not written over it. The
    // application's record, changed by the same command, is saved all the same.
    EXPECT_THAT(Log, ElementsAre(HasSubstr("takes the place"), HasSubstr("not saved")));
    EXPECT_EQ(Saved(file), "{");

    Restart();
    EXPECT_TRUE(_engine.Get<LastSave>().HasFailed);
    EXPECT_EQ(Store().GetCurrentState().SessionCount, 1) << "what can be saved is saved";
}
}
}
