-- Status effects that a hero always has: "Name" at the skill's level, "Name~level" at its own.
return {
    { skillID = 1201, level = 1, statusEffects = "IronSkin" },
    { skillID = 1201, level = 2, statusEffects = "IronSkin;Regrowth~1" },
    { skillID = 2201, level = 1, statusEffects = "Focus" },
    { skillID = 2201, level = 2, statusEffects = "Focus" },
    { skillID = 3201, level = 1, statusEffects = "LightFeet" },
    { skillID = 3201, level = 2, statusEffects = "LightFeet;Focus~1" },
}
