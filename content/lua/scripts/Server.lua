-- Replaces the game's server: stores the players and their progress.
require "Helpers"
local json = require "cjson.safe"

local Server = { name = "Home" }

local store = GameSettings.Store

-- Each stage opens when the one before it is won. Their names are those of their scenes and islands.
Server.stages = { "Glade", "MoonGate", "LongNight", "Trials" }

-- The heroes to choose from.
Server.heroes = { "Knight", "Mage", "Ranger" }

local function newPlayer(name)
    return { name = name, hero = Server.heroes[1], gold = 0, won = {} }
end

-- Each player has a separate entry, so that several windows don't overwrite each other's data.
local function keyOf(name)
    return GameSettings.MakeKey("StandInServer") .. "-" .. name
end

-- Whether a number is one, and so small that its sums can be stored.
local function isCount(number)
    return type(number) == "number" and math.abs(number) < 2 ^ 53
end

local function isCreature(state)
    return isCount(state.level) and isCount(state.coins)
end

-- Whether a table has nothing but texts and numbers.
local function isPlain(entries)
    for _, entry in pairs(entries) do
        if type(entry) ~= "string" and not isCount(entry) then
            return false
        end
    end
    return true
end

-- Drops the damaged entries of a table; nil if it is none.
local function sift(entries, isWhole)
    if type(entries) ~= "table" then
        return nil
    end
    for id, entry in pairs(entries) do
        if type(id) ~= "string" or type(entry) ~= "table" or not isWhole(entry) then
            entries[id] = nil
        end
    end
    return entries
end

-- Drops what is damaged of the parts that an account can do without.
local function repair(account)
    if type(account.seen) ~= "table" then
        account.seen = nil
    end
    account.creatures = sift(account.creatures, isCreature)
    account.outfits = sift(account.outfits, isPlain)
    if type(account.belt) ~= "table" or not isPlain(account.belt) then
        account.belt = nil
    end
    if not indexOf(Server.heroes, account.hero) then -- The player chooses again.
        account.hero, account.hasChosen = Server.heroes[1], nil
    end
    return account
end

-- Parses an account; nil if it is damaged.
local function read(name, text)
    local account = json.decode(text)
    if type(account) ~= "table" or account.name ~= name or type(account.gold) ~= "number" or type(account.won) ~= "table" then
        return nil
    end
    account = repair(account)
    return json.encode(account) and account -- An infinite number, for example, could never be stored again.
end

-- In a scene that was opened by itself the player is a guest, whose progress isn't stored. A guest's name is a key.
local player = newPlayer("LOGIN_NOBODY")
local typedName -- nil for a guest

-- The name is stored as it was typed, and marked while it is used: it is shown letter by letter, not taken for a key.
local function encode(name)
    player.name = name
    local text = assert(json.encode(player))
    player.name = Engine.TypedText.Of(name)
    return text
end

-- The same player may be logged in in several windows, so each change starts from the stored data.
local function change(edit)
    if not typedName then
        return edit()
    end
    local result
    store:Change(keyOf(typedName), function(text)
        player = read(typedName, text) or player
        result = edit()
        return encode(typedName)
    end)
    return result
end

function Server.knows(name)
    return store:GetText(keyOf(name), "") ~= ""
end

function Server.login(name)
    store:Change(keyOf(name), function(text)
        player = read(name, text)
        if not player then
            player = newPlayer(name)
            if text ~= "" then
                store:PutAside(keyOf(name))
            end
        end
        return encode(name)
    end)
    typedName = name
end

-- Takes over what the same player has stored in another window.
function Server.refresh()
    change(function() end)
end

-- The name as the player typed it, for others; empty for a guest.
function Server.typedName()
    return typedName or ""
end

-- Returns { name, hero, gold, won = { [stage] = true } }. Only read it, and don't keep it.
function Server.player()
    return player
end

function Server.chooseHero(hero)
    change(function()
        player.hero, player.hasChosen = hero, true
    end)
end

-- What a hero wears in the wardrobe: the name of each kind's piece, and the weapon's stars. Empty at first.
function Server.outfit(hero)
    return player.outfits and player.outfits[hero] or {}
end

function Server.keepOutfit(hero, outfit)
    change(function()
        player.outfits = player.outfits or {}
        player.outfits[hero] = outfit
    end)
end

-- The spells on the belt in the study, slot by slot: their numbers, or 0 for none. Empty at first.
function Server.belt()
    return player.belt or {}
end

function Server.keepBelt(belt)
    change(function()
        player.belt = belt
    end)
end

function Server.isOpen(stage)
    local i = indexOf(Server.stages, stage) or 1 -- All other places are open, like the first stage.
    return i == 1 or player.won[Server.stages[i - 1]] == true
end

-- The last open stage.
function Server.newestStage()
    local newest
    for _, name in ipairs(Server.stages) do
        newest = Server.isOpen(name) and name or newest
    end
    return newest
end

-- Whether a stage is open that the player hasn't been to yet. Without a name, this is asked for the newest one.
function Server.isNew(stage)
    local newest = Server.newestStage()
    return (stage or newest) == newest and not player.won[newest] and not Server.hasSeen("Stage" .. newest)
end

-- The next stage; nil after the last one.
function Server.nextStage(stage)
    local i = indexOf(Server.stages, stage)
    return i and Server.stages[i + 1]
end

function Server.hasWonRoad()
    return player.won[Server.stages[#Server.stages]] == true
end

function Server.earn(gold)
    change(function()
        player.gold = player.gold + gold
    end)
end

local function pay(price)
    if player.gold < price then
        return false
    end
    player.gold = player.gold - price
    return true
end

-- False if the player has too little gold.
function Server.pay(price)
    return change(function()
        return pay(price)
    end)
end

local function today()
    return os.date("%Y-%m-%d")
end

local function mayEarnByFilm()
    return player.filmDay ~= today()
end

-- The inn pays for one video ad a day.
function Server.mayEarnByFilm()
    return change(mayEarnByFilm)
end

function Server.earnByFilm(gold)
    change(function()
        if mayEarnByFilm() then
            player.filmDay = today()
            player.gold = player.gold + gold
        end
    end)
end

-- The creatures on the player's meadow, and the victories that bring them there.
Server.herd = {
    { id = 1, kind = "Pip" },
    { id = 2, kind = "Shroom", stage = "Glade" },
    { id = 3, kind = "Wisp", stage = "MoonGate" },
    { id = 4, kind = "Troll", stage = "LongNight" },
}
local highestLevel = 5
local coinsForLevel, priceForLevel = 4, 30

-- A creature's level and the coins that it has found.
local function stateOf(id)
    player.creatures = player.creatures or {}
    local key = tostring(id) -- A text, since JSON can't store a list with gaps.
    player.creatures[key] = player.creatures[key] or { level = 1, coins = coinsForLevel }
    return player.creatures[key]
end

-- The price of the next level; nil at the highest.
local function priceOf(state)
    return state.level < highestLevel and state.level * priceForLevel or nil
end

-- A list of { id, kind, level, coins, price }.
function Server.creatures()
    local found = {}
    for _, creature in ipairs(Server.herd) do
        if not creature.stage or player.won[creature.stage] then
            local state = stateOf(creature.id)
            found[#found + 1] = { id = creature.id, kind = creature.kind, level = state.level, coins = state.coins, price = priceOf(state) }
        end
    end
    return found
end

function Server.collectCoins(id)
    change(function()
        local state = stateOf(id)
        player.gold = player.gold + state.coins
        state.coins = 0
    end)
end

-- False if the player has too little gold.
function Server.teachCreature(id)
    return change(function()
        local state = stateOf(id)
        local price = priceOf(state)
        if not price or not pay(price) then
            return false
        end
        state.level = state.level + 1
        return true
    end)
end

function Server.winStage(stage, gold)
    change(function()
        player.won[stage] = true
        player.gold = player.gold + gold
        for _, creature in ipairs(Server.creatures()) do
            local state = stateOf(creature.id)
            state.coins = state.coins + state.level * coinsForLevel
        end
    end)
end

-- After winning the Trials, the player looks after a tree there with the guild. State 1 is a quest that has begun.
function Server.guildQuests()
    return player.won.Trials and { { questID = 1, questState = 1 } } or {}
end

-- Records what the player needs to be told or taught only once.
function Server.see(id)
    change(function()
        player.seen = player.seen or {}
        player.seen[id] = true
    end)
    return true
end

function Server.hasSeen(id)
    return player.seen ~= nil and player.seen[id] == true
end

return Server
