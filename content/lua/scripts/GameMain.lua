-- Where the scripts begin, once all that the game can't do without is loaded.
GameMain = {}

-- A scene for tests shows things of its own.
function GameMain.OnInitOK(testScene)
    if testScene then
        KvPackSystem.ResourceManager.Instance:LoadUI("PackDesk", function() end)
        return
    end
    local Places = require "Places"
    Tarvex.LuaHelper.GetGameManager():OnEscapeKeyPress(Places.goBack)
    Places.enter("Login")
end

-- For the client's box of troubles, which offers the player a way out of a place that has failed.
function GameMain.WayBack()
    local Places = package.loaded.Places
    return Places and Places.wayBack()
end

function GameMain.LeavePlace()
    require("Places").leave()
end
