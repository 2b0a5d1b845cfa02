-- What developers switch off and on while they look for what is slow or wrong, and monsters to fall upon the player.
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
    Robot = GMOrderManager.ToggleSelfPlayerAI,
    Log = function(on) LogManager.Instance:EnableReporter(on) end,
}

local monsters = { Shroom = 1, Troll = 2, Boar = 5, Wisp = 6, Warden = 7, Puffball = 11 }

function DeveloperPanel.Awake(transform)
    local board = transform:Find("Board").SceneObject
    for name, switch in pairs(switches) do
        local toggle = Tarvex.LuaHelper.GetComponent(board:FindChild("Switches/" .. name), "Engine.Toggle")
        toggle.Changed = function() switch(toggle.Value) end
    end
    local behaviour = Tarvex.LuaHelper.GetComponent(transform.SceneObject, "Tarvex.LuaBehaviour")
    for name, id in pairs(monsters) do
        behaviour:AddClick(board:FindChild("Monsters/" .. name), function() GMOrderManager.SpawnMonster(id, 1) end)
    end
end
