/*
 * Holds the state and the basic tools for compiling one function. The static Generate makes a
 * generator for a single use: it places the parameters, compiles the body, adds a closing Return
 * and copies the collected lists into a Prototype. Registers work as a stack, where Reserve takes
 * from the top and callers release by setting the free register back. Names wait in one list while
 * in scope and move to another, with their range of code, when hidden.
 */
using System.Runtime.CompilerServices;
using System.Runtime.InteropServices;

namespace Lua;

/// <summary>
/// Compiles the syntax tree of one function to instructions. Locals are in registers from 0 up, temporary values right
/// above.
/// </summary>
internal sealed partial class CodeGenerator
{
    /// <summary>
    /// Register numbers must fit in the byte operands of an instruction, and counts must stay below
    /// Instruction.Open, 255.
    /// </summary>
    private const int MaxRegisters = 250;

    private readonly FunctionExpression function;
    private readonly ChunkName chunk;
    private readonly List<Instruction> code = [];
    /// <summary>
    /// Runs parallel to the code: Emit adds to both lists, so the entry at i is the line of
    /// instruction i.
    /// </summary>
    private readonly List<int> lines = [];
    private readonly List<LuaValue> constants = [];
    private readonly Dictionary<LuaValue, int> constantPlaces = [];
    private readonly List<Prototype> inner = [];
    private readonly List<LocalName> localNames = [];

    /// <summary>The locals in scope, with the instruction at which each one's scope begins.</summary>
    private readonly List<(LuaString Name, int Register, int Start)> visible = [];

    /// <summary>The next free register.</summary>
    private int free;

    /// <summary>
    /// The highest value that the free register has reached, and so the size of the function's
    /// register frame; at least 2.
    /// </summary>
    private int maxUsed = 2;

    /// <summary>The line that the next instruction belongs to.</summary>
    private int line;

    /// <summary>The jumps out of the innermost loop.</summary>
    private List<int> breaks = [];

    private CodeGenerator(FunctionExpression function, ChunkName chunk)
    {
        this.function = function;
        this.chunk = chunk;
    }

    public static Prototype Generate(FunctionExpression function, ChunkName chunk) =>
        new CodeGenerator(function, chunk).Generate();

    private Prototype Generate()
    {
        line = function.FirstLine;
        // The parameters come first, so that parameter i is in register i.
        foreach (var parameter in function.Parameters)
            Declare(parameter, Reserve(1));
        if (function.ArgTable != null)
            GenerateArgTable(function.ArgTable);
        GenerateBlock(function.Body);
        line = function.LastLine;
        // Ends a body that runs off its end, and gives jumps aimed behind the last statement an
        // instruction to land on.
        Emit(Opcode.Return, b: 0);
        // Parameters and the argument table are still visible, as GenerateBlock hides only the
        // names of its body. They must be moved before the names are copied into the prototype.
        HideFrom(0);
        return new Prototype
        {
            Code = [.. code],
            Constants = [.. constants],
            Inner = [.. inner],
            Upvalues = [.. function.Upvalues.Select(DescribeUpvalue)],
            ParameterCount = function.Parameters.Count,
            IsVararg = function.IsVararg,
            RegisterCount = maxUsed,
            Lines = [.. lines],
            Locals = [.. localNames],
            Chunk = chunk,
            FirstLine = function.FirstLine,
            LastLine = function.LastLine,
        };
    }

    /// <summary>
    /// A local of the enclosing function is found by its register there, which Declare must have
    /// set. One captured from further out is found by its place among the enclosing function's own
    /// upvalues.
    /// </summary>
    private static UpvalueDescription DescribeUpvalue(
        (Variable Variable, bool IsLocalThere, int UpvalueIndex) upvalue
    ) =>
        new(
            upvalue.Variable.Name.ToString(),
            upvalue.IsLocalThere,
            upvalue.IsLocalThere ? upvalue.Variable.Register : upvalue.UpvalueIndex
        );

    private void GenerateArgTable(Variable variable)
    {
        int register = Reserve(1);
        // A function that uses "..." gets nil in this variable and is spared the table.
        if (function.UsesVarargs)
            Emit(Opcode.LoadNil, register, d: 1);
        else
            Emit(Opcode.NewArgTable, register);
        Declare(variable, register);
    }

    private int Reserve(int count)
    {
        // Returns the first of the adjacent registers: with 3 free, Reserve(2) gives 3 and leaves
        // 5 free. The 250th register can still be had, the next one is an error.
        int register = free;
        free += count;
        maxUsed = Math.Max(maxUsed, free);
        return free <= MaxRegisters ? register : throw Error("function or expression too complex");
    }

    private LuaException Error(string message) => new((LuaValue)$"{chunk.Display}:{line}: {message}");

    /// <summary>Brings a variable into scope whose value is in its register already.</summary>
    private void Declare(Variable variable, int register)
    {
        variable.Register = register;
        // Share comes before the scope's start is noted, so the name counts from the instruction
        // after it.
        if (variable.IsShared)
            Emit(Opcode.Share, register);
        visible.Add((variable.Name, register, code.Count));
    }

    /// <summary>Names a loop's own registers, which show up in tracebacks.</summary>
    private void DeclareHidden(LuaString[] names, int first)
    {
        for (int i = 0; i < names.Length; i++)
            visible.Add((names[i], first + i, code.Count));
    }

    private void HideFrom(int count)
    {
        // The first count names stay. If 2 were visible at the start of a block and 5 are now,
        // entries 2 to 4 are recorded and removed. The end is exclusive.
        for (int i = count; i < visible.Count; i++)
        {
            var (name, register, start) = visible[i];
            localNames.Add(new LocalName(name.ToString(), register, start, code.Count));
        }
        visible.RemoveRange(count, visible.Count - count);
    }

    private int Emit(Opcode operation, int a = 0, int b = 0, int c = 0, int d = 0)
    {
        code.Add(
            new Instruction
            {
                Code = operation,
                A = (byte)a,
                B = (byte)b,
                C = (byte)c,
                D = d,
            }
        );
        lines.Add(line);
        // The index lets the caller aim a jump later; until then its distance is 0.
        return code.Count - 1;
    }

    private int EmitWithNumber(Opcode operation, int a, int b, int c, double number)
    {
        int at = Emit(operation, a, b, c);
        // Number shares its bytes with E but not with D, so a compare-and-jump with a number can
        // still be aimed.
        At(at).Number = number;
        return at;
    }

    /// <summary>
    /// A reference into the list's storage, since the indexer would give a copy of the struct. Use
    /// it before the next Emit, which may move the storage.
    /// </summary>
    private ref Instruction At(int index) => ref CollectionsMarshal.AsSpan(code)[index];

    /// <summary>
    /// Distances count from the instruction after the jump: from 10 to 15 is 4, from 20 back to 10
    /// is -11.
    /// </summary>
    private void Aim(int jump, int target) => At(jump).D = target - jump - 1;

    /// <summary>Sets the target of jumps to the next instruction.</summary>
    private void AimHere(List<int> jumps)
    {
        foreach (int jump in jumps)
            Aim(jump, code.Count);
    }

    private void AimHere(int jump) => Aim(jump, code.Count);

    private int Constant(in LuaValue value)
    {
        // The reference points into the dictionary, so setting it stores the new index without a
        // second lookup. Equal constants share one entry.
        ref int place = ref CollectionsMarshal.GetValueRefOrAddDefault(constantPlaces, value, out bool exists);
        if (!exists)
        {
            place = constants.Count;
            constants.Add(value);
        }
        return place;
    }

    /// <summary>Limits the nesting depth: even a flat-looking chain of operators nests deeply in the tree.</summary>
    private void CheckDepth()
    {
        // .NET can't catch a stack overflow, so the room is checked beforehand and a script error
        // raised instead.
        if (!RuntimeHelpers.TryEnsureSufficientExecutionStack())
            throw Error("function or expression too complex");
    }
}
