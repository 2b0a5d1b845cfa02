/*
 * Runs the instructions of the topmost script frame in one loop, with short paths for plain
 * numbers and tables and helper methods for the rest. A call between script functions pushes or
 * replaces a frame and jumps to Enter, so script calls don't nest Execute in C#; a return drops
 * the frame and jumps there too. Note stores the position in the frame before work that can fail,
 * call or pause, because Enter, LineOf and the error texts read it from there. Run calls Execute,
 * and calls it again once a pcall has taken an error; Paused goes back through Run to Resume.
 * Loops and costly instructions lower StepsUntilLook or call Spend, which is how running code is
 * held to its limits.
 */
using System.Runtime.CompilerServices;
using System.Runtime.InteropServices;

namespace Lua;

/// <summary>The interpreter loop. Common cases are written out here, which measured faster.</summary>
public sealed partial class LuaThread
{
    /// <summary>The steps that creating a table or function costs.</summary>
    private const int StepsPerObject = 8;

    /// <summary>
    /// There is no bounds check, so the index must lie inside the array that start belongs to. It
    /// must not be negative either: the cast by way of uint would turn -1 into an offset of over
    /// four billion elements.
    /// </summary>
    [MethodImpl(MethodImplOptions.AggressiveInlining)]
    private static ref LuaValue At(ref LuaValue start, int index) => ref Unsafe.Add(ref start, (nint)(uint)index);

    /// <summary>
    /// A number has the shared marker object in Content and its value in Number, so two reference
    /// comparisons settle the type. Nil has null in Content and fails here like any other value.
    /// </summary>
    [MethodImpl(MethodImplOptions.AggressiveInlining)]
    private static bool AreNumbers(ref LuaValue a, ref LuaValue b) =>
        a.Content == LuaValue.NumberMarker && b.Content == LuaValue.NumberMarker;

    /// <summary>Stores the running function's position, for resuming and for error messages.</summary>
    [MethodImpl(MethodImplOptions.AggressiveInlining)]
    private void Note(ScriptFunction function, ref Instruction next)
    {
        // Next is the index of the instruction after the running one, which is why LineOf
        // subtracts 1. An instruction takes 16 bytes, so shifting the byte offset by 4 gives the
        // index: 48 bytes become 3.
        ref Instruction start = ref MemoryMarshal.GetArrayDataReference(function.Prototype.Code);
        frames[frameCount - 1].Next = (int)(Unsafe.ByteOffset(ref start, ref next) >> 4);
    }

    /// <summary>Charges steps for an expensive instruction. Not inlined, which keeps the main loop fast.</summary>
    [MethodImpl(MethodImplOptions.NoInlining)]
    private void Spend(ScriptFunction function, ref Instruction next, int steps)
    {
        // The position goes first, so that an exception from the charge would be reported at the
        // running instruction and not at the last one noted.
        Note(function, ref next);
        State.Spend(steps);
    }

    /// <summary>Looks a field up along the <c>__index</c> tables; nil also if <c>__index</c> is a function.</summary>
    [MethodImpl(MethodImplOptions.AggressiveOptimization)]
    private static ref readonly LuaValue FindInherited(LuaTable table, LuaString key)
    {
        // The caller has already searched the table itself, so the search begins with its
        // metatable. The bound ends a cycle of tables that name each other as __index; such a
        // search gives nil, and the caller turns to ReadIndex.
        for (int i = 0; i < LongestIndexChain; i++)
        {
            // This one test ends the search for a missing metatable, a missing __index and an
            // __index that isn't a table.
            if (table.Metatable?.GetString(Names.Index).Content is not LuaTable next)
                break;
            // The lookup is raw, so a nil here only means that this table lacks the key and that
            // its own metatable is next.
            ref readonly LuaValue value = ref next.GetString(key);
            if (value.Content != null)
                return ref value;
            table = next;
        }
        // The caller can't tell from this nil whether the field is missing or __index is a
        // function. It must therefore not take nil as the answer while the table has a metatable.
        return ref LuaTable.Nil;
    }

    /// <summary>
    /// Runs the topmost frame and all that it calls. Gives the number of results for C#, or <see cref="Paused"/>.
    /// </summary>
    [MethodImpl(MethodImplOptions.AggressiveOptimization)]
    private int Execute()
    {
        var state = State;

        // All that is cached from the frame is read again from here on. Whoever jumps here has
        // changed the topmost frame by a call, a return or a metamethod, and the stack may lie in
        // another array by then.
        Enter:
        int first = frames[frameCount - 1].Base;
        // Unsafe.As doesn't check the type, so a script frame must be on top whenever control gets
        // here.
        var function = Unsafe.As<ScriptFunction>(Stack[frames[frameCount - 1].Function].Content)!;
        ref LuaValue constants = ref MemoryMarshal.GetArrayDataReference(function.Prototype.Constants);
        // This ref points into the present stack array and doesn't follow when the stack moves. A
        // case that may have caused that must leave the switch by break, which takes the ref again
        // below, or by goto Enter; continue is only for cases that left the stack in place.
        ref LuaValue registers = ref At(ref MemoryMarshal.GetArrayDataReference(Stack), first);
        // A new frame and one that goes on after a call are treated alike: both start at their
        // stored Next.
        ref Instruction next = ref Unsafe.Add(
            ref MemoryMarshal.GetArrayDataReference(function.Prototype.Code),
            frames[frameCount - 1].Next
        );

        while (true)
        {
            ref Instruction step = ref next;
            // Moving on before the instruction runs makes jump distances count from the following
            // instruction: 0 goes on as usual, and -1 would run the jump itself again.
            next = ref Unsafe.Add(ref next, 1);
            switch (step.Code)
            {
                case Opcode.Move:
                    At(ref registers, step.A) = At(ref registers, step.B);
                    continue;

                case Opcode.LoadConstant:
                    At(ref registers, step.A) = At(ref constants, step.D);
                    continue;

                case Opcode.LoadNumber:
                    At(ref registers, step.A).SetNumber(step.Number);
                    continue;

                case Opcode.LoadNil:
                    // Clears step.D registers from step.A on: A = 2 and D = 3 set registers 2, 3
                    // and 4 to nil.
                    for (int i = 0; i < step.D; i++)
                        At(ref registers, step.A + i) = default;
                    continue;

                case Opcode.LoadBoolean:
                    At(ref registers, step.A) = new LuaValue(step.B != 0);
                    continue;

                case Opcode.GetGlobal:
                {
                    // The cast is unchecked here and in the field instructions below, so the
                    // constant that the instruction names must be a string.
                    var name = Unsafe.As<LuaString>(At(ref constants, step.D).Content)!;
                    ref readonly LuaValue value = ref function.Environment.GetString(name);
                    // Nil is the final answer only without a metatable, since __index may still
                    // supply a value.
                    if (value.Content != null || function.Environment.Metatable == null)
                    {
                        At(ref registers, step.A) = value;
                        continue;
                    }
                    Note(function, ref next);
                    // True means that a script function was entered to find the value; it has to
                    // run now, and its result goes to the given slot when it returns. The
                    // environment lies in no register, hence -1 where GetField gives the slot of
                    // its target.
                    if (ReadIndex(function.Environment, name, first + step.A, -1))
                        goto Enter;
                    break;
                }

                case Opcode.SetGlobal:
                {
                    var name = Unsafe.As<LuaString>(At(ref constants, step.D).Content)!;
                    ref LuaValue value = ref At(ref registers, step.A);
                    // Lua asks __newindex only for absent keys, so a field that exists can be
                    // replaced without a look at the metatable.
                    if (function.Environment.TryReplace(name, value))
                        continue;
                    Note(function, ref next);
                    if (WriteIndex(function.Environment, name, value, -1))
                        goto Enter;
                    break;
                }

                case Opcode.GetUpvalue:
                    At(ref registers, step.A) = function.Upvalues[step.D].Value;
                    continue;

                case Opcode.SetUpvalue:
                    function.Upvalues[step.D].Value = At(ref registers, step.A);
                    continue;

                case Opcode.Share:
                {
                    // Moves a local variable into a cell of its own that closures can hold too.
                    // From here on the register contains the cell and not the value, so the
                    // variable must be reached by GetShared and SetShared, which cast without a
                    // check.
                    var shared = new Upvalue { Value = At(ref registers, step.A) };
                    At(ref registers, step.A) = LuaValue.FromObject(shared);
                    continue;
                }

                case Opcode.GetShared:
                    At(ref registers, step.A) = Unsafe.As<Upvalue>(At(ref registers, step.B).Content)!.Value;
                    continue;

                case Opcode.SetShared:
                    Unsafe.As<Upvalue>(At(ref registers, step.A).Content)!.Value = At(ref registers, step.B);
                    continue;

                case Opcode.GetField:
                {
                    ref LuaValue target = ref At(ref registers, step.B);
                    var key = Unsafe.As<LuaString>(At(ref constants, step.D).Content)!;
                    if (target.Content is LuaTable table)
                    {
                        ref readonly LuaValue value = ref table.GetString(key);
                        if (value.Content == null && table.Metatable != null)
                            value = ref FindInherited(table, key);
                        // With a metatable, nil may mean that __index is a function, which
                        // FindInherited leaves to ReadIndex.
                        if (value.Content != null || table.Metatable == null)
                        {
                            At(ref registers, step.A) = value;
                            continue;
                        }
                    }
                    Note(function, ref next);
                    if (ReadIndex(target, key, first + step.A, first + step.B))
                        goto Enter;
                    break;
                }

                case Opcode.GetIndex:
                {
                    ref LuaValue target = ref At(ref registers, step.B);
                    ref LuaValue key = ref At(ref registers, step.C);
                    if (target.Content is LuaTable table)
                    {
                        var slots = table.Slots;
                        // The conversion comes before the type check, which does no harm: it
                        // doesn't throw, and the tests below drop whatever it makes of a key that
                        // isn't a fitting whole number.
                        int index = double.ConvertToIntegerNative<int>(key.Number);
                        // Takes the array slot only for a whole number from 1 to the array's
                        // length. Key 0 gives index - 1 = -1, which as uint exceeds any length;
                        // key 2.5 gives index 2, which differs from 2.5. An empty slot is left to
                        // the code below, as __index may apply.
                        if (
                            key.Content == LuaValue.NumberMarker
                            && (uint)(index - 1) < (uint)slots.Length
                            && index == key.Number
                            && slots[index - 1].Content != null
                        )
                        {
                            At(ref registers, step.A) = slots[index - 1];
                            continue;
                        }
                        ref readonly LuaValue value = ref table.Get(key);
                        if (value.Content != null || table.Metatable == null)
                        {
                            At(ref registers, step.A) = value;
                            continue;
                        }
                    }
                    Note(function, ref next);
                    if (ReadIndex(target, key, first + step.A, first + step.B))
                        goto Enter;
                    break;
                }

                case Opcode.GetItem:
                {
                    ref LuaValue target = ref At(ref registers, step.B);
                    if (target.Content is LuaTable table)
                    {
                        // The key is a whole number held in the instruction, so there is nothing
                        // to convert or check. ReadIndex gets it as a double, the form that Lua
                        // numbers have here.
                        ref readonly LuaValue value = ref table.GetInteger(step.D);
                        if (value.Content != null || table.Metatable == null)
                        {
                            At(ref registers, step.A) = value;
                            continue;
                        }
                    }
                    Note(function, ref next);
                    if (ReadIndex(target, (double)step.D, first + step.A, first + step.B))
                        goto Enter;
                    break;
                }

                case Opcode.SetField:
                {
                    ref LuaValue target = ref At(ref registers, step.A);
                    ref LuaValue value = ref At(ref registers, step.B);
                    var key = Unsafe.As<LuaString>(At(ref constants, step.D).Content)!;
                    if (target.Content is LuaTable table)
                    {
                        if (table.TryReplace(key, value))
                            continue;
                        // The key is absent at this point. Without a metatable no __newindex can
                        // interfere, so it is simply added; otherwise WriteIndex decides.
                        if (table.Metatable == null)
                        {
                            table.Set(key, value);
                            continue;
                        }
                    }
                    Note(function, ref next);
                    if (WriteIndex(target, key, value, first + step.A))
                        goto Enter;
                    break;
                }

                case Opcode.SetIndex:
                {
                    ref LuaValue target = ref At(ref registers, step.A);
                    ref LuaValue key = ref At(ref registers, step.B);
                    ref LuaValue value = ref At(ref registers, step.C);
                    if (target.Content is LuaTable table)
                    {
                        var slots = table.Slots;
                        int index = double.ConvertToIntegerNative<int>(key.Number);
                        if (
                            key.Content == LuaValue.NumberMarker
                            && (uint)(index - 1) < (uint)slots.Length
                            && index == key.Number
                        )
                        {
                            ref LuaValue slot = ref slots[index - 1];
                            // Putting a value over another one neither adds nor removes an entry
                            // and can't concern __newindex, so it is done in place. Filling an
                            // empty slot or storing nil goes to SetSlot, or to WriteIndex if there
                            // is a metatable.
                            if (slot.Content != null && value.Content != null)
                            {
                                slot.Assign(value);
                                continue;
                            }
                            if (table.Metatable == null)
                            {
                                table.SetSlot(index - 1, value);
                                continue;
                            }
                        }
                        else if (table.Metatable == null)
                        {
                            // The key can be anything here, also nil or NaN, which Lua refuses as
                            // table keys. The position is therefore stored first, unlike in
                            // SetField, where the key is a string.
                            Note(function, ref next);
                            table.Set(key, value);
                            continue;
                        }
                    }
                    Note(function, ref next);
                    if (WriteIndex(target, key, value, first + step.A))
                        goto Enter;
                    break;
                }

                case Opcode.NewTable:
                    // The cost grows with the sizes asked for: D = 10 and E = 4 cost 8 + 10 + 4 =
                    // 22 steps. They are only counted here, and the limits are looked at later,
                    // for instance at the next jump back.
                    state.StepsUntilLook -= StepsPerObject + step.D + step.E;
                    At(ref registers, step.A) = new LuaTable(step.D, step.E);
                    continue;

                case Opcode.CopyTable:
                    Spend(function, ref next, step.E);
                    // The constant is a template shared by all runs of this code, so each run has
                    // to get a copy that it may change.
                    At(ref registers, step.A) = Unsafe.As<LuaTable>(At(ref constants, step.D).Content)!.Copy();
                    continue;

                case Opcode.SetItems:
                {
                    int start = first + step.B;
                    // An open list ends where the last call or "..." in it stopped delivering,
                    // which is known only at run time: with start 20 and openEnd 23 it has 3
                    // values.
                    int count = step.C != Instruction.Open ? step.C : openEnd - start;
                    var table = Unsafe.As<LuaTable>(At(ref registers, step.A).Content)!;
                    Spend(function, ref next, count);
                    table.SetItems(step.D, Stack.AsSpan(start, count));
                    continue;
                }

                case Opcode.GetMethod:
                {
                    // This is a copy and not a ref as in GetField. If step.A and step.B are the
                    // same register, storing the method would overwrite the object before it gets
                    // to A + 1 as the first argument.
                    LuaValue target = At(ref registers, step.B);
                    var key = Unsafe.As<LuaString>(At(ref constants, step.D).Content)!;
                    if (target.Content is LuaTable table)
                    {
                        ref readonly LuaValue method = ref table.GetString(key);
                        if (method.Content == null)
                            method = ref FindInherited(table, key);
                        if (method.Content != null)
                        {
                            At(ref registers, step.A) = method;
                            At(ref registers, step.A + 1) = target;
                            continue;
                        }
                    }
                    Note(function, ref next);
                    // The object must be in place before ReadIndex: if that enters a script
                    // function, the code goes on with the next instruction afterwards and doesn't
                    // come back here.
                    At(ref registers, step.A + 1) = target;
                    if (ReadIndex(target, key, first + step.A, first + step.B))
                        goto Enter;
                    break;
                }

                case Opcode.Add:
                {
                    ref LuaValue a = ref At(ref registers, step.B);
                    ref LuaValue b = ref At(ref registers, step.C);
                    // Only two numbers are handled here. Other operands go to the path shared by
                    // all arithmetic, which gets the whole instruction and so still knows the
                    // operation and its registers.
                    if (!AreNumbers(ref a, ref b))
                        goto SlowArithmetic;
                    At(ref registers, step.A).SetNumber(a.Number + b.Number);
                    continue;
                }

                case Opcode.Subtract:
                {
                    ref LuaValue a = ref At(ref registers, step.B);
                    ref LuaValue b = ref At(ref registers, step.C);
                    if (!AreNumbers(ref a, ref b))
                        goto SlowArithmetic;
                    At(ref registers, step.A).SetNumber(a.Number - b.Number);
                    continue;
                }

                case Opcode.Multiply:
                {
                    ref LuaValue a = ref At(ref registers, step.B);
                    ref LuaValue b = ref At(ref registers, step.C);
                    if (!AreNumbers(ref a, ref b))
                        goto SlowArithmetic;
                    At(ref registers, step.A).SetNumber(a.Number * b.Number);
                    continue;
                }

                case Opcode.Divide:
                {
                    ref LuaValue a = ref At(ref registers, step.B);
                    ref LuaValue b = ref At(ref registers, step.C);
                    if (!AreNumbers(ref a, ref b))
                        goto SlowArithmetic;
                    // Division by zero needs no test, as doubles give infinity or NaN.
                    At(ref registers, step.A).SetNumber(a.Number / b.Number);
                    continue;
                }

                case Opcode.Modulo:
                {
                    ref LuaValue a = ref At(ref registers, step.B);
                    ref LuaValue b = ref At(ref registers, step.C);
                    if (!AreNumbers(ref a, ref b))
                        goto SlowArithmetic;
                    // The C# operator won't do, as its result takes the sign of the dividend: -5 %
                    // 3 is -2 in C# but 1 in Lua.
                    At(ref registers, step.A).SetNumber(Modulo(a.Number, b.Number));
                    continue;
                }

                case Opcode.AddNumber:
                {
                    ref LuaValue a = ref At(ref registers, step.B);
                    // The second operand is part of the instruction and is a number by its form,
                    // so only the register needs a check.
                    if (a.Content != LuaValue.NumberMarker)
                        goto SlowArithmetic;
                    At(ref registers, step.A).SetNumber(a.Number + step.Number);
                    continue;
                }

                case Opcode.SubtractNumber:
                {
                    ref LuaValue a = ref At(ref registers, step.B);
                    if (a.Content != LuaValue.NumberMarker)
                        goto SlowArithmetic;
                    At(ref registers, step.A).SetNumber(a.Number - step.Number);
                    continue;
                }

                case Opcode.MultiplyNumber:
                {
                    ref LuaValue a = ref At(ref registers, step.B);
                    if (a.Content != LuaValue.NumberMarker)
                        goto SlowArithmetic;
                    At(ref registers, step.A).SetNumber(a.Number * step.Number);
                    continue;
                }

                case Opcode.DivideNumber:
                {
                    ref LuaValue a = ref At(ref registers, step.B);
                    if (a.Content != LuaValue.NumberMarker)
                        goto SlowArithmetic;
                    At(ref registers, step.A).SetNumber(a.Number / step.Number);
                    continue;
                }

                case Opcode.ModuloNumber:
                {
                    ref LuaValue a = ref At(ref registers, step.B);
                    if (a.Content != LuaValue.NumberMarker)
                        goto SlowArithmetic;
                    At(ref registers, step.A).SetNumber(Modulo(a.Number, step.Number));
                    continue;
                }

                // Powers have no short path and come straight here; the other arithmetic
                // instructions arrive by goto when an operand isn't a number.
                case Opcode.Power:
                case Opcode.PowerNumber:
                    SlowArithmetic:
                    Note(function, ref next);
                    if (Arithmetic(step, first))
                        goto Enter;
                    break;

                case Opcode.Negate:
                {
                    ref LuaValue value = ref At(ref registers, step.B);
                    if (value.Content == LuaValue.NumberMarker)
                    {
                        At(ref registers, step.A).SetNumber(-value.Number);
                        continue;
                    }
                    Note(function, ref next);
                    // The helper gets stack indexes and not refs, because indexes stay valid if a
                    // metamethod makes the stack move.
                    if (NegateOther(first + step.B, first + step.A))
                        goto Enter;
                    break;
                }

                case Opcode.Not:
                    At(ref registers, step.A) = new LuaValue(!At(ref registers, step.B).IsTruthy);
                    continue;

                case Opcode.Length:
                {
                    ref LuaValue value = ref At(ref registers, step.B);
                    // A table's length is taken without a look at its metatable, so __len has no
                    // say for tables.
                    if (value.Content is LuaTable table)
                    {
                        At(ref registers, step.A).SetNumber(table.Length);
                        continue;
                    }
                    Note(function, ref next);
                    if (LengthOfOther(first + step.B, first + step.A))
                        goto Enter;
                    break;
                }

                case Opcode.Concat:
                    Note(function, ref next);
                    Stack[first + step.A] = Concat(first + step.B, step.C);
                    break;

                case Opcode.Jump:
                    next = ref Unsafe.Add(ref next, step.D);
                    continue;

                case Opcode.JumpBack:
                    next = ref Unsafe.Add(ref next, step.D);
                    // The distance of a backward jump is negative, so adding it charges the length
                    // of the loop: with D = -5 and 3 steps left the count falls to -2, and the
                    // limits are checked. Without this an endless loop could not be stopped.
                    if ((state.StepsUntilLook += step.D) >= 0)
                        continue;
                    Note(function, ref next);
                    state.CheckLimits();
                    continue;

                case Opcode.JumpIf:
                    // step.C is the outcome to jump on: 1 jumps if the value counts as true, 0 if
                    // it doesn't.
                    if (At(ref registers, step.A).IsTruthy == (step.C != 0))
                        next = ref Unsafe.Add(ref next, step.D);
                    continue;

                case Opcode.JumpIfEqual:
                {
                    ref LuaValue a = ref At(ref registers, step.A);
                    ref LuaValue b = ref At(ref registers, step.B);
                    bool isEqual;
                    if (a.Content == b.Content)
                    {
                        // With the same Content only numbers can still differ, as all other values
                        // are told apart by Content alone. Comparing the doubles also keeps NaN
                        // unequal to itself.
                        isEqual = a.Content != LuaValue.NumberMarker || a.Number == b.Number;
                    }
                    else
                    {
                        Note(function, ref next);
                        // Different objects can still be equal, for instance by __eq. The answer
                        // is needed at once for the jump, so there is no goto Enter as after
                        // ReadIndex: a metamethod has to be finished when this returns.
                        isEqual = AreEqual(a, b);
                    }
                    if (isEqual == (step.C != 0))
                        next = ref Unsafe.Add(ref next, step.D);
                    break;
                }

                case Opcode.JumpIfLess:
                {
                    ref LuaValue a = ref At(ref registers, step.A);
                    ref LuaValue b = ref At(ref registers, step.B);
                    if (AreNumbers(ref a, ref b))
                    {
                        // The comparison is made first and its outcome then compared with step.C.
                        // "Not less" must stay a case of its own and can't become "greater or
                        // equal": for NaN, a < b is false, so C = 0 jumps, while a >= b would be
                        // false as well.
                        if (a.Number < b.Number == (step.C != 0))
                            next = ref Unsafe.Add(ref next, step.D);
                        continue;
                    }
                    Note(function, ref next);
                    if (IsLess(a, b) == (step.C != 0))
                        next = ref Unsafe.Add(ref next, step.D);
                    break;
                }

                case Opcode.JumpIfLessOrEqual:
                {
                    ref LuaValue a = ref At(ref registers, step.A);
                    ref LuaValue b = ref At(ref registers, step.B);
                    if (AreNumbers(ref a, ref b))
                    {
                        if (a.Number <= b.Number == (step.C != 0))
                            next = ref Unsafe.Add(ref next, step.D);
                        continue;
                    }
                    Note(function, ref next);
                    if (IsLessOrEqual(a, b) == (step.C != 0))
                        next = ref Unsafe.Add(ref next, step.D);
                    break;
                }

                case Opcode.JumpIfEqualConstant:
                    // The constant's index is in E, as D holds the jump distance. The comparison
                    // is raw, so no metamethod runs and the stack stays in place.
                    if (LuaValue.RawEquals(At(ref registers, step.A), At(ref constants, step.E)) == (step.C != 0))
                        next = ref Unsafe.Add(ref next, step.D);
                    continue;

                case Opcode.JumpIfLessNumber:
                {
                    ref LuaValue a = ref At(ref registers, step.A);
                    if (a.Content != LuaValue.NumberMarker)
                        goto SlowComparison;
                    if (a.Number < step.Number == (step.C != 0))
                        next = ref Unsafe.Add(ref next, step.D);
                    continue;
                }

                case Opcode.JumpIfLessOrEqualNumber:
                {
                    ref LuaValue a = ref At(ref registers, step.A);
                    if (a.Content != LuaValue.NumberMarker)
                        goto SlowComparison;
                    if (a.Number <= step.Number == (step.C != 0))
                        next = ref Unsafe.Add(ref next, step.D);
                    continue;
                }

                case Opcode.JumpIfGreaterNumber:
                {
                    ref LuaValue a = ref At(ref registers, step.A);
                    if (a.Content != LuaValue.NumberMarker)
                        goto SlowComparison;
                    // This can't be replaced by a negated "less or equal": for NaN, a > 5 is
                    // false, but so is a <= 5, and its negation would be true.
                    if (a.Number > step.Number == (step.C != 0))
                        next = ref Unsafe.Add(ref next, step.D);
                    continue;
                }

                case Opcode.JumpIfGreaterOrEqualNumber:
                    {
                        ref LuaValue a = ref At(ref registers, step.A);
                        if (a.Content != LuaValue.NumberMarker)
                            goto SlowComparison;
                        if (a.Number >= step.Number == (step.C != 0))
                            next = ref Unsafe.Add(ref next, step.D);
                        continue;
                    }

                    SlowComparison:
                    Note(function, ref next);
                    // Ordering anything but a number against a number always ends in an error
                    // here; the method only builds the exception.
                    throw CompareWithNumber(step, first);

                case Opcode.Call:
                {
                    // The caller goes on from this stored position when the called function
                    // returns, so it must be set before a frame is pushed.
                    Note(function, ref next);
                    int slot = first + step.A;
                    // The function lies at slot with its arguments behind it. For an open list,
                    // slot 10 and openEnd 14 give 14 - 10 - 1 = 3 arguments, at 11 to 13.
                    int count = step.B != Instruction.Open ? step.B : openEnd - slot - 1;
                    // -1 asks for all results, however many there are.
                    int wanted = step.C != Instruction.Open ? step.C : -1;
                    object? called = At(ref registers, step.A).Content;
                    if (called is ScriptFunction script)
                    {
                        // The results are to start at slot itself, so they take the place of the
                        // function and its arguments.
                        PushScriptFrame(script, slot, count, slot, wanted, ReturnTo.Script);
                        goto Enter;
                    }
                    // Ordinary C# functions run to their end right here. Built-in ones go through
                    // Begin, since a call such as yield needs its own handling of frames.
                    if (called is HostFunction { BuiltIn: BuiltIn.None } host)
                    {
                        int results = CallHost(host, slot, count);
                        // Nothing has to be moved when exactly the wanted number of results
                        // already lies at slot. For wanted = -1 the counts never match, so Deliver
                        // always runs.
                        if (results != wanted || ResultStart != slot)
                            Deliver(ResultStart, results, slot, wanted);
                        break;
                    }
                    var outcome = Begin(slot, count, slot, wanted, ReturnTo.Script);
                    if (outcome == Outcome.Entered)
                        goto Enter;
                    // The frames stay as they are, so that Continue can later hand over the
                    // arguments of the next resume as the results of this call.
                    if (outcome == Outcome.Yielded)
                        return Paused;
                    break;
                }

                case Opcode.TailCall:
                {
                    Note(function, ref next);
                    int slot = first + step.A;
                    int count = step.B != Instruction.Open ? step.B : openEnd - slot - 1;
                    if (Stack[slot].Content is ScriptFunction script)
                    {
                        // The running frame is reused, so a long chain of tail calls doesn't add
                        // frames. The price is that the replaced caller is gone from tracebacks,
                        // which show "(tail call): ?" for it.
                        ReplaceFrame(script, slot, count);
                        goto Enter;
                    }
                    // Its results are what the next instruction returns.
                    var outcome = Begin(slot, count, slot, -1, ReturnTo.Script);
                    if (outcome == Outcome.Entered)
                        goto Enter;
                    if (outcome == Outcome.Yielded)
                        return Paused;
                    break;
                }

                case Opcode.Return:
                {
                    int source = first + step.A;
                    int count = step.B != Instruction.Open ? step.B : openEnd - source;
                    ref Frame frame = ref frames[frameCount - 1];
                    // This call was not made by a Call instruction but by C# or a helper that
                    // still has work to do with the results. Finish does that work: 0 or more is
                    // the number of results for C# and ends Execute, while a negative number means
                    // that the frame now on top goes on.
                    if (frame.ReturnTo != ReturnTo.Script)
                    {
                        int results = Finish(source, count);
                        if (results >= 0)
                            return results;
                        goto Enter;
                    }
                    // Only the count changes. The ref to the frame can still be read below,
                    // because its entry stays in the array and nothing is pushed before the
                    // results are delivered.
                    frameCount--;
                    // A short path for the common single result; a function that returns nothing
                    // gives nil there.
                    if (frame.Wanted == 1)
                        Stack[frame.ResultSlot] = count > 0 ? At(ref registers, step.A) : default;
                    else
                        Deliver(source, count, frame.ResultSlot, frame.Wanted);
                    goto Enter;
                }

                case Opcode.NewFunction:
                    state.StepsUntilLook -= StepsPerObject;
                    At(ref registers, step.A) = NewFunction(function, step.D, ref registers);
                    continue;

                case Opcode.GetVarargs:
                {
                    // Extra arguments lie directly below the frame's first register: with first =
                    // 20 and a count of 3 they are at 17 to 19.
                    int count = frames[frameCount - 1].VarargCount;
                    int target = first + step.A;
                    Note(function, ref next);
                    // The number of extra arguments is known only at run time, so room for them
                    // must be made before they are copied. Deliver works with indexes and isn't
                    // disturbed if the stack moves here.
                    EnsureStack(target + count);
                    Spend(function, ref next, count);
                    Deliver(first - count, count, target, step.C != Instruction.Open ? step.C : -1);
                    break;
                }

                case Opcode.NewArgTable:
                {
                    int count = frames[frameCount - 1].VarargCount;
                    // Made with room for the extra arguments as items and for one more field,
                    // which holds their count. Nil arguments leave gaps, so the length of the
                    // table alone would not tell how many there were.
                    var table = new LuaTable(count, 1);
                    Spend(function, ref next, count);
                    table.SetItems(0, Stack.AsSpan(first - count, count));
                    table.Set(Names.Count, count);
                    At(ref registers, step.A) = table;
                    continue;
                }

                case Opcode.PrepareLoop:
                    // Stored before the jump, so that an error about the loop's start values names
                    // the line of the loop.
                    Note(function, ref next);
                    PrepareLoop(first + step.A);
                    next = ref Unsafe.Add(ref next, step.D);
                    continue;

                case Opcode.NumericLoop:
                {
                    ref LuaValue index = ref At(ref registers, step.A);
                    double limit = At(ref registers, step.A + 1).Number;
                    double stride = At(ref registers, step.A + 2).Number;
                    double value = index.Number + stride;
                    // The stride is added before the test, so the index register holds the value
                    // of the last round. With stride 1 and limit 3, an index of 2 goes on with 3,
                    // and an index of 3 gives 4 and falls out of the loop. A negative stride
                    // counts down to the limit, and NaN ends the loop, as it fails either
                    // comparison.
                    if (stride > 0 ? value <= limit : value >= limit)
                    {
                        index.Number = value;
                        // The script sees this copy and not the index itself, so assigning to the
                        // loop variable doesn't change the number of rounds.
                        At(ref registers, step.A + 3).SetNumber(value);
                        next = ref Unsafe.Add(ref next, step.D);
                        if ((state.StepsUntilLook += step.D) >= 0)
                            continue;
                        Note(function, ref next);
                        state.CheckLimits();
                    }
                    continue;
                }

                case Opcode.CallIterator:
                {
                    ref LuaValue iterator = ref At(ref registers, step.A);
                    // Walking a table with the built-in iterators is done here without a call. If
                    // the second register doesn't hold a table, the usual call follows and deals
                    // with it.
                    if (
                        iterator.Content is HostFunction { BuiltIn: BuiltIn.Next or BuiltIn.NextIndex } walk
                        && At(ref registers, step.A + 1).Content is LuaTable table
                    )
                    {
                        bool goesOn =
                            walk.BuiltIn == BuiltIn.Next
                                ? NextEntry(table, ref iterator)
                                : NextItem(table, ref iterator);
                        if (!goesOn)
                        {
                            // The IteratorLoop that follows takes nil in the first loop variable
                            // as the end.
                            At(ref registers, step.A + 4) = default;
                            continue;
                        }
                        // The walk supplies two values at most, so further loop variables must be
                        // cleared: C = 4 sets A + 6 and A + 7 to nil.
                        for (int i = 2; i < step.C; i++)
                            At(ref registers, step.A + 4 + i) = default;
                        next = ref Unsafe.Add(ref next, step.D);
                        if ((state.StepsUntilLook += step.D) >= 0)
                            continue;
                        Note(function, ref next);
                        state.CheckLimits();
                        continue;
                    }
                    Note(function, ref next);
                    // Any other iterator is called like a function. Once its results are in the
                    // loop variables, IteratorLoop decides whether there is another round.
                    var outcome = BeginIterator(first + step.A, step.C);
                    if (outcome == Outcome.Entered)
                        goto Enter;
                    if (outcome == Outcome.Yielded)
                        return Paused;
                    break;
                }

                case Opcode.IteratorLoop:
                {
                    ref LuaValue value = ref At(ref registers, step.A + 4);
                    // Only nil as the first result ends the loop; control then falls through to
                    // the code behind it.
                    if (value.Content == null)
                        continue;
                    // The first result is kept apart from the loop variable as the argument for
                    // the next call, so the script may assign to its variable without upsetting
                    // the walk.
                    At(ref registers, step.A + 2) = value;
                    next = ref Unsafe.Add(ref next, step.D);
                    if ((state.StepsUntilLook += step.D) >= 0)
                        continue;
                    Note(function, ref next);
                    state.CheckLimits();
                    continue;
                }
            }

            // What got here may have called other code, and the stack may have moved.
            registers = ref At(ref MemoryMarshal.GetArrayDataReference(Stack), first);
        }
    }
}
