-- Stands for the game's server: it knows the players and what they have earned. Whoever asks for progress asks here.
local json = require "cjson.safe"

local Server = { name = "Home" }

local store = GameSettings.Store

-- Each stage opens when the one before it is won.
local stages = { "Glade", "MoonGate", "LongNight", "Trials" }

local function newPlayer(name)
    return { name = name, hero = "Knight", gold = 0, won = {} }
end

-- Each player has an entry of his own, so that several windows don't get in each other's way.
local function keyOf(name)
    return GameSettings.MakeKey("StandInServer") .. "-" .. name
end

-- An account that was damaged stays beside the new one, for those who can mend it.
local function find(name)
    local key = keyOf(name)
    local text = store:GetText(key, "")
    local account = json.decode(text)
    if type(account) == "table" and account.name == name and type(account.gold) == "number" and type(account.won) == "table" then
        return account
    elseif text ~= "" then
        store:SetText(key .. "-damaged", text)
        Engine.Log.Error("What the server knew of " .. name .. " was damaged, and is kept as " .. key .. "-damaged")
    end
    return newPlayer(name)
end

-- A scene that was opened by itself has a guest, whom nobody remembers.
local player = newPlayer("LOGIN_NOBODY")
local isKnown = false

local function keep()
    if isKnown then
        store:SetText(keyOf(player.name), json.encode(player))
    end
end

function Server.login(name)
    player = find(name)
    isKnown = true
    keep()
end

-- { name, hero, gold, won = { [stage] = true } }: to be read, not changed.
function Server.player()
    return player
end

function Server.chooseHero(hero)
    player.hero = hero
    player.hasChosen = true
    keep()
end

function Server.isOpen(stage)
    for i, name in ipairs(stages) do
        if name == stage then
            return i == 1 or player.won[stages[i - 1]] == true
        end
    end
    return true
end

-- The last one of those that are open.
function Server.newestStage()
    local newest
    for _, name in ipairs(stages) do
        newest = Server.isOpen(name) and name or newest
    end
    return newest
end

-- The stage after another one, if there is any.
function Server.nextStage(stage)
    for i, name in ipairs(stages) do
        if name == stage then
            return stages[i + 1]
        end
    end
end

function Server.earn(gold)
    player.gold = player.gold + gold
    keep()
end

-- False without the gold for it.
function Server.pay(price)
    if player.gold < price then
        return false
    end
    Server.earn(-price)
    return true
end

local function today()
    return os.date("%Y-%m-%d")
end

-- The inn pays for one film a day.
function Server.mayEarnByFilm()
    return player.filmDay ~= today()
end

function Server.earnByFilm(gold)
    player.filmDay = today()
    Server.earn(gold)
end

-- Who lives on the player's meadow, and after which victory it came along.
local creatures = {
    { id = 1, kind = "Pip" },
    { id = 2, kind = "Shroom", stage = "Glade" },
    { id = 3, kind = "Wisp", stage = "MoonGate" },
    { id = 4, kind = "Troll", stage = "LongNight" },
}
local highestLevel = 5
local coinsForLevel, priceForLevel = 4, 30

-- Its level, and the coins that it has found.
local function stateOf(id)
    player.creatures = player.creatures or {}
    local key = tostring(id) -- A list with gaps wouldn't be kept as one.
    player.creatures[key] = player.creatures[key] or { level = 1, coins = coinsForLevel }
    return player.creatures[key]
end

-- Of the next level; nil at the highest.
local function priceOf(state)
    return state.level < highestLevel and state.level * priceForLevel or nil
end

-- A list of { id, kind, level, coins, price }.
function Server.creatures()
    local found = {}
    for _, creature in ipairs(creatures) do
        if not creature.stage or player.won[creature.stage] then
            local state = stateOf(creature.id)
            found[#found + 1] = { id = creature.id, kind = creature.kind, level = state.level, coins = state.coins, price = priceOf(state) }
        end
    end
    return found
end

function Server.collectCoins(id)
    local state = stateOf(id)
    Server.earn(state.coins)
    state.coins = 0
    keep()
end

-- False without the gold for it.
function Server.teachCreature(id)
    local state = stateOf(id)
    local price = priceOf(state)
    if not price or not Server.pay(price) then
        return false
    end
    state.level = state.level + 1
    keep()
    return true
end

function Server.winStage(stage, gold)
    player.won[stage] = true
    player.gold = player.gold + gold
    for _, creature in ipairs(Server.creatures()) do
        local state = stateOf(creature.id)
        state.coins = state.coins + state.level * coinsForLevel
    end
    keep()
end

-- Whoever has brought the year to its end once looks after a tree there with the guild. State 1 is a quest that has begun.
function Server.guildQuests()
    return player.won.Trials and { { questID = 1, questState = 1 } } or {}
end

-- What a player needs to be told once only.
function Server.see(id)
    player.seen = player.seen or {}
    player.seen[id] = true
    keep()
    return true
end

function Server.hasSeen(id)
    return player.seen ~= nil and player.seen[id] == true
end

return Server
