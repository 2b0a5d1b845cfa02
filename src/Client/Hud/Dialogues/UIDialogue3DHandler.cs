/*
 * Keeps one bubble per character, keyed by networkID, and drives it through four messenger events.
 * The init event must come first: it clones the template, ties the clone to the character's
 * transform and leaves it hidden. An open event resolves its argument to one or more texts and
 * hands them to the bubble's Dialogue3DHandler, which times them. Closing only hides a bubble,
 * while destroying also drops its entry.
 */
using Engine;
using Lockstep;

/// <summary>Creates a speech bubble for each character and opens it when the character speaks.</summary>
public class UIDialogue3DHandler
{
    private readonly record struct Dialogue3DInfo(
        SceneObject instance,
        UIFollowTarget followTarget,
        Dialogue3DHandler? handler
    );

    private readonly Dictionary<int, Dialogue3DInfo> container = [];
    /// <summary>
    /// Refilled by each call of Say, so its content holds only until the next one; a bubble must
    /// keep the texts in its own list.
    /// </summary>
    private readonly List<string> textCache = [];
    private SceneObject? template;

    /// <param name="owner">The events are received until this component is destroyed.</param>
    public void Init(Component owner, SceneObject? template)
    {
        this.template = template;
        owner.Listen<OpenDialogueEventArgs>(MessengerEvents.ON_OPEN_DIALOGUE3D, OnOpenDialogue3D);
        owner.Listen<Character, Transform>(MessengerEvents.INIT_CHARACTER_DIALOGUE3D, InitCharacterDialogue3D);
        owner.Listen<Character>(MessengerEvents.ON_CLOSE_DIALOGUE3D, OnCloseDialogue3D);
        owner.Listen<Character>(MessengerEvents.ON_DESTROY_DIALOGUE3D, OnDestroyDialogue3D);
    }

    public void ShowDialogue3D(
        Character character,
        Transform target,
        List<string> texts,
        bool isRichText,
        float interval
    )
    {
        // A character without a living bubble stays silent, as none is created here.
        if (!container.TryGetValue(character.networkID, out Dialogue3DInfo bubble) || !bubble.instance.IsAlive())
            return;
        bubble.instance.SetActive(true);
        if (bubble.handler == null)
            return;
        bubble.handler.Begin(texts, isRichText, target, interval);
        bubble.followTarget.UpdateOnce(true);
    }

    private void OnOpenDialogue3D(OpenDialogueEventArgs args)
    {
        // Speech during catch-up is dropped, not queued for later.
        if (!args.isValid || !template.IsAlive() || LockstepManager.IsCatchingUp)
            return;
        if (args.textType != OpenDialogueEventArgs.TextType.DialogueID)
            Say(args, args.text, isRichText: args.textType == OpenDialogueEventArgs.TextType.RichText, args.seconds);
        else if (DialogueManager.GetDialogue3DData(args.text) is not { valid: true } data)
            Log.Warning($"no dialog3DID {args.text}");
        else if (args.choice >= 0)
            Say(args, data.allTexts[args.choice], isRichText: false, data.interval);
        else
            ShowDialogue3D(args.character, args.target, data.allTexts, isRichText: false, data.interval);
    }

    private void Say(OpenDialogueEventArgs args, string text, bool isRichText, float interval)
    {
        textCache.Clear();
        textCache.Add(text);
        ShowDialogue3D(args.character, args.target, textCache, isRichText, interval);
    }

    private void InitCharacterDialogue3D(Character character, Transform target)
    {
        // A repeated init keeps the living bubble and only points it at the new target. If its
        // instance is gone, a new one is built and replaces the entry below.
        if (container.TryGetValue(character.networkID, out Dialogue3DInfo known) && known.instance.IsAlive())
        {
            known.followTarget.target = target;
            known.handler?.owner = target;
            return;
        }
        Ui ui = character.World.Ui;
        if (!template.IsAlive() || ui.HudRoot is not { } root)
            return;
        SceneObject instance = ui.AddChild(root, template);
        var bubble = new Dialogue3DInfo(
            instance,
            instance.GetOrAddComponent<UIFollowTarget>(),
            instance.GetComponent<Dialogue3DHandler>()
        );
        bubble.followTarget.target = target;
        if (bubble.handler != null)
        {
            // Lets the follower report when the speaker enters or leaves the screen, which the
            // handler needs to show or hide its text.
            bubble.followTarget.visibleStatusHandler = bubble.handler.UpdateVisibleStatus;
            bubble.handler.owner = target;
        }
        container[character.networkID] = bubble;
        instance.SetActive(false);
    }

    private void OnCloseDialogue3D(Character character)
    {
        // The entry stays, so the character can speak again without another init.
        if (container.TryGetValue(character.networkID, out Dialogue3DInfo bubble))
            bubble.instance.OrNone()?.SetActive(false);
    }

    private void OnDestroyDialogue3D(Character character)
    {
        if (container.Remove(character.networkID, out Dialogue3DInfo bubble))
            bubble.instance.Destroy();
    }
}
