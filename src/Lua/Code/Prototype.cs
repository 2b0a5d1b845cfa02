namespace Lua;

/// <summary>The compiled code of a function, shared by all its closures.</summary>
internal sealed class Prototype
{
    public required Instruction[] Code
    {
        get;
        init
        {
            field = value;
            Steps = 4 + value.Length / 4;
        }
    }

    /// <summary>
    /// The steps that a call costs, without loops. Fewer than the instructions, since most calls run only a part of
    /// them.
    /// </summary>
    public int Steps { get; private init; }

    public required LuaValue[] Constants { get; init; }
    public required Prototype[] Inner { get; init; }

    /// <summary>The variables of the enclosing function that a new closure captures.</summary>
    public required UpvalueDescription[] Upvalues { get; init; }

    public required int ParameterCount { get; init; }
    public required bool IsVararg { get; init; }
    public required int RegisterCount { get; init; }

    /// <summary>The source line of each instruction.</summary>
    public required int[] Lines { get; init; }

    public required LocalName[] Locals { get; init; }
    public required ChunkName Chunk { get; init; }

    /// <summary>The line in which the function begins; 0 for a whole chunk.</summary>
    public required int FirstLine { get; init; }

    public required int LastLine { get; init; }
}

/// <summary>A captured variable: the enclosing function's local, or one that it captured itself.</summary>
internal readonly record struct UpvalueDescription(string Name, bool IsLocalThere, int Index);

/// <summary>Where in the code a register holds a local variable; for error messages.</summary>
internal readonly record struct LocalName(string Name, int Register, int Start, int End);
