-- The coins of a stage, until they are in the player's account.
local Server = require "Server"

local Purse = {}

-- The coins that the stage's monsters had, those that the player has picked up, and whether they are in his account.
local coins, picked, isPaid = 0, 0, true

function Purse.open()
    coins, picked, isPaid = 0, 0, false
    function RewardManager.LuaRequestPickingReward()
        picked = picked + 1
        MessengerLuaHelper.Broadcast("OnGoldChanged", picked)
    end
end

-- Counts the coins of a new monster.
function Purse.expect(count)
    if not isPaid then
        coins = coins + count
    end
end

-- Adds coins that don't come from monsters, such as those of a chest that opens just when the stage is won.
function Purse.add(count)
    coins, picked = coins + count, picked + count
    if isPaid then
        Server.earn(count)
    end
    MessengerLuaHelper.Broadcast("OnGoldChanged", picked)
end

-- Returns all coins and the picked ones. The caller pays out one of them, as the stage's result.
function Purse.settle()
    isPaid = true
    return coins, picked
end

-- The winner gets all coins: the remaining ones fly to the player while the result is shown.
function Purse.collect()
    RoomStatic.SetRewardFreePicking(true)
    return coins
end

-- Whoever leaves before the result keeps the coins that he has picked up. He may have won just before a menu stopped time.
function Purse.leave()
    if not isPaid then
        RoomStatic.RunLastStep()
    end
    if not isPaid and picked > 0 then
        Purse.settle()
        Server.earn(picked)
    end
end
MessengerLuaHelper.AddListener("ClearView", 1, Purse.leave)

return Purse
