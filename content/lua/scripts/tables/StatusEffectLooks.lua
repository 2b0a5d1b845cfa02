-- How status effects show: their icons stand beside the character's HP.
return {
    { name = "Burn", showName = "Burning", icon = "Fire", visOnBattleCharInfo = 1 },
    { name = "Mist", showName = "In the mist", icon = "Wind", visOnBattleCharInfo = 1 },
    { name = "Regen", showName = "Regeneration", icon = "Heal", visOnBattleCharInfo = 1 },
    { name = "Shield", showName = "Shield", icon = "Shield", visOnBattleCharInfo = 1 },
    { name = "Haste", showName = "Haste", icon = "Boots", visOnBattleCharInfo = 1 },
    { name = "Slow", showName = "Slowness", icon = "Lock", visOnBattleCharInfo = 1 },
    { name = "Stun", showName = "Stunned", icon = "Star", visOnBattleCharInfo = 1 },
    { name = "Frozen", showName = "Frozen", icon = "Ice", visOnBattleCharInfo = 1 },
    { name = "Thorns", showName = "Thorns", icon = "Sword", visOnBattleCharInfo = 1 },
    { name = "Rage", showName = "Rage", icon = "Lightning", visOnBattleCharInfo = 1 },
    { name = "Invisible", showName = "Invisible", icon = "Wind", visOnBattleCharInfo = 1 },
    { name = "Blessing", showName = "Blessing", icon = "Crown", visOnBattleCharInfo = 1 },
    { name = "Focus", showName = "Focus", icon = "Attack" },
    { name = "IronSkin", showName = "Iron skin", icon = "Shield" },
    { name = "LightFeet", showName = "Light feet", icon = "Boots" },
    { name = "Regrowth", showName = "Regrowth", icon = "Heal" },
}
