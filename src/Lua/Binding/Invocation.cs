using System.Linq.Expressions;

namespace Lua;

/// <summary>
/// Uses a member of C# for a script: reads the arguments from <paramref name="first"/> on and returns the results.
/// </summary>
internal delegate int MemberCode(Binder binder, object? self, LuaCall call, int first);

/// <summary>
/// The code that calls a member. It is interpreted at first, which starts quickly, and compiled after several uses.
/// </summary>
internal sealed class Invocation(Func<Expression<MemberCode>> describe)
{
    private const int CallsUntilCompiled = 1000;

    private int callsLeft = CallsUntilCompiled;
    private MemberCode? code;

    public int Run(Binder binder, object? self, LuaCall call, int first)
    {
        if (callsLeft >= 0)
            Prepare();
        int results = code!(binder, self, call, first);
        binder.State.CountMemberCall();
        return results;
    }

    private void Prepare()
    {
        if (code == null)
            code = describe().Compile(preferInterpretation: true);
        else if (callsLeft == 0)
            code = describe().Compile();
        callsLeft--;
    }
}
