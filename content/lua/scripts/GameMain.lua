-- The entry point of the scripts, called when everything necessary is loaded.
GameMain = {}

-- A test scene opens by itself what it shows.
function GameMain.OnInitOK(testScene)
    if testScene then
        return
    end
    local Places = require "Places"
    Tarvex.LuaHelper.GetGameManager():OnEscapeKeyPress(Places.goBack)
    Places.enter("Login")
end

function GameMain.OnApplicationQuit()
    local Purse = package.loaded["stages.Purse"]
    if Purse then
        Purse.leave()
    end
end
