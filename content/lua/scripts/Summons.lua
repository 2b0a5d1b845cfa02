-- A hero whom monsters visit in waves, and the helpers that he calls. Speeds and bonuses count ten-thousandths.
require "GameData"
local open = require "stages.Opening"

Heroes.Caller = { skillIDs = Heroes.Knight.skillIDs, attackIDs = Heroes.Knight.attackIDs, runAttackIDs = Heroes.Knight.runAttackIDs, passives = { { skillID = 4201, level = 1 } } }
SkillDataManager.ResetPlayerSkillCache(1, Heroes.Caller)
PuppetDataManager.Init { { puppetID = 11, name = "NAME_PIP", prefab = "Fighters/Pip", hpOfOwner = 0.4, attackOfOwner = 0.4 } }

local monsterSide = 100
local spawnMonsters = 1

-- By their numbers in the tables.
local shroom, troll, golem, twincap, thief, captain = 1, 2, 3, 12, 13, 14
local meat, crown = 2, 6

-- What they leave behind.
local loot = { [troll] = meat, [thief] = crown }

-- Who comes through the gates, one through each. Then it begins again.
local waves = {
    { shroom, shroom },
    { shroom, twincap, shroom },
    { troll, thief, shroom },
    { captain },
    { golem, troll },
}
local wave, lastNumber

local function nextNumber()
    lastNumber = lastNumber + 1
    return lastNumber
end

function LuaFunctionHelper.PreloadRoomData()
    local infos = {}
    for _, kind in ipairs { shroom, troll, golem, twincap, thief, captain } do
        infos[#infos + 1] = { monsterID = kind, count = 2 }
    end
    CharacterHelper.ReceiveRoomPreloadData { preloadMonsterInfos = infos, preloadFoodInfos = { { foodID = meat, count = 2 }, { foodID = crown, count = 1 } } }
end

-- The gates ask for the next wave when nobody is left of the last. Each time round they are a little stronger.
function LuaFunctionHelper.StrictlyMonitorNetRequest(_, handlerID)
    local infos, round = {}, math.floor(wave / #waves)
    for i, kind in ipairs(waves[wave % #waves + 1]) do
        infos[i] = {
            monsterID = kind, networkID = nextNumber(), level = 1, faction = monsterSide, hpBonus = 3000 * round, showHeadInfo = true,
            foodInfos = loot[kind] and { { foodID = loot[kind], networkID = nextNumber() } } or {},
        }
    end
    wave = wave + 1
    CharacterHelper.ReceiveRoomCommand { handlerID = handlerID, commandType = spawnMonsters, repeatable = 1, monsterData = { monsterInfos = infos } }
end

function RewardManager.LuaRequestPotReward()
    RoomStatic.PlayerDropFood { playerID = 1, foodInfos = { { foodID = meat, networkID = nextNumber() } } }
end

Summons = {}

function Summons.Begin(hero)
    wave, lastNumber = 0, 100
    RoomStatic.InitRoom { battleConfig = "Ruins" }
    local info = { playerID = 1, name = "NAME_YOU", faction = 1, level = 1, hero = "Caller", skillIDs = { 1101 }, maxHP = 800, maxSP = 100, attack = 60, moveSpeed = 48000, scaleFactorForCameraDis = 0.7 }
    CharacterHelper.SetPlayerInfoByCharacter(hero, info, nil)
    open()
end

-- As if the server had allowed it.
function Summons.CallHelper()
    local place = CharacterHelper.GetPlayerPosition(1)
    CharacterHelper.ReceivePuppetRequest {
        ownerNetworkID = 1, puppetID = 11, puppetNetworkID = nextNumber(), dieWithOwner = 1,
        posX = place.x:ToFloat() + 1, posY = place.y:ToFloat(), posZ = place.z:ToFloat(),
    }
end
