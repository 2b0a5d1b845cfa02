/*
 * Holds two lists for scripts, one of panels with their helpers and one of widgets and tweens.
 * Topics gives each a title of its own, and the set all merges them with the other topics.
 */
using Engine;
using Korvane;
using Tarvex;

public static partial class ScriptTypes
{
    /// <summary>
    /// Each read builds a new array, so changing a returned array has no effect on what scripts may
    /// use; the set all is filled once, when the class initializes.
    /// </summary>
    private static Type[] Panels =>
        [
            typeof(PanelManager),
            typeof(LuaBehaviour),
            typeof(LuaObject),
            typeof(UILuaHelper),
            typeof(PlayerController),
            typeof(UIJoystickMove),
            typeof(UIJoystickAttack),
            typeof(UIJoystickSkill),
            typeof(UIRotator),
            typeof(UIMoveToNpc),
            typeof(DialogueManager),
            typeof(DialogueManager.Dialogue3DData),
            typeof(UIFollowTarget),
            typeof(CharacterInfoUIHandler),
            typeof(BattlePVEUI),
            typeof(HudFloatingText),
            typeof(UICloseMask),
            typeof(UIType),
            typeof(HTMLManager),
            typeof(UIDynamicLoader),
            typeof(UITutorial),
            typeof(RollingMessage),
            typeof(UIAnimatedSlides),
            typeof(UIAnimatedSlides.Direction),
            typeof(UISkillItem),
            typeof(UISkillSlotItem),
            typeof(UICustomDragDropItem),
        ];

    /// <summary>
    /// A list takes effect only when Topics names it. A type that stood in two lists would still be
    /// registered once, since all is a HashSet.
    /// </summary>
    private static Type[] Widgets =>
        [
            typeof(EventListener),
            typeof(Key),
            typeof(Widget),
            typeof(Label),
            typeof(TypedText),
            typeof(RichText),
            typeof(Sprite),
            typeof(TextureWidget),
            typeof(Texture),
            typeof(RenderTarget),
            typeof(ProgressBar),
            typeof(Slider),
            typeof(Toggle),
            typeof(InputField),
            typeof(ScrollBar),
            typeof(ScrollView),
            typeof(Tweener),
            typeof(AlphaTween),
            typeof(PositionTween),
            typeof(RotationTween),
            typeof(ScaleTween),
            typeof(WidthTween),
            typeof(HeightTween),
        ];
}
