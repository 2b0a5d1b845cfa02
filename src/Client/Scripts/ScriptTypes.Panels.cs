using Engine;
using Korvane;
using Tarvex;

public static partial class ScriptTypes
{
    private static Type[] Panels =>
        [
            typeof(PanelManager),
            typeof(LuaBehaviour),
            typeof(LuaObject),
            typeof(PlayerController),
            typeof(UIJoystickMove),
            typeof(UIJoystickAttack),
            typeof(UIJoystickSkill),
            typeof(UIRotator),
            typeof(UIMoveToNpc),
            typeof(DialogueManager),
            typeof(UIFollowTarget),
            typeof(CharacterInfoUIHandler),
            typeof(BattlePVEUI),
            typeof(UICloseMask),
            typeof(UIType),
            typeof(HTMLManager),
            typeof(AlphaTween),
            typeof(Label),
            typeof(UIDynamicLoader),
            typeof(UITutorial),
            typeof(RollingMessage),
        ];
}
