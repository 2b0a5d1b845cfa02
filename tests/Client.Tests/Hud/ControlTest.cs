/*
 * Prepares a duel in which tests lean the sticks on the screen and then read which inputs reached
 * the battle. The constructor loads the skills, fills the player's skill cache, creates the
 * controls, adds the player and begins the battle, in this order. A derived test drives time with
 * Hold or Run and finally calls EndAndTellInputs, which ends the battle and turns its replay file
 * into a short text to compare. That call comes last, as it completes the stage.
 */
using Engine;
using Lockstep;

/// <summary>A player with one attack, one skill with a cooldown of 4 s, and the sticks on the screen.</summary>
public abstract class ControlTest : DuelTest
{
    private readonly string record = Path.GetTempFileName();

    protected Player Player { get; }
    protected PlayerController Controls { get; }
    protected UIJoystickMove Move => Controls.curMoveJoystick!;
    protected UIJoystickSkill Skill => Controls.curSkillJoystick!;
    protected UIJoystickAttack Attack => Controls.curAttackJoystick!;

    /// <summary>
    /// The skill text is put into the JSON of the state Aimed after a comma, so it must be one or
    /// more JSON properties. With two dollar signs, single braces are literal and double ones
    /// insert a value.
    /// </summary>
    protected ControlTest(string skill = "")
        : base(states: $$""", "AttackStateEx Aimed": { "name": "Aimed", "animationStates": ["/Move"], {{skill}} }""")
    {
        Load(
            SkillDataManager.InitBasicData,
            "{ { skillID = 1, stateName = 'Attack01' }, { skillID = 2, stateName = 'Aimed' } }"
        );
        // A cdTime of 40000 stands for the cooldown of 4 s, so 10000 make one second.
        Load(
            SkillDataManager.InitInitiativeData,
            "{ { skillID = 1, level = 1, efficiencies = {} }, { skillID = 2, level = 1, efficiencies = {}, cdTime = 40000 } }"
        );
        SkillDataManager.InitPlayerSkillCache(
            Self,
            Table(
                "{ skillIDs = { { skillID = 2, level = 1 } }, attackIDs = { { skillID = 1, level = 1, isAttack = true } } }"
            )
        );
        Controls = Template.Read(World, Sticks, "Controls").Copy().GetComponent<PlayerController>()!;
        Player = Add(Self, data: "skillIDs = { 2 }");
        // The file and the flag are set before the battle begins, so the record covers it from the
        // first step.
        Loop.replayFile = record;
        Loop.saveInputsToLog = true;
        Begin();
    }

    public override void Dispose()
    {
        // The base class shuts the battle down before the file that it records to is deleted.
        base.Dispose();
        File.Delete(record);
    }

    /// <summary>Holds a stick for some time while the battle runs.</summary>
    protected void Hold(UIJoystick stick, Vector2 axis, float seconds)
    {
        stick.Lean(axis);
        Run(seconds);
    }

    /// <summary>Runs the game with three frames per step.</summary>
    protected void Run(float seconds)
    {
        // Rounding absorbs float errors: a quotient of 3.0000002 would otherwise run a fourth
        // step.
        for (int step = 0; step < MathF.Round(seconds / Clock.FixedDelta); step++)
        {
            World.Run(Clock.FixedDelta - 0.001f);
            Step();
        }
    }

    /// <summary>Ends the battle and returns its recorded inputs, separated by step.</summary>
    protected string EndAndTellInputs()
    {
        // Two more steps let the last inputs get into the record before the stage is completed and
        // the file is read.
        Step(2);
        Loop.OnStageCompleted();
        var steps = new List<string>();
        foreach (string line in File.ReadLines(record))
        {
            var frame = new LockstepFrame();
            frame.FromJson((JsonObject)JsonText.Parse(line)!);
            // Steps without inputs are left out, so the result tells the order of inputs but not
            // the time between them.
            if (frame.GetInputs(0) is { Count: > 0 } inputs)
                steps.Add(string.Join(", ", inputs.Select(Tell)));
        }
        return string.Join("; ", steps);
    }

    /// <summary>
    /// Directions are told by x and z, other keys by their state. Inputs of one step are joined by
    /// commas and steps by semicolons.
    /// </summary>
    private static string Tell(LockstepInput input) =>
        input.key is BattleKeyType.ChangeDir or BattleKeyType.SkillAxis
            ? $"{input.key} {input.dir._x} {input.dir._z}"
            : $"{input.key} {input.state}";

    /// <summary>
    /// The components find their parts by paths relative to their own object, such as ./Base/Thumb,
    /// so children can't be renamed without changing these.
    /// </summary>
    private const string Sticks = """
        {
          "layer": "UI",
          "components": { "PlayerController": {} },
          "children": [
            { "name": "Move", "components": { "UIJoystickMove": { "joystick": "./Base", "thumb": "./Base/Thumb", "joystickRadius": 0.25 } },
              "children": [{ "name": "Base", "children": [{ "name": "Thumb" }] }] },
            { "name": "Skill", "components": { "UIJoystickSkill": { "joystick": "./Base", "thumb": "./Base/Thumb", "joystickRadius": 0.25 } },
              "children": [{ "name": "Base", "children": [{ "name": "Thumb" }] }, { "name": "CDMask", "components": { "Sprite": {} } }, { "name": "CDText", "components": { "Label": {} } }] },
            { "name": "Attack", "components": { "UIJoystickAttack": { "joystick": "./Base", "thumb": "./Base/Thumb" } },
              "children": [{ "name": "Base", "children": [{ "name": "Thumb" }] }] }
          ]
        }
        """;
}
