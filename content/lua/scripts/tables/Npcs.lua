return {
    { npcID = 1, name = "NPC_BRANN" },
    { npcID = 2, name = "NPC_ILVA" },
    { npcID = 3, name = "NPC_TAM" },
}
