-- Texts of speech bubbles: all in turn, or a random one. The interval is the time for each text, in seconds.
return {
    {
        dialogueID = "Crowd", randomly = true, interval = 2.5,
        text1 = "TALK_CROWD_1", text2 = "TALK_CROWD_2", text3 = "TALK_CROWD_3",
    },
    { dialogueID = "Captain", randomly = true, interval = 1.6, text1 = "TALK_CAPTAIN_1", text2 = "TALK_CAPTAIN_2" },
    { dialogueID = "Troll", interval = 1.8, text1 = "TALK_TROLL_1", text2 = "TALK_TROLL_2" },
}
