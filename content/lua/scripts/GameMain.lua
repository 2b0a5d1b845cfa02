-- Where the scripts begin, once all that the game can't do without is loaded.
GameMain = {}

function GameMain.OnInitOK(testScene)
    KvPackSystem.ResourceManager.Instance:LoadUI("PackDesk", function(panel)
        GameMain.panel = panel
    end)
end
