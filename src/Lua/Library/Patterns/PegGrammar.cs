/*
 * Joins named rules into one pattern and rejects, when it is built, rule sets that could run on
 * without consuming text. The constructor first checks that the names exist, then works out which
 * rules may match nothing, and uses that set to find left recursion and empty loops. A match hands
 * the rules to the matcher, where rule nodes look up their names. The nodes therefore hold no
 * links to their targets, and the tree has no cycles.
 */
namespace Lua;

/// <summary>A rule of the surrounding grammar, by its name.</summary>
internal sealed class PegRule(LuaValue name) : PegNode
{
    public LuaValue Name => name;

    public override int Match(PegMatcher matcher, int at) => matcher.MatchRule(name, at);

    public override bool MayBeEmpty(HashSet<LuaValue> emptyRules) => emptyRules.Contains(name);
}

/// <summary>A grammar: named rules that can refer to each other.</summary>
internal sealed class PegGrammar : PegNode
{
    private readonly Dictionary<LuaValue, PegNode> rules;
    private readonly LuaValue first;
    private readonly HashSet<LuaValue> emptyRules = [];

    /// <exception cref="LuaException">Some rule is missing or could go on forever.</exception>
    public PegGrammar(Dictionary<LuaValue, PegNode> rules, LuaValue first)
        : base([.. rules.Values])
    {
        this.rules = rules;
        this.first = first;
        foreach (PegNode rule in rules.Values)
            CheckNames(rule);
        // Any stops at the first rule that is new to the set, so a pass adds one rule, and the
        // loop ends when a pass adds none. With A = B and B = true, B is added first, which then
        // lets A in.
        while (rules.Any(rule => rule.Value.MayBeEmpty(emptyRules) && emptyRules.Add(rule.Key))) { }
        var finished = new HashSet<LuaValue>();
        foreach ((LuaValue name, PegNode rule) in rules)
        {
            CheckRecursion(name, [], finished);
            CheckLoops(name, rule);
        }
    }

    public override int Match(PegMatcher matcher, int at)
    {
        // Names inside resolve only to the inner rules; the outer ones must be back before the
        // enclosing pattern goes on.
        Dictionary<LuaValue, PegNode>? outer = matcher.Rules;
        matcher.Rules = rules;
        int end = matcher.MatchRule(first, at);
        matcher.Rules = outer;
        return end;
    }

    public override bool MayBeEmpty(HashSet<LuaValue> outerRules) => emptyRules.Contains(first);

    /// <summary>
    /// Rules in here can't name outer ones, so left recursion of an outer grammar can't pass
    /// through.
    /// </summary>
    public override IEnumerable<PegNode> First(HashSet<LuaValue> outerRules) => [];

    private void CheckNames(PegNode node)
    {
        if (node is PegRule rule && !rules.ContainsKey(rule.Name))
            throw new LuaException($"rule '{rule.Name}' undefined in given grammar");
        foreach (PegNode part in PartsOf(node))
            CheckNames(part);
    }

    /// <summary>Rejects left recursion, which would never end.</summary>
    private void CheckRecursion(LuaValue name, List<LuaValue> callers, HashSet<LuaValue> finished)
    {
        if (callers.Contains(name))
            throw new LuaException($"rule '{name}' may be left recursive");
        // Shared by all starting rules, so a rule that was followed to its end isn't walked again.
        if (finished.Contains(name))
            return;
        if (callers.Count > PegMatcher.MaxRules)
            throw new LuaException("grammar has too many rules that begin with each other");
        callers.Add(name);
        Follow(rules[name]);
        callers.RemoveAt(callers.Count - 1);
        finished.Add(name);

        void Follow(PegNode node)
        {
            if (node is PegRule rule)
                CheckRecursion(rule.Name, callers, finished);
            foreach (PegNode part in node.First(emptyRules))
                Follow(part);
        }
    }

    private void CheckLoops(LuaValue name, PegNode node)
    {
        // Outside a grammar a rule counts as consuming, so a loop over a rule that may be empty is
        // found only here.
        if (node is PegRepeat { IsEndless: true } && node.Parts[0].MayBeEmpty(emptyRules))
            throw new LuaException($"empty loop in rule '{name}'");
        foreach (PegNode part in PartsOf(node))
            CheckLoops(name, part);
    }

    /// <summary>The parts to check; a nested grammar was checked when it was created.</summary>
    private static PegNode[] PartsOf(PegNode node) => node is PegGrammar ? [] : node.Parts;
}
