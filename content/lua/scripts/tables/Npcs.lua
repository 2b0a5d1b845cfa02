return {
    { npcID = 1, name = "NPC_BRANN", prefab = "Knight" },
    { npcID = 2, name = "NPC_ILVA", prefab = "Mage" },
    { npcID = 3, name = "NPC_TAM", prefab = "Ranger" },
}
