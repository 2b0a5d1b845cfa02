/*
 * Mirrors a state machine on screen by comparing it with what was drawn last. OnLateFrame rebuilds
 * the rows when the machine has another array of states, and the marks when it has another current
 * state; after that it refreshes the rows and the needle. Changes of state arrive separately
 * through NoteChange, which stores their time in `fired` so that ShowTrigger can light the lamp
 * for a moment.
 */
using Engine;
using Lockstep;
using Vantrel;

/// <summary>
/// Draws a running state machine: its states, the triggers that lead from one to another, and the frames of the current
/// state with their effects, sounds and hits.
/// </summary>
public class MachineView : Component
{
    private const float FlashTime = 0.7f;

    private static readonly Color current = new(1f, 0.84f, 0.42f);
    private static readonly Color other = new(1f, 0.96f, 0.87f);
    private static readonly Color resting = new(0.8f, 0.78f, 0.82f);

    private readonly List<(BaseState State, Widget Row, Label Value, ImageWidget Fill)> stateLines = [];
    private readonly List<(BaseState Owner, BaseTrigger Trigger, Widget Lamp, Label Text)> triggerLines = [];
    /// <summary>
    /// When a trigger last led out of its state, by the world's clock. Entries are not removed;
    /// they merely grow older than FlashTime.
    /// </summary>
    private readonly Dictionary<(BaseState, BaseTrigger), float> fired = [];

    /// <summary>
    /// What the rows and marks were built for. Both start as null, so the first late frame builds
    /// the rows.
    /// </summary>
    private BaseState[]? shownStates;
    private BaseState? shownState;

    public Vantrels? machine;
    public WeaponRack? rack;
    public Label? title;

    // The parents of the rows, and their templates.
    public Grid? stateList;
    public SceneObject? stateRow;
    public Grid? triggerList;
    public SceneObject? triggerRow;

    /// <summary>A bar that is as long as the animation.</summary>
    public Widget? timeline;
    public Transform? marks;
    public SceneObject? mark;
    public SceneObject? needle;
    public Label? frame;

    protected override void OnStart() => machine!.onStateChanged += NoteChange;

    protected override void OnLateFrame()
    {
        // Compares the arrays themselves, not their contents. This comes first because the refresh
        // below goes through the rows that ShowMachine creates.
        if (machine!.states != shownStates)
            ShowMachine();
        if (machine.currentState != shownState)
            ShowMarks();
        stateLines.ForEach(line => ShowState(line.State, line.Row, line.Value, line.Fill));
        triggerLines.ForEach(line => ShowTrigger(line.Owner, line.Trigger, line.Lamp, line.Text));
        ShowFrame();
    }

    /// <summary>The trigger is guessed from the two states: evaluating one again might draw random numbers.</summary>
    private void NoteChange(BaseState now, BaseState? before)
    {
        // Takes the first trigger that leads to the new state. If two lead there, the earlier one
        // is lit, whichever caused the change.
        if (before != null && Array.Find(before.triggers, trigger => trigger?.transitionState == now) is { } trigger)
            fired[(before, trigger)] = World.Clock.Time;
    }

    private void ShowMachine()
    {
        shownStates = machine!.states;
        // Makes OnLateFrame redraw the marks for the new machine's current state as well.
        shownState = null;
        title!.Text = rack!.CurrentName;
        stateLines.Clear();
        triggerLines.Clear();
        Clear(stateList!.Transform);
        Clear(triggerList!.Transform);
        foreach (BaseState state in shownStates)
        {
            SceneObject row = stateRow!.Copy(stateList.Transform);
            Find<Label>(row, "Name").Text = state.name;
            stateLines.Add(
                (state, row.GetComponent<Widget>()!, Find<Label>(row, "Value"), Find<ImageWidget>(row, "Fill"))
            );
            foreach (BaseTrigger? trigger in state.triggers)
            {
                SceneObject line = triggerRow!.Copy(triggerList.Transform);
                triggerLines.Add((state, trigger!, Find<Widget>(line, "Lamp"), Find<Label>(line, "Text")));
            }
        }
        stateList.Reposition();
        triggerList.Reposition();
    }

    private void ShowState(BaseState state, Widget row, Label value, ImageWidget fill)
    {
        bool isCurrent = state == machine!.currentState;
        // The time left until the cooldown ends: a target of 12 at time 10.5 gives 1.5 s. It is
        // negative once the cooldown is over, hence the test for more than 0 below.
        float rest = state is CooldownBaseState { cooldownable: true } tired
            ? (tired.targetTime - LockstepManager.Time).ToFloat()
            : 0f;
        // The current state counts as running even if its cooldown has begun.
        bool isResting = !isCurrent && rest > 0f;
        row.Color =
            isCurrent ? current
            : isResting ? resting
            : other;
        value.Text =
            isResting ? $"rests {rest:0.0} s"
            : isCurrent && state is GameObjectBaseState running ? $"{running.stateTime.ToFloat():0.00} s"
            : "";
        // The share of the present loop that has been played; FramesOf is at least 1, so the
        // division is defined.
        fill.FillAmount = isCurrent && state is AnimationBasedState played ? FrameOf(played) / FramesOf(played) : 0f;
    }

    private void ShowTrigger(BaseState owner, BaseTrigger trigger, Widget lamp, Label text)
    {
        // Triggers of other states are dimmed and not checked.
        bool isAsked = owner == machine!.currentState;
        bool hasFired = fired.TryGetValue((owner, trigger), out float time) && World.Clock.Time - time < FlashTime;
        // The flash is tested first because the owner is normally no longer the current state once
        // its trigger has fired.
        lamp.Color =
            hasFired ? new(1f, 0.7f, 0.1f)
            : !isAsked ? new(0.75f, 0.7f, 0.72f)
            : trigger.CheckTransitionState() ? new(0.35f, 0.75f, 0.3f)
            : new(0.85f, 0.3f, 0.3f);
        string wait =
            isAsked && trigger is TimerTrigger timer
                ? $" {Math.Max(0f, (timer.timerExpiration - LockstepManager.Time).ToFloat()):0.0} s"
                : "";
        text.Text = $"{owner}:  {trigger.GetDisplayName()}{wait}  >  {trigger.transitionState}";
        text.Alpha = isAsked || hasFired ? 1f : 0.5f;
    }

    /// <summary>
    /// Runs once for each change of state, as the marks depend only on the state's own data. A
    /// state without an animation leaves the bar empty.
    /// </summary>
    private void ShowMarks()
    {
        shownState = machine!.currentState;
        Clear(marks!);
        if (shownState is not AnimationBasedState state)
            return;
        foreach (StateFX fx in state.stateFXs)
            AddMark(state, fx.startFrame, "Star", Color.White, 1);
        foreach (AudioInfo sound in state.audioInfos)
            AddMark(state, sound.startFrame, "Sound", new(0.29f, 0.23f, 0.36f), -1);
        // States of other kinds have no strikes and go through an empty list.
        foreach (StrikeState.Strike strike in (state as StrikeState)?.strikes ?? [])
            AddMark(state, strike.frame, "Attack", Color.White, 1);
    }

    private void AddMark(AnimationBasedState state, int atFrame, string sprite, Color color, int side)
    {
        SceneObject added = mark!.Copy(marks!);
        // Side 1 puts the mark 24 units above the line and -1 as far below, so a sound stays clear
        // of an effect at the same frame.
        added.Transform.LocalPosition = new(PlaceOf(state, atFrame), side * 24f, 0f);
        Sprite picture = added.GetComponent<Sprite>()!;
        picture.SpriteName = sprite;
        picture.Color = color;
    }

    private void ShowFrame()
    {
        // Without an animation, the text and the needle stay as they were last.
        if (machine!.currentState is not AnimationBasedState { animState: not null } state)
            return;
        // Comes from the animation's own playing time, while FrameOf uses the state's frame
        // counter, so the text can show the two apart. The cast rounds down: 0.55 s at 30 frames a
        // second is frame 16.
        int shown = (int)(state.animState.Time * state.animFrameRate.ToFloat());
        frame!.Text = $"[b]{state}[/b]   frame {FrameOf(state):0} of {FramesOf(state):0},  on display {shown}";
        needle!.Transform.LocalPosition = new(PlaceOf(state, FrameOf(state)), 0f, 0f);
    }

    /// <summary>
    /// Measured from the middle of the bar: frame 15 of 60 on a bar 400 wide is at (0.25 - 0.5) *
    /// 400 = -100.
    /// </summary>
    private float PlaceOf(AnimationBasedState state, float atFrame) =>
        (atFrame / FramesOf(state) - 0.5f) * timeline!.Width;

    /// <summary>The frame of the animation within its present loop.</summary>
    private static float FrameOf(AnimationBasedState state) => state.curAnimFrame % FramesOf(state);

    /// <summary>
    /// Length times rate, so 0.5 s at 30 frames a second gives 15. The lower limit of 1 keeps an
    /// animation without length from causing a division by zero.
    /// </summary>
    private static float FramesOf(AnimationBasedState state) =>
        Math.Max(1f, (state.totalAnimTime * state.animFrameRate).ToFloat());

    /// <summary>
    /// The templates of the rows need children with the names asked for, each with a component of
    /// type T.
    /// </summary>
    private static T Find<T>(SceneObject row, string name)
        where T : Component => row.FindChild(name)!.GetComponent<T>()!;

    private static void Clear(Transform list)
    {
        foreach (Transform old in list)
            old.SceneObject.Destroy();
    }
}
