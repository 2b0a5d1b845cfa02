-- Replaces the server of a stage: answers its commands with monsters and food, and lists beforehand what has to be
-- preloaded.
local Foods = require "tables.FoodIDs"
local Growth = require "stages.Growth"
local Purse = require "stages.Purse"

local Supplies = {}

local monsterFaction = 100
local coin = 1
local lastID

local function newID()
    lastID = lastID + 1
    return lastID
end

-- Creates food of the kinds in tables/FoodIDs.lua.
function Supplies.foodOf(kinds)
    local infos = {}
    for i, kind in ipairs(kinds or {}) do
        infos[i] = { foodID = kind, networkID = newID() }
    end
    return infos
end

local function coinsOf(count)
    Purse.expect(count)
    local infos = {}
    for i = 1, count do
        infos[i] = { rewardID = coin, rewardGuid = newID() }
    end
    return { rewardItemInfos = infos }
end

local monsterIDs = {}
for _, monster in ipairs(require "tables.Monsters") do
    monsterIDs[monster.tag] = monster.monsterID
end

local function monstersOf(wave)
    local infos = {}
    for _, group in ipairs(wave) do
        local tag, level, count = unpack(group)
        for _ = 1, count do
            infos[#infos + 1] = {
                monsterID = monsterIDs[tag], level = level, strategyLevel = group.strategy or level - 1, networkID = newID(), faction = monsterFaction,
                showHeadInfo = not group.boss, isBoss = group.boss and 1, rewardData = coinsOf(group.coins or 0), foodInfos = Supplies.foodOf(group.food),
            }
        end
    end
    return infos
end

local options = { coins = true, food = true, boss = true, strategy = true }

-- What is wrong with an entry of a wave; nil if nothing is.
local function findFault(group)
    local tag, level, count = unpack(group, 1, 3)
    if not monsterIDs[tag or ""] then
        return "no monster has this tag"
    elseif type(level) ~= "number" then
        return "the level is missing"
    elseif type(count) ~= "number" then
        return "the count is missing"
    end
    for option in pairs(group) do
        if type(option) == "string" and not options[option] then
            return "there is no option \"" .. option .. "\""
        end
    end
end

-- Reports a fault at the line of the stage that calls the caller of this.
local function check(waves)
    for number, wave in pairs(waves) do
        for _, group in ipairs(wave) do
            local fault = findFault(group)
            if fault then
                error("Wave " .. number .. ", " .. tostring(group[1]) .. ": " .. fault, 3)
            end
        end
    end
end

-- Preloads as many of each monster as the largest wave has, and some of each food.
local function preload(waves, fields, found)
    local monsters, foods = {}, {}
    local function count(kinds)
        for _, kind in ipairs(kinds or {}) do
            foods[kind] = 4
        end
    end
    for _, wave in pairs(waves) do
        for _, group in ipairs(wave) do
            local monsterID = monsterIDs[group[1]]
            monsters[monsterID] = math.max(monsters[monsterID] or 0, group[3])
            count(group.food)
        end
    end
    for _, field in pairs(fields) do
        count(field)
    end
    count(found)
    local monsterInfos, foodInfos = {}, {}
    for monsterID, most in pairs(monsters) do
        monsterInfos[#monsterInfos + 1] = { monsterID = monsterID, count = most }
    end
    for foodID, most in pairs(foods) do
        foodInfos[#foodInfos + 1] = { foodID = foodID, count = most }
    end
    CharacterHelper.ReceiveRoomPreloadData { preloadMonsterInfos = monsterInfos, preloadFoodInfos = foodInfos }
    RewardManager.PreloadRewardPrefabs()
end

local function announce(waves, fields, found)
    function LuaFunctionHelper.PreloadRoomData()
        preload(waves, fields, found)
    end
end

-- Says what to preload, for a fight that needs no other supplies. The arguments are those of "open".
function Supplies.announce(waves, fields, found)
    check(waves)
    announce(waves, fields, found)
end

local function onEat(_, eater, _, food)
    Growth.onEat(eater, food)
    if food == Foods.spirit then
        RoomStatic.GetPlayer(eater):OnSPBallPicked()
    end
end

-- A stage's listeners end with it, since characters elsewhere eat and rise as well.
MessengerLuaHelper.AddListener("ClearView", 1, function() MessengerLuaHelper.RemoveListenersByReceiver(Supplies) end)

-- The client's command types.
local spawnMonsters, spawnFood = 1, 5

-- Waves and fields are stored by the numbers of their commands. A wave is a list of { monster, level, count }, with the
-- tags of tables/Monsters.lua. Each entry may have "coins" and "food" to drop, "boss" for the large HP bar and
-- "strategy" for the AI's skill. A field has a food for each of its places. "found" is further food that may appear.
function Supplies.open(waves, fields, found)
    check(waves)
    lastID = 100 -- Reset, so that IDs are the same on every client.
    MessengerLuaHelper.AddListener("OnCreatureEatFood", 3, onEat, Supplies)

    announce(waves, fields, found)

    function LuaFunctionHelper.StrictlyMonitorNetRequest(_, handlerID, commandID)
        local answer = { handlerID = handlerID, repeatable = 1 } -- The command's repeatMode decides.
        if waves[commandID] then
            answer.commandType = spawnMonsters
            answer.monsterData = { monsterInfos = monstersOf(waves[commandID]) }
        elseif fields[commandID] then
            answer.commandType = spawnFood
            answer.foodData = { foodInfos = Supplies.foodOf(fields[commandID]) }
        else
            error("\"" .. handlerID .. "\" asks for command " .. commandID .. ", which the stage's script doesn't know")
        end
        CharacterHelper.ReceiveRoomCommand(answer)
    end

    Purse.open()
end

return Supplies
