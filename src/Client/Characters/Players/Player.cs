using System.Text;
using Engine;
using Lockstep;
using Lockstep.Math;
using Lua;

/// <summary>
/// A character that a person or a robot plays. What it does is divided among the classes beside this one. They read and
/// change values through the members here.
/// </summary>
public partial class Player : FightableCharacter
{
    public delegate void SelfHPRatioDelegate(float ratio);

    /// <summary>What scripts say of a player when his life begins.</summary>
    public class InitOptions
    {
        public bool isInTutorial;

        public void From(TableHandle lt) => isInTutorial = lt.GetBooleanLoosely("isInTutorial");
    }

    public Player()
    {
        skills = new(this);
        aim = new(this);
        vitality = new(this);
        pickups = new(this);
        cloak = new(this);
        robot = new(this);
        faction = (int)FactionEnum.PlayerA;
    }

    [NotData]
    public PlayerData playerData { get; set; } = new();

    public InitOptions initOptions { get; } = new();

    public int playerID => playerData.playerID;

    /// <summary>The player's keys and directions, as set by a person or by the simulation.</summary>
    public InputManager InputManager { get; private set; } = new();

    /// <summary>Null for a player that always looks the same.</summary>
    public CharacterCustomization? customization { get; private set; }

    /// <summary>Whether the move keys move the player.</summary>
    public bool movable { get; private set; }

    [NotData]
    public int comboCount { get; set; }

    /// <summary>The player on this machine.</summary>
    public bool isSelf => RoomStatic.IsSelfPlayer(this);

    public bool resourceCacheable => isSelf || playerData.resourceCacheable;

    public override bool isBuilding => base.isBuilding || customization?.isBuilding == true;

    public override int effectRepositoryFlag => base.effectRepositoryFlag | (int)StatusEffectRepositoryFlag.Player;

    public void SetLuaData(TableHandle? data) => playerData.SetLuaData(data);

    /// <summary>Takes new values in the middle of a life.</summary>
    public void UpdatePlayerData(TableHandle data)
    {
        playerData.RefreshData(data);
        Messenger.Broadcast(MessengerEvents.ON_CHARACTER_MAXHP_CHANGED, this, maxHP);
        BroadcasHPFloatingText(HPChangeArgs.Make(HPChangeEffect.None, HPChangeValueType.PlayerSP, 0));
    }

    public bool IsValidPlayer() => playerID > 0;

    /// <summary>Whether its data say that it is a robot, whoever plays it at the moment.</summary>
    public bool IsRobot() => playerData.aiEnabled;

    public bool IsSelfMoving() => movable && InputManager.IsDirectionArrowDown();

    public override void SetMovable(bool movable) => this.movable = movable;

    /// <summary>
    /// Moves the player in the direction of its move keys. During an attack that keeps its direction, the player
    /// doesn't turn.
    /// </summary>
    public void MovePlayer()
    {
        if (!IsSelfMoving())
            return;
        ResetMoveSpeed();
        if (!isAttacking)
            moveAgent?.LookTo(InputManager.MoveDir);
        moveAgent?.MovePast(InputManager.MoveDir * (movementSpeed * LockstepManager.DeltaTime));
    }

    public void ResetMoveSpeed() => movementSpeed = GetAdjustedMoveSpeed(playerData.moveSpeed);

    /// <param name="moveSpeed">Without effect: a player has one speed, whatever the state asks for.</param>
    public override LFloat GetAdjustedMoveSpeed(LFloat moveSpeed) => base.GetAdjustedMoveSpeed(playerData.moveSpeed);

    /// <summary>Jumps to a point that has ground below it.</summary>
    public void SetPositionSafe(LVector3 position) => moveAgent?.Teleport(position);

    /// <summary>Null for a player that can't walk by itself.</summary>
    public PlayerMoveToState? GetMoveToState() => GetStateByName("MoveTo") as PlayerMoveToState;

    public void EnableMainWeapon(bool enabled) => customization?.EnableMainWeapon(enabled);

    /// <summary>The resources that had to be loaded; null for a player that always looks the same.</summary>
    public KvPackSystem.Resource[]? SetupComstomization(CustomizationConfig config, Action? onCompleted)
    {
        if (customization == null)
        {
            Guard.Tell(onCompleted);
            return null;
        }
        // Callbacks add up: if another set-up replaces this one, both callbacks run at the end of that.
        customization.onSetupCompleted += onCompleted;
        return customization.Setup(config);
    }

    /// <summary>Called when all equipment has been loaded and attached. Then it runs the callback.</summary>
    public void OnBuildCompleted(Action callback)
    {
        OnLooksChanged();
        Guard.Tell(callback);
    }

    /// <summary>Runs the common part of all characters first, then equipment, keys and cooldowns.</summary>
    public override void OnFixedUpdate()
    {
        base.OnFixedUpdate();
        if (!HasTurn)
            return;
        customization?.DoUpdate();
        CheckPressPropSkillKey();
        if (locked || isDead)
            return;
        if (IsValidPlayer())
            cooldown.OnFixedUpdate();
        MovePlayer();
    }

    public void CheckPressPropSkillKey()
    {
        if (!InputManager.IsBattleKeyDown(BattleKeyType.PropSkill))
            return;
        UsePropSkill();
        // OnBattleKey always sends the input for the player on this machine. Other clients release the keys of their
        // own players.
        if (isSelf)
            InputManager.OnBattleKey(BattleKeyType.PropSkill, BattleKeyState.KeyNone);
    }

    public override void LockCharacter(bool isLocked)
    {
        base.LockCharacter(isLocked);
        if (!isLocked)
            robotAI.OrNone()?.OnUnlocked();
    }

    public override void LockCharacterAI(bool isLocked)
    {
        base.LockCharacterAI(isLocked);
        if (!isLocked)
            return;
        InputManager.LetGoLocal();
        // While he is locked, no trigger would end the run.
        if (GetCurrentState() is RunState)
            ChangeToIdleState(force: false);
    }

    public override void Dump(JsonObject s)
    {
        base.Dump(s);
        if (!IsAIOn)
            InputManager.Dump(s);
        s["canMove"] = IsSelfMoving();
        s["movable"] = movable;
        moveAgent?.Dump(s);
    }

    public override void DumpBuffer(StringBuilder sb)
    {
        base.DumpBuffer(sb);
        sb.Append($"moveDown {InputManager.IsDirectionArrowDown()} ");
        sb.Append($"Attack {InputManager.IsBattleKeyDown(BattleKeyType.Attack)} ");
        sb.Append($"Skill {InputManager.IsBattleKeyDown(BattleKeyType.Skill)} ");
        sb.Append($"m {movable} lc {aim.TakeLastDecision()} ");
    }
}
