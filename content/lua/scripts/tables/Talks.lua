-- Dialogues of stages: the speaker and the key of each text. Without a speaker, the hero speaks.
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
