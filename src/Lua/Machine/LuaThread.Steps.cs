/*
 * Completes instructions that may need a metamethod, and sets up tail calls, closures and loops in
 * the thread's stack. Indexing, arithmetic, negation and length first try to write their result
 * directly, then pass a handler to BeginHandler. That method lays out the call at the running
 * frame's Top and either pushes a script frame or runs the call and delivers its results. Until a
 * pushed frame returns, the result slot isn't filled. The loop methods keep their state in
 * consecutive registers between rounds.
 */
using System.Runtime.CompilerServices;

namespace Lua;

/// <summary>
/// The less common cases of instructions. A method that returns true has started a script function, which will deliver
/// the result.
/// </summary>
public sealed partial class LuaThread
{
    private bool ReadIndex(LuaValue target, in LuaValue key, int resultSlot, int targetSlot)
    {
        // The target's slot goes along just for the error message; the value itself is already a
        // copy.
        var handler = FindReader(ref target, key, out var value, targetSlot);
        if (handler != null)
            return BeginHandler(handler, [target, key], resultSlot, 1);
        Stack[resultSlot] = value;
        return false;
    }

    private bool WriteIndex(LuaValue target, in LuaValue key, in LuaValue value, int targetSlot)
    {
        var handler = FindWriter(ref target, key, value, targetSlot);
        // A null handler means the value is already stored. Otherwise no results are wanted, so
        // the result slot of 0 has no meaning.
        return handler != null && BeginHandler(handler, [target, key, value], 0, 0);
    }

    private bool BeginHandler(in LuaValue handler, ReadOnlySpan<LuaValue> arguments, int resultSlot, int wanted)
    {
        int slot = frames[frameCount - 1].Top;
        // Room is needed for the function and its arguments: with Top at 20 and two arguments,
        // slots 20 to 22 are filled.
        EnsureStack(slot + 1 + arguments.Length);
        Stack[slot] = handler;
        arguments.CopyTo(Stack.AsSpan(slot + 1));
        if (handler.Content is ScriptFunction script)
        {
            // The function doesn't run here. Its frame carries the result slot and the wanted
            // count until it returns.
            PushScriptFrame(script, slot, arguments.Length, resultSlot, wanted, ReturnTo.Script);
            return true;
        }
        // Host functions marked as built in, and values that aren't functions, take the general
        // route through CallAt.
        int count = handler.Content is HostFunction { BuiltIn: BuiltIn.None } host
            ? CallHost(host, slot, arguments.Length)
            : CallAt(slot, arguments.Length);
        Deliver(ResultStart, count, resultSlot, wanted);
        return false;
    }

    private bool Arithmetic(in Instruction step, int first)
    {
        bool hasNumber = step.Code >= Opcode.AddNumber;
        // AddNumber becomes Add, and each later code keeps its distance from it. Both runs of
        // opcodes and Names.Arithmetic must therefore stay in the same order.
        var operation = hasNumber ? step.Code - Opcode.AddNumber + Opcode.Add : step.Code;
        LuaValue a = Stack[first + step.B];
        LuaValue b = hasNumber ? step.Number : Stack[first + step.C];
        bool isNumber = a.TryGetNumber(out double x);
        if (isNumber && b.TryGetNumber(out double y))
        {
            Stack[first + step.A] = Calculate(operation, x, y);
            return false;
        }
        var name = Names.Arithmetic[operation - Opcode.Add];
        LuaValue handler = Handler(a, name);
        if (handler.Content == null)
            handler = Handler(b, name);
        // The right operand is blamed only if the left one is numeric. A constant on the right is
        // itself a number, so step.C is used as a register here only when it is one.
        if (handler.Content == null)
            throw TypeError("perform arithmetic on", isNumber ? b : a, first + (isNumber ? step.C : step.B));
        return BeginHandler(handler, [a, b], first + step.A, 1);
    }

    private bool NegateOther(int slot, int resultSlot)
    {
        LuaValue value = Stack[slot];
        if (value.TryGetNumber(out double number))
        {
            Stack[resultSlot] = -number;
            return false;
        }
        LuaValue handler = Handler(value, Names.Negate);
        if (handler.Content == null)
            throw TypeError("perform arithmetic on", value, slot);
        // The operand is passed twice, so a unary handler is called with two arguments like a
        // binary one.
        return BeginHandler(handler, [value, value], resultSlot, 1);
    }

    /// <summary>
    /// Expects plain tables to have been dealt with before, as a value that is neither a string nor
    /// has a handler ends in an error here.
    /// </summary>
    private bool LengthOfOther(int slot, int resultSlot)
    {
        LuaValue value = Stack[slot];
        if (value.Content is LuaString text)
        {
            Stack[resultSlot] = text.Length;
            return false;
        }
        LuaValue handler = Handler(value, Names.Length);
        if (handler.Content == null)
            throw TypeError("get length of", value, slot);
        return BeginHandler(handler, [value, value], resultSlot, 1);
    }

    /// <summary>
    /// Puts the operands in the order of the comparison: the register comes first for the two
    /// "less" codes, the constant for the others.
    /// </summary>
    private LuaException CompareWithNumber(in Instruction step, int first)
    {
        LuaValue value = Stack[first + step.A];
        return step.Code is Opcode.JumpIfLessNumber or Opcode.JumpIfLessOrEqualNumber
            ? NotComparable(value, step.Number)
            : NotComparable(step.Number, value);
    }

    /// <summary>Performs a tail call: replaces the running function's frame by that of the called one.</summary>
    private void ReplaceFrame(ScriptFunction script, int slot, int count)
    {
        // Popping before pushing lets the new frame take the same place, so a chain of tail calls
        // doesn't deepen the frames.
        Frame replaced = frames[--frameCount];
        // Moves the function and its arguments down over the old ones: a call at slot 14 with two
        // arguments goes from 14-16 to 10-12 if the old function was at 10. The copy allows
        // overlap.
        Stack.AsSpan(slot, count + 1).CopyTo(Stack.AsSpan(replaced.Function));
        // The old frame's return data is handed on, so the results go straight to the caller of
        // the replaced function.
        PushScriptFrame(script, replaced.Function, count, replaced.ResultSlot, replaced.Wanted, replaced.ReturnTo);
        frames[frameCount - 1].LostCalls = replaced.LostCalls + 1;
    }

    private static LuaValue NewFunction(ScriptFunction function, int index, ref LuaValue registers)
    {
        var prototype = function.Prototype.Inner[index];
        var upvalues = prototype.Upvalues.Length == 0 ? [] : new Upvalue[prototype.Upvalues.Length];
        for (int i = 0; i < upvalues.Length; i++)
        {
            var variable = prototype.Upvalues[i];
            // A captured local already sits in its register as an Upvalue, and sharing that object
            // lets closures see each other's writes. The cast is unchecked, so the register must
            // hold one. Other variables come from the enclosing function's own upvalues.
            upvalues[i] = variable.IsLocalThere
                ? Unsafe.As<Upvalue>(At(ref registers, variable.Index).Content)!
                : function.Upvalues[variable.Index];
        }
        return new ScriptFunction(prototype, upvalues, function.Environment);
    }

    private void PrepareLoop(int slot)
    {
        ReadOnlySpan<string> names = ["initial value", "limit", "step"];
        for (int i = 0; i < names.Length; i++)
        {
            if (!Stack[slot + i].TryGetNumber(out double number))
                throw LuaException.ByOperator($"'for' {names[i]} must be a number");
            // Stores the converted number back, which the direct use of Number below depends on.
            Stack[slot + i] = number;
        }
        // Steps back once, so that adding the step yields the initial value in the first round: 1
        // with step 2 is stored as -1.
        Stack[slot].Number -= Stack[slot + 2].Number;
    }

    /// <summary>One iteration over <c>pairs</c>; the register after the loop's own three holds the position.</summary>
    private static bool NextEntry(LuaTable table, ref LuaValue iterator)
    {
        ref LuaValue place = ref At(ref iterator, 3);
        // With no position stored yet, it is looked up from the key in register 2; later rounds
        // skip that search. A negative position means the key wasn't found.
        int position = place.Content == null ? table.PositionAfter(At(ref iterator, 2)) : (int)place.Number;
        if (position < 0)
            throw new LuaException("invalid key to 'next'");
        if (!table.Next(ref position, ref At(ref iterator, 4), ref At(ref iterator, 5)))
            return false;
        place.SetNumber(position);
        return true;
    }

    /// <summary>A round of a loop over <c>ipairs</c>.</summary>
    private static bool NextItem(LuaTable table, ref LuaValue iterator)
    {
        ref LuaValue control = ref At(ref iterator, 2);
        // Register 2 holds the last index handed out, so 0 leads to item 1. It advances only when
        // an item is found, and the first nil ends the loop.
        int index = (int)control.Number + 1;
        ref readonly LuaValue value = ref table.GetInteger(index);
        if (value.Content == null)
            return false;
        control.SetNumber(index);
        At(ref iterator, 4).SetNumber(index);
        At(ref iterator, 5) = value;
        return true;
    }

    private Outcome BeginIterator(int slot, int wanted)
    {
        int called = frames[frameCount - 1].Top;
        EnsureStack(called + 3);
        // Calls a copy of the function and its two arguments, leaving the originals for the next
        // round. Results start at slot + 4, past the loop's own registers and the position kept by
        // NextEntry.
        Stack.AsSpan(slot, 3).CopyTo(Stack.AsSpan(called));
        return Begin(called, 2, slot + 4, wanted, ReturnTo.Script);
    }
}
