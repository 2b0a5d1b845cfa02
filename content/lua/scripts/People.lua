-- What the people of the world have to say when a label asks for them.
local Server = require "Server"

local texts = {
    gate = "NPC_BRANN_SAYS",
    potions = "NPC_ILVA_SAYS",
    stories = "NPC_TAM_SAYS",
}

-- Pip knows what lies ahead.
local function askPip()
    return "PIP_SAYS_" .. (Server.hasWonRoad() and "WON" or Server.newestStage():upper())
end

function UIDataManager.getNPCText(id, answer)
    UIDataManager.OnNPCTextCallback(answer, id == "pip" and askPip() or texts[id] or "")
end
