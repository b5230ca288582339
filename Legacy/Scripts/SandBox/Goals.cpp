/*
 * Leads the player through the yard: it picks the next building site, runs the fight for the
 * crystal and pays gems for both. `OnStart` subscribes to the sites and collects the monsters, a
 * timer then decides when the alarm begins, and `OnUpdate` derives the pointer, the health bar and
 * the finish from the current state each frame. `_isAlarm` marks a running fight, and an emptied
 * `_monsters` marks one that is over. Messages pass through a queue, from which `ShowNews` shows
 * one at a time.
 */
#include "Legacy/Scripts/SandBox/Goals.h"

#include "Engine/Fields/Fields.h"
#include "Engine/Math/Quaternion.h"
#include "Engine/Scene/Scene.h"
#include "Engine/Tasks/Flows.h"
#include "Engine/UI/Button.h"
#include "Engine/UI/Image.h"
#include "Engine/UI/Text.h"
#include "Legacy/Scripts/Manager/Manager.h"
#include "Legacy/Scripts/Player/PlayerController.h"
#include "Legacy/Scripts/SandBox/Block.h"
#include "Legacy/Scripts/SandBox/Construction.h"
#include "Legacy/Scripts/SandBox/GridManager.h"
#include "Legacy/Scripts/SandBox/Units.h"
#include "Legacy/Scripts/Scenes/ChangeScene.h"
#include "Utils/Values/Counted.h"

#include <fmt/format.h>

#include <algorithm>
#include <cmath>
#include <limits>
#include <utility>

namespace Corvalenta::Legacy::SandBox
{
COMPONENT(Goals, Component, _sites, _outside, _next, _nextText, _arrow, _crystalBar, _crystalHealth, _news, _gemText,
          _finish, _nextYardButton, _changeScene)

namespace
{
constexpr int BlocksPerGem = 2;
constexpr float GemsOfWholeCrystal = 12;
constexpr int GemsOfWholeYard = 10;
constexpr double SecondsBetweenLooks = 0.5;
constexpr float DistanceOfArrow = 4; // an arrow to something nearer would only turn wildly
}

void Goals::OnStart()
{
    _gemText->Follow(Manager::Instance()->Gems());
    _nextYardButton->Clicked.Subscribe(this, [this] { _changeScene->ChangeToIndex(0); });
    for (const Ref<Construction>& site : _sites)
    {
        // `site` is captured by value because the handler runs long after this loop. The division
        // drops the remainder: 25 blocks pay 12 gems.
        site->Completed.Subscribe(
            this, [this, site] { Pay(site->BlockCount() / BlocksPerGem, fmt::format("The {} stands!", site->Id())); });
    }
    const auto& blocks = GridManager::Instance()->Blocks();
    const auto crystal =
        std::ranges::find_if(blocks, [](const Ref<Block>& block) { return block && block->EnemyGoal; });
    if (crystal != blocks.end())
    {
        // Without a crystal, `_monsters` stays empty and no timer starts, so the yard is only
        // about building.
        _crystal = *crystal;
        _wholeHealth = _crystal->Health();
        // Collected just once: monsters that become active later take no part in the fight.
        std::ranges::copy(FindAllInScenes<NPC>(Search::Active), std::back_inserter(_monsters));
        Repeat(*this, SecondsBetweenLooks, -1, [this] { ListenForMonsters(); });
    }
}

void Goals::OnUpdate()
{
    if (_isAlarm)
    {
        // Comes first, because it may end the alarm. The bar and the pointer below then already
        // follow the new state in the same frame.
        WatchTheCrystal();
    }
    _crystalBar->SetActive(_isAlarm);
    ShowNews();
    // An empty list of sites counts as built.
    const auto site = std::ranges::find_if(_sites, [](const auto& site) { return !site->IsComplete(); });
    const bool isBuilt = site == _sites.end();
    const bool isFightAhead = _crystal && !_monsters.empty();
    _next->SetActive(!isBuilt || isFightAhead);
    if (_isAlarm || (isBuilt && isFightAhead))
    {
        // `_crystal` exists on both ways into this branch: `WatchTheCrystal` has just ended any
        // alarm whose crystal is gone, and `isFightAhead` tests the reference itself.
        PointAtTheWall();
    }
    else if (!isBuilt)
    {
        PointAt((*site)->GetNode().Position(), fmt::format("Next: {}", (*site)->Id()));
    }
    else if (!_finish->IsActive())
    {
        // The active node also records that the reward has been paid, so this branch runs only
        // once.
        _finish->SetActive(true);
        Pay(GemsOfWholeYard, "Your yard is complete!");
    }
}

void Goals::PointAtTheWall()
{
    // Monsters also strike across a corner, so the wall needs all eight blocks around the crystal.
    const auto gaps =
        std::ranges::count_if(GetBlockSubCoordinates(_crystal->Coordinates() - Vector3Int(1, 1, 0), {3, 3, 1}),
                              [](Vector3Int cell) { return !GridManager::Instance()->GetBlock(cell); });
    // The crystal's own cell is part of the 3 by 3 patch, but it is taken and adds no gap. With
    // five of the eight neighbours filled, 3 gaps remain.
    if (gaps > 0)
    {
        PointAt(_crystal->GetNode().Position(),
                "Crystal wall: " + Utils::Counted(static_cast<int>(gaps), "gap", "gaps"));
    }
    else if (const NPC* monster = NearestMonster())
    {
        PointAt(monster->GetNode().Position(), "Closed! Now guard it");
    }
}

void Goals::ListenForMonsters()
{
    const NPC* first = NearestMonster();
    // If all monsters die before one can get out, `first` is null and the alarm begins all the
    // same. `WatchTheCrystal` then ends it in the next update and pays the reward. After a fight
    // the list is empty, which keeps the alarm from starting again.
    if (!_isAlarm && !_monsters.empty() && (!first || first->CanReachPosition(_outside)))
    {
        _isAlarm = true;
        Warn("Monsters! Switch the pick off, and drag blocks around your crystal.");
    }
}

void Goals::WatchTheCrystal()
{
    // A destroyed crystal counts as zero health, like a dead one. 30 of 120 points fill a quarter
    // of the bar.
    const float health = _crystal && !_crystal->IsDead() ? _crystal->Health() / _wholeHealth : 0;
    _crystalHealth->SetFill(health);
    if (health > 0 && NearestMonster())
    {
        return;
    }
    _isAlarm = false;
    _monsters.clear();
    // Rounding up gives a surviving crystal at least one gem: a quarter of its health pays 3, and
    // 0.3 pays 4 instead of 3.6.
    health > 0 ? Pay(static_cast<int>(std::ceil(health * GemsOfWholeCrystal)), "Your crystal is safe!")
               : Tell("The crystal is gone!");
}

const NPC* Goals::NearestMonster() const
{
    const NPC* nearest = nullptr;
    float shortest = std::numeric_limits<float>::max();
    for (const Ref<NPC>& monster : _monsters)
    {
        // Without a crystal there is nothing to measure to, so the result is null even if monsters
        // live.
        if (!monster || monster->IsDead() || !_crystal)
        {
            continue;
        }
        const float way = glm::distance(monster->GetNode().Position(), _crystal->GetNode().Position());
        if (way < shortest)
        {
            shortest = way;
            nearest = monster.Get();
        }
    }
    return nearest;
}

void Goals::PointAt(Vector3 goal, const std::string& text)
{
    _nextText->Set(text);
    const Vector3 way = goal - PlayerController::Instance()->GetNode().Position();
    _arrow->SetActive(glm::length(Vector2(way.x, way.z)) > DistanceOfArrow);
    // Height is ignored. A goal straight along +z leaves the arrow unturned, and one along +x
    // gives 90 degrees, passed on as -90.
    _arrow->SetLocalRotation(FromEuler(0, 0, -glm::degrees(std::atan2(way.x, way.z))));
}

void Goals::Tell(std::string news)
{
    _waitingNews.push_back(std::move(news));
}

void Goals::Warn(std::string warning)
{
    if (_shownNews)
    {
        // The text must be read before its node is destroyed. The warning is pushed last and so
        // lands in front of the interrupted news.
        _waitingNews.push_front(_shownNews->GetBelow<Text>(Search::All)->Value());
        Destroy(*_shownNews);
    }
    _waitingNews.push_front(std::move(warning));
}

void Goals::ShowNews()
{
    // `_shownNews` becomes empty when its node disappears, which is the signal for the next
    // message.
    if (!_shownNews && !_waitingNews.empty())
    {
        _shownNews = _news.Instantiate(GetNode());
        _shownNews->GetBelow<Text>(Search::All)->Set(_waitingNews.front());
        _waitingNews.pop_front();
    }
}

void Goals::Pay(int gems, const std::string& reason)
{
    Manager& manager = *Manager::Instance();
    // Gems are added before saving, so that the save contains them.
    manager.AddGems(gems);
    manager.SaveGameData();
    Tell(fmt::format("{}\n{} for your home!", reason, Utils::Counted(gems, "gem", "gems")));
}
}
