-- Status effects to which monsters are immune.
return {
    { buffImmuneID = 1, buffs = "Burn;Slow;Frozen" },
    { buffImmuneID = 2, buffs = "Slow" },
}
