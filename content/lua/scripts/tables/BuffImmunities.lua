-- Status effects that have no hold on a monster.
return {
    { buffImmuneID = 1, buffs = "Burn;Slow;Frozen" },
    { buffImmuneID = 2, buffs = "Slow" },
}
