/*
 * Runs a brawl in which a defeated fighter is replaced by a new one from the same template.
 * OnStart spawns the figures and records each with its template in `present`; OnFixedUpdate looks
 * there for fighters that have been dead long enough. OnFrame works apart from that: it turns the
 * keyboard into battle keys for the player's input and refreshes the dump.
 */
using Engine;
using Lockstep;
using Lockstep.Math;

/// <summary>A walled yard in which all figures shove each other. Defeated ones return after a while.</summary>
public class ScuffleRoom : SoloRoom
{
    private const string PoolName = "Monster";

    private static readonly LFloat restTime = 2.5f;

    private readonly MoveWish wish = new();
    /// <summary>
    /// A fighter keeps its index and its network ID when it is replaced, so the order of the dump
    /// stays the same.
    /// </summary>
    private readonly List<(FightableCharacter Fighter, SceneObject Template)> present = [];

    /// <summary>Templates of the figures; each takes part once.</summary>
    public SceneObject[] figures = [];

    /// <summary>The distance from the middle at which figures enter.</summary>
    public LFloat ring = 4;

    /// <summary>Shows the state of all fighters that clients compare.</summary>
    public Label? dump;

    public override void OnFixedUpdate()
    {
        base.OnFixedUpdate();
        // Goes by index because entries are replaced during the loop, which a foreach over the
        // list would not allow.
        for (int i = 0; i < present.Count; i++)
        {
            (FightableCharacter fighter, SceneObject template) = present[i];
            if (fighter.fsm!.currentState is not DeadStateEx state || state.stateTime < restTime)
                continue;
            fighter.Release();
            present[i] = (Enter(template, fighter.networkID), template);
        }
    }

    protected override void OnStart()
    {
        SonantBankLoader.LoadBanks();
        // The count is read before the entry is added, so the IDs run 1, 2, 3 and so on.
        foreach (SceneObject template in figures)
            present.Add((Enter(template, networkID: present.Count + 1), template));
        Stage.Begin(this);
    }

    protected override void OnFrame()
    {
        Vector2 way = wish.Read(SceneObject);
        bool moves = way != Vector2.Zero;
        // Without a direction the last MoveDir is kept, and only the Move key is let go.
        if (moves)
            Inputs.MoveDir = new Vector3(way.x, 0f, way.y).Normalized.ToLVector3();
        Hold(BattleKeyType.Move, moves);
        Hold(BattleKeyType.Attack, World.Input.IsHeld(Key.Space) && World.Ui.LeavesKeysTo(SceneObject));
        Hold(BattleKeyType.Skill, World.Input.IsHeld(Key.LeftShift) && World.Ui.LeavesKeysTo(SceneObject));
        ShowDump();
    }

    private FightableCharacter Enter(SceneObject template, int networkID)
    {
        SceneObject figure = World.Pools.Find(PoolName)!.Spawn(template, default, Quaternion.Identity)!;
        FightableCharacter fighter = figure.GetComponent<FightableCharacter>()!;
        fighter.networkID = networkID;
        fighter.isFloatingCharInfoEnabled = true;
        LVector3 way = MathHelper.LRandomForward();
        fighter.transform3D.position = way * ring;
        fighter.InitController();
        // The figure stands at `way * ring` from the middle, so the opposite direction makes it
        // face the middle.
        fighter.moveAgent!.LookTo(-way);
        AddCharacter(fighter);
        return fighter;
    }

    private void Hold(BattleKeyType key, bool isHeld)
    {
        // Passes on changes only: a key held for 100 frames is reported once when it goes down and
        // once when it is let go.
        if (isHeld != Inputs.IsBattleKeyDown(key))
            Inputs.OnBattleKey(key, Inputs.GetBattleKeyState(isHeld));
    }

    private void ShowDump()
    {
        var text = new System.Text.StringBuilder();
        foreach ((FightableCharacter fighter, _) in present)
        {
            fighter.DumpBuffer(text);
            text.Append('\n');
        }
        dump?.Text = text.ToString();
    }
}
