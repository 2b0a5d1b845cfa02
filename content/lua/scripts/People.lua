-- Texts of NPCs, requested by labels.
local Server = require "Server"

local texts = {
    gate = "NPC_BRANN_SAYS",
    potions = "NPC_ILVA_SAYS",
    stories = "NPC_TAM_SAYS",
}

-- Pip's text depends on the newest open stage.
local function askPip()
    return "PIP_SAYS_" .. (Server.hasWonRoad() and "WON" or Server.newestStage():upper())
end

function UIDataManager.getNPCText(id, answer)
    UIDataManager.OnNPCTextCallback(answer, id == "pip" and askPip() or texts[id] or "")
end
