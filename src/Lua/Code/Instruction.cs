using System.Runtime.InteropServices;

namespace Lua;

/// <summary>
/// One step of compiled script code. Which fields count is told at each <see cref="Opcode"/>.
/// </summary>
[StructLayout(LayoutKind.Explicit, Size = 16)]
internal struct Instruction
{
    /// <summary>As a count of arguments, items or results: all up to the open end of the last call or "...".</summary>
    public const byte Open = 255;

    [FieldOffset(0)]
    public Opcode Code;

    [FieldOffset(1)]
    public byte A;

    [FieldOffset(2)]
    public byte B;

    [FieldOffset(3)]
    public byte C;

    /// <summary>A jump's distance from the next instruction, or an index into the constants or inner functions.</summary>
    [FieldOffset(4)]
    public int D;

    /// <summary>A number that the code holds itself.</summary>
    [FieldOffset(8)]
    public double Number;

    /// <summary>A second index or count.</summary>
    [FieldOffset(8)]
    public int E;
}

/// <summary>
/// What the machine can do. R[x] is a register of the running function, K a constant, U an upvalue.
/// </summary>
internal enum Opcode : byte
{
    /// <summary>R[A] = R[B]</summary>
    Move,

    /// <summary>R[A] = K[D]</summary>
    LoadConstant,

    /// <summary>R[A] = Number</summary>
    LoadNumber,

    /// <summary>R[A] to R[A + D - 1] = nil</summary>
    LoadNil,

    /// <summary>R[A] = (B != 0)</summary>
    LoadBoolean,

    /// <summary>R[A] = environment[K[D]]</summary>
    GetGlobal,

    /// <summary>environment[K[D]] = R[A]</summary>
    SetGlobal,

    /// <summary>R[A] = U[D]</summary>
    GetUpvalue,

    /// <summary>U[D] = R[A]</summary>
    SetUpvalue,

    /// <summary>R[A] becomes a variable that inner functions share, with its present value</summary>
    Share,

    /// <summary>R[A] = shared variable in R[B]</summary>
    GetShared,

    /// <summary>shared variable in R[A] = R[B]</summary>
    SetShared,

    /// <summary>R[A] = R[B][K[D]], a string</summary>
    GetField,

    /// <summary>R[A] = R[B][R[C]]</summary>
    GetIndex,

    /// <summary>R[A] = R[B][D], a whole number</summary>
    GetItem,

    /// <summary>R[A][K[D]] = R[B], a string key</summary>
    SetField,

    /// <summary>R[A][R[B]] = R[C]</summary>
    SetIndex,

    /// <summary>R[A] = new table with room for D items and E fields</summary>
    NewTable,

    /// <summary>R[A] = copy of K[D], a table with E items</summary>
    CopyTable,

    /// <summary>R[A][D + 1] and on = R[B] and on, C of them</summary>
    SetItems,

    /// <summary>R[A + 1] = R[B]; R[A] = R[B][K[D]]</summary>
    GetMethod,

    /// <summary>R[A] = R[B] + R[C]; the other arithmetic likewise</summary>
    Add,
    Subtract,
    Multiply,
    Divide,
    Modulo,
    Power,

    /// <summary>R[A] = R[B] + Number; the other arithmetic likewise, in the same order</summary>
    AddNumber,
    SubtractNumber,
    MultiplyNumber,
    DivideNumber,
    ModuloNumber,
    PowerNumber,

    /// <summary>R[A] = -R[B]</summary>
    Negate,

    /// <summary>R[A] = not R[B]</summary>
    Not,

    /// <summary>R[A] = #R[B]</summary>
    Length,

    /// <summary>R[A] = R[B] .. and on .. R[B + C - 1]</summary>
    Concat,

    /// <summary>skip D instructions; the other jumps likewise</summary>
    Jump,

    /// <summary>jump back by D; like all jumps back, at the cost of a round</summary>
    JumpBack,

    /// <summary>if R[A] is true, or false if C is 0, jump</summary>
    JumpIf,

    /// <summary>if (R[A] == R[B]) is as C says, jump; the next two likewise</summary>
    JumpIfEqual,
    JumpIfLess,
    JumpIfLessOrEqual,

    /// <summary>if (R[A] == K[E]) is as C says, jump</summary>
    JumpIfEqualConstant,

    /// <summary>if (R[A] &lt; Number) is as C says, jump; the others likewise</summary>
    JumpIfLessNumber,
    JumpIfLessOrEqualNumber,
    JumpIfGreaterNumber,
    JumpIfGreaterOrEqualNumber,

    /// <summary>R[A] and on, C of them = R[A](R[A + 1] and on, B arguments)</summary>
    Call,

    /// <summary>return R[A](R[A + 1] and on, B arguments)</summary>
    TailCall,

    /// <summary>return R[A] and on, B values</summary>
    Return,

    /// <summary>R[A] = new function of inner prototype D</summary>
    NewFunction,

    /// <summary>R[A] and on, C of them = ...</summary>
    GetVarargs,

    /// <summary>R[A] = table of the extra arguments, with their number as field "n"</summary>
    NewArgTable,

    /// <summary>Checks start, limit and step in R[A], R[A + 1], R[A + 2]; jump to the loop's <see cref="NumericLoop"/></summary>
    PrepareLoop,

    /// <summary>R[A] += R[A + 2]; unless beyond the limit, R[A + 3] = R[A] and jump</summary>
    NumericLoop,

    /// <summary>R[A + 4] and on, C of them = R[A](R[A + 1], R[A + 2]); known iterators jump by D at once</summary>
    CallIterator,

    /// <summary>if R[A + 4] is not nil, R[A + 2] = R[A + 4] and jump</summary>
    IteratorLoop,
}
