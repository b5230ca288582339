#pragma once

#include "Engine/Scene/Node.h"
#include "Engine/Testing/Player.h"
#include "Games/VerurAvivezer/Scripts/SaveState/VerurAvivezerSaveState.h"

namespace Corvalenta::VerurAvivezer
{
class VerurAvivezerBattleEngine;

// Plays as a thrifty person would: follows every tutorial, buys what is cheap, saves for the next age, and takes no
// advertisement.
class BattlePlayer
{
public:
    explicit BattlePlayer(Player& player);

    // As it was last written.
    VerurAvivezerSaveState Record() const;
    // Null between two scenes.
    static VerurAvivezerBattleEngine* Lane();

    bool TryTap(const Spot& spot);
    // Follows one highlight, or gets past one popup. False if there is none.
    bool FollowGuide();
    // Through tutorials and popups, until the main menu has been his for a moment.
    void ReachMenu();
    void Shop();
    void StartBattle();
    // Until the battle's screen has closed. True if he has won.
    bool Fight();
    // After a defeat he goes for an easier victory and its coins, which leads back to the enemy who has beaten him.
    bool PlayRound();

private:
    void ChooseWeakerEnemy();
    void SendUnit();

    Player& _player;
    int _sent = 0;
    bool _hasLost = false;
};
}
