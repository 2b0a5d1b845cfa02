using Engine;

/// <summary>
/// Darkens the screen but for one widget, and lets the player use that one only. It follows the widget, and can stop the game
/// meanwhile. Below it are the darkness "Block", the place to touch "Trigger" and the text "Tip" with its frame "Box".
/// </summary>
[FrameOrder(FrameOrder.CameraFollowers)]
public partial class TutorialMask : Component
{
    public enum MaskType
    {
        /// <summary>A hole in the widget's own shape.</summary>
        Default,

        /// <summary>A circle that draws together around it.</summary>
        Circle,
    }

    public enum Status
    {
        Started,

        /// <summary>Nothing shows any more, but the player still holds the widget.</summary>
        Closing,
        Closed,
    }

    private Transform trBlo = null!;
    private Transform trTri = null!;
    private Widget wiBlo = null!;
    private Widget wiTri = null!;
    private UIForwardAllEvents triEvents = null!;
    private TutorialMaskTrigger triCom = null!;
    private TouchArea triArea = null!;

    private Widget? target;
    private Widget? wiRef;
    private TouchArea? bcRef;
    private bool disableWithTarget;
    private bool fullScreenClick;
    private bool paused;

    public MaskType maskType { get; private set; }
    public Status status { get; private set; } = Status.Closed;

    /// <summary>Once, before the first opening.</summary>
    public void Setup()
    {
        trBlo = Part("Block");
        wiBlo = trBlo.GetComponent<Widget>()!;
        matBlo = (wiBlo.Material.OrNone() ?? new(World.Ui.WidgetShader)).Copy();
        matBlo.Name += "(Clone)";
        wiBlo.Material = matBlo;

        trTri = Part("Trigger");
        wiTri = trTri.GetComponent<Widget>()!;
        triArea = trTri.SceneObject.GetOrAddComponent<TouchArea>();
        triEvents = trTri.SceneObject.GetOrAddComponent<UIForwardAllEvents>();
        triCom = trTri.SceneObject.GetOrAddComponent<TutorialMaskTrigger>();
        SetupTip();
    }

    /// <param name="reference">What the player shall use.</param>
    /// <param name="maskReference">What the hole is cut for, in its place.</param>
    /// <param name="tipTarget">Where the tip stands; beside the hole without one.</param>
    /// <param name="maskEventID">The tutorial's event when the player clicks there.</param>
    /// <param name="disableWithTarget">Closes when the widget is hidden.</param>
    /// <param name="pause">Stops the game until it closes.</param>
    /// <param name="fullScreenClick">A click anywhere counts, and none reaches the widget.</param>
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
        EventListener.Of(trTri.SceneObject).OnClick = _ =>
        {
            if (!string.IsNullOrEmpty(maskEventID))
                Messenger.Broadcast(MessengerEvents.TUTORIAL_EVENT, maskEventID);
        };
        if (triCom.pressed)
            triEvents.target.OrNone()?.SendMessage("OnPress", false); // The finger's way leads elsewhere from now on.
        target = reference;
        triEvents.target = triArea.Behind = fullScreenClick ? null : reference.SceneObject;
        this.fullScreenClick = fullScreenClick;
        this.disableWithTarget = disableWithTarget;
        maskType = (MaskType)mt;
        status = Status.Started;
        wiRef = maskReference.OrNone() ?? reference;
        bcRef = wiRef.GetComponent<TouchArea>();
        tipPos = tipTarget;

        SceneObject.SetActive(true);
        trBlo.SceneObject.SetActive(true);
        BringTipBack();
        wiBlo.UpdateAnchors();
        BeginHole();
        UpdateContent();
        StopGame(pause);
    }

    public void Close()
    {
        if (triCom.pressed)
        {
            // The widget still has to hear that the player lets go.
            status = Status.Closing;
            trBlo.SceneObject.SetActive(false);
            HideTip();
        }
        else
        {
            Hide();
        }
        target = wiRef = null;
        bcRef = null;
        StopGame(false);
    }

    protected override void OnLateFrame()
    {
        if (status == Status.Started && IsTargetGone())
            Close();
        else if (status == Status.Started)
            UpdateContent();
        else if (status == Status.Closing && !triCom.pressed)
            Hide();
    }

    protected override void OnDisabled() => StopGame(false);

    protected override void OnDestroyed() => matBlo?.Destroy();

    private Transform Part(string name) =>
        Transform.Find(name) ?? throw new InvalidOperationException($"{this} needs a child \"{name}\"");

    /// <summary>Nobody is left behind a dark screen without anything to click.</summary>
    private bool IsTargetGone() =>
        !target.IsAlive() || !wiRef.IsAlive() || disableWithTarget && !wiRef.SceneObject.ActiveInHierarchy;

    private void UpdateContent()
    {
        Rect area = bcRef.OrNone()?.Area ?? wiRef!.Area;
        Vector2 low = ToBlock(area.Position);
        Vector2 size = ToBlock(area.Position + area.Size) - low;
        UpdateTrigger(new(low, size), area.Size);
        UpdateTip(low + size / 2f, size.y);
    }

    /// <summary>Brings a point of the widget to where the block shows it: their panels may have other units and cameras.</summary>
    private Vector2 ToBlock(Vector2 point)
    {
        Vector3 place = wiRef!.Transform.TransformPoint(point);
        return trBlo.InverseTransformPoint(UIUtils.CalcPosAtSameCameraSpace(wiRef.Transform, place, trBlo));
    }

    private void Hide()
    {
        status = Status.Closed;
        BringTipBack();
        SceneObject.SetActive(false);
        // The click that closed it may be on its way to the widget.
        World.Posted.Post(() =>
        {
            if (status == Status.Closed)
                triEvents.target = triArea.Behind = null;
        });
    }

    /// <summary>Lets the clock run again only if it was stopped here.</summary>
    private void StopGame(bool stops)
    {
        if (paused == stops)
            return;
        paused = stops;
        World.Clock.TimeScale = stops ? 0f : 1f;
    }
}
