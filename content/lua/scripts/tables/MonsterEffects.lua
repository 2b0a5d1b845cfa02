-- Effects that a monster carries about: on a bone, or without one on the monster; grounded ones lie at its feet.
return {
    { configID = "Spores", fxName = "FxLeaves", bone = "HeadFXPivot" },
    { configID = "Dust", fxName = "FxDust", grounded = 1 },
    { configID = "Gloom", fxName = "FxCast", grounded = 1 },
}
