-- Adds the player's hero to a stage and starts the battle.
local Growth = require "stages.Growth"
local open = require "stages.Opening"
local Screens = require "stages.Screens"
local Server = require "Server"

local playerFaction = 1

-- The callback, if any, gets the hero when the battle has begun.
return function(stage, stageID, callback)
    Server.see("Stage" .. stage)
    local player = Server.player()
    RoomStatic.SetSelfPlayerID(1)
    RoomStatic.InitRoom { battleConfig = stage }
    RoomStatic.SetStatusRawData { stageID = stageID, stageLevel = 1, mapIndicatorEnabled = Screens.isFight("") }
    CharacterHelper.CreateCharacter("Fighters/" .. player.hero, function(figure)
        local hero = Tarvex.LuaHelper.GetComponent(figure, "Player")
        hero:Initialize(Growth.begin(Heroes.equip {
            playerID = 1, hero = player.hero, name = player.name, faction = playerFaction, scaleFactorForCameraDis = 0.7,
            guildQuests = Server.guildQuests(),
        }), nil)
        hero.isFloatingCharInfoEnabled = true -- Shows the level and the experience.
        open(callback and function() callback(hero) end)
    end)
end
