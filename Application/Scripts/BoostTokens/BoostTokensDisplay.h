#pragma once

#include "Application/Scripts/UI/Utils/WalletDisplay.h"

namespace Corvalenta::Application
{
// The counter of tokens: "Application/BoostTokensCounter".
class BoostTokensDisplay final : public WalletDisplay
{
};
}
