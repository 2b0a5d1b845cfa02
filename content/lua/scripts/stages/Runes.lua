-- What a captured rune does besides its effect: it leaves food behind, and a bar shows the player how long the rune's
-- power lasts.
local Supplies = require "stages.Supplies"

local Runes = {}

local latest

-- Shows the time of an effect on the player until it ends, or until the next rune.
local function showPower(effect)
    latest = effect
    KvPackSystem.LuaManager.Instance.loop:StartRoutine(function()
        repeat
            coroutine.yield() -- At first, since the effect begins after the event.
            local player = RoomStatic.GetSelfPlayer()
            local power = player and player.statusController:GetStatusEffect(effect)
            if latest == effect then
                local share = power and power.remainDuration:ToFloat() / power.maxDuration:ToFloat()
                MessengerLuaHelper.Broadcast("OnForcePowerTime", power ~= nil, share or 0)
            end
        until not power or latest ~= effect
    end)
end

-- Called for all food that somebody eats. "gift" lists what a rune leaves behind.
function Runes.onEat(id, food, gift)
    local data = FoodDataManager.GetFoodData(food)
    if data.foodType ~= EFoodType.FoodRune then
        return
    end
    RoomStatic.RuneDropFood { getedPlayerID = id, foodInfos = Supplies.foodOf(gift) }
    if RoomStatic.IsSelfPlayer(id) then
        showPower(data.effectIDs[0])
    end
end

return Runes
