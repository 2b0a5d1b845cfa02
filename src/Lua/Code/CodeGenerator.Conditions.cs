/*
 * Compiles conditions into jumps instead of into values. JumpWhen walks down through groups, not,
 * and and or until it reaches a comparison or a plain value, and emits a jump for that. The jumps
 * have no target yet: their positions are collected in a list, which the caller aims once the
 * place is known.
 */
namespace Lua;

internal sealed partial class CodeGenerator
{
    /// <summary>Emits jumps that are taken when the condition is as wanted; otherwise the code goes on.</summary>
    private void JumpWhen(Expression condition, bool wanted, List<int> jumps)
    {
        CheckDepth();
        // Operands are needed only until their jump is emitted, so the registers taken for them
        // are given back at the end.
        int before = free;
        switch (condition)
        {
            case GroupExpression group:
                JumpWhen(group.Inner, wanted, jumps);
                break;
            // A constant is decided here: it gives an unconditional jump or no code. With "true"
            // and wanted false, nothing is emitted.
            case ConstantExpression { Value: var value }:
                if (value.IsTruthy == wanted)
                    jumps.Add(Emit(Opcode.Jump));
                break;
            case UnaryExpression { Sign: Token.Not } not:
                JumpWhen(not.Operand, !wanted, jumps);
                break;
            case BinaryExpression { Operator: Operator.And or Operator.Or } choice:
                JumpWhenBoth(choice, wanted, jumps);
                break;
            case BinaryExpression { Operator: > Operator.Concat } comparison:
                jumps.Add(Compare(comparison, wanted));
                break;
            default:
                jumps.Add(Emit(Opcode.JumpIf, Operand(condition), c: wanted ? 1 : 0));
                break;
        }
        free = before;
    }

    private void JumpWhenBoth(BinaryExpression choice, bool wanted, List<int> jumps)
    {
        // True for "or" when true is wanted and for "and" when false is wanted: either operand
        // alone then settles the matter, and both jump to the same place. Otherwise, as for "a and
        // b" with true wanted, a false a must skip the test of b.
        bool leftDecides = choice.Operator == Operator.Or == wanted;
        if (leftDecides)
        {
            JumpWhen(choice.Left, wanted, jumps);
            JumpWhen(choice.Right, wanted, jumps);
            return;
        }
        var skips = new List<int>();
        JumpWhen(choice.Left, !wanted, skips);
        JumpWhen(choice.Right, wanted, jumps);
        AimHere(skips);
    }

    private int Compare(BinaryExpression comparison, bool wanted)
    {
        var (sign, left, right) = (comparison.Operator, comparison.Left, comparison.Right);
        // "a ~= b" wanted true is the same as "a == b" wanted false, so one kind of jump serves
        // both.
        if (sign is Operator.Equal or Operator.NotEqual)
            return CompareEqual(left, right, wanted == (sign == Operator.Equal), comparison.Line);

        // The wish travels as a flag. Turning "<" into ">=" for a false wish would go wrong with
        // NaN, where both are false.
        int flag = wanted ? 1 : 0;
        if (right is ConstantExpression { Value: { IsNumber: true, Number: var number } })
        {
            int operand = Operand(left);
            line = comparison.Line;
            // Needs the number jumps to stand in the same order as the comparison operators from
            // Less on.
            var operation = sign - Operator.Less + Opcode.JumpIfLessNumber;
            return EmitWithNumber(operation, operand, 0, flag, number);
        }

        // Both operands are computed in source order and swapped only afterwards, so "a > b"
        // becomes "b < a" and still evaluates a first.
        int a = Operand(left);
        int b = Operand(right);
        if (sign is Operator.Greater or Operator.GreaterOrEqual)
            (a, b) = (b, a);
        line = comparison.Line;
        bool strict = sign is Operator.Less or Operator.Greater;
        return Emit(strict ? Opcode.JumpIfLess : Opcode.JumpIfLessOrEqual, a, b, flag);
    }

    private int CompareEqual(Expression left, Expression right, bool wanted, int atLine)
    {
        int flag = wanted ? 1 : 0;
        int a = Operand(left);
        if (right is ConstantExpression { Value: var value })
        {
            int jump = Emit(Opcode.JumpIfEqualConstant, a, c: flag);
            At(jump).E = Constant(value);
            return jump;
        }
        int b = Operand(right);
        line = atLine;
        return Emit(Opcode.JumpIfEqual, a, b, flag);
    }
}
