-- Stands for the game's server: it knows the players and what they have earned. Whoever asks for progress asks here.
local json = require "cjson.safe"

local Server = { name = "Home" }

local store = GameSettings.Store
local accountsKey = GameSettings.MakeKey("StandInServer")

-- Each stage opens when the one before it is won.
local stages = { "Glade", "MoonGate" }

local function newPlayer(name)
    return { name = name, hero = "Knight", gold = 0, won = {} }
end

local accounts = json.decode(store:GetText(accountsKey)) or {}
-- A scene that was opened by itself has a guest, whom nobody remembers.
local player = newPlayer("Traveller")

local function keep()
    if accounts[player.name] then
        store:SetText(accountsKey, json.encode(accounts))
    end
end

function Server.login(name)
    accounts[name] = accounts[name] or newPlayer(name)
    player = accounts[name]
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

return Server
