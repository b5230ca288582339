#pragma once

#include "Engine/Scene/Node.h"
#include "Engine/Testing/Player.h"
#include "Games/VerurAvivezer/Scripts/SaveState/VerurAvivezerSaveState.h"

namespace Corvalenta::VerurAvivezer
{
class VerurAvivezerBattleEngine;

// Plays the game like a thrifty person: follows every tutorial, buys what is cheap, saves for the next age, and watches
// no advertisements.
class BattlePlayer
{
public:
    explicit BattlePlayer(Player& player);

    // The record as it was last saved.
    VerurAvivezerSaveState Record() const;
    // Null while no battle scene is loaded.
    static VerurAvivezerBattleEngine* Lane();

    // Returns false if the spot cannot be touched, now or after the player's reaction time.
    bool TryTap(const Spot& spot);
    // Presses one highlighted element, or closes one popup. Returns false if there is none.
    bool FollowGuide();
    // Handles tutorials and popups until the main menu has been free of them for a moment.
    void ReachMenu();
    void Shop();
    void StartBattle();
    // Plays until the battle's screen has closed. Returns true if the battle was won.
    bool Fight();
    // Shops, and plays a battle until its screen has closed. Returns true if the battle was won. After a defeat, the
    // next battle is against a weaker enemy, for easy coins.
    bool PlayRound();

private:
    void ChooseWeakerEnemy();
    void SendUnit();

    Player& _player;
    int _sent = 0; // units in this battle
    bool _hasLost = false;
};
}
