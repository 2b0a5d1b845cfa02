-- What characters say in bubbles: all texts in turn, or one of them. A text lasts as many seconds as the interval says.
return {
    {
        dialogueID = "Crowd", randomly = true, interval = 2.5,
        text1 = "Watch your step!", text2 = "小心脚下！", text3 = "Is this the queue for soup?", text4 = "别挤了，大家都有份。",
    },
    { dialogueID = "Troll", interval = 1.8, text1 = "Me no like stars.", text2 = "Me like club." },
}
