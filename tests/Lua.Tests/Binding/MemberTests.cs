/*
 * Runs short Lua scripts against the sample types and checks which C# members they reach, how
 * values change on the way, and what a wrong use reports. Run returns a script's results as one
 * comma-separated string, ErrorOf the text of its error. Tests that change State, Binder or Actor
 * must do so before the script that relies on it. The expected texts assume that the script's
 * actor is Ann, with level 3 and spot (3, 4).
 */
using Lua;
using Samples;

public class MemberTests : BindingTest
{
    /// <summary>
    /// A nil for an optional parameter takes its default, so Optional('a', nil, '?') gives a3?.
    /// Join turns true into True and nil into an empty part, hence the dash at the end of
    /// 1-x-True-.
    /// </summary>
    [Theory]
    // Fields, properties, constants and nested enumerations.
    [InlineData("return actor.name, actor.level, actor.Power, actor.isHidden", "Ann, 3, 30, false")]
    [InlineData("actor.speed = 1.5 actor.Title = 'Dr' return actor.speed, actor.Title", "1.5, Dr")]
    [InlineData("Actor.created = 7 return Actor.created, Actor.MaxLevel", "7, 99")]
    [InlineData("actor.stance = Actor.Stance.Guard return actor.stance, Actor.Stance.Idle", "5, 0")]
    [InlineData("actor.money = 2^53 return actor.money == 2^53", "true")]
    [InlineData("return actor.missing, Actor.missing", "nil, nil")]
    // Methods.
    [InlineData("return actor:Add(2, 3), actor:Greet(), Tools.ToText(nil)", "5, I am Ann, null")]
    [InlineData("return Game.Boss():Greet(), Game.Boss():Add(1, 2), actor:Ask(Game.Boss())", "Fear me, 3, Fear me")]
    [InlineData("return Tools.Optional('a'), Tools.Optional('a', nil, '?'), Tools.Optional('a', 1)", "a3!, a3?, a1!")]
    [InlineData("return Tools.Join('-', 1, 'x', true, nil), Tools.Join('-')", "1-x-True-, ")]
    [InlineData("return Tools.Sum(), Tools.Sum(1, 2), Tools.Sum({3, 4}), Tools.Sum(Tools.Numbers())", "0, 3, 7, 60")]
    [InlineData("return Tools.TryParse('12')", "true, 12")]
    [InlineData("return Tools.TryParse('x')", "false, 0")]
    [InlineData("return Tools.Swap(1, 2)", "2, 1")]
    [InlineData("return actor:Distance(Spot(3, 0)), Game.Boss().Title, Game.Boss():Rank()", "4, big, 2")]
    // Objects.
    [InlineData("return Actor('Bob').name, Actor().name", "Bob, nobody")]
    [InlineData("actor.friend = actor return actor.friend == actor, ({[actor] = 1})[actor.friend]", "true, 1")]
    [InlineData("actor.friend = nil return actor.friend", "nil")]
    // Value types are copied, and the script's own copy can be changed.
    [InlineData("local s = actor.spot s.x = 9 return actor.spot, s", "(3, 4), (9, 4)")]
    [InlineData(
        "local s = Spot(1, 2) actor.spot = s s:Move(5) return actor.spot, s, s.Length > 6",
        "(1, 2), (6, 2), true"
    )]
    [InlineData("local s = Spot() local same = Tools.Same(s) s.x = 1 return same, s", "(0, 0), (1, 0)")]
    [InlineData(
        "return Spot(1, 2) + Spot(3, 4), -Spot(1, 2), Spot(1, 2) * 2, 2 * Spot(1, 2)",
        "(4, 6), (-1, -2), (2, 4), (2, 4)"
    )]
    [InlineData(
        "return Spot(1, 2) == Spot(1, 2), Spot(1, 2) ~= Spot(1, 3), Spot(1, 2) < Spot(2, 2)",
        "true, true, true"
    )]
    public void Scripts_use_public_members_by_their_names(string script, string expected)
    {
        // The script runs again below on objects it has already changed, so a row must assign what
        // it reads or leave it as it was.
        Assert.Equal(expected, Run(script));
        Assert.Equal(expected, RunOften(script));
    }

    /// <summary>
    /// The closest form wins: 1 is whole and takes int, while 5000000000 is beyond 2147483647 and
    /// takes double. A numeric string stays a string, a Boss prefers Boss to Actor, and a Spot,
    /// which has no form of its own, falls to object.
    /// </summary>
    [Theory]
    [InlineData("1", "int 1")]
    [InlineData("1.5", "double 1.5")]
    [InlineData("5000000000", "double 5000000000")]
    [InlineData("'12'", "string 12")]
    [InlineData("true", "bool True")]
    [InlineData("actor", "Actor Ann")]
    [InlineData("Game.Boss()", "Boss boss")]
    [InlineData("Spot(1, 2)", "object (1, 2)")]
    [InlineData("function() end", "Action")]
    [InlineData("{}", "table")]
    [InlineData("1, 2", "two ints")]
    [InlineData("'0.5'", "string 0.5")]
    public void A_call_takes_the_overload_that_suits_its_arguments(string arguments, string expected) =>
        Assert.Equal(expected, Run($"return Tools.Pick({arguments})"));

    /// <summary>
    /// One fraction rules out the int form for the whole call, even when it arrives as the text
    /// '0.5'.
    /// </summary>
    [Theory]
    [InlineData("1, 2, 3", "ints")]
    [InlineData("0.5, 2, 3", "floats")]
    [InlineData("'0.5', 2, 3", "floats")]
    public void No_overload_rounds_what_another_one_takes_as_it_is(string arguments, string expected) =>
        Assert.Equal(expected, Run($"return Tools.Mean({arguments})"));

    [Fact]
    public void A_script_function_prefers_a_handle_and_a_delegate_from_C_prefers_a_delegate()
    {
        // The wrapped C# delegate still suits Action<Actor>, so Load takes its delegate form,
        // while a function written in Lua goes to the FunctionHandle form.
        State["loaded"] = Binder.ToScript((Action<Actor>)(_ => { }));
        Assert.Equal("function, delegate", Run("return Tools.Load('a', function() end), Tools.Load('a', loaded)"));
    }

    /// <summary>
    /// Halves round to the even neighbour: 2.5 gives 2 and 3.5 gives 4. 255.4 fits a byte because
    /// it rounds to 255. A string becomes UTF-8 for byte[], so é counts two bytes, yet it is a
    /// single char.
    /// </summary>
    [Theory]
    [InlineData("ToInt(2.5)", "2")]
    [InlineData("ToInt(3.5)", "4")]
    [InlineData("ToInt(-2.5)", "-2")]
    [InlineData("ToInt('12')", "12")]
    [InlineData("ToByte(255.4)", "255")]
    [InlineData("ToText(0.1)", "0.1")]
    [InlineData("ToStance(5)", "5")]
    [InlineData("CountBytes('é')", "2")]
    [InlineData("Maybe(nil)", "nil")]
    [InlineData("Maybe(3)", "3")]
    [InlineData("Initial('', 'é')", "é")]
    [InlineData("TypeName(1)", "Double")]
    [InlineData("TypeName('a')", "String")]
    [InlineData("TypeName({})", "TableHandle")]
    [InlineData("TypeName(print or function() end)", "FunctionHandle")]
    [InlineData("TypeName(actor)", "Actor")]
    public void Values_change_their_form_at_the_border(string call, string expected) =>
        Assert.Equal(expected, Run("return Tools." + call));

    /// <summary>
    /// 2147483648 and 2^63 are one above the largest value of their types. Enums are stricter than
    /// integers: 4.6 is refused, not rounded to 5. With a dot instead of a colon, as in
    /// actor.Add(1, 2), the 1 lands in the place of self and fails the Actor check.
    /// </summary>
    [Theory]
    [InlineData("Tools.ToInt(2147483648)", "bad argument #1 to 'ToInt' (2147483648 is out of range for Int32)")]
    [InlineData("Tools.ToInt(1/0)", "bad argument #1 to 'ToInt' (inf is out of range for Int32)")]
    [InlineData("Tools.ToByte(-1)", "bad argument #1 to 'ToByte' (-1 is out of range for Byte)")]
    [InlineData("Tools.ToLong(2^63)", "bad argument #1 to 'ToLong' (9.2233720368548e+18 is out of range for Int64)")]
    [InlineData("Tools.ToInt({})", "bad argument #1 to 'ToInt' (number expected, got table)")]
    [InlineData("Tools.ToInt()", "bad argument #1 to 'ToInt' (number expected, got no value)")]
    [InlineData("Tools.ToStance(4.6)", "bad argument #1 to 'ToStance' (Stance expected, got 4.6)")]
    [InlineData("actor:Add(1, 2, 3)", "too many arguments (2 expected, got 3)")]
    [InlineData("actor:Ask(Spot())", "bad argument #1 to 'Ask' (Actor expected, got Spot)")]
    [InlineData("actor.Add(1, 2)", "bad argument #1 to 'Add' (Actor expected, got number)")]
    [InlineData("Tools.Load('a', 1)", "no form of 'Load' takes (string, number), only (string name, function loaded)")]
    [InlineData("Tools.Repeat(0, nil)", "bad argument #2 to 'Repeat' (function expected, got nil)")]
    [InlineData("actor:Fail('broken')", "InvalidOperationException: broken")]
    [InlineData("actor.level = 'high'", "bad value for 'level' (number expected, got string)")]
    [InlineData("actor.Power = 1", "'Power' of Actor can't be set")]
    [InlineData("actor.missing = 1", "'missing' of Actor can't be set")]
    [InlineData("Actor.level = 1", "'level' belongs to each Actor, not to the class")]
    [InlineData("Tools()", "no form of 'Tools' takes ()")]
    public void A_wrong_use_is_a_script_error_with_its_line(string script, string expected)
    {
        Assert.Equal("test.lua:2: " + expected, ErrorOf("\n" + script));
        // A refused assignment such as actor.level = 'high' must leave the field untouched.
        Assert.Equal(3, Actor.level);
    }

    [Fact]
    public void Scripts_cannot_leave_the_registered_types()
    {
        // Ghost isn't registered at this point, so the script sees it as an Actor: the inherited
        // name works, while Secret is nil.
        State["ghost"] = Binder.ToScript(new Ghost());
        Assert.Equal("nobody, nil, nil", Run("return ghost.name, ghost.Secret, actor.GetType"));
        Assert.Equal("nil, nil, nil", Run("return Actor.ReferenceEquals, Actor.MemberwiseClone, Tools.Generic"));
        // An object of an unregistered class can pass through a script and reach C# again with its
        // type intact; indexing it is what fails.
        Assert.Equal("Unregistered", Run("return Tools.TypeName(Tools.Opaque)"));
        Assert.Contains("attempt to index", ErrorOf("return Tools.Opaque.Secret"));
        Assert.Contains("attempt to index", ErrorOf("return Tools.Reveal().Assembly"));
    }

    [Fact]
    public void A_destroyed_object_arrives_as_nil()
    {
        Actor.friend = new Actor("Bob");
        Assert.Equal("Bob", Run("return actor.friend"));
        // The field keeps its reference and only the flag changes, yet the script now reads nil.
        Actor.friend.IsDestroyed = true;
        Assert.Equal("nil, nil", Run("return actor.friend, Tools.Same(actor.friend)"));
    }

    [Fact]
    public void Classes_have_a_place_of_their_own_whatever_the_order_of_registration()
    {
        // The inner name comes first, so Late.Outer has to exist as a mere place before it becomes
        // a class, and must keep Inner when it does.
        Binder.Register<Actor.DamageCorrector>("Late.Outer.Inner");
        Binder.Register<Unregistered>("Late.Outer");
        Assert.Equal("boo, true", Run("return Late.Outer().Secret, Late.Outer.Inner ~= nil"));

        Binder.Register<Actor>("Alias");
        Assert.Equal("true", Run("return Alias == Actor"));
        // Another class holds this name, so it is refused. Ghost can still be registered
        // afterwards, and without a name it goes under its namespace, as Samples.Ghost.
        Assert.Throws<ArgumentException>(() => Binder.Register<Ghost>("Game.Boss"));
        Binder.Register<Ghost>();
        Assert.Equal("boo", Run("return Samples.Ghost().Secret"));
    }

    [Fact]
    public void A_script_replaces_a_method_and_calls_the_original()
    {
        // Boss doesn't override Add, so it gets the replacement too: (1 + 2) * 10 = 30. It does
        // override Greet, so replacing Actor's Greet leaves Boss with its own.
        const string script = """
            local original = Actor.Add
            function Actor:Add(a, b) return original(self, a, b) * 10 end
            function Actor.Greet() return 'replaced' end
            return actor:Add(1, 2), actor:Greet(), Game.Boss():Add(1, 2), Game.Boss():Greet()
            """;
        Assert.Equal("3, 3", Run("return actor:Add(1, 2), Game.Boss():Add(1, 2)"));
        Assert.Equal("30, replaced, 30, Fear me", Run(script));
        // The replacement outlives the script that made it; assigning nil brings the C# method
        // back.
        Assert.Equal("3, 3", Run("Actor.Add = nil return actor:Add(1, 2), Game.Boss():Add(1, 2)"));
        Assert.Contains("only a function can replace 'Add'", ErrorOf("Actor.Add = 1"));
        Assert.Contains("can't be set", ErrorOf("actor.Add = function() end"));
    }

    /// <summary>
    /// Arrays and lists keep their indices from 0, so a[2] is the third item, 30. A missing
    /// dictionary key gives nil instead of an exception. The function for Sort returns 1 when a
    /// &lt; b, which sorts downwards to z, y, b, a.
    /// </summary>
    [Theory]
    [InlineData("local a = Tools.Numbers() a[0] = 11 return a[0], a[2], a.Length, #a, a.foo", "11, 30, 3, 3, nil")]
    [InlineData("local a = Tools.Stances() return a[1], #a", "5, 2")]
    [InlineData(
        "local l = Tools.Names() l:Add('c') l[0] = 'x' return l[0], l[2], l.Count, l:IndexOf('b')",
        "x, c, 3, 1"
    )]
    [InlineData("local d = Tools.Levels() d.mage = 8 return d.knight, d['mage'], d.none, d.Count", "5, 8, nil, 2")]
    [InlineData(
        "local t = '' local e = Tools.Levels():GetEnumerator() while e:MoveNext() do t = t .. e.Current.Key .. e.Current.Value end return t",
        "knight5mage7"
    )]
    [InlineData(
        "local n = 0 local e = Tools.CountTo(4):GetEnumerator() while e:MoveNext() do n = n + e.Current end return n",
        "10"
    )]
    [InlineData(
        "local l = Tools.Names() l:AddRange({'z', 'y'}) l:Sort(function(a, b) return a < b and 1 or -1 end) return l[0], l[3]",
        "z, a"
    )]
    public void Scripts_use_collections_as_C_does(string script, string expected) =>
        Assert.Equal(expected, Run(script));

    /// <summary>
    /// Changes to the list are carried back into the Lua table with indices shifted by one: Lock
    /// sets doors[1], which is t[2]. What the callback writes to t[3] meanwhile must survive that.
    /// </summary>
    [Theory]
    [InlineData("local t = {} Tools.FindNames(t, 'a') Tools.FindNames(t, 'b') return #t, t[1], t[2]", "2, a, b")]
    [InlineData("local t = {3, 0.1, 0.2} return Tools.Shorten(t), #t, t[1] < 0.11, t[2] < 0.21", "2, 2, true, true")]
    [InlineData(
        "local t = {false, false} Tools.Lock(t, function() t[3] = 1 end) return t[1], t[2], t[3]",
        "false, true, 1"
    )]
    [InlineData("local t = {0.1} UseNumbers(t) return t[1] == 0.1", "true")]
    [InlineData("local l = Tools.Names() Tools.FindNames(l, 'c') return l.Count, l[2]", "3, c")]
    [InlineData("local t = {'', ''} Tools.Names():CopyTo(t) return t[1], t[2]", "a, b")]
    public void A_method_changes_the_table_that_it_gets_as_a_list(string script, string expected)
    {
        // This method changes nothing, so 0.1 must stay exactly 0.1 in the table; carried back as
        // a float it would be about 0.1000000015 and the comparison would fail.
        State["UseNumbers"] = Binder.ToScript((Action<List<float>>)(static _ => { }));
        Assert.Equal(expected, Run(script));
        Assert.Equal(expected, RunOften(script));
    }

    [Fact]
    public void An_index_outside_an_array_is_an_error() =>
        Assert.Contains("test.lua:1: ArgumentOutOfRangeException", ErrorOf("return Tools.Numbers()[3]"));

    [Fact]
    public void A_hidden_member_is_not_there()
    {
        // Hiding takes the member from both the object and the class, and reading it gives nil
        // like an unknown name.
        Binder.Hide(typeof(Actor), nameof(Actor.Say));
        Assert.Equal("nil, nil, Ann", Run("return actor.Say, Actor.Say, actor.name"));
    }
}
