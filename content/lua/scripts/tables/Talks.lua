-- What people of a stage say to the player: who speaks, and the key of the text. The hero speaks where nobody is named.
local warden = { name = "TALK_WARDEN", portrait = "PortraitShadowKnight" }
local pip = { name = "TALK_PIP", portrait = "PortraitPip" }

return {
    Warden = {
        { by = warden, text = "TALK_WARDEN_CLOSED" },
        { text = "TALK_HERO_OPEN" },
        { by = warden, text = "TALK_WARDEN_STAY" },
    },
    Spring = {
        { by = pip, text = "TALK_PIP_SPRING" },
        { text = "TALK_HERO_WAKE" },
        { by = pip, text = "TALK_PIP_RINGS" },
    },
}
