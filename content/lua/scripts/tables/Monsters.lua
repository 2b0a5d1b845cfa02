-- Who lives in the arena. Attributes go by the tag, see MonsterAttributes.
return {
    {
        monsterID = 1, name = "Shroom", prefab = "Monsters/Shroom", tag = "Shroom", race = "Plant", weight = "Min",
        description = "Small, round and easily offended. Never comes alone.", icon = "PortraitShroom",
        skillIDs = "5001;5002", baseFXConfigs = "Spores", fxScale = "0.7", fxClass = "Small", buffTimeBonuses = "Burn~5000",
    },
    {
        monsterID = 2, name = "Troll", prefab = "Monsters/Troll", tag = "Troll", race = "Animal", weight = "Med", gender = 2,
        description = "Thinks with his club. The club wins most arguments.", icon = "PortraitTroll",
        skillIDs = "5101;5102", fxScale = "1.2", fxClass = "Normal", armorRecoveryTime = 6, buffTimeBonuses = "Frozen~-3000",
    },
    {
        monsterID = 3, name = "Golem", prefab = "Monsters/Golem", tag = "Golem", race = "Element", weight = "Max",
        description = "Slept for a thousand years and still got up on the wrong side.", icon = "PortraitGolem",
        skillIDs = "5201;5202;5203", baseFXConfigs = "Dust", fxScale = "2", fxClass = "Large", armorRecoveryTime = 10,
        bossValue = 100, buffImmuneID = 1,
    },
    {
        monsterID = 4, name = "Shadow Knight", prefab = "ShadowKnight", tag = "Shadow", race = "Hero", weight = "Med", gender = 2,
        description = "A hero who stayed in the arena after the lights went out.", icon = "PortraitShadowKnight",
        heroID = 1, heroMoveSpeed = 4.2, skillIDs = "1001;1002;1101", baseFXConfigs = "Gloom", fxScale = "1", fxClass = "Normal",
        armorRecoveryTime = 5, bossValue = 20, buffImmuneID = 2,
    },
    {
        monsterID = 5, name = "Boar", prefab = "Monsters/Boar", tag = "Boar", race = "Animal", weight = "Med", gender = 2,
        description = "Runs first and looks later.", icon = "PortraitBoar", skillIDs = "5001;5301", fxScale = "0.9", fxClass = "Normal",
    },
    {
        monsterID = 6, name = "Wisp", prefab = "Monsters/Wisp", tag = "Wisp", race = "Element", weight = "Min",
        description = "Carries the light that it took from somebody.", icon = "PortraitWisp", skillIDs = "5001", fxScale = "0.7", fxClass = "Small",
    },
    {
        monsterID = 7, name = "Warden of the gate", prefab = "Monsters/Warden", tag = "Warden", race = "Hero", weight = "Max", gender = 2,
        description = "He closed the gate behind the last of them, and stayed on this side.", icon = "PortraitShadowKnight",
        skillIDs = "5101", fxScale = "1.3", fxClass = "Normal", armorRecoveryTime = 8, bossValue = 50,
    },
    {
        monsterID = 8, name = "Shade guard", prefab = "Monsters/ShadeGuard", tag = "ShadeGuard", race = "Hero", weight = "Med", gender = 2,
        description = "Nobody has told him that the siege is over.", icon = "PortraitShadowKnight", skillIDs = "5401", fxScale = "1", fxClass = "Normal", armorRecoveryTime = 6,
    },
    {
        monsterID = 9, name = "Shade archer", prefab = "Monsters/ShadeArcher", tag = "ShadeArcher", race = "Hero", weight = "Min", gender = 1,
        description = "Counts her arrows, and yours.", icon = "PortraitShadowKnight", skillIDs = "5402", fxScale = "1", fxClass = "Normal",
    },
    {
        monsterID = 10, name = "Shade healer", prefab = "Monsters/ShadeHealer", tag = "ShadeHealer", race = "Hero", weight = "Min", gender = 1,
        description = "Keeps the others on their feet, whether they like it or not.", icon = "PortraitShadowKnight", skillIDs = "5403", fxScale = "1", fxClass = "Normal",
    },
}
