using Engine;
using KvPackSystem;

/// <summary>
/// A mage practises spells: they are dragged from the book onto the belt, and keys or clicks cast them. Each costs
/// mana, which regenerates; every few casts a new spell is learned. Both the belt and what was learned are kept.
/// </summary>
public class SpellDesk : Component
{
    [Data]
    public class Spell
    {
        public string icon = "";

        /// <summary>Shown on the target.</summary>
        public BaseFX effect = new();

        /// <summary>Whether the spell's target is the mage, not the opponent.</summary>
        public bool isForMage;
    }

    private const float ManaPerSecond = 0.11f;
    private const float Price = 0.24f;
    private const int CastsPerLesson = 4;
    private const float Fade = 0.1f;

    /// <summary>Seconds into the casting animation at which the effect appears.</summary>
    private const float CastMoment = 0.35f;

    private UISkillSlotItem[] belt = [];
    private int casts;

    /// <summary>The script that defines the table "Study", whose functions this class calls.</summary>
    public string script = "";

    /// <summary>Numbered from 1, as the icons in the book are.</summary>
    public Spell[] spells = [];

    public ClipPlayer? mage;
    public ClipPlayer? opponent;
    public UISkillEffect? mana;

    /// <summary>The icons in the order in which they are learned.</summary>
    public UISkillItem[] lessons = [];

    public Label? news;

    protected override void OnStart()
    {
        LuaManager scripts = LuaManager.Launch();
        scripts.DoFile(script);
        foreach (UISkillItem lesson in lessons)
            lesson.locked = scripts.CallFunction("Study.hasLearned", lesson.skillID) is not [true];
        UISkillItem[] book = Transform.Parent!.SceneObject.GetComponentsInChildren<UISkillItem>();
        foreach (UISkillItem spell in book)
            EventListener.Of(spell.SceneObject).OnClick = _ => Say(spell.locked ? "STUDY_LOCKED" : "STUDY_DRAG");

        belt = SceneObject.GetComponentsInChildren<UISkillSlotItem>();
        foreach (UISkillSlotItem slot in belt)
        {
            slot.onSetItem = item => Fill(slot, item);
            EventListener.Of(slot.SceneObject).OnClick = _ => Cast(slot);
        }
        Refill(scripts, book);
        foreach (UISkillSlotItem slot in belt)
            slot.onSetItem += _ => KeepBelt();
    }

    protected override void OnFrame()
    {
        mana!.hight = MathF.Min(1f, mana.hight + ManaPerSecond * World.Clock.Delta);
        for (int i = 0; i < belt.Length; i++)
        {
            if (World.Input.IsPressed(Key.Digit1 + i) && World.Ui.LeavesKeysTo(SceneObject))
                Cast(belt[i]);
        }
    }

    private void Fill(UISkillSlotItem slot, UISkillItem item)
    {
        SceneObject icon = slot.SceneObject.FindChild("Icon")!;
        icon.GetComponent<Sprite>()!.SpriteName = spells[item.skillID - 1].icon;
        ScaleTween pop = ScaleTween.Begin(icon, 0.25f, Vector3.One);
        pop.From = new(0.5f, 0.5f, 1f);
        pop.Method = EaseMethod.BounceOut;
    }

    /// <summary>Puts back what was on the belt last time, except for spells that are gone or locked.</summary>
    private void Refill(LuaManager scripts, UISkillItem[] book)
    {
        for (int i = 0; i < belt.Length; i++)
        {
            object?[]? kept = scripts.CallFunction("Study.spellOn", i + 1);
            if (Array.Find(book, spell => !spell.locked && kept is [double id] && id == spell.skillID) is { } known)
                belt[i].SetSkillItem(known);
        }
    }

    private void KeepBelt() => ScriptHelp.Tell("Study.keepBelt", [.. belt.Select(static slot => (object)slot.skillID)]);

    private void Cast(UISkillSlotItem slot)
    {
        if (slot.skillID == 0)
        {
            Say("STUDY_NO_SPELL");
            return;
        }
        if (mana!.hight < Price)
        {
            Say("STUDY_NO_MANA");
            return;
        }
        mana.hight -= Price;
        StartRoutine(Perform(spells[slot.skillID - 1], ++casts));
        if (casts % CastsPerLesson == 0)
            Learn();
    }

    private System.Collections.IEnumerator Perform(Spell spell, int cast)
    {
        mage!.Stop();
        mage.CrossFade("Cast", Fade);
        yield return Wait.Seconds(CastMoment);
        ClipPlayer target = spell.isForMage ? mage : opponent!;
        spell.effect.PlayOnce(target.SceneObject);
        if (!spell.isForMage)
            target.CrossFade("Hit", Fade);
        yield return Wait.Seconds(0.5f);
        if (cast != casts)
            yield break; // The next spell has begun.
        opponent!.CrossFade("Idle");
        mage.CrossFade("Idle");
    }

    private void Learn()
    {
        if (Array.Find(lessons, static lesson => lesson.locked) is not { } learned)
            return;
        learned.locked = false;
        ScriptHelp.Tell("Study.learn", learned.skillID);
        learned.GetComponent<UIEffect>()?.FlowStart();
        Say("STUDY_LEARNED");
        Messenger.Broadcast(MessengerEvents.ON_SPELL_LEARNED);
    }

    private void Say(string text)
    {
        news!.Key = text;
        // Restarts the tweens of the label.
        news.SceneObject.SetActive(false);
        news.SceneObject.SetActive(true);
    }
}
