-- Helpers that a hero can call. Their attributes are shares of the owner's.
return {
    { puppetID = 1, name = "NAME_PIP", prefab = "Pip", hpOfOwner = 0.4, attackOfOwner = 0.3 },
    { puppetID = 2, name = "MONSTER_TAMESHROOM", prefab = "Shroom", hpOfOwner = 0.6, attackOfOwner = 0.2 },
    { puppetID = 3, name = "NAME_PIP", prefab = "Fighters/Pip", hpOfOwner = 0.4, attackOfOwner = 0.4 },
}
