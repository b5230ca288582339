/*
 * Binds small services into containers within a running engine and checks who is built, called,
 * disposed of or refused, and in what order. The logging services write into one vector that the
 * fixture owns and binds, so they get it as a constructor argument and a test can compare the
 * whole history. Container tests bind first, then call Build, and only then resolve services or
 * run frames. Later ones add child containers, factories, and flows that are still cleaning up
 * when their container ends.
 */
#include "Engine/Services/Container.h"
#include "Engine/Engine.h"
#include "Engine/Services/ContainerComponent.h"
#include "Engine/Tasks/Flows.h"

#include <gmock/gmock.h>

namespace Corvalenta
{
namespace
{
using testing::ElementsAre;
using testing::HasSubstr;

using Lines = std::vector<std::string>;

struct IBank
{
    virtual int Coins() const = 0;
};
struct IShop
{
    virtual std::string Name() const = 0;
};
struct IRewards
{
};

// Writes down every call of its life.
class Logged : public Service, public IInitializable, public ITickable, public ILateTickable, public IDisposable
{
public:
    Logged(Lines& lines, std::string name) : Log(lines), _name(std::move(name)) { Write("built"); }

    void Initialize() override { Write("initialize"); }
    void Tick() override { Write("tick"); }
    void LateTick() override { Write("late"); }
    void Dispose() override { Write("dispose"); }

protected:
    void Write(const std::string& text) { Log.push_back(_name + " " + text); }

    // Owned by the fixture. It has to outlive the service, which still writes here from Dispose.
    Lines& Log;

private:
    std::string _name;
};

class Bank final : public Logged, public IBank
{
public:
    explicit Bank(Lines& lines) : Logged(lines, "bank") {}
    int Coins() const override { return 10; }
};

class Shop final : public Logged, public IShop, public IRewards
{
public:
    Shop(Lines& lines, IBank& bank) : Logged(lines, "shop"), _bank(bank) {}
    std::string Name() const override { return "shop with " + std::to_string(_bank.Coins()); }

private:
    IBank& _bank;
};

// Members are destroyed in reverse order, so the container goes first, while the lines its
// services write to on disposal still exist. Keep _container last.
class ContainerTest : public testing::Test
{
protected:
    ContainerTest() { _container->BindInstance(_lines); }

    void RunFrame()
    {
        _lines.clear();
        _engine.RunFrame();
    }

    Engine _engine;
    Lines _lines;
    ContainerPtr _container = Container::Create();
};

TEST_F(ContainerTest, CallsFollowTheBindingsAndDisposalReversesTheBuilding)
{
    // The shop is bound before the bank it needs, so that two orders differ: building follows need
    // (bank, shop), while Initialize, Tick and LateTick follow the bindings (shop, bank).
    _container->Bind<Shop, IShop, IRewards>();
    _container->Bind<Bank, IBank>();
    _container->Build();
    EXPECT_THAT(_lines, ElementsAre("bank built", "shop built", "shop initialize", "bank initialize"));

    RunFrame();
    EXPECT_THAT(_lines, ElementsAre("shop tick", "bank tick", "shop late", "bank late"));

    EXPECT_EQ(_container->Resolve<IShop>().Name(), "shop with 10");
    EXPECT_EQ(&_container->Resolve<IRewards>(), &_container->Resolve<Shop>());

    _lines.clear();
    // Disposal happens within this call and reverses the building, so the shop ends while its bank
    // is not yet disposed of. The frame after it must write nothing.
    _container.reset();
    EXPECT_THAT(_lines, ElementsAre("shop dispose", "bank dispose"));
    RunFrame();
    EXPECT_THAT(_lines, ElementsAre());
}

class Quitter final : public Service, public ITickable
{
public:
    // Refers to the test's own pointer, not to a copy, so the reset in Tick ends the container
    // while it is still going through its ticks.
    explicit Quitter(ContainerPtr& container) : _container(container) {}
    void Tick() override { _container.reset(); }

private:
    ContainerPtr& _container;
};

TEST_F(ContainerTest, AServiceMayEndItsContainerInATick)
{
    _container->BindInstance(_container);
    _container->Bind<Quitter>();
    _container->Bind<Bank>();
    _container->Build();

    RunFrame();
    // RunFrame has dropped the lines of building. The quitter was bound first and ticks first, so
    // the bank gets neither a tick nor a late tick in this frame.
    EXPECT_THAT(_lines, ElementsAre("bank dispose"));
}

struct ItemId
{
    explicit ItemId(std::string text) : Text(std::move(text)) {}
    bool operator==(const ItemId&) const = default;
    std::string Text;
};

template <int>
struct Part final : Service
{
};

// Takes 36 references to the eight parts, each part four or five times, then the container, the id
// by reference, the id by value and a token: 40 in all. One part is asked for as const, which has
// to find the same binding.
class Wide final : public Service
{
public:
    Wide(Part<0>&, const Part<1>&, Part<2>&, Part<3>&, Part<4>&, Part<5>&, Part<6>&, Part<7>&, Part<0>&, Part<1>&,
         Part<2>&, Part<3>&, Part<4>&, Part<5>&, Part<6>&, Part<7>&, Part<0>&, Part<1>&, Part<2>&, Part<3>&, Part<4>&,
         Part<5>&, Part<6>&, Part<7>&, Part<0>&, Part<1>&, Part<2>&, Part<3>&, Part<4>&, Part<5>&, Part<6>&, Part<7>&,
         Part<0>&, Part<1>&, Part<2>&, Part<3>&, Container& container, const ItemId& id, ItemId copy,
         CancellationToken token)
        : Source(container), Id(id), Copy(std::move(copy)), Token(std::move(token))
    {
    }

    Container& Source;
    const ItemId& Id;
    ItemId Copy;
    CancellationToken Token;
};

TEST_F(ContainerTest, FortyParametersOfAnyKindAreFilledIn)
{
    _container->Bind<Wide>();
    // A template argument must be a constant, so a loop cannot do this; the fold expands to one
    // Bind call for each Part from 0 to 7.
    [&]<int... I>(std::integer_sequence<int, I...>)
    { (_container->Bind<Part<I>>(), ...); }(std::make_integer_sequence<int, 8>());
    const ItemId& id = _container->BindValue(ItemId("hat"));
    _container->Build();

    const Wide& wide = _container->Resolve<Wide>();
    EXPECT_EQ(&wide.Source, _container.get());
    EXPECT_EQ(&wide.Id, &id);
    EXPECT_EQ(wide.Copy, id);
    EXPECT_EQ(wide.Token, _container->DestructionToken());
}

// Has no constructor, so the container has to fill in the members themselves as it would
// parameters: services by reference and a bound value by const reference.
struct HouseServices
{
    IBank& Bank;
    const ItemId& Id;
    IShop& Shop;
};

class House final : public Service
{
public:
    explicit House(HouseServices services) : Services(services) {}

    HouseServices Services;
};

TEST_F(ContainerTest, APlainStructOfServicesIsFilledIn)
{
    _container->Bind<House>();
    _container->Bind<Shop, IShop>();
    _container->Bind<Bank, IBank>();
    const ItemId& id = _container->BindValue(ItemId("hat"));
    _container->Build();

    const HouseServices& services = _container->Resolve<House>().Services;
    EXPECT_EQ(&services.Bank, &_container->Resolve<IBank>());
    EXPECT_EQ(&services.Id, &id);
    EXPECT_EQ(&services.Shop, &_container->Resolve<IShop>());
}

// Needs its own template argument, so nesting it gives a chain of needs of any length, with a
// different type at each step.
template <class Next>
struct Link final : Service
{
    explicit Link(Next&) {}
};
struct LoopB;
struct LoopA final : Service
{
    explicit LoopA(LoopB&) {}
};
struct LoopB final : Service
{
    explicit LoopB(LoopA&) {}
};

// Returns the message of the ContainerError, or "none", which matches no pattern in the test.
// Another kind of exception passes through and fails the test.
std::string BuildError(Container& container)
{
    try
    {
        container.Build();
    }
    catch (const ContainerError& error)
    {
        return error.what();
    }
    return "none";
}

TEST_F(ContainerTest, ErrorsNameTheWholeChain)
{
    _container->Bind<Link<Link<Link<IShop>>>>();
    _container->Bind<Link<Link<IShop>>>();
    _container->Bind<Link<IShop>>();
    const std::string missing = BuildError(*_container);
    EXPECT_THAT(missing, HasSubstr("Not bound"));
    EXPECT_THAT(missing, testing::ContainsRegex("Link<.*Link<.*Link<.*IShop>+ -> .*Link<.*Link<.*IShop>+ -> "
                                                ".*Link<.*IShop> -> .*IShop$"));

    const ContainerPtr loop = Container::Create();
    loop->Bind<LoopA>();
    loop->Bind<LoopB>();
    EXPECT_THAT(BuildError(*loop), testing::ContainsRegex("Needs itself: .*LoopA -> .*LoopB -> .*LoopA$"));

    const ContainerPtr twice = Container::Create();
    twice->BindInstance(_lines);
    twice->BindInstance(_lines);
    // The second binding is accepted at first; the error comes from Build, when the bank asks for
    // the lines and there are two.
    twice->Bind<Bank>();
    EXPECT_THAT(BuildError(*twice), testing::ContainsRegex("Bound several times: .*Bank -> "));
}

struct Installer
{
    void InstallBindings(Container& container)
    {
        // Installs itself while it is being installed. The container has to count the type as
        // installed before it calls this method, or the calls would never end.
        container.Install<Installer>();
        container.Bind<Bank, IBank>();
    }
};

TEST_F(ContainerTest, InstallersCountOnce)
{
    _container->Install<Installer>();
    _container->Install<Installer>();
    _container->Build();

    EXPECT_NO_THROW(_container->Resolve<IBank>());
}

TEST_F(ContainerTest, ChildrenSeeTheirParentAndHideItsBindings)
{
    _container->Bind<Bank, IBank>();
    _container->Build();
    // Only the parent has the lines bound, so the child's shop and bank can be built only by
    // asking the parent for them. As a local, the child also ends before its parent.
    const ContainerPtr child = Container::Create(_container.get());
    child->Bind<Shop, IShop>();
    child->Bind<Bank, IBank>();
    child->Build();

    EXPECT_NE(&child->Resolve<IBank>(), &_container->Resolve<IBank>());
    EXPECT_THROW(_container->Resolve<IShop>(), ContainerError);
}

class Reward final : public Service
{
public:
    using Factory = Factory<Reward, const std::string&>;

    Reward(const std::string& kind, IBank& bank, IShop& shop) : Text(kind + " from " + shop.Name()), _bank(bank) {}

    // Wait never finishes by itself, so the payment comes only from the clean-up, once the flow is
    // ended. It arrives a frame later, so paid and the bank must last until then.
    Task<> Pay(int& paid)
    {
        co_await WithCleanup([](CancellationToken run) { return Wait(run); },
                             [this, &paid](CancellationToken cleanup) { return PayLate(paid, cleanup); });
    }

    std::string Text;

private:
    static Task<> Wait(CancellationToken token) { co_await Forever(); }
    Task<> PayLate(int& paid, CancellationToken token)
    {
        co_await NextFrame();
        paid += _bank.Coins();
    }

    IBank& _bank;
};

// Needs rewards, which need it: the factory resolves late enough.
class RewardShop final : public Service, public IShop
{
public:
    explicit RewardShop(Reward::Factory rewards) : Rewards(rewards) {}
    std::string Name() const override { return "reward shop"; }

    Reward::Factory Rewards;
};

TEST_F(ContainerTest, FactoriesAddTheArgumentsOfTheMoment)
{
    _container->Bind<RewardShop, IShop>();
    _container->Bind<Bank, IBank>();
    _container->BindFactory<Reward, const std::string&>();
    _container->Build();

    Owned<Reward> reward = _container->Resolve<RewardShop>().Rewards.Create("hat");
    EXPECT_EQ(reward->Text, "hat from reward shop");

    // What the factory made still works with its collaborators while it cleans up after their end.
    int paid = 0;
    reward->Pay(paid).Forget();
    // The container ends before the reward. Neither step pays, since the clean-up waits for the
    // next frame; that frame then adds the bank's 10 coins to 0.
    _container.reset();
    reward.Reset();
    EXPECT_EQ(paid, 0);
    RunFrame();
    EXPECT_EQ(paid, 10);
}

TEST_F(ContainerTest, FactoriesByIdCompareAsTheIdDoes)
{
    // Offers equality but neither a hash nor an order, so a lookup has to go by == alone: 'a' is
    // added, 'A' finds it, and the call with 1 gives 2.
    struct AnyCase
    {
        char Letter;
        bool operator==(const AnyCase& other) const { return std::tolower(Letter) == std::tolower(other.Letter); }
    };
    FactoriesById<AnyCase, int(int)> factories;
    factories.Add({'a'}, [](int value) { return value + 1; });

    ASSERT_TRUE(factories.Find({'A'}));
    EXPECT_EQ((*factories.Find({'A'}))(1), 2);
    EXPECT_EQ(factories.Find({'b'}), nullptr);
}

// Runs two flows from the start, one with the lifetime token and one without, and leaves its scene in a clean-up that
// takes a frame and needs the bank.
class Game final : public Logged
{
public:
    // Tasks run at once up to their first wait, so both flows are under way before the constructor
    // returns, and the bank has to be set before they start.
    Game(Lines& lines, IBank& bank, CancellationToken token) : Logged(lines, "game"), _bank(bank)
    {
        Run(std::move(token)).Forget();
        Wait().Forget();
    }
    ~Game() override { Write("freed"); }

private:
    // Writes when a flow's frame is left, in whatever way. In Run it is declared ahead of the
    // wait, so its line follows that of the clean-up.
    struct Scope
    {
        ~Scope() { Owner.Write("flow unwound"); }
        Game& Owner;
    };

    Task<> Run(CancellationToken token)
    {
        const Scope scope{*this};
        co_await WithCleanup([this](CancellationToken run) { return WaitFor(run); },
                             [this](CancellationToken cleanup) { return LeaveScene(cleanup); });
    }
    Task<> WaitFor(CancellationToken token) { co_await Forever(); }
    Task<> Wait()
    {
        const Scope scope{*this};
        co_await Forever();
    }
    Task<> LeaveScene(CancellationToken token)
    {
        co_await NextFrame();
        Write("leaves with " + std::to_string(_bank.Coins()));
    }

    IBank& _bank;
};

class GameRoot final : public ContainerComponent
{
    void InstallBindings(Container& container) override { container.Bind<Game>(); }
};

TEST_F(ContainerTest, FlowsOfAGameUnwindBeforeItsServicesAreDisposedOfUnlessTheirCleanUpWaits)
{
    _container->Bind<Bank, IBank>();
    _container->Build();
    Node& node = Node::Create("Game");
    node.Add<GameRoot>().BuildContainer(_container.get());

    Destroy(node);
    RunFrame(); // the game's container ends after all updates
    // The destroyed game still gets its ticks in this frame. Of its two flows only Wait unwinds
    // before the disposal; Run is in LeaveScene, waiting for the next frame.
    EXPECT_THAT(_lines,
                ElementsAre("bank tick", "game tick", "bank late", "game late", "game flow unwound", "game dispose"));
    RunFrame();
    EXPECT_THAT(_lines,
                ElementsAre("game leaves with 10", "game flow unwound", "game freed", "bank tick", "bank late"));
}

TEST_F(ContainerTest, FlowsOfAGameEndWithItsParentsLifeWhileItsSceneIsStillThere)
{
    _container->Bind<Bank, IBank>();
    _container->Build();
    Node& node = Node::Create("Game");
    node.Add<GameRoot>().BuildContainer(_container.get());
    _lines.clear();

    // As when the program is closed.
    _container->CancelLife();
    // Run is ended too, but its clean-up waits a frame, so this one line is Wait's.
    EXPECT_THAT(_lines, ElementsAre("game flow unwound"));
    Destroy(node);
    RunFrame();
}
}
}
