-- Fills the part "Ui/HeroSkills" of a panel with a hero's skills.
require "Heroes"
local Parts = require "Parts"

local skills = {}
for _, skill in ipairs(require "tables.Skills") do
    skills[skill.skillID] = skill
end

local HeroSkills = {}

function HeroSkills.show(part, hero)
    for i, known in ipairs(Heroes[hero].skillIDs) do
        local skill, place = skills[known.skillID], part:FindChild("Skill " .. i)
        Tarvex.LuaHelper.GetComponent(place:FindChild("Icon"), "Engine.Sprite").SpriteName = skill.icon
        Parts.label(place, "Name").Key = "SKILL_" .. skill.stateName:upper()
    end
end

return HeroSkills
