/*
 * Builds a Markdown page from the source code and hands it to WrittenPage.Check under the name of
 * docs/scripts.md. The text grows in one StringBuilder: the introduction, a table for each topic
 * of ScriptTypes with rows from CodeSummaries, then the events, which regular expressions find in
 * the C# sources. The order of the appends is the order of the page, so a heading has to come
 * before its rows. Two further tests run what the introduction promises: its Lua example in a real
 * stage, and counting the game's lists from 0.
 */
using System.Text;
using System.Text.RegularExpressions;
using KvPackSystem;

/// <summary>Keeps docs/scripts.md, the list of what scripts can call and hear, in line with the code.</summary>
public sealed partial class ScriptsPageTests() : StageTest("Glade")
{
    /// <summary>
    /// Goes both into the page and into the script of The_example_works, so what readers copy is
    /// what the test runs. It needs hero and Supplies from the code around it. The test relies on
    /// its printed texts, the Haste effect, the dialogue and the delay of two seconds, so a change
    /// here needs one there.
    /// </summary>
    private const string Example = """
        -- "hero" is who plays here. His name, gold and victories: require("Server").player()
        MessengerLuaHelper.AddListener("OnMonsterDead", 3, function(_, spawner, killer, record)
            print("Monster " .. record.monsterID .. " fell, by the player: " .. tostring(killer == hero))
            if killer then
                CharacterHelper.AddBuffToCharacter(killer.SceneObject, "Haste", 1, true) -- with the values of tables/StatusEffects.lua
            end
        end, Supplies)
        MessengerLuaHelper.AddListener("OnPlayerDead", 1, function(_, player)
            print("Player " .. player.playerID .. " fell")
        end, Supplies)

        SimulatedWork.InStepAfter(hero, 2, function() -- two seconds later
            CharacterHelper.OpenDialogue3DWithText(hero.playerID, "GLADE_HUNGRY", false)
        end)
        """;

    /// <summary>
    /// Can be a constant only because Example is one too. Braces in this text open an
    /// interpolation, so a literal brace would need doubling.
    /// </summary>
    private const string Introduction = $"""
        # What scripts can call and hear

        Scripts are Lua 5.1, in `content/lua/scripts`. They call the public members of the types below, by the names given here: static
        ones with a dot, those of an object with a colon, `hero:Kill(false)`. The game tells them what happens by [events](#events). To
        try it, put this into the function that `stages/Glade.lua` passes to `arrive`, which is called when the player's hero is there:

        ```lua
        {Example}
        ```

        The number is that of the event's arguments. The last argument, here `Supplies`, comes first when the function is called, and all
        listeners of `Supplies` end with the stage. In a shared fight every client runs the same scripts, and `hero` is another player on
        each: so what changes the fight is for whom the event names, here `killer`. [content.md](content.md) tells where scripts belong,
        [panels.md](panels.md) how they make panels.

        The game's lists begin at 0 and have a `Count`: `for i = 0, list.Count - 1 do`. Lua's `ipairs` refuses them.

        Each name leads to the code, where the members are. Where to look first:

        - `RoomStatic`: the fight, who takes part, the objects of the scene, victory and defeat
        - `CharacterHelper`: what characters do and have, from HP and effects to speech, in a file for each topic
        - `LuaFunctionHelper`: functions that a stage defines and the game calls
        - `SimulatedWork`: what happens some seconds later
        - `UILuaHelper` and `Tarvex.LuaHelper`: panels

        This page comes from the code's summaries: change them there, then run the test `ScriptsPage`, which writes it anew.

        """;

    private readonly CodeSummaries summaries = new(Sources.PathOf("src"));
    /// <summary>
    /// xUnit makes a new instance of the class for each test, so the page starts from the bare
    /// introduction whenever it is built.
    /// </summary>
    private readonly StringBuilder text = new(Introduction);

    [Fact]
    public void The_page_says_what_the_code_says()
    {
        // The topics and the types in them keep the order of ScriptTypes.Topics, so moving an
        // entry there moves it on the page.
        foreach ((string title, Type[] types) in ScriptTypes.Topics)
        {
            // The empty line in front ends the table before it. Without it, Markdown would take
            // the heading's line for part of that table.
            text.Append($"\n## {title}\n\n| type | |\n| --- | --- |\n");
            foreach (Type type in types)
                AddType(type);
        }
        AddEvents();
        // The text is compared as a whole, so this comes after the last append.
        WrittenPage.Check("docs/scripts.md", text.ToString());
    }

    [Fact]
    public void The_example_works()
    {
        // Puts a wrapper in the place of the module stages.Arrival, because require hands out what
        // package.loaded holds. The wrapper calls the real arrive, lets the stage's own callback
        // go first and then runs the example, which finds hero as the parameter and Supplies as a
        // local.
        string script = $$"""
            local arrive, Supplies = require "stages.Arrival", require "stages.Supplies"
            package.loaded["stages.Arrival"] = function(stage, stageID, callback)
                arrive(stage, stageID, function(hero)
                    callback(hero)
                    {{Example}}
                end)
            end
            """;
        LuaManager.Instance!.DoString(script, "example.lua");
        // The stage has to start again after the script has run, or it would go on with the arrive
        // that it got before.
        World.FindFirst<ScriptedStage>()!.PlayAgain();
        World.Run(seconds: 0.5f);
        Monster monster = World.FindAll<Monster>()[0];
        // Takes exactly the HP that are left and names Self as the one who did it. So the
        // example's listener gets a killer equal to hero, prints "true" and gives him Haste.
        monster.ChangeHP(-monster.curHP, Self, 0, null, false, 0);
        Assert.NotNull(Self.statusController!.GetStatusEffect("Haste"));
        // With the half second before, three seconds have passed since the restart, enough for the
        // example's delay of two.
        World.Run(seconds: 2.5f);
        Assert.Contains(World.FindAll<Engine.Label>(), static label => label.Text.StartsWith("You are weak!"));
        // Comes last, since the dialogue and the effect are checked on a living hero. His death
        // sets off the example's second listener.
        Self.Kill(ignoreDeadState: false);
        string[] said = [.. Logged.Select(static entry => entry.Text)];
        Assert.Contains(said, line => line.Contains($"Monster {monster.monsterID} fell, by the player: true"));
        Assert.Contains(said, static line => line.Contains("Player 1 fell"));
    }

    [Fact]
    public void Lists_of_the_game_are_counted_from_0()
    {
        // The loop returns in its first pass, so the result is list[0]. An empty list would give
        // nil.
        const string First =
            "local list = RoomStatic.GetFightableCharacters() for i = 0, list.Count - 1 do return list[i] end";
        // Same instead of Equal: Lua has to give back the very object that C# holds, not a copy.
        Assert.Same(RoomStatic.GetFightableCharacters()[0], LuaManager.Instance!.DoString<object>(First, "test.lua"));
        // In Lua 5.1 ipairs takes only a table, and the list is an object of the game. The
        // introduction warns of this error.
        Assert.Throws<Lua.LuaException>(() =>
            LuaManager.Instance.DoString("ipairs(RoomStatic.GetFightableCharacters())", "test.lua")
        );
    }

    /// <summary>
    /// Adds one row. Where the source has no summary, an enum shows its names instead, a type
    /// without a path is called one of .NET, and any other keeps an empty cell.
    /// </summary>
    private void AddType(Type type)
    {
        // Reflection joins a nested type to its outer one with a plus, where scripts write a dot:
        // Outer+Inner becomes Outer.Inner.
        string name = type.FullName!.Replace('+', '.');
        (string? path, string summary) = summaries.Describe(type);
        // The page lies in docs, so a path such as src/A.cs needs a step up to be found from
        // there.
        string link = path == null ? $"`{name}`" : $"[`{name}`](../{path})";
        if (summary == "")
            summary =
                type.IsEnum ? string.Join(", ", Enum.GetNames(type))
                : path == null ? "A type of .NET."
                : "";
        text.Append($"| {link} | {summary} |\n");
    }

    /// <summary>
    /// Sorts the declared events by how the client's code uses them: 0 if it broadcasts them, 1 if
    /// it only mentions them, 2 if it does neither. The code is searched as text, so a mention in a
    /// comment counts as well.
    /// </summary>
    private void AddEvents()
    {
        string code = string.Concat(
            Directory
                .EnumerateFiles(Sources.PathOf("src/Client"), "*.cs", SearchOption.AllDirectories)
                .Select(File.ReadAllText)
        );
        // Holds the constants' identifiers, not the texts that they stand for. The set of used
        // ones includes these too, which is why told is asked first below.
        HashSet<string> told = [.. Told().Matches(code).Select(static match => match.Groups[1].Value)];
        HashSet<string> used = [.. Used().Matches(code).Select(static match => match.Groups[1].Value)];
        // Constants with different identifiers may share one text, which scripts see as a single
        // event. Sorting by kind before DistinctBy keeps the most telling one: if one of two is
        // broadcast and the other unused, the name appears once, under kind 0. OrderBy is stable,
        // so within a kind the order of declaration remains.
        ILookup<int, Match> events = Event()
            .Matches(File.ReadAllText(Sources.PathOf("src/Client/Core/Events/MessengerEvents.cs")))
            .Select(match =>
                (
                    match,
                    Kind: told.Contains(match.Groups["id"].Value) ? 0
                    : used.Contains(match.Groups["id"].Value) ? 1
                    : 2
                )
            )
            .OrderBy(static each => each.Kind)
            .DistinctBy(static each => each.match.Groups["name"].Value)
            .ToLookup(static each => each.Kind, static each => each.match);
        text.Append("\n## Events\n\nWhat the game tells:\n\n");
        AddRows(events[0]);
        text.Append("\nWhat scripts tell, with `MessengerLuaHelper.Broadcast`, and the game hears as well:\n\n");
        AddRows(events[1]);
        text.Append("\nNames for scripts and scenes alone: ");
        // These get no table, so an arguments comment at such a constant does not reach the page.
        // A kind without events gives an empty sequence, not an error.
        text.AppendJoin(", ", events[2].Select(static match => $"`{match.Groups["name"]}`")).Append(".\n");
    }

    private void AddRows(IEnumerable<Match> events)
    {
        text.Append("| event | its arguments |\n| --- | --- |\n");
        // An event without a comment behind its declaration gets an empty second cell, since a
        // group that took no part in the match prints as nothing.
        foreach (Match match in events)
            text.Append($"| `{match.Groups["name"]}` | {match.Groups["arguments"]} |\n");
    }

    /// <summary>
    /// The event has to be the first argument, right after the bracket. The \s* also crosses line
    /// ends, so a call broken after its bracket is found.
    /// </summary>
    [GeneratedRegex(@"Broadcast\(\s*MessengerEvents\.(\w+)")]
    private static partial Regex Told();

    [GeneratedRegex(@"MessengerEvents\.(\w+)")]
    private static partial Regex Used();

    /// <summary>
    /// Reads a declaration such as const string DEAD = "OnDead"; // who died into the id DEAD, the
    /// name OnDead and the arguments "who died". The comment has to follow on the same line, one
    /// space after the semicolon.
    /// </summary>
    [GeneratedRegex(@"const string (?<id>\w+) = ""(?<name>\w+)"";(?: // (?<arguments>[^\n]*))?")]
    private static partial Regex Event();
}
