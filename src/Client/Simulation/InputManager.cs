using Engine;
using Lockstep;
using Lockstep.Math;

/// <summary>
/// The keys and directions of one player in the simulation. Controls only request changes, which take effect when the
/// frame that contains them is simulated.
/// </summary>
public partial class InputManager
{
    private const int LastSkillSlot = 2;

    /// <summary>Allows for rounding of directions with length 1.</summary>
    private static readonly LFloat longestDirection = LFloat.one + LFloat.EN1;

    private BattleKeyState[] keyStates = new BattleKeyState[(int)BattleKeyType.KeyCount];
    private LVector3 moveDir;
    private LVector3 skillAxis;
    private int doClearKeyTimes = 1;

    /// <summary>Sent with the attack key and its release: not zero if the player can open a lock.</summary>
    private LVector3 attackMark;

    /// <summary>The joystick's position, from -1 to 1, for display only.</summary>
    public Vector2 moveAxis { get; set; }

    /// <summary>The joystick's direction in the world, for display only.</summary>
    public Vector3 onSelfMoveDir { get; set; }

    /// <summary>Setting it requests a change, unless the direction is the current one.</summary>
    public LVector3 MoveDir
    {
        get => moveDir;
        set => Ask(BattleKeyType.ChangeDir, moveDir, value);
    }

    /// <summary>Setting it requests a change, unless the direction is the current one.</summary>
    public LVector3 SkillAxis
    {
        get => skillAxis;
        set => Ask(BattleKeyType.SkillAxis, skillAxis, value);
    }

    public LVector3 SkillDir => skillAxis.normalized;

    /// <summary>The aim of the running attack; zero without an aim, and between attacks.</summary>
    internal LVector3 CastAxis { get; private set; }

    internal LVector3 CastDir => CastAxis.normalized;

    /// <summary>
    /// The index of the skill to which the skill key refers. Sent with the key instead of a direction.
    /// </summary>
    public int SkillSlot { get; private set; }

    /// <summary>
    /// Whether the attack key was pressed near a locked object by a player who has the key for it; without it, the
    /// press is an attack. Opens only one lock per press.
    /// </summary>
    public bool HasKeyInHand { get; internal set; }

    /// <summary>Whether the player presses any key, such as for running.</summary>
    internal bool IsAnyKeyDown => Array.IndexOf(keyStates, BattleKeyState.KeyDown) >= 0;

    /// <summary>Requests a key's state, always for the player on this machine.</summary>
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

    /// <summary>Requests that a key is pressed and released.</summary>
    public void TapBattleKey(BattleKeyType battleKeyType)
    {
        OnBattleKey(battleKeyType, BattleKeyState.KeyDown);
        OnBattleKey(battleKeyType, BattleKeyState.KeyUp);
    }

    /// <summary>Requests the skill key's state for one of the player's skills.</summary>
    public void OnSkillKey(int slot, BattleKeyState state) =>
        LockstepManager.Instance?.AddInput(BattleKeyType.Skill, state, new(slot, 0, 0));

    /// <summary>Requests the release of all keys and directions.</summary>
    public void DoClearBattleKeysForServer()
    {
        for (var key = BattleKeyType.Attack; key < BattleKeyType.KeyCount; key++)
            OnBattleKey(key, BattleKeyState.KeyNone);
        MoveDir = LVector3.zero;
        SkillAxis = LVector3.zero;
        onSelfMoveDir = Vector3.Zero;
    }

    /// <summary>Releases all keys like <see cref="DoClearBattleKeysForServer"/>, and also ends a run.</summary>
    internal void LetGo()
    {
        DoClearBattleKeysForServer();
        OnBattleKey(BattleKeyType.Move, BattleKeyState.KeyUp);
    }

    /// <summary>
    /// Applies a frame's inputs in their order. Unknown keys are ignored. Directions are limited to length 1, since
    /// speeds are multiplied by them and the inputs may come from any peer.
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

    // The following methods change the state at once. Only the simulation may call them.

    public void OnBattleKeyLocal(BattleKeyType battleKeyType, BattleKeyState battleKeyState)
    {
        SimulatedState.Touch("A key");
        if ((uint)battleKeyType < keyStates.Length)
            keyStates[(int)battleKeyType] = battleKeyState;
    }

    /// <summary>Releases the keys. Directions remain, except for the aim of a waiting skill tap.</summary>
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

    /// <summary>Releases the keys like <see cref="ClearBattleKeys"/>, and also ends a run.</summary>
    internal void LetGoLocal()
    {
        ClearBattleKeys();
        OnBattleKeyLocal(BattleKeyType.Move, BattleKeyState.KeyUp);
    }

    /// <summary>
    /// Moves the current aim to the starting attack, unless it belongs to a skill tap that hasn't been executed yet.
    /// </summary>
    internal void BeginAttack()
    {
        CastAxis = LVector3.zero;
        if (IsBattkeKeyInState(BattleKeyType.Skill, BattleKeyState.KeyNone))
            (CastAxis, skillAxis) = (skillAxis, LVector3.zero);
    }

    /// <summary>Discards a skill tap that hasn't been executed yet, and its aim.</summary>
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

    /// <summary>Uses the given array from now on, without copying it. It needs an element for each key.</summary>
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

    /// <summary>Adds the values that are compared between clients to find where they went out of sync.</summary>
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

    /// <summary>Whether the value is small enough that three squares can be added without overflow.</summary>
    private static bool HasSquare(long value) => value is > -(1L << 30) and < 1L << 30;

    /// <summary>Sets the skill's index. If the skill is cancelled, its aim is cleared, too.</summary>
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
