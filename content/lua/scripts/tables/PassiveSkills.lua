-- Status effects that a hero always has: "Name" at the skill's level, "Name~level" at its own.
return {
    { skillID = 1201, level = 1, statusEffects = "IronSkin;Spirit~1" },
    { skillID = 1201, level = 2, statusEffects = "IronSkin;Regrowth~1;Spirit~1" },
    { skillID = 2201, level = 1, statusEffects = "Focus;Spirit~1" },
    { skillID = 2201, level = 2, statusEffects = "Focus;Spirit~1" },
    { skillID = 3201, level = 1, statusEffects = "LightFeet;Spirit~1" },
    { skillID = 3201, level = 2, statusEffects = "LightFeet;Focus~1;Spirit~1" },
    -- For heroes who call helpers.
    { skillID = 4201, level = 1, statusEffects = "Leader;Spirit~1" },
}
