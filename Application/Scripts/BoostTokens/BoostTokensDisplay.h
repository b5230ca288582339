#pragma once

#include "Application/Scripts/UI/Utils/WalletDisplay.h"

namespace Corvalenta::Application
{
// Shows how many boost tokens the player has. Its template is "Application/BoostTokensCounter".
class BoostTokensDisplay final : public WalletDisplay
{
};
}
