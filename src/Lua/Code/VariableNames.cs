/*
 * Works on compiled code alone, without running it. Find first looks for a local whose scope
 * covers the instruction; failing that, it searches for the instruction that last wrote the
 * register and reads the name from its operands. A copied value is followed back to its source by
 * calling Find again.
 */
namespace Lua;

/// <summary>Finds out, for error messages, which variable or field a register's value came from.</summary>
internal static class VariableNames
{
    /// <summary>The name and its kind ("local", "global", "field", "upvalue", "method"); null if there is none.</summary>
    public static string? Find(Prototype function, int at, int register, out string kind)
    {
        kind = "local";
        string? local = LocalIn(function, at, register);
        if (local != null)
            return local;

        int origin = LastWrite(function.Code, at, register);
        if (origin < 0)
        {
            kind = "";
            return null;
        }
        Instruction step = function.Code[origin];
        switch (step.Code)
        {
            // A copy from a lower register is typically a local put into a temporary one. The
            // search goes on from the copy itself, so it moves towards the start of the code and
            // must end.
            case Opcode.Move when step.B < step.A:
                return Find(function, origin, step.B, out kind);
            case Opcode.GetShared:
                // The register read holds the shared variable, so its name is that of the local
                // there; the kind is still "local" from above.
                return LocalIn(function, origin, step.B);
            case Opcode.GetGlobal:
                kind = "global";
                return ConstantName(function, step.D);
            case Opcode.GetField:
                kind = "field";
                return ConstantName(function, step.D);
            // The key is not a constant string, so there is a field but no name to show.
            case Opcode.GetIndex or Opcode.GetItem:
                kind = "field";
                return "?";
            case Opcode.GetUpvalue:
                kind = "upvalue";
                return function.Upvalues[step.D].Name;
            // GetMethod also writes the object to R[A + 1]; only the function in R[A] is named
            // after the method.
            case Opcode.GetMethod when step.A == register:
                kind = "method";
                return ConstantName(function, step.D);
            default:
                kind = "";
                return null;
        }
    }

    private static string ConstantName(Prototype function, int index) => function.Constants[index].ToString();

    private static string? LocalIn(Prototype function, int at, int register)
    {
        foreach (var local in function.Locals)
        {
            // The end is exclusive, as HideFrom records it: 3 to 7 covers instructions 3 to 6.
            if (local.Register == register && local.Start <= at && at < local.End)
                return local.Name;
        }
        return null;
    }

    /// <summary>
    /// The last instruction before <paramref name="end"/> that wrote a register, assuming that every forward jump was
    /// taken.
    /// </summary>
    private static int LastWrite(Instruction[] code, int end, int register)
    {
        int last = -1;
        for (int i = 0; i < end; i++)
        {
            ref Instruction step = ref code[i];
            if (Writes(step, register))
                last = i;
            // With the loop's own step, this lands on the target: from 4 with D = 3 on 8. If the
            // end is 6, that jump is ignored, as it would pass over the instruction in question.
            // Jumps back are not followed, so the scan ends.
            if (IsJump(step.Code) && step.D > 0 && i + 1 + step.D <= end)
                i += step.D;
        }
        return last;
    }

    /// <summary>
    /// Relies on the order of the opcodes: a new jump belongs inside this range, or must be named
    /// here.
    /// </summary>
    private static bool IsJump(Opcode operation) =>
        operation is (>= Opcode.Jump and <= Opcode.JumpIfGreaterOrEqualNumber) or Opcode.PrepareLoop;

    /// <summary>
    /// The last arm assumes that an opcode writes R[A], so a new one that does not must be listed.
    /// Calls count as writing all registers from A up, because arguments and results take that
    /// space. JumpIf has to come before the arm for jumps, which would say false.
    /// </summary>
    private static bool Writes(in Instruction step, int register) =>
        step.Code switch
        {
            Opcode.LoadNil => register >= step.A && register < step.A + step.D,
            Opcode.GetMethod => register == step.A || register == step.A + 1,
            Opcode.Call or Opcode.TailCall or Opcode.GetVarargs => register >= step.A,
            Opcode.CallIterator => register >= step.A + 3,
            Opcode.NumericLoop => register == step.A || register == step.A + 3,
            Opcode.SetGlobal
            or Opcode.SetUpvalue
            or Opcode.SetShared
            or Opcode.SetField
            or Opcode.SetIndex
            or Opcode.SetItems
            or Opcode.Share
            or Opcode.Return
            or Opcode.IteratorLoop => false,
            Opcode.JumpIf => register == step.A, // a value that was chosen by "and" or "or" has no name
            var operation when IsJump(operation) => false,
            _ => register == step.A,
        };
}
