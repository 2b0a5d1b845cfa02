-- The monsters. Their attributes are in MonsterAttributes.lua, by the tag.
return {
    {
        monsterID = 1, name = "MONSTER_SHROOM", prefab = "Monsters/Shroom", tag = "Shroom",
        weight = "Min", skillIDs = "5001", baseFXConfigs = "Spores", fxScale = "0.7", buffTimeBonuses = "Burn~5000",
    },
    {
        monsterID = 2, name = "MONSTER_TROLL", prefab = "Monsters/Troll", tag = "Troll",
        weight = "Med", skillIDs = "5101", fxScale = "1.2", buffTimeBonuses = "Frozen~-3000",
    },
    {
        monsterID = 3, name = "MONSTER_GOLEM", prefab = "Monsters/Golem", tag = "Golem",
        weight = "Max", skillIDs = "5201;5202;5203;5204", baseFXConfigs = "Dust", fxScale = "2", bossValue = 100, buffImmuneID = 1,
    },
    {
        monsterID = 4, name = "MONSTER_SHADOWKNIGHT", prefab = "Monsters/Shadow", tag = "Shadow",
        heroMoveSpeed = 42000, baseFXConfigs = "Gloom", bossValue = 20, buffImmuneID = 2,
    },
    {
        monsterID = 5, name = "MONSTER_BOAR", prefab = "Monsters/Boar", tag = "Boar",
        weight = "Med", skillIDs = "5001;5301", fxScale = "0.9",
    },
    {
        monsterID = 6, name = "MONSTER_WISP", prefab = "Monsters/Wisp", tag = "Wisp",
        weight = "Min", skillIDs = "5001", fxScale = "0.7",
    },
    {
        monsterID = 7, name = "MONSTER_WARDEN", prefab = "Monsters/Warden", tag = "Warden",
        weight = "Max", skillIDs = "5101", fxScale = "1.3", bossValue = 50,
    },
    {
        monsterID = 8, name = "MONSTER_SHADEGUARD", prefab = "Monsters/ShadeGuard", tag = "ShadeGuard",
        weight = "Med", skillIDs = "5401", fxScale = "1",
    },
    {
        monsterID = 9, name = "MONSTER_SHADEARCHER", prefab = "Monsters/ShadeArcher", tag = "ShadeArcher",
        weight = "Min", skillIDs = "5402", fxScale = "1",
    },
    {
        monsterID = 10, name = "MONSTER_SHADEHEALER", prefab = "Monsters/ShadeHealer", tag = "ShadeHealer",
        weight = "Min", skillIDs = "5403", fxScale = "1",
    },
    {
        monsterID = 11, name = "MONSTER_PUFFBALL", prefab = "Monsters/Puffball", tag = "Puffball",
        weight = "Min", skillIDs = "5501", fxScale = "0.8",
    },
    {
        monsterID = 12, name = "MONSTER_TWINCAP", prefab = "Monsters/Twincap", tag = "Twincap",
        weight = "Min", skillIDs = "5001;5701", fxScale = "0.9",
    },
    {
        monsterID = 13, name = "MONSTER_CROWNTHIEF", prefab = "Monsters/CrownThief", tag = "CrownThief",
        weight = "Min", fxScale = "0.7",
    },
    {
        monsterID = 14, name = "MONSTER_CAPTAIN", prefab = "Monsters/Captain", tag = "Captain",
        weight = "Max", skillIDs = "5401", fxScale = "1.2",
    },
    {
        monsterID = 15, name = "MONSTER_SQUIRE", prefab = "Monsters/Squire", tag = "Squire",
        weight = "Min", skillIDs = "5001", fxScale = "0.8",
    },
    {
        monsterID = 16, name = "MONSTER_CAPTAIN", prefab = "Monsters/NightCaptain", tag = "NightCaptain",
        weight = "Max", skillIDs = "5401", fxScale = "1.2",
    },
    { monsterID = 17, name = "MONSTER_BARRICADE", prefab = "Monsters/Barricade", tag = "Barricade", weight = "Max", fxScale = "1.8" },
}
