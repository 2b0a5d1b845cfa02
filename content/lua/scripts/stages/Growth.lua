-- Replaces the server's count of experience: whoever eats gets stronger until the fight ends. What a food is worth is
-- its addEXP in tables/Foods.lua.
local Growth = {}

-- The experience for the second level, and how much more each further level takes.
local firstNeed, furtherNeed = 30, 10

-- What each level adds to the attributes in Heroes.lua.
local gains = {
    Knight = { maxHP = 36, attack = 3 },
    Mage = { maxHP = 26, attack = 3 },
    Ranger = { maxHP = 30, attack = 3 },
}

local function needOf(player)
    return firstNeed + furtherNeed * (player.level - 1)
end

local function setLevel(player, level)
    for name, gain in pairs(gains[player.hero]) do
        player[name] = player[name] + gain * (level - player.level)
    end
    player.level = level
end

-- Prepares a player's record for a fight with food.
function Growth.begin(player)
    player.level, player.exp = 1, 0
    player.creatureBranchType = "C" -- The colour of the experience bar.
    return player
end

-- Takes all levels from a player, for the next round.
function Growth.beginAnew(id)
    local fighter = RoomStatic.GetPlayer(id)
    local player = fighter.playerData.luaData
    player.exp = 0
    setLevel(player, 1)
    CharacterHelper.UpdatePlayerInfo(id, player)
    fighter.curHP = math.min(fighter.curHP, fighter.maxHP)
    CharacterHelper.OnPlayerExpChanged(id, 0, needOf(player), 0)
end

local function rise(fighter, player)
    player.exp = player.exp - needOf(player)
    setLevel(player, player.level + 1)
    CharacterHelper.UpdatePlayerInfoAndHPSP(player.playerID, player, fighter.curSP, fighter.curHP, fighter.maxHP)
end

local riseFX = "FxLevelUp"

function LuaFunctionHelper.GetCreatureFxs()
    return { riseFX }
end

-- Those nearby see and hear it; only the player himself can read it.
local function celebrate(fighter, level)
    fighter:PlayFX(riseFX, false)
    fighter:PlaySound("Rise", fighter.isSelf and 1 or 0.4) -- In the free-for-all, somebody rises every few seconds.
    if fighter.isSelf then
        MessengerLuaHelper.Broadcast("OnShowFloatingCharGoldTips", fighter, "Star", Tarvex.LuaHelper.GetText("CREATURE_LEVEL", level))
    end
end

-- Called in a simulated step, so that all clients count the same.
function Growth.onEat(id, food)
    local fighter = RoomStatic.GetPlayer(id)
    local player = fighter.playerData.luaData
    local gain = CharacterHelper.CalcPlayerFoodExp(FoodDataManager.GetFoodData(food).addEXP, id)
    local level = player.level
    player.exp = player.exp + gain
    while player.exp >= needOf(player) do
        rise(fighter, player)
    end
    CharacterHelper.OnPlayerExpChanged(id, player.exp, needOf(player), gain)
    if player.level > level then
        celebrate(fighter, player.level)
    end
end

return Growth
