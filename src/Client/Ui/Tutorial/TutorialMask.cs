using Engine;

/// <summary>
/// Darkens the screen except for one widget, which is the only one that the player can use. It follows the widget, and
/// can pause the game. Needs the children "Block" for the darkness, "Trigger" for touches, and the text "Tip" with its
/// frame "Box".
/// </summary>
[FrameOrder(FrameOrder.CameraFollowers)]
public partial class TutorialMask : Component
{
    public enum MaskType
    {
        /// <summary>A hole in the widget's own shape.</summary>
        Default,

        /// <summary>A circle that shrinks around the widget.</summary>
        Circle,
    }

    public enum Status
    {
        Started,

        /// <summary>Already hidden, but the player is still pressing the widget.</summary>
        Closing,
        Closed,
    }

    private Widget block = null!;
    private Material material = null!;
    private MaskHole hole = null!;

    private Widget trigger = null!;
    private TouchArea triggerArea = null!;
    private UIForwardAllEvents triggerEvents = null!;
    private TutorialMaskTrigger triggerState = null!;

    private Widget? target;

    /// <summary>The widget that the hole is cut for, and its touch area.</summary>
    private Widget? shown;
    private TouchArea? shownArea;
    private bool disableWithTarget;
    private bool fullScreenClick;
    private bool paused;

    public MaskType maskType { get; private set; }
    public Status status { get; private set; } = Status.Closed;

    /// <summary>Prepares the mask, once, before it first opens.</summary>
    public void Setup()
    {
        block = Part<Widget>("Block");
        material = (block.Material.OrNone() ?? new(World.Ui.WidgetShader)).Copy();
        material.Name += "(Clone)";
        block.Material = material;
        hole = new(material);

        trigger = Part<Widget>("Trigger");
        triggerArea = trigger.SceneObject.GetOrAddComponent<TouchArea>();
        triggerEvents = trigger.SceneObject.GetOrAddComponent<UIForwardAllEvents>();
        triggerState = trigger.SceneObject.GetOrAddComponent<TutorialMaskTrigger>();

        tip = Part<Label>("Tip");
        if (tip.Transform.Find("Box") is { SceneObject.ActiveSelf: false } box)
            box.GetComponent<ImageWidget>()?.SetSize(0, 0);
    }

    /// <param name="reference">The widget that the player should use.</param>
    /// <param name="maskReference">The widget that the hole is cut for; if null, <paramref name="reference"/>.</param>
    /// <param name="tipTarget">The position of the tip; if null, it is beside the hole.</param>
    /// <param name="maskEventID">The tutorial event that a click on the bright part raises.</param>
    /// <param name="disableWithTarget">Closes when the widget is hidden.</param>
    /// <param name="pause">Whether to pause the game until the mask closes.</param>
    /// <param name="fullScreenClick">Whether a click anywhere counts. The widget gets no clicks then.</param>
    /// <param name="mt">A <see cref="MaskType"/>.</param>
    public void Open(
        Widget? reference,
        Widget? maskReference,
        Transform? tipTarget,
        string maskEventID,
        bool disableWithTarget,
        bool pause,
        bool fullScreenClick,
        int mt = 0
    )
    {
        if (!reference.IsAlive())
            return;
        EventListener.Of(trigger.SceneObject).OnClick = _ =>
        {
            if (!string.IsNullOrEmpty(maskEventID))
                Messenger.Broadcast(MessengerEvents.TUTORIAL_EVENT, maskEventID);
        };
        if (triggerState.pressed)
            triggerEvents.target.OrNone()?.SendMessage("OnPress", false); // The release will go to the new widget.
        target = reference;
        triggerEvents.target = triggerArea.Behind = fullScreenClick ? null : reference.SceneObject;
        this.fullScreenClick = fullScreenClick;
        this.disableWithTarget = disableWithTarget;
        maskType = (MaskType)mt;
        status = Status.Started;
        shown = maskReference.OrNone() ?? reference;
        shownArea = shown.GetComponent<TouchArea>();
        tipPos = tipTarget;

        SceneObject.SetActive(true);
        block.SceneObject.SetActive(true);
        BringTipBack();
        block.UpdateAnchors();
        hole.Begin(shown);
        UpdateContent();
        StopGame(pause && SceneObject.ActiveInHierarchy); // A mask on a hidden panel can't be clicked.
    }

    public void Close()
    {
        if (triggerState.pressed)
        {
            // The widget still has to get the release.
            status = Status.Closing;
            block.SceneObject.SetActive(false);
            HideTip();
        }
        else
        {
            Hide();
        }
        target = shown = null;
        shownArea = null;
        StopGame(false);
    }

    protected override void OnLateFrame()
    {
        if (status == Status.Started && IsTargetGone())
            Close();
        else if (status == Status.Started)
            UpdateContent();
        else if (status == Status.Closing && !triggerState.pressed)
            Hide();
    }

    protected override void OnDisabled() => StopGame(false);

    protected override void OnDestroyed() => material?.Destroy();

    private T Part<T>(string name)
        where T : Component =>
        Transform.Find(name)?.GetComponent<T>()
        ?? throw new InvalidOperationException($"{this} needs a child \"{name}\" with a {typeof(T).Name}");

    /// <summary>Whether there is nothing left to click, so that the mask has to close.</summary>
    private bool IsTargetGone() =>
        !target.IsAlive() || !shown.IsAlive() || disableWithTarget && !shown.SceneObject.ActiveInHierarchy;

    private void UpdateContent()
    {
        Rect area = shownArea.OrNone()?.Area ?? shown!.Area;
        Vector2 low = ToBlock(area.Position);
        var bright = new Rect(low, ToBlock(area.Position + area.Size) - low);
        CutHole(bright, area.Size);
        PlaceTrigger(fullScreenClick ? block.Area : bright);
        UpdateTip(bright);
    }

    /// <summary>Converts a point of the widget to the block's space: their panels may have different cameras.</summary>
    private Vector2 ToBlock(Vector2 point)
    {
        Vector3 place = shown!.Transform.TransformPoint(point);
        return block.Transform.InverseTransformPoint(
            UIUtils.CalcPosAtSameCameraSpace(shown.Transform, place, block.Transform)
        );
    }

    private void CutHole(Rect bright, Vector2 ownSize)
    {
        Rect all = block.Area;
        var share = new Rect((bright.Position - all.Position) / all.Size, bright.Size / all.Size);
        if (maskType == MaskType.Circle)
            hole.CutCircle(share.Center, bright.width > bright.height ? share.width : share.height);
        else
            hole.CutPicture(share, shown!, ownSize);
    }

    private void PlaceTrigger(Rect touched)
    {
        trigger.Transform.Position = block.Transform.TransformPoint(touched.Center);
        trigger.SetSize(Mathf.RoundToInt(touched.width), Mathf.RoundToInt(touched.height));
    }

    private void Hide()
    {
        status = Status.Closed;
        BringTipBack();
        SceneObject.SetActive(false);
        // The click that closed the mask may still be on its way to the widget.
        World.Posted.Post(() =>
        {
            if (status == Status.Closed)
                triggerEvents.target = triggerArea.Behind = null;
        });
    }

    /// <summary>Resumes the game only if it was paused here.</summary>
    private void StopGame(bool stops)
    {
        if (paused == stops)
            return;
        paused = stops;
        World.Clock.Hold(this, stops);
        if (!stops)
            World.Clock.TimeScale = 1f; // Also ends a slow motion.
    }
}
