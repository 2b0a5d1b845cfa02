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

function Server.winStage(stage, gold)
    player.won[stage] = true
    player.gold = player.gold + gold
    keep()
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
