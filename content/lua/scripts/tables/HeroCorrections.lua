-- Factors for monsters with a hero's body.
return {
    { heroID = 1, hpFactor = 1.2, attackFactor = 0.9 },
    { heroID = 2, hpFactor = 0.9, attackFactor = 1.1 },
    { heroID = 3, hpFactor = 1, attackFactor = 1 },
}
