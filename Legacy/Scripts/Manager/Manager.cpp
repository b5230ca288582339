/*
 * Keeps the player's gems, supply and companions across scenes and shows the counts on its canvas.
 * `OnCreated` loads the save and moves the node to the persistent scene; after that, each scene
 * load resets the canvas and starts `SpawnCompanions` anew. Once loaded, gems change only through
 * `AddGems`, whether for a price, the popup's button or a flying gem. This class never saves by
 * itself: the data are written only when other code calls `SaveGameData`.
 */
#include "Legacy/Scripts/Manager/Manager.h"

#include "Engine/Animation/Animator.h"
#include "Engine/Content/Loading.h"
#include "Engine/Fields/Fields.h"
#include "Engine/Navigation/NavigationSurface.h"
#include "Engine/Scene/Scene.h"
#include "Engine/Tweens/NodeTweens.h"
#include "Engine/UI/Button.h"
#include "Engine/UI/Canvas.h"
#include "Engine/UI/Text.h"
#include "Legacy/Scripts/Characters/CharacterVisuals.h"
#include "Legacy/Scripts/Manager/GachaRewards.h"
#include "Legacy/Scripts/Manager/GameData.h"
#include "Legacy/Scripts/Player/PlayerController.h"
#include "Legacy/Scripts/Saves/SaveSystem.h"
#include "Legacy/Scripts/Units/NPC.h"
#include "Utils/DeveloperKeys.h"
#include "Utils/Values/AddSaturated.h"

#include <algorithm>

namespace Corvalenta::Legacy
{
COMPONENT(Manager, Component, _gemIcon, _gemText, _supplyIcon, _supplyText, _gemTemplate, _canvas, _gemStartPoint,
          _getGemsAnimator, _getGemsButton, _closeGetGemsButton, _gachaRewards, _firstRun, _alwaysPlayIntro,
          _characterVisuals)
FIELDS(GameData, gems, supply, companions)

namespace
{
constexpr int GemsOfButton = 100;
constexpr double SecondsBetweenGems = 0.2;
constexpr double SecondsOfFlight = 0.6;
constexpr double SecondsToFirstCompanion = 1;
constexpr double SecondsBetweenCompanions = 0.3;
constexpr float CompanionDistance = 2;
constexpr double FastTimeScale = 5;
}

void Manager::OnCreated()
{
    SingletonBehaviour::OnCreated();
    // If the base call has destroyed this manager, it must not load the save or subscribe to the
    // buttons.
    if (IsDestroyed())
    {
        return;
    }
    LoadGameData();
    _gemText->Follow(_gems);
    _supplyText->Follow(_supply);
    _getGemsButton->Clicked.Subscribe(this, &Manager::GetGemsButton);
    _closeGetGemsButton->Clicked.Subscribe(this, &Manager::CloseGetGemsPopup);
    Scene::Persistent().Adopt(GetNode());
}

void Manager::OnStart()
{
    Scene::Loaded().Subscribe(this, &Manager::OnSceneLoaded);
    _spawning = StartRoutine([this](CancellationToken ct) { return SpawnCompanions(std::move(ct)); });
}

void Manager::OnSceneLoaded()
{
    // A routine from the last scene may still be waiting; left running, it would place the same
    // companions a second time.
    _spawning.Stop();
    _spawning = StartRoutine([this](CancellationToken ct) { return SpawnCompanions(std::move(ct)); });
    _canvas->GetNode().SetActive(true);
    _supplyIcon->GetNode().Parent()->SetActive(false);
    _characterVisuals->AnimReset();
    // The offer of gems was for something in the last scene. A trigger would close the next offer too.
    _getGemsAnimator->Play("Closed");
}

void Manager::OnUpdate()
{
    // While a developer holds the key F, time runs faster.
    const bool isFast = Utils::DeveloperHolds(Key::F);
    // The time scale is set only when the key's state changes, so a scale set elsewhere is not
    // overwritten in every frame.
    if (std::exchange(_isFast, isFast) != isFast)
    {
        GetClock().SetTimeScale(isFast ? FastTimeScale : 1);
    }
}

void Manager::End()
{
    if (Manager* manager = Instance())
    {
        Destroy(manager->GetNode());
    }
}

// ---- Gems and supply ----

void Manager::AddGems(int amount)
{
    _gems.Set(Utils::AddSaturated(_gems.Get(), amount));
    AnimateCounter(*_gemIcon);
}

bool Manager::SubtractGems(int amount)
{
    if (_gems.Get() < amount)
    {
        OpenGetGemsPopup();
        return false;
    }
    AddGems(-amount);
    return true;
}

void Manager::AddGemsAnimated(int amount, double delay)
{
    if (amount > 0)
    {
        // Counted before the delay, so a save made while the gems wait or fly includes them. With
        // 10 gems and 3 on the way, one arrival gives 11 and 2, and the save still holds 13.
        _uncountedGems = Utils::AddSaturated(_uncountedGems, amount);
        FlyGems(amount, delay).Forget();
    }
}

Task<> Manager::FlyGems(int amount, double delay)
{
    // Three gems start 0.2 seconds apart and each flies for 0.6, so the last arrives 1 second
    // after the delay.
    co_await Delay(delay);
    for (int i = 0; i < amount; ++i)
    {
        FlyGem();
        co_await Delay(SecondsBetweenGems);
    }
}

void Manager::FlyGem()
{
    Node& gem = _gemTemplate.Instantiate(_canvas->GetNode(), _gemStartPoint->WorldPose());
    MoveTo(gem, _gemIcon->GetNode().Position(), SecondsOfFlight)
        .OnDone(
            [this, &gem]
            {
                Destroy(gem);
                --_uncountedGems;
                AddGems(1);
            });
}

void Manager::AddSupply(int amount)
{
    if (amount != 0)
    {
        _supply.Set(Utils::AddSaturated(_supply.Get(), amount));
        AnimateCounter(*_supplyIcon);
    }
}

void Manager::ShowSupplyCounter()
{
    _supplyIcon->GetNode().Parent()->SetActive(true);
}

void Manager::AnimateCounter(UIElement& icon)
{
    // Killing a tween halfway leaves an in-between scale, hence the reset to 1 before the next
    // punch.
    KillTweens(icon);
    icon.GetNode().SetLocalScale(1);
    PunchScale(icon, Vector3(1.1f), 0.3, 1, 0.2f);
}

void Manager::OpenGetGemsPopup()
{
    _getGemsAnimator->SetTrigger("Open");
}

void Manager::CloseGetGemsPopup()
{
    _getGemsAnimator->SetTrigger("Close");
}

void Manager::GetGemsButton()
{
    AddGems(GemsOfButton);
    CloseGetGemsPopup();
}

// ---- Companions ----

const Asset<Node>& Manager::GetReward() const
{
    const auto index = static_cast<std::size_t>(RandomItemIndex(_gachaRewards->gRewards));
    return _gachaRewards->gRewards.at(index).reward;
}

Asset<NPC> Manager::GetPetReward() const
{
    return Asset<NPC>(GetReward());
}

int Manager::RandomItemIndex(const std::vector<GachaReward>& rewards)
{
    std::vector<float> chances;
    // The weights keep the order of `rewards`, so the index fits both lists. Weights 1 and 3 make
    // the second reward three times as likely as the first.
    std::ranges::transform(rewards, std::back_inserter(chances), &GachaReward::chance);
    return GetRandom().WeightedIndex(chances);
}

Task<> Manager::SpawnCompanions(CancellationToken ct)
{
    co_await Delay(SecondsToFirstCompanion);
    // An index survives a push to `_companions` during the wait, where an iterator could become
    // invalid. The first companion comes after 1 second, the third after 1.6.
    for (std::size_t i = 0; i < _companions.size(); ++i)
    {
        AddPet(_companions[i]);
        co_await Delay(SecondsBetweenCompanions);
    }
}

void Manager::AddPet(const Asset<NPC>& companion)
{
    const PlayerController* player = PlayerController::Instance();
    if (!player || !companion)
    {
        return;
    }
    // The circle's y becomes the world's z, so the random point keeps the player's height.
    // Walkable ground is sought with a limit of 4, twice the companion distance; failing that, the
    // random point itself is used.
    const Vector2 way = GetRandom().InCircle() * CompanionDistance;
    const Vector3 randomPoint = player->GetNode().Position() + Vector3(way.x, 0, way.y);
    // Inside a wall or on water the companion could never move.
    const Vector3 place = NearestWalkablePoint(randomPoint, 2 * CompanionDistance).value_or(randomPoint);
    const Quaternion towardsCamera = FromEuler(0, 180, 0);
    NPC& pet = Template<NPC>(companion).Instantiate(nullptr, {place, towardsCamera});
    if (Scene::Active().Name() == "Hexa")
    {
        pet.GetNode().SetLocalScale(1.5f);
    }
}

void Manager::AddGachaRewardCompanion(const Asset<NPC>& newCompanion)
{
    // Stored whatever `AddPet` does, so a companion won in a scene without a player still appears
    // in later scenes.
    _companions.push_back(newCompanion);
    AddPet(newCompanion);
}

// ---- Scenes ----

void Manager::SetLastGame(std::string gameName)
{
    _lastGame = std::move(gameName);
    _firstRun = true;
}

void Manager::LoadLastGame()
{
    _firstRun = true;
    LoadGame(_lastGame).Forget();
}

void Manager::LoadHome()
{
    LoadGame("Scenes/Home Legacy").Forget();
}

// The name is taken by value because the coroutine can outlive the caller's string.
Task<> Manager::LoadGame(std::string scene)
{
    co_await LoadSingle(std::move(scene));
}

void Manager::HideManagerCanvas()
{
    _canvas->GetNode().SetActive(false);
}

// ---- Saves ----

void Manager::SaveGameData() const
{
    GameData data{.gems = Utils::AddSaturated(_gems.Get(), _uncountedGems), .supply = _supply.Get()};
    std::ranges::transform(_companions, std::back_inserter(data.companions), &AssetHandle::Key);
    SaveSystem::Save(GameData::File, data);
}

void Manager::LoadGameData()
{
    // Without a save nothing is changed. Setting the counts directly skips the counter animation
    // of `AddGems`.
    if (auto data = SaveSystem::TryLoad<GameData>(GameData::File))
    {
        _gems.Set(data->gems);
        _supply.Set(data->supply);
        std::ranges::transform(data->companions, std::back_inserter(_companions),
                               [](const std::string& key) { return Assets::Current().Load<NPC>(key); });
    }
}
}
