-- The monsters. Their attributes are in MonsterAttributes.lua, by the tag.
return {
    {
        monsterID = 1, name = "MONSTER_SHROOM", prefab = "Monsters/Shroom", tag = "Shroom", race = "Plant", weight = "Min",
        description = "MONSTER_SHROOM_TEXT", icon = "PortraitShroom",
        skillIDs = "5001;5002", baseFXConfigs = "Spores", fxScale = "0.7", fxClass = "Small", buffTimeBonuses = "Burn~5000",
    },
    {
        monsterID = 2, name = "MONSTER_TROLL", prefab = "Monsters/Troll", tag = "Troll", race = "Animal", weight = "Med", gender = 2,
        description = "MONSTER_TROLL_TEXT", icon = "PortraitTroll",
        skillIDs = "5101;5102", fxScale = "1.2", fxClass = "Normal", armorRecoveryTime = 6, buffTimeBonuses = "Frozen~-3000",
    },
    {
        monsterID = 3, name = "MONSTER_GOLEM", prefab = "Monsters/Golem", tag = "Golem", race = "Element", weight = "Max",
        description = "MONSTER_GOLEM_TEXT", icon = "PortraitGolem",
        skillIDs = "5201;5202;5203;5204", baseFXConfigs = "Dust", fxScale = "2", fxClass = "Large", armorRecoveryTime = 10,
        bossValue = 100, buffImmuneID = 1,
    },
    {
        monsterID = 4, name = "MONSTER_SHADOWKNIGHT", prefab = "Monsters/Shadow", tag = "Shadow", race = "Hero", weight = "Med", gender = 2,
        description = "MONSTER_SHADOWKNIGHT_TEXT", icon = "PortraitShadowKnight",
        heroID = 1, heroMoveSpeed = 42000, skillIDs = "1001;1002;1101", baseFXConfigs = "Gloom", fxScale = "1", fxClass = "Normal",
        armorRecoveryTime = 5, bossValue = 20, buffImmuneID = 2,
    },
    {
        monsterID = 5, name = "MONSTER_BOAR", prefab = "Monsters/Boar", tag = "Boar", race = "Animal", weight = "Med", gender = 2,
        description = "MONSTER_BOAR_TEXT", icon = "PortraitBoar", skillIDs = "5001;5301", fxScale = "0.9", fxClass = "Normal",
    },
    {
        monsterID = 6, name = "MONSTER_WISP", prefab = "Monsters/Wisp", tag = "Wisp", race = "Element", weight = "Min",
        description = "MONSTER_WISP_TEXT", icon = "PortraitWisp", skillIDs = "5001", fxScale = "0.7", fxClass = "Small",
    },
    {
        monsterID = 7, name = "MONSTER_WARDEN", prefab = "Monsters/Warden", tag = "Warden", race = "Hero", weight = "Max", gender = 2,
        description = "MONSTER_WARDEN_TEXT", icon = "PortraitShadowKnight",
        skillIDs = "5101", fxScale = "1.3", fxClass = "Normal", armorRecoveryTime = 8, bossValue = 50,
    },
    {
        monsterID = 8, name = "MONSTER_SHADEGUARD", prefab = "Monsters/ShadeGuard", tag = "ShadeGuard", race = "Hero", weight = "Med", gender = 2,
        description = "MONSTER_SHADEGUARD_TEXT", icon = "PortraitShadowKnight", skillIDs = "5401", fxScale = "1", fxClass = "Normal", armorRecoveryTime = 6,
    },
    {
        monsterID = 9, name = "MONSTER_SHADEARCHER", prefab = "Monsters/ShadeArcher", tag = "ShadeArcher", race = "Hero", weight = "Min", gender = 1,
        description = "MONSTER_SHADEARCHER_TEXT", icon = "PortraitShadowKnight", skillIDs = "5402", fxScale = "1", fxClass = "Normal",
    },
    {
        monsterID = 10, name = "MONSTER_SHADEHEALER", prefab = "Monsters/ShadeHealer", tag = "ShadeHealer", race = "Hero", weight = "Min", gender = 1,
        description = "MONSTER_SHADEHEALER_TEXT", icon = "PortraitShadowKnight", skillIDs = "5403", fxScale = "1", fxClass = "Normal",
    },
    {
        monsterID = 11, name = "MONSTER_PUFFBALL", prefab = "Monsters/Puffball", tag = "Puffball", race = "Plant", weight = "Min",
        description = "MONSTER_PUFFBALL_TEXT", icon = "PortraitPuffball", skillIDs = "5501", fxScale = "0.8", fxClass = "Small",
    },
    {
        monsterID = 12, name = "MONSTER_TWINCAP", prefab = "Monsters/Twincap", tag = "Twincap", race = "Plant", weight = "Min",
        description = "MONSTER_TWINCAP_TEXT", icon = "PortraitShroom", skillIDs = "5001;5701", fxScale = "0.9", fxClass = "Small",
    },
    {
        monsterID = 13, name = "MONSTER_CROWNTHIEF", prefab = "Monsters/CrownThief", tag = "CrownThief", race = "Plant", weight = "Min",
        description = "MONSTER_CROWNTHIEF_TEXT", icon = "PortraitShroom", fxScale = "0.7", fxClass = "Small",
    },
    {
        monsterID = 14, name = "MONSTER_CAPTAIN", prefab = "Monsters/Captain", tag = "Captain", race = "Hero", weight = "Max", gender = 2,
        description = "MONSTER_CAPTAIN_TEXT", icon = "PortraitShadowKnight", skillIDs = "5401", fxScale = "1.2", fxClass = "Normal", armorRecoveryTime = 6,
    },
    {
        monsterID = 15, name = "MONSTER_SQUIRE", prefab = "Monsters/Squire", tag = "Squire", race = "Hero", weight = "Min", gender = 2,
        description = "MONSTER_SQUIRE_TEXT", icon = "PortraitShadowKnight", skillIDs = "5001", fxScale = "0.8", fxClass = "Small",
    },
    {
        monsterID = 16, name = "MONSTER_CAPTAIN", prefab = "Monsters/NightCaptain", tag = "NightCaptain", race = "Hero", weight = "Max", gender = 2,
        description = "MONSTER_CAPTAIN_TEXT", icon = "PortraitShadowKnight", skillIDs = "5401", fxScale = "1.2", fxClass = "Normal", armorRecoveryTime = 6,
    },
}
