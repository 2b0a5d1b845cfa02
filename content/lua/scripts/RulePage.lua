-- A page of rules, shown above the current place.
local Parts = require "Parts"
local Places = require "Places"

RulePage = {}

-- The keys of a page's texts contain its name: "RULE_NAME" and "RULE_NAME_TEXT".
function RulePage.choose(rule)
    RulePage.key = "RULE_" .. rule:upper()
end

function RulePage.Awake(transform)
    local panel = transform.SceneObject
    Parts.label(panel, "Page/Title").Key = RulePage.key
    Tarvex.LuaHelper.GetComponent(panel:FindChild("Text"), "Engine.RichText").Html = Tarvex.LuaHelper.GetText(RulePage.key .. "_TEXT")
    Parts.onClick(panel, { ["Page/Close"] = Places.closePanel })
end
