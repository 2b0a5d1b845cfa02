-- A hero whom monsters visit in waves, and the helpers that he calls. Speeds and bonuses count ten-thousandths.
require "GameData"

Heroes.Caller = { skillIDs = Heroes.Knight.skillIDs, attackIDs = Heroes.Knight.attackIDs, runAttackIDs = Heroes.Knight.runAttackIDs, passives = { { skillID = 4201, level = 1 } } }
SkillDataManager.ResetPlayerSkillCache(1, Heroes.Caller)
PuppetDataManager.Init { { puppetID = 11, name = "NAME_PIP", prefab = "Fighters/Pip", hpOfOwner = 0.4, attackOfOwner = 0.4 } }

local monsterSide = 100
local gates = { "Gate west", "Gate north", "Gate east" }
local kinds = { Shroom = 1, Troll = 2, Golem = 3 }
local waves = {
    { "Shroom", "Shroom" },
    { "Shroom", "Troll", "Shroom" },
    { "Troll", "Golem", "Troll" },
}
local lastNumber = 100

local function nextNumber()
    lastNumber = lastNumber + 1
    return lastNumber
end

Summons = {}

function Summons.Begin(hero)
    local info = { playerID = 1, name = "NAME_YOU", faction = 1, level = 1, hero = "Caller", skillIDs = { 1101 }, maxHP = 800, maxSP = 100, attack = 60, moveSpeed = 48000, scaleFactorForCameraDis = 0.6 }
    CharacterHelper.SetPlayerInfoByCharacter(hero, info, nil)
end

-- Each wave is a little stronger than the one before.
function Summons.SendWave(number)
    for i, kind in ipairs(waves[(number - 1) % #waves + 1]) do
        CharacterHelper.CreateCharacter("Monsters/" .. kind, function(figure)
            CharacterHelper.SetTransform(figure, gates[i])
            CharacterHelper.SpawnMonster(figure, {
                monsterID = kinds[kind], networkID = nextNumber(), level = 1, faction = monsterSide, hpBonus = 1000 * (number - 1), showHeadInfo = true,
            })
        end)
    end
end

-- As if the server had allowed it.
function Summons.CallHelper()
    local place = CharacterHelper.GetPlayerPosition(1)
    CharacterHelper.ReceivePuppetRequest {
        ownerNetworkID = 1, puppetID = 11, puppetNetworkID = nextNumber(), dieWithOwner = 1,
        posX = place.x:ToFloat() + 1, posY = place.y:ToFloat(), posZ = place.z:ToFloat(),
    }
end
