-- Switches with which developers turn off parts of the game to find slow or faulty ones, and monsters to spawn near the
-- player.
local Parts = require "Parts"

DeveloperPanel = {}

local switches = {
    Scenery = GMOrderManager.EnableMeshRenderer,
    Figures = GMOrderManager.EnableSkinnedMeshRenderer,
    Animations = GMOrderManager.EnableAnimation,
    Effects = GMOrderManager.EnableFX,
    Fog = GMOrderManager.EnableFog,
    Bloom = CheatHelper.EnableNewBloom,
    Shadows = CheatHelper.EnableRealtimeShadow,
    Logic = GMOrderManager.EnableGameLogic,
    Player = GMOrderManager.ShowSelfPlayer,
    Robot = function() GMOrderManager.ToggleSelfPlayerAI() end,
    Log = function(on) LogManager.Instance:EnableReporter(on) end,
}

local monsters = { Shroom = 1, Troll = 2, Boar = 5, Wisp = 6, Warden = 7, Puffball = 11 }

function DeveloperPanel.Awake(transform)
    local board = transform:Find("Board").SceneObject
    for name, switch in pairs(switches) do
        local toggle = Tarvex.LuaHelper.GetComponent(board:FindChild("Switches/" .. name), "Engine.Toggle")
        toggle.Changed = function() switch(toggle.Value) end
    end
    local clicks = {}
    for name, id in pairs(monsters) do
        clicks["Board/Monsters/" .. name] = function() GMOrderManager.SpawnMonster(id, 1) end
    end
    Parts.onClick(transform.SceneObject, clicks)
end
