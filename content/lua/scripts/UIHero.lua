-- The page of the player's hero: a model that can be turned, and the attributes.
require "Heroes"
local HeroSkills = require "HeroSkills"
local Parts = require "Parts"
local Server = require "Server"

UIHero = {}

-- Called when the player closes the page.
UIHero.onBack = nil

function UIHero.Awake(transform)
    local panel = transform.SceneObject
    local name = Server.player().hero
    local figures = panel:FindChild("Show/Figures")
    figures:FindChild(name):SetActive(true)
    Tarvex.LuaHelper.GetComponent(panel:FindChild("Page/Turn"), "UIRotator").onRotate = function(step)
        figures.Transform.LocalEulerAngles = Engine.Vector3(0, figures.Transform.LocalEulerAngles.y + step.x, 0)
    end
    local key, strength = "HERO_" .. name:upper(), Heroes[name].strength
    Parts.label(panel, "Page/Card/Title").Key = key
    Parts.label(panel, "Page/Card/Text").Key = key .. "_TEXT"
    Parts.label(panel, "Page/Card/Strength"):Show("HERO_STRENGTH", strength.maxHP, strength.attack, strength.moveSpeed / 10000)
    HeroSkills.show(panel:FindChild("Page/Card/Skills"), name)
    Parts.onClick(panel, { ["Page/Card/Back"] = UIHero.onBack })
end
