/*
 * Checks that the simulation reports changes made between its steps when a stage is shared,
 * replayed or recorded, and stays silent otherwise. MakeAllChanges applies the whole table of
 * changes at four moments: after the stage start, within a step through OnRoomStep, after that
 * step, and after the stage has ended. Only the third may be reported, because there the state
 * could drift from what others compute.
 */
using System.Runtime.CompilerServices;
using Engine;
using Lockstep;
using Lockstep.Math;
using StatusEffectNameSpace;

/// <summary>Changes of the simulation outside its steps, which other clients wouldn't make in the same step.</summary>
public class BetweenStepsTests : LoopTest
{
    private static readonly RoomMembers<FightableCharacter> members = new();

    /// <summary>
    /// What is the text a report has before " was". Some appear more than once because several
    /// calls lead to the same report, so the test compares distinct names. Each change must be
    /// repeatable, as the table runs several times on one fighter.
    /// </summary>
    private static readonly (string What, Action<FightableCharacter, InputManager> Change)[] changes =
    [
        ("The chance", static (_, _) => UtilEx.RandomRange(0, 2)),
        ("A place", static (fighter, _) => fighter.transform3D.position = LVector3.one),
        ("A place", static (fighter, _) => fighter.transform3D.Translate(LVector3.one)),
        ("A direction", static (fighter, _) => fighter.transform3D.LookAt(LVector3.one)),
        ("A scale", static (fighter, _) => fighter.transform3D.scale = LVector3.one),
        ("A body", static (fighter, _) => fighter.EnableCollider(true)),
        ("A presence", static (fighter, _) => SwitchOffAndOn(fighter)),
        ("A timer", static (_, _) => TimeInfoManager.StartLTimer(1, 0, static () => { })),
        ("A member", static (fighter, _) => members.Add(fighter)),
        ("A lock", static (fighter, _) => fighter.LockCharacter(true)),
        ("HP", static (fighter, _) => fighter.curHP = 5),
        ("A key", static (_, keys) => keys.ClearBattleKeys()),
        (
            "An effect",
            static (fighter, _) => fighter.statusController!.AddStatus(fighter.GetComponent<StatusEffect>(), null, null)
        ),
    ];

    private readonly FightableCharacter fighter;

    public BetweenStepsTests()
    {
        // The entry for effects needs both components on the fighter's object.
        var item = new SceneObject("Fighter");
        item.AddComponent<StatusController>();
        item.AddComponent<StatusEffect>();
        fighter = item.AddComponent<Monster>();
    }

    [Theory]
    [InlineData(true, false, false, true)]
    [InlineData(false, true, false, true)]
    [InlineData(false, false, true, true)]
    [InlineData(false, false, false, false)]
    public void They_are_errors_with_their_callers_where_somebody_else_simulates_the_same(
        bool isShared,
        bool isReplay,
        bool isRecorded,
        bool isWatched
    )
    {
        Loop.saveInputsToLog = isRecorded;
        // A second player is what makes the stage a shared one.
        if (isShared)
            Players[2] = new();
        Loop.isReplay = isReplay;
        // The replay may be empty, but it is written before the stage starts.
        if (isReplay)
            File.WriteAllText(Loop.replayFile, "");
        Loop.OnStageStart();
        // Allowed even when watched: the first step hasn't run yet. The default frame then makes
        // the same changes from within a step, and neither may log anything.
        MakeAllChanges();
        Loop.ExecuteOneDefaultFrame();
        Assert.Empty(Logged);
        MakeAllChanges();
        string[] reports = [.. Logged.Select(static entry => entry.Text)];
        if (isWatched)
        {
            Assert.Equal(
                changes.Select(static change => change.What).Distinct().Order(),
                reports.Select(static report => report.Split(" was")[0]).Distinct().Order()
            );
            // A report must contain the name of the calling method, so that the place of the
            // change can be found.
            Assert.All(reports, static report => Assert.True(report.Contains(nameof(MakeAllChanges)), report));
        }
        else
            Assert.Empty(reports);
        Logged.Clear();
        Loop.OnStageCompleted();
        // With the stage over, the same changes are free again.
        MakeAllChanges();
        Assert.Empty(Logged);
    }

    protected override void OnRoomStep() => MakeAllChanges();

    private static void SwitchOffAndOn(FightableCharacter fighter)
    {
        // Ends with the object active, so later entries and further runs find the fighter as
        // before.
        fighter.SceneObject.SetActive(false);
        fighter.SceneObject.SetActive(true);
    }

    [MethodImpl(MethodImplOptions.NoInlining)] // Reports must name it as a caller.
    private void MakeAllChanges()
    {
        foreach ((_, Action<FightableCharacter, InputManager> change) in changes)
            change(fighter, Inputs);
    }
}
