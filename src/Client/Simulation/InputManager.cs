using Engine;
using Lockstep;
using Lockstep.Math;

/// <summary>
/// What one player holds down and points at, as the simulation sees it. Controls only ask for changes; these come true
/// when the frame that carries them runs.
/// </summary>
public partial class InputManager
{
    private const int LastSkillSlot = 2;

    /// <summary>Whoever rounds a direction of length 1 gets one that is a little longer.</summary>
    private static readonly LFloat longestDirection = LFloat.one + LFloat.EN1;

    private BattleKeyState[] keyStates = new BattleKeyState[(int)BattleKeyType.KeyCount];
    private LVector3 moveDir;
    private LVector3 skillAxis;
    private int doClearKeyTimes = 1;

    /// <summary>What the attack key brings along in place of a direction; its release brings the same.</summary>
    private LVector3 attackMark;

    /// <summary>The joystick's place, -1 to 1, for display only.</summary>
    public Vector2 moveAxis { get; set; }

    /// <summary>Where the joystick points in the world, for display only.</summary>
    public Vector3 onSelfMoveDir { get; set; }

    /// <summary>Setting it asks for a change, unless that direction counts already.</summary>
    public LVector3 MoveDir
    {
        get => moveDir;
        set => Ask(BattleKeyType.ChangeDir, moveDir, value);
    }

    /// <summary>Setting it asks for a change, unless that direction counts already.</summary>
    public LVector3 SkillAxis
    {
        get => skillAxis;
        set => Ask(BattleKeyType.SkillAxis, skillAxis, value);
    }

    public LVector3 SkillDir => skillAxis.normalized;

    /// <summary>What the running attack was aimed with; zero for no aim, and between attacks.</summary>
    internal LVector3 CastAxis { get; private set; }

    internal LVector3 CastDir => CastAxis.normalized;

    /// <summary>Which of the player's skills the skill key means. It comes with the key, in place of a direction.</summary>
    public int SkillSlot { get; private set; }

    /// <summary>
    /// The attack key was pressed before something locked, by somebody who has the key for it. Everybody else just strikes.
    /// It opens one lock, however long the press lasts.
    /// </summary>
    public bool HasKeyInHand { get; internal set; }

    /// <summary>Asks for the player on this machine, whoever this belongs to.</summary>
    public void OnBattleKey(BattleKeyType battleKeyType, BattleKeyState battleKeyState)
    {
        bool isAttack = battleKeyType == BattleKeyType.Attack;
        if (isAttack && battleKeyState == BattleKeyState.KeyDown)
            attackMark = HasKeyForReach() ? LVector3.right : LVector3.zero;
        LockstepManager.Instance?.AddInput(battleKeyType, battleKeyState, isAttack ? attackMark : LVector3.zero);
    }

    /// <inheritdoc cref="OnBattleKey(BattleKeyType, BattleKeyState)"/>
    public void OnBattleKey(int battleKeyType, int battleKeyState)
    {
        if ((uint)battleKeyType < (uint)BattleKeyType.KeyCount && (uint)battleKeyState <= (uint)BattleKeyState.KeyUp)
            OnBattleKey((BattleKeyType)battleKeyType, (BattleKeyState)battleKeyState);
        else
            Log.Warning($"There is no key {battleKeyType} of the battle with a state {battleKeyState}");
    }

    /// <summary>As <see cref="OnBattleKey(BattleKeyType, BattleKeyState)"/>, for one of the player's skills.</summary>
    public void OnSkillKey(int slot, BattleKeyState state) =>
        LockstepManager.Instance?.AddInput(BattleKeyType.Skill, state, new(slot, 0, 0));

    /// <summary>Asks for everything to be let go.</summary>
    public void DoClearBattleKeysForServer()
    {
        for (var key = BattleKeyType.Attack; key < BattleKeyType.KeyCount; key++)
            OnBattleKey(key, BattleKeyState.KeyNone);
        MoveDir = LVector3.zero;
        SkillAxis = LVector3.zero;
        onSelfMoveDir = Vector3.Zero;
    }

    /// <summary>Lets all keys go, as <see cref="DoClearBattleKeysForServer"/> does, and ends a run too.</summary>
    internal void LetGo()
    {
        DoClearBattleKeysForServer();
        OnBattleKey(BattleKeyType.Move, BattleKeyState.KeyUp);
    }

    /// <summary>
    /// A frame's inputs come true, in their order. A key that doesn't exist has no effect. They may come from any peer, and
    /// speeds are multiplied by a direction, so none counts for more than length 1.
    /// </summary>
    public void ApplyInputs(List<LockstepInput> inputs)
    {
        foreach (LockstepInput input in inputs)
        {
            if (input.key == BattleKeyType.ChangeDir)
                moveDir = Shorten(input.dir);
            else if (input.key == BattleKeyType.SkillAxis)
                skillAxis = Shorten(input.dir);
            else
                OnBattleKeyLocal(input.key, input.state);
            if (input.key == BattleKeyType.Attack)
                HasKeyInHand = input.dir != LVector3.zero;
            if (input.key == BattleKeyType.Skill)
                ApplySkill(input);
        }
    }

    // The simulation itself writes these at once.

    public void OnBattleKeyLocal(BattleKeyType battleKeyType, BattleKeyState battleKeyState)
    {
        SimulatedState.Touch("A key");
        if ((uint)battleKeyType < keyStates.Length)
            keyStates[(int)battleKeyType] = battleKeyState;
    }

    /// <summary>Lets go of the keys. Directions stay, but for the aim of a tap that waited.</summary>
    public void ClearBattleKeys()
    {
        SimulatedState.Touch("A key");
        doClearKeyTimes++;
        if (IsBattleKeyUp(BattleKeyType.Skill))
            skillAxis = LVector3.zero;
        Array.Clear(keyStates);
        onSelfMoveDir = Vector3.Zero;
        LockstepManager.Instance?.DropTaps(this);
    }

    /// <summary>An attack takes the aim that was meant for it. That of a tap which still waits stays for its own skill.</summary>
    internal void BeginAttack()
    {
        CastAxis = LVector3.zero;
        if (IsBattkeKeyInState(BattleKeyType.Skill, BattleKeyState.KeyNone))
            (CastAxis, skillAxis) = (skillAxis, LVector3.zero);
    }

    /// <summary>Forgets a tap that waits, and where it was aimed.</summary>
    internal void DropSkill()
    {
        OnBattleKeyLocal(BattleKeyType.Skill, BattleKeyState.KeyNone);
        skillAxis = LVector3.zero;
    }

    internal void EndAttack() => CastAxis = LVector3.zero;

    public void SetRawMoveDir(LVector3 dir)
    {
        SimulatedState.Touch("A key");
        moveDir = dir;
    }

    public void SetSkillAxis(LVector3 axis)
    {
        SimulatedState.Touch("A key");
        skillAxis = axis;
    }

    /// <summary>Shares the given states from now on; there has to be one for each key.</summary>
    public void SetBattleKeyStates(BattleKeyState[]? states)
    {
        if (states is { Length: < (int)BattleKeyType.KeyCount })
            Log.Warning($"{states.Length} states are too few for the keys of the battle");
        else
            keyStates = states ?? keyStates;
    }

    public BattleKeyState[] GetBattleKeyStates() => keyStates;

    public BattleKeyState GetBattleKeyState(bool isPressed) =>
        isPressed ? BattleKeyState.KeyDown : BattleKeyState.KeyUp;

    public bool IsBattleKeyDown(BattleKeyType battleKey) => IsBattkeKeyInState(battleKey, BattleKeyState.KeyDown);

    public bool IsBattleKeyUp(BattleKeyType battleKey) => IsBattkeKeyInState(battleKey, BattleKeyState.KeyUp);

    public bool IsBattkeKeyInState(BattleKeyType battleKey, BattleKeyState keyState) =>
        (uint)battleKey < keyStates.Length && keyStates[(int)battleKey] == keyState;

    public bool IsDirectionArrowDown() => IsBattleKeyDown(BattleKeyType.Move);

    /// <summary>Adds what clients compare to find where they parted.</summary>
    public void Dump(JsonObject j)
    {
        j["inputs"] = string.Join('|', keyStates);
        j["inputs.dir.x"] = moveDir._x;
        j["inputs.dir.z"] = moveDir._z;
        j["doClearKeyTimes"] = doClearKeyTimes;
    }

    private static LVector3 Shorten(LVector3 dir)
    {
        while (!HasSquare(dir._x) || !HasSquare(dir._y) || !HasSquare(dir._z))
            dir = LVector3.FromRaw(dir._x >> 1, dir._y >> 1, dir._z >> 1);
        return dir.magnitude > longestDirection ? dir.normalized : dir;
    }

    /// <summary>Three such squares can be added without an overflow.</summary>
    private static bool HasSquare(long value) => value is > -(1L << 30) and < 1L << 30;

    /// <summary>Who takes the skill back takes its aim back, too.</summary>
    private void ApplySkill(LockstepInput input)
    {
        SkillSlot = System.Math.Clamp(input.dir.x.ToInt(), 0, LastSkillSlot);
        if (input.state == BattleKeyState.KeyNone)
            skillAxis = LVector3.zero;
    }

    private static bool HasKeyForReach() =>
        RoomStatic.GetSelfPlayer()?.GetCurrentInteractiveObject() is { IsLocked: true } item && item.HasKey();

    private static void Ask(BattleKeyType key, LVector3 current, LVector3 wanted)
    {
        if (wanted != current)
            LockstepManager.Instance?.AddInput(key, BattleKeyState.KeyNone, wanted);
    }
}
