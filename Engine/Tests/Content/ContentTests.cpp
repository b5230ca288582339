/*
 * Puts small JSON assets into temporary folders and checks how the store finds, loads, holds and
 * builds them. ContentGame wraps an engine, its asset store and a copy of the log; Content makes
 * it the fixture, and some tests build one of their own. The usual path is Add, then a load, then
 * a frame, since an asset that nobody holds arrives with the next frame. A handle holds its asset
 * while it lives, so where a temporary handle ends matters to the counts. The later tests follow
 * the same path through templates, clones, scenes and cancelled loads.
 */
#include "Engine/Content/AssetKey.h"
#include "Engine/Content/Loading.h"
#include "Engine/Content/Template.h"
#include "Engine/Fields/Fields.h"
#include "Engine/Math/Color.h"
#include "Engine/Reactive/Property.h"
#include "Engine/Tasks/Flows.h"
#include "Engine/Testing/CheckAssets.h"
#include "Engine/Testing/TemporaryFolder.h"

#include <algorithm>
#include <fstream>
#include <gtest/gtest.h>

namespace Corvalenta
{
namespace
{
class ILabeled
{
public:
    virtual ~ILabeled() = default;
    virtual std::string Label() const = 0;
};

class Caption final : public Component, public ILabeled
{
public:
    void Fields(FieldVisitor& visit) override;
    std::string Label() const override { return Text.Get(); }

    Property<std::string> Text;
    Color Tint;
};
COMPONENT(Caption, Component, Text, Tint)

class Counter final : public Component
{
public:
    void Fields(FieldVisitor& visit) override;

    int Shown = 0;
    // Copied by Clone but refused in JSON, because the list below wraps it in CloneOnly.
    int Clicks = 0;
    // Where JSON leaves this out, it is filled with the Caption on the node below that is called
    // '_label'. To mean none, null has to be written.
    Ref<Caption> _label;
    std::vector<Ref<Node>> Marks;
};

COMPONENT(Counter, Component, Shown, _label, Marks, CloneOnly(Clicks))

struct Prices final : Polymorphic
{
    std::vector<int> List;
    void Fields(FieldVisitor& visit) override;
};
FIELDS(Prices, List)
REGISTER(Prices)

struct Greeting : ILabeled
{
    std::string Text;
    std::string Label() const override { return Text; }
    void Fields(FieldVisitor& visit);
};
FIELDS(Greeting, Text)
REGISTER(Greeting)

class Spawner final : public Component
{
public:
    void Fields(FieldVisitor& visit) override;

    Template<Counter> _counter;
    Template<Node> _sample;
    // Loaded together with the spawner, while _greeting below only names its asset and needs a
    // Load of its own.
    Asset<Prices> _prices;
    AssetKey<ILabeled> _greeting;
};
COMPONENT(Spawner, Component, _counter, _sample, _prices, _greeting)

class ContentGame
{
public:
    // Quotes are written as ', for reading.
    void Add(std::string json)
    {
        // Replaces each one, so no text in the JSON can contain an apostrophe.
        std::ranges::replace(json, '\'', '"');
        // Each call gets a folder of its own, named 1, 2 and so on, so a later Add can replace
        // what an earlier one brought although both files are called Test.json.
        const auto folder = _folder.Path() / std::to_string(++_count);
        std::filesystem::create_directory(folder);
        std::ofstream{folder / "Test.json"} << json;
        Store.AddFolder({folder, {"Engine"}});
    }

    template <class T>
    Asset<T> LoadNow(const std::string& key)
    {
        Asset<T> asset = Store.Load<T>(key);
        Game.RunFrame();
        return asset;
    }

    std::vector<std::string> TakeLog() { return std::exchange(_log, {}); }

    Engine Game;
    Assets& Store = Game.Get<Assets>();

private:
    int _count = 0;
    TemporaryFolder _folder;
    std::vector<std::string> _log;
    // Declared last and so destroyed first: nothing is written to _log once that is gone. It
    // captures this, so the object must stay where it was built.
    Subscription _logging = Game.Logged.Subscribe([this](const LogEntry& entry) { _log.push_back(entry.Text); });
};

class Content : public testing::Test, protected ContentGame
{
};

// Counter does not mention '_label', which is found by its name. Marks names that node and '.',
// the root itself. The root takes its name, 'Counter', from the end of the key.
constexpr const char* CounterTemplate = R"({'key':'UI/Counter','template':{
    'Counter':{'Shown':100,'Marks':['_label','.']},
    'children':[{'name':'Frame','children':[{'name':'_label','position':[0,2,0],'Caption':{'Text':'100','Tint':'#FF0000'}}]}]}})";

TEST_F(Content, FirstLoadsArriveInTheNextFrameLaterOnesAtOnce)
{
    Add(R"({'key':'Prices','Prices':{'List':[3,4]}})");
    const auto first = Store.Load<Prices>("Prices");
    const auto second = Store.Load<Prices>("Prices");
    EXPECT_FALSE(first);
    Game.RunFrame();
    EXPECT_EQ(first->List, (std::vector{3, 4}));
    EXPECT_EQ(&*first, &*second);
    EXPECT_TRUE(Store.Load<Prices>("Prices"));
    // These are first and second; the handle made in the line above ended with its statement.
    EXPECT_EQ(Store.HeldCount(), 2);
}

TEST_F(Content, WhatWasReleasedMustBeWaitedForAgainButStaysReadable)
{
    Add(R"({'key':'Prices','Prices':{'List':[3,4]}})");
    auto asset = LoadNow<Prices>("Prices");
    // A plain reference does not hold the asset, yet the object can still be read after the
    // release, before the next frame runs.
    const Prices& prices = *asset;
    asset.Release();
    asset.Release(); // changes nothing any more
    EXPECT_FALSE(asset);
    // A new request has to wait for a frame as a first one does. This handle ends at once, so the
    // count can fall to 0.
    EXPECT_FALSE(Store.Load<Prices>("Prices"));
    EXPECT_EQ(prices.List.size(), 2u);
    Game.RunFrame();
    EXPECT_EQ(Store.HeldCount(), 0);
}

// Takes the asset by value, so the waiting flow holds it. The token is not read here, yet a
// cancelled flow does not get past its wait.
Task<> Await(Asset<Prices> asset, int& arrivals, CancellationToken)
{
    co_await asset;
    // IsDone is true for a failed load too, so each waiter that goes on adds 1.
    arrivals += asset.IsDone() ? 1 : 100; // 100 spoils the count
}

TEST_F(Content, WaitersGoOnWhenTheLoadArrivesOrFails)
{
    Add(R"([{'key':'Prices','Prices':{}},{'key':'Broken','Prices':{'Lost':1}}])");
    int arrivals = 0;
    CancellationSource cancelled;
    const auto broken = Store.Load<Prices>("Broken");
    // Four waiters, one of them cancelled before the frame: the others add up to 3, two of them
    // from the load that fails.
    Await(Store.Load<Prices>("Prices"), arrivals, {}).Forget();
    Await(Store.Load<Prices>("Prices"), arrivals, cancelled.Token()).Forget();
    Await(broken, arrivals, {}).Forget();
    Await(broken, arrivals, {}).Forget();
    cancelled.Cancel();
    EXPECT_EQ(arrivals, 0);
    Game.RunFrame();
    EXPECT_EQ(arrivals, 3) << "all but the cancelled one";
    EXPECT_TRUE(broken.HasFailed());
    EXPECT_TRUE(LoadNow<Prices>("Nowhere").HasFailed());
    EXPECT_EQ(TakeLog(), (std::vector<std::string>{"Engine/Assets/Test.json: Broken: there is no field 'Lost'",
                                                   "There is no asset 'Nowhere'."}));
}

TEST_F(Content, AnAssetCanBeKeptForAsLongAsAnObjectLives)
{
    Add(R"({'key':'Prices','Prices':{'List':[9]}})");
    Node& owner = Node::Create("Owner");
    // The returned handle ends with this statement; from then on the owner alone holds the asset.
    LoadNow<Prices>("Prices").KeepFor(owner);
    EXPECT_TRUE(Store.Load<Prices>("Prices"));
    Destroy(owner);
    Game.RunFrame();
    EXPECT_EQ(Store.HeldCount(), 0);
}

TEST_F(Content, WhatAssetsHoldOfEachOtherCountsForNobodyElse)
{
    // A holds Prices through its Spawner. B is built on A, but null takes the Spawner away again.
    Add(R"([{'key':'Prices','Prices':{'List':[9]}},
            {'key':'A','template':{'Spawner':{'_counter':null,'_sample':null,'_prices':'Prices','_greeting':null}}},
            {'key':'B','template':{'base':'A','Spawner':null}}])");
    const auto spawner = LoadNow<Spawner>("A");
    const auto bare = LoadNow<Node>("B");
    EXPECT_TRUE(bare->Components().empty());
    // Prices has been loaded by way of A, but a direct request is not ready at once, whereas a
    // copy of the handle in A's field is.
    EXPECT_FALSE(Store.Load<Prices>("Prices"));
    const Asset<Prices> taken = spawner->_prices;
    EXPECT_EQ(taken->List, std::vector{9});
    EXPECT_TRUE(LoadNow<Prices>("Prices"));
}

TEST(AssetHandle, MayOutliveItsEngine)
{
    Asset<Prices> known;
    AssetHandle unknown;
    {
        ContentGame game;
        game.Add(R"({'key':'Prices','Prices':{'List':[9]}})");
        known = game.LoadNow<Prices>("Prices");
        // No frame runs after this, so the engine ends while this load is still open.
        unknown = game.Store.Load("Nowhere");
    }
    EXPECT_FALSE(known);
    EXPECT_EQ(known.Key(), "Prices");
    EXPECT_FALSE(unknown.Data());
}

TEST_F(Content, ABrokenFileStopsOnlyItsOwnAssets)
{
    // The first file breaks off before its closing brackets, so A is lost with it although its own
    // part is complete. The second has an asset without a key, and D must load regardless.
    Add("[{'key':'A','Prices':{}},\n{'key':'B','Prices':{}");
    Add("[{'Prices':{}}]");
    Add("{'key':'D','Prices':{}}");
    EXPECT_TRUE(LoadNow<Prices>("D"));
    EXPECT_TRUE(Store.FindKeys("A").empty());
    EXPECT_TRUE(Store.Check("Engine").starts_with("Engine/Assets/Test.json: line 2: "));
    EXPECT_EQ(Store.Check("Games/Slide"), "Games/Slide has no assets");
    EXPECT_EQ(TakeLog(), (std::vector<std::string>{
                             "Engine/Assets/Test.json: line 2: syntax error while parsing object - unexpected end of "
                             "input; expected '}'",
                             "Engine/Assets/Test.json: an asset has no key"}));
}

TEST_F(Content, KeysAndLabelsMustAllMatch)
{
    // Both crowns share a key and differ in labels. A query matches keys and labels alike, and
    // with several words an asset must have all of them.
    Add(R"([{'key':'crown','labels':['Hat','Gold'],'Greeting':{'Text':'hat'}},
            {'key':'crown','labels':['Pet'],'Greeting':{'Text':'pet'}},
            {'key':'cap ','labels':['Hat'],'Prices':{}}])");
    EXPECT_EQ(Store.FindKeys("Hat"), (std::vector<std::string>{"crown", "cap "}));
    EXPECT_EQ(Store.FindKeys({"Hat", "crown"}), std::vector<std::string>{"crown"});
    EXPECT_TRUE(Store.FindKeys({"Pet", "cap "}).empty());
    EXPECT_TRUE(Store.FindKeys("cap").empty()) << "the key ends with a space";
    const auto pet = Store.Load<ILabeled>({"Pet", "crown"});
    const auto hats = Store.LoadAll<ILabeled>("Hat");
    Game.RunFrame();
    EXPECT_EQ(pet->Label(), "pet");
    EXPECT_EQ(hats[0]->Label(), "hat");
    // The cap has the label, but it is a Prices and no ILabeled.
    EXPECT_FALSE(hats[1]);
}

TEST_F(Content, ALaterAssetReplacesOrRemovesOneWithTheSameKeyAndLabels)
{
    // Key and labels together tell assets apart: the second Add replaces the list 2 under 'Sale'
    // by 3 and leaves the one without labels. A key without content removes Rules.
    Add(R"([{'key':'Prices','Prices':{'List':[1]}}, {'key':'Prices','labels':['Sale'],'Prices':{'List':[2]}},
            {'key':'Rules','Prices':{}}])");
    Add(R"([{'key':'Prices','labels':['Sale'],'Prices':{'List':[3]}}, {'key':'Rules'}])");
    const auto prices = Store.LoadAll<Prices>("Prices");
    Game.RunFrame();
    ASSERT_EQ(prices.size(), 2u);
    EXPECT_EQ(prices[0]->List, std::vector{1});
    EXPECT_EQ(prices[1]->List, std::vector{3});
    EXPECT_TRUE(Store.FindKeys("Rules").empty());
}

TEST_F(Content, ATemplatesReferencesPointIntoEachCopy)
{
    Add(CounterTemplate);
    const auto asset = LoadNow<Counter>("UI/Counter");
    Node& parent = Node::Create("Parent");
    const Template<Counter> counter{asset};
    Counter& first = counter.Instantiate(parent);
    // The label stands at (0, 2, 0), on the axis of the turn, so the 90 degrees leave it there and
    // only the 5 is added.
    Counter& second = counter.Instantiate(&parent, {{5, 0, 0}, FromEuler(0, 90, 0)});

    EXPECT_EQ(first.GetNode().Name(), "Counter");
    EXPECT_EQ(first.Shown, 100);
    EXPECT_EQ(&first._label->GetNode(), first.GetNode().FindBelow("Frame/_label"));
    EXPECT_EQ(first.Marks, (std::vector<Ref<Node>>{first._label->GetNode(), first.GetNode()}));
    first._label->Text = "1";
    EXPECT_EQ(second._label->Text.Get(), "100");
    EXPECT_EQ(second._label->GetNode().Position(), Vector3(5, 2, 0));
    EXPECT_EQ(asset->_label->Text.Get(), "100");
}

TEST_F(Content, ACloneIsIndependentOfALiveOriginal)
{
    Add(CounterTemplate);
    Counter& original = Template<Counter>{LoadNow<Counter>("UI/Counter")}.Instantiate();
    original.Clicks = 7;
    original._label->Text = "107";
    int told = 0;
    // The copy does not take this listener over, so its change to 120 is not counted.
    original._label->Text.OnChange(&original, [&told] { ++told; });

    Counter& copy = Clone(original, &original.GetNode());
    EXPECT_EQ(copy.Clicks, 7);
    EXPECT_EQ(copy._label->Text.Get(), "107");
    copy._label->Text = "120";
    EXPECT_EQ(original._label->Text.Get(), "107");
    EXPECT_EQ(told, 0);
    EXPECT_EQ(copy.GetNode().Parent(), &original.GetNode());
}

TEST_F(Content, ADerivedTemplateFollowsItsBaseWhereItChangesNothing)
{
    // Three kinds of change: a field of the root's Counter, members of a node named by its path,
    // and a new child under Frame. The red tint and the two Marks are not mentioned and come from
    // the base.
    const std::string derived = R"({'key':'Big','template':{'base':'UI/Counter','Counter':{'Shown':5},
        'override':{'Frame/_label':{'Caption':{'Text':'5'},'scale':2},'Frame':{'children':[{'name':'Star'}]}}}})";
    Add(CounterTemplate);
    Add(derived);
    const auto big = LoadNow<Counter>("Big");
    EXPECT_EQ(big->Shown, 5);
    EXPECT_EQ(big->Marks.size(), 2u);
    EXPECT_EQ(big->_label->Text.Get(), "5");
    EXPECT_EQ(big->_label->Tint, (Color{1, 0, 0, 1}));
    EXPECT_EQ(big->_label->GetNode().Path(), "Big/Frame/_label");
    EXPECT_EQ(big->_label->GetNode().LocalScale(), Vector3(2));
    EXPECT_NE(big->GetNode().FindBelow("Frame/Star"), nullptr);
}

TEST_F(Content, ChildrenGoIntoTheSlotOfTheirBase)
{
    // Children of a derived template go into the node that its base marks as slot. List is itself
    // built on Box, so Row lands in List's Frame, and so does Last, which Sale adds by an
    // override. Badge goes into Sale's own Frame and not into its sibling Inside, though that is a
    // slot too.
    Add(R"([{'key':'Box','template':{'children':[{'name':'Frame','slot':true},{'name':'Close'}]}},
            {'key':'Shop','template':{'base':'Box','children':[{'name':'List','base':'Box','children':[{'name':'Row'}]}]}},
            {'key':'Sale','template':{'base':'Shop','children':[{'name':'Inside','slot':true},{'name':'Badge'}],
                'override':{'List':{'children':[{'name':'Last'}]},'List/Close':{'active':false}}}}])");
    const auto sale = LoadNow<Node>("Sale");
    std::string paths;
    for (const char* name : {"Row", "Last", "Badge"})
    {
        paths += sale->FindBelow(name)->Path() + " ";
    }
    EXPECT_EQ(paths, "Sale/Frame/List/Frame/Row Sale/Frame/List/Frame/Last Sale/Frame/Badge ");
    EXPECT_FALSE(sale->FindBelow("List/Close")->IsSelfActive());
}

TEST_F(Content, FieldsNameTemplatesAndAssets)
{
    Add(CounterTemplate);
    // 'prices' fills _prices, so the underscore may be left out. _sample is not mentioned and is
    // found as the child of that name, inactive as it is.
    Add(R"([{'key':'Prices','Prices':{'List':[9]}},{'key':'Hello','Greeting':{'Text':'Hi'}},
            {'key':'Spawner','template':{'Spawner':{'_counter':'UI/Counter','prices':'Prices','_greeting':'Hello'},
                'children':[{'name':'_sample','active':false}]}}])");
    const auto asset = LoadNow<Spawner>("Spawner");
    Spawner& spawner = Clone(*asset);
    EXPECT_EQ(spawner._prices->List, std::vector{9});
    EXPECT_EQ(spawner._counter.Instantiate().Shown, 100);
    EXPECT_EQ(spawner._counter, asset->_counter);
    // The clone's _sample leads to the clone's own child, while _counter still names the same
    // template as the original's.
    EXPECT_EQ(&*spawner._sample, &spawner.GetNode().Child(0));
    const auto greeting = spawner._greeting.Load();
    EXPECT_FALSE(greeting);
    Game.RunFrame();
    EXPECT_EQ(greeting->Label(), "Hi");
}

TEST_F(Content, EachFaultIsNamedWithFileNodeAndField)
{
    // Error is what follows the file name: the path of the node, the component and field, then the
    // fault. Marks[1] counts from 0, so it means the 'X'.
    const struct
    {
        const char* Json;
        const char* Error;
    } cases[] = {
        {R"('template':{'Counter':{'Shwon':1,'_label':null}})", "A: Counter: there is no field 'Shwon'"},
        {R"('template':{'Counter':{'Shown':'1','_label':null}})", "A: Counter.Shown: expected a number, found a text"},
        {R"('template':{'children':[{'name':'B','Counter':{}}]})",
         "A/B: Counter._label: it is missing, and no node below has its name; null would mean none"},
        {R"('template':{'Counter':{},'children':[{'name':'_label'}]})",
         "A: Counter._label: the node '_label' has no Caption"},
        {R"('template':{'Counter':{'_label':null,'Marks':['.','X']}})", "A: Counter.Marks[1]: there is no node 'X'"},
        {R"('template':{'Counter':{'_label':null,'Clicks':1}})", "A: Counter: there is no field 'Clicks'"},
        {R"('template':{'Kounter':{}})", "A: Kounter: there is no type 'Kounter'"},
        {R"('template':{'nmae':'B'})", "A: nmae: a node has no such member"},
        {R"('template':{'base':'A'})", "A: the template 'A' is built on itself"},
        {R"('template':{'override':{'X':{}}})", "A: override: there is no node 'X'"},
        {R"('template':{'Spawner':{'_counter':null,'_sample':null,'_prices':'A','_greeting':null}})",
         "A: Spawner._prices: the asset 'A' is no Prices"},
        {R"('template':{'Spawner':{'_counter':null,'_sample':null,'_prices':null,'_greeting':'X'}})",
         "A: Spawner._greeting: there is no asset 'X'"},
        {R"('Prices':{'List':[1,'2']})", "A: List[1]: expected a number, found a text"},
        {R"('Prices':{},'text':'')", "A: it is 'Prices' as well as 'text'"},
    };
    for (const auto& c : cases)
    {
        SCOPED_TRACE(c.Json);
        // Each case needs a store of its own, since they all use the key A.
        ContentGame other;
        other.Add(fmt::format("{{'key':'A',{}}}", c.Json));
        EXPECT_EQ(other.Store.Check("Engine"), fmt::format("Engine/Assets/Test.json: {}", c.Error));
    }
}

// Player comes first and names 'Sign', which stands further down, so the reference can be resolved
// only when the later nodes exist.
constexpr const char* Level = R"({'key':'Game/Level.scene','scene':[
    {'name':'Player','Counter':{'_label':'Sign','Marks':[]}},
    {'name':'Signs','children':[{'name':'Sign','Caption':{'Text':'Go'}}]}]})";

TEST_F(Content, ASceneIsWholeBeforeAnyOfItWakes)
{
    Add(Level);
    Scene loaded;
    // Without captures, the flow does not depend on the lambda object; what it needs comes as
    // parameters, which live in the coroutine's own frame.
    const auto load = [](Scene& scene, CancellationToken) -> Task<>
    { scene = co_await LoadScene("Game/Level.scene", SceneRole::Active); };
    load(loaded, {}).Forget();
    EXPECT_FALSE(loaded.IsLoaded());
    Game.RunFrame();
    EXPECT_EQ(loaded.Name(), "Level");
    EXPECT_EQ(FindInScenes<Counter>(Search::Active)->_label->Text.Get(), "Go");
    EXPECT_EQ(&Node::Create("New"), loaded.Roots()[2]) << "new nodes go into the active scene";
}

// Ends its flow from within the scene that the flow is loading.
class Saboteur final : public Component
{
public:
    void OnCreated() override { Target->Cancel(); }

    // Static, as the scene's JSON has no way to pass a pointer.
    static inline CancellationSource* Target = nullptr;
};
REGISTER(Saboteur)

TEST_F(Content, ACancelledOrFailedLoadLeavesNothingBehind)
{
    Add(Level);
    // Trap cancels its own load from its second node, and Bad names a type that does not exist.
    Add(R"([{'key':'Trap','scene':[{'name':'A'},{'name':'B','Saboteur':{}}]},{'key':'Bad','scene':[{'X':{}}]}])");
    const auto load = [](std::string key, CancellationToken) -> Task<> { co_await LoadScene(key); };
    const auto instantiate = [](std::string key, CancellationToken) -> Task<> { co_await InstantiateAsync<Node>(key); };
    CancellationSource early;
    CancellationSource late;
    Saboteur::Target = &late;
    load("Game/Level.scene", early.Token()).Forget();
    instantiate("Game/Level.scene", early.Token()).Forget();
    load("Trap", late.Token()).Forget();
    load("Bad", {}).Forget();
    // Comes before any frame, so the first two flows end while their loads are still open.
    early.Cancel();
    for (int i = 0; i < 5; ++i)
    {
        Game.RunFrame();
    }
    EXPECT_TRUE(late.IsCancelled());
    EXPECT_TRUE(Scene::All().empty());
    EXPECT_EQ(Game.Get<Assets>().HeldCount(), 0);
    EXPECT_EQ(TakeLog().size(), 2u); // the broken asset, and the flow that needed it
}

TEST_F(Content, ALoadEndsWithTheParentThatItWasMeantFor)
{
    Add(CounterTemplate);
    Node& parent = Node::Create("Parent");
    const auto instantiate = [](Node* parent, CancellationToken) -> Task<>
    { co_await InstantiateAsync<Node>("UI/Counter", parent); };
    instantiate(&parent, {}).Forget();
    // The parent goes while the load is open. The flow then ends quietly, with neither a copy nor
    // a line in the log.
    Destroy(parent);
    Game.RunFrame();
    Game.RunFrame();
    EXPECT_EQ(FindInScenes<Counter>(Search::All), nullptr);
    EXPECT_EQ(TakeLog(), std::vector<std::string>{});
}

class Restarter final : public Component
{
public:
    // The flow belongs to a component of the very scene that this load removes, and the load has
    // to finish all the same.
    Task<> Restart() { co_await LoadSingle("Game/Level.scene"); }
};

TEST_F(Content, ASceneCanReplaceTheOneThatAskedForIt)
{
    Add(Level);
    Node& kept = Node::Create("Kept");
    Scene::Persistent().Adopt(kept);
    // Kept as a Ref, so that its state can still be asked for after the node is destroyed.
    const Ref<Node> old = Node::Create("Old");
    old->Add<Restarter>().Restart().Forget();
    for (int i = 0; i < 3; ++i)
    {
        Game.RunFrame();
    }
    EXPECT_EQ(old.State(), RefState::Destroyed);
    EXPECT_FALSE(kept.IsDestroyed());
    EXPECT_EQ(Scene::All().size(), 2u) << "the persistent scene and the new one";
    EXPECT_EQ(Scene::Active().Name(), "Level");
}
}
}
