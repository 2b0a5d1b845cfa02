-- Brings the players of a random battle. Speeds count ten-thousandths.
require "Range" -- The archer's shots.

PuppetDataManager.Init { { puppetID = 11, name = "Pip", prefab = "Fighters/Pip", hpOfOwner = 0.4, attackOfOwner = 0.4 } }

Battles = {}

local shots = 7
local firstShot = 9001

-- Puts one of the shots into an archer's hand.
function Battles.choose(id, shot)
    local known = {}
    for i = 0, shots - 1 do
        known[i + 1] = { skillID = firstShot + (shot + i) % shots, level = 1 }
    end
    SkillDataManager.ResetPlayerSkillCache(id, {
        skillIDs = known,
        attackIDs = { { skillID = firstShot, level = 1, isAttack = true } },
        runAttackIDs = { { skillID = firstShot, level = 1, isRunAttack = true } },
    })
end

function Battles.join(player, id, hero, faction, isRobot)
    local record = {
        playerID = id, name = "Player " .. id, faction = faction, hero = hero, level = 1,
        isRobot = isRobot, aiEnabled = isRobot, strategyLevel = id % 3,
    }
    if hero == "Archer" then
        Battles.choose(id, 0)
        record.skillIDs, record.maxHP, record.maxSP, record.attack, record.moveSpeed = { firstShot }, 500, 100, 50, 42000
    else
        Heroes.equip(record)
    end
    if isRobot then
        player:SetupRobotAI(Heroes[hero].mind, nil)
    end
    player:Initialize(record, nil)
    player.isFloatingCharInfoEnabled = true
end

function Battles.feed(id, foodID, number)
    RoomStatic.PlayerDropFood { playerID = id, foodInfos = { { foodID = foodID, networkID = number } } }
end

function Battles.summon(id, number)
    local place = CharacterHelper.GetPlayerPosition(id)
    CharacterHelper.ReceivePuppetRequest {
        ownerNetworkID = id, puppetID = 11, puppetNetworkID = number, dieWithOwner = 1,
        posX = place.x:ToFloat() + 1, posY = place.y:ToFloat(), posZ = place.z:ToFloat(),
    }
end

-- What a client has made ready before a battle.
function Battles.preload(count)
    function LuaFunctionHelper.PreloadRoomData(route, message, answer)
        local monsters, foods = {}, {}
        for i, id in ipairs { 1, 2, 5, 6 } do monsters[i] = { monsterID = id, count = count } end
        for id = 1, 11 do foods[id] = { foodID = id, count = count } end
        CharacterHelper.ReceiveRoomPreloadData { preloadMonsterInfos = monsters, preloadFoodInfos = foods }
    end
    RoomStatic.Preload(function() end)
end
