-- Status effects that have no hold on a monster.
return {
    { buffImmuneID = 1, buffs = "Burn;Slow;Freeze" },
    { buffImmuneID = 2, buffs = "Slow" },
}
